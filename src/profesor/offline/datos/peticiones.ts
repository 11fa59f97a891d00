// How the captures of each queue are sent to the server, and how their author is told of them.
import { conHora } from '../../../runtime/peticiones/con-hora';
import { idDe, listaDe, type Registro, texto } from '../../../runtime/registro';
import { completar } from '../../comun/datos/calificaciones/enviadas';
import type { Calificados, Capturas, Cola } from '../almacen/capturas';

interface Peticion {
  direccion: string;
  metodo?: 'PUT';
  cuerpo: Registro;
}

interface Envio<C extends Cola> {
  /** What the teacher calls such a capture. */
  nombre: string;
  /** Undefined for a capture that fits no request. */
  peticion(captura: Capturas[C]): Peticion | undefined;
  /** For captures that hold only a part of the server's records. */
  resto?: {
    /** The address of those records; undefined where nothing is missing. */
    filas(captura: Capturas[C]): string | undefined;
    completar(captura: Capturas[C], filas: Registro[]): Capturas[C];
  };
  /** The day of the record, where it is another than that of its capture. */
  fecha?(captura: Capturas[C]): unknown;
  /** What was written, for an author who has to write it again. */
  texto?(captura: Capturas[C]): string;
  /** The answer must say `success`; the others only must not deny it, and may be empty. */
  exigeExito?: boolean;
  /** After an answer that isn't JSON the captures behind this one still go. */
  sigueSinLeer?: boolean;
  /** Tells refusals of this queue, besides those that hold for any. */
  rechaza?(captura: Capturas[C], estado: number): boolean;
}

const deTelefono = (timestamp?: number) => ({
  es_captura_offline: true,
  timestamp_captura: timestamp ?? Date.now(),
});

const enDireccion = (id: unknown) => encodeURIComponent(idDe(id));

const enPalabras = ({ clase, nombres }: Calificados, { calificaciones }: Registro): string =>
  [
    clase,
    ...listaDe(calificaciones, (una) => {
      const alumno = texto(una, 'idAlumnado');
      const [nota, dicho] = [
        texto(una, 'calificacionFinal', 'valor'),
        texto(una, 'observaciones', 'retroalimentacion'),
      ];
      return `${nombres[alumno] ?? alumno}: ${[nota, dicho].filter(Boolean).join(' • ') || '--'}`;
    }),
  ].join('\n');

export const ENVIOS: { [C in Cola]: Envio<C> } = {
  asistencia: {
    nombre: 'Asistencia',
    exigeExito: true,
    fecha: ({ fecha }) => fecha,
    peticion: ({ id_horario_clase, fecha, asistencias, timestamp }) => ({
      direccion: '/api/profesor-asistencia/registrar-masivo',
      cuerpo: conHora({
        id_horario_clase,
        fecha,
        asistencias,
        ...deTelefono(timestamp),
        esCapturaOffline: true,
      }),
    }),
  },
  movimientos: {
    nombre: 'Salida o regreso de un alumno',
    exigeExito: true,
    peticion: ({ id_horario_clase, id_alumnado, tipo_movimiento, metodo_verificacion, observaciones, timestamp }) => ({
      direccion: '/api/profesor-asistencia/movimiento-alumno',
      cuerpo: conHora({
        id_horario_clase,
        id_alumnado,
        tipo_movimiento,
        metodo_verificacion: metodo_verificacion || 'MANUAL',
        observaciones: observaciones || null,
        timestamp_captura: timestamp,
      }),
    }),
  },
  agenda: {
    nombre: 'Evento de tu agenda',
    fecha: ({ payload }) => payload.fecha ?? payload.fecha_inicio,
    peticion: ({ tipo_accion, payload }) =>
      tipo_accion === 'ACTUALIZAR'
        ? { metodo: 'PUT', direccion: `/api/profesor-agenda/${enDireccion(payload.id_evento)}`, cuerpo: payload }
        : { direccion: '/api/profesor-agenda', cuerpo: payload },
    rechaza: ({ tipo_accion }, estado) => estado === 404 && tipo_accion === 'ACTUALIZAR',
  },
  justificaciones: {
    nombre: 'Justificación',
    exigeExito: true,
    fecha: ({ payload }) => payload.fecha_justificada,
    peticion: ({ payload: { id_alumnado, principal_motivo, detalle, fecha_justificada }, timestamp }) => ({
      direccion: '/api/profesor-asistencia/justificaciones',
      cuerpo: { id_alumnado, principal_motivo, detalle: detalle || '', fecha_justificada, ...deTelefono(timestamp) },
    }),
  },
  calificaciones: {
    nombre: 'Calificaciones',
    texto: ({ de, payload }) => (de ? enPalabras(de, payload) : ''),
    resto: {
      filas: ({ tipo, de }) => (tipo === 'CONSOLIDACION' ? undefined : de?.filas),
      completar(captura, filas) {
        const { tipo, payload } = captura;
        if (tipo === 'CONSOLIDACION') return captura;
        const escritas = listaDe(payload.calificaciones, (una) => una);
        return { ...captura, payload: { ...payload, calificaciones: completar(tipo, escritas, filas) } };
      },
    },
    peticion({ tipo, payload, timestamp: timestamp_captura }) {
      if (tipo === 'CONSOLIDACION')
        return {
          direccion: '/api/calificaciones/consolidar-periodo',
          cuerpo: conHora({ ...payload, timestamp_captura }),
        };
      if (tipo === 'PARCIAL' && payload)
        return { direccion: '/api/calificaciones/captura', cuerpo: conHora({ ...payload, timestamp_captura }) };
      if (tipo !== 'ACTIVIDAD' || !payload?.idActividad) return undefined;
      const { idActividad, calificaciones, timestampLectura = null } = payload;
      return {
        direccion: `/api/calificaciones/actividades/${enDireccion(idActividad)}/calificar`,
        cuerpo: conHora({ calificaciones, timestampLectura, timestamp_captura }),
      };
    },
  },
  bitacora: {
    nombre: 'Bitácora',
    texto: ({ payload }) => `Alumno ${payload.id_alumnado}: ${payload.descripcion}`,
    exigeExito: true,
    sigueSinLeer: true,
    peticion: ({ payload, timestamp: timestamp_captura }) => ({
      direccion: 'tipo_incidencia' in payload ? '/api/profesor-asistencia/incidencia' : '/api/profesor-bitacora',
      cuerpo: conHora({ timestamp_captura, ...payload }),
    }),
  },
};
