import { idDe, listaDe, type Registro, texto } from '../../../runtime/registro';
import { completar } from '../../comun/datos/calificaciones/enviadas';
import { conHora } from '../../comun/datos/pase-lista';
import type { Calificados, Capturas, Cola } from '../almacen/capturas';
import { REGISTROS_DEL_CUERPO, unir } from '../almacen/pendientes';

interface Peticion {
  direccion: string;
  metodo?: 'PUT';
  cuerpo: Registro;
}

/** All that makes a queue. How its captures are recognised at the service stands in `llegadas.ts`, fetched when needed. */
interface DeCola<C extends Cola> {
  /** How the teacher knows what was captured. */
  nombre: string;
  /** It lies in the database where there is one; the others are always in the key-value store. */
  enBase?: true;
  /** The server's records that a capture writes: two that share one must arrive in their order. */
  registros(captura: Capturas[C]): string[];
  /** Nothing for a capture that no request fits. */
  peticion(captura: Capturas[C]): Peticion | undefined;
  /** For a capture that holds a part of the server's records: where they are, and how it looks with the rest of them. */
  resto?: {
    filas(captura: Capturas[C]): string | undefined;
    completar(captura: Capturas[C], filas: Registro[]): Capturas[C];
  };
  /** Sent again, it stands there twice. So `llegadas.ts` must say how to see that it has arrived. */
  seDuplica?: true;
  /** The day of the record, where it is another than that of its capture. */
  fecha?(captura: Capturas[C]): unknown;
  /** What was captured, for whoever has to write it again. */
  texto?(captura: Capturas[C]): string;
  /** The answer must say `success`; the others only must not deny it, and may be empty. */
  exigeExito?: boolean;
  /** An answer that isn't JSON holds back this capture, not the ones behind it. */
  sigueSinLeer?: boolean;
  /** Refusals besides those that always are one. */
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

/** The queues in the order in which they are sent. */
const DE_COLAS = {
  asistencia: {
    nombre: 'Asistencia',
    enBase: true,
    registros: (captura) => REGISTROS_DEL_CUERPO.asistencia({ ...captura }),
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
    enBase: true,
    registros: ({ id_horario_clase, id_alumnado }) => [unir(id_horario_clase, id_alumnado)],
    exigeExito: true,
    peticion: ({ id_horario_clase, id_alumnado, tipo_movimiento, metodo_verificacion, observaciones, timestamp }) => ({
      direccion: '/api/profesor-asistencia/movimiento-alumno',
      cuerpo: {
        id_horario_clase,
        id_alumnado,
        tipo_movimiento,
        metodo_verificacion: metodo_verificacion || 'MANUAL',
        observaciones: observaciones || null,
        timestamp_captura: timestamp,
        timestamp_envio: Date.now(),
      },
    }),
  },
  agenda: {
    nombre: 'Evento de tu agenda',
    registros: ({ payload }) => REGISTROS_DEL_CUERPO.agenda(payload),
    fecha: ({ payload }) => payload.fecha ?? payload.fecha_inicio,
    peticion: ({ tipo_accion, payload }) =>
      tipo_accion === 'ACTUALIZAR'
        ? { metodo: 'PUT', direccion: `/api/profesor-agenda/${enDireccion(payload.id_evento)}`, cuerpo: payload }
        : { direccion: '/api/profesor-agenda', cuerpo: payload },
    rechaza: ({ tipo_accion }, estado) => estado === 404 && tipo_accion === 'ACTUALIZAR',
    seDuplica: true,
  },
  justificaciones: {
    nombre: 'Justificación',
    registros: () => [],
    exigeExito: true,
    fecha: ({ payload }) => payload.fecha_justificada,
    peticion: ({ payload: { id_alumnado, principal_motivo, detalle, fecha_justificada }, timestamp }) => ({
      direccion: '/api/profesor-asistencia/justificaciones',
      cuerpo: { id_alumnado, principal_motivo, detalle: detalle || '', fecha_justificada, ...deTelefono(timestamp) },
    }),
    seDuplica: true,
  },
  calificaciones: {
    nombre: 'Calificaciones',
    registros: ({ tipo, payload }) => (tipo === 'CONSOLIDACION' ? [] : REGISTROS_DEL_CUERPO.calificaciones(payload)),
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
      if (tipo === 'CONSOLIDACION') return { direccion: '/api/calificaciones/consolidar-periodo', cuerpo: payload };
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
    registros: () => [],
    texto: ({ payload }) => `Alumno ${payload.id_alumnado}: ${payload.descripcion}`,
    exigeExito: true,
    sigueSinLeer: true,
    peticion: ({ payload }) => ({
      direccion: 'tipo_incidencia' in payload ? '/api/profesor-asistencia/incidencia' : '/api/profesor-bitacora',
      cuerpo: payload,
    }),
    seDuplica: true,
  },
} satisfies { [C in Cola]: DeCola<C> };

export const POR_COLA: { [C in Cola]: DeCola<C> } = DE_COLAS;

export const COLAS = Object.keys(POR_COLA) as Cola[];

type ColaCon<Rasgo> = { [C in Cola]: (typeof DE_COLAS)[C] extends Rasgo ? C : never }[Cola];

export type ColaEnBase = ColaCon<{ enBase: true }>;
export type ColaQueSeDuplica = ColaCon<{ seDuplica: true }>;

export const estaEnBase = (cola: Cola): cola is ColaEnBase => Boolean(POR_COLA[cola].enBase);

export const registrosDe = <C extends Cola>(cola: C, captura: Capturas[C]): string[] =>
  POR_COLA[cola].registros(captura);
