import { html } from 'lit-html';
import { escribir } from '../../../runtime/elementos';
import { escribirCifra } from '../../../runtime/formato/cifra';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { formatoDeDia } from '../../../runtime/formato/forma-propia';
import { formatearHora } from '../../../runtime/formato/hora';
import { insignia } from '../../../runtime/insignia';
import type { Columna } from '../../../runtime/listas/tabla';
import type { Cifras, Vista } from '../../comun/datos/monitoreo';
import { columnaDeAviso, columnaDeHorario, columnaDeSalon, estadoDe } from './clases';
import { ponerFilas } from './tabla';

type VistaSencilla = Exclude<Vista, 'directivo'>;
type Fila<V extends VistaSencilla> = Cifras<V>['filas'][number];

interface Sencilla<V extends VistaSencilla> {
  /** The figure of each card, by its name in the markup. */
  tarjetas: (cifras: Cifras<V>) => Record<string, string | number>;
  columnas: Columna<Fila<V>>[];
  clave: (fila: Fila<V>) => string;
  vacia: string;
}

/** Draws a view that is a few figures and one table. */
const vistaSencilla =
  <V extends VistaSencilla>(vista: V, { tarjetas, ...lista }: Sencilla<V>) =>
  (cifras: Cifras<V>): void => {
    for (const [nombre, valor] of Object.entries(tarjetas(cifras)))
      escribir(`${vista}-${nombre}`, typeof valor === 'number' ? escribirCifra(valor) : valor);
    ponerFilas<Fila<V>>({ id: `lista-${vista}`, ...lista }, cifras.filas);
  };

export const dibujarJefeDocentes = vistaSencilla('jefe-docentes', {
  tarjetas: ({ total, enCurso, retrasos, noImpartidas }) => ({
    total,
    'en-curso': enCurso,
    retrasos,
    'no-impartidas': noImpartidas,
  }),
  columnas: [
    { titulo: 'Docente', papel: 'nombre', celda: ({ profesor }) => profesor },
    { titulo: 'Materia', celda: ({ materia }) => materia },
    columnaDeHorario,
    { titulo: 'Grupo / turno', celda: ({ grupo }) => grupo },
    columnaDeSalon('Aula', 'Sin aula'),
    { titulo: 'Estatus', papel: 'estado', celda: estadoDe },
    columnaDeAviso('Notificar'),
  ],
  clave: ({ idHorarioClase }) => idHorarioClase,
  vacia: 'Sin clases programadas en el horario actual',
});

export const dibujarControlEscolar = vistaSencilla('control-escolar', {
  tarjetas: ({ alumnos, justificaciones, filas }) => ({ alumnos, justificaciones, riesgo: filas.length }),
  columnas: [
    { titulo: 'Estudiante', papel: 'nombre', celda: ({ nombre }) => nombre },
    { titulo: 'No. control', celda: ({ control }) => control },
    { titulo: 'Grupo / turno', celda: ({ grupo, turno }) => `${grupo} (${turno})` },
    { titulo: 'Sesiones asistidas', celda: ({ asistidas, sesiones }) => `${asistidas} / ${sesiones} sesiones` },
    {
      titulo: 'Asistencia %',
      papel: 'cifra',
      celda: ({ porcentaje }) => html`<span class="font-semibold text-bad-ink">${porcentaje}%</span>`,
    },
  ],
  clave: ({ control }) => control,
  vacia: 'No hay alumnos al límite del 80% de asistencia',
});

const fechaDeCorte = formatoDeDia('d/M/yyyy', 'N/A');

export const dibujarFinanzas = vistaSencilla('finanzas', {
  tarjetas: ({ ingresosDeHoy, recaudado, vencido }) => ({
    hoy: formatearMoneda(ingresosDeHoy),
    recaudado: formatearMoneda(recaudado),
    vencido: formatearMoneda(vencido),
  }),
  columnas: [
    { titulo: 'Folio corte', papel: 'nombre', celda: ({ id }) => `#${id}` },
    { titulo: 'Fecha corte', celda: ({ fecha }) => fechaDeCorte(fecha) },
    { titulo: 'Caja', celda: ({ caja }) => `Caja ${caja}` },
    {
      titulo: 'Monto cobrado',
      papel: 'cifra',
      celda: ({ cobrado }) => html`<span class="font-semibold text-ok-ink">${formatearMoneda(cobrado)}</span>`,
    },
    { titulo: 'Estatus', papel: 'estado', celda: ({ estatus }) => insignia(estatus, 'info') },
  ],
  clave: ({ id }) => id,
  vacia: 'Sin registros de corte de caja en el ciclo',
});

export const dibujarServicioSocial = vistaSencilla('servicio-social', {
  tarjetas: ({ total, enProceso, porLiberar, liberados }) => ({
    total,
    'en-proceso': enProceso,
    'por-liberar': porLiberar,
    liberados,
  }),
  columnas: [
    { titulo: 'Estudiante', papel: 'nombre', celda: ({ nombre }) => nombre },
    { titulo: 'Grupo / turno', celda: ({ grupo }) => grupo },
    { titulo: 'Dependencia receptora', celda: ({ dependencia }) => dependencia },
    { titulo: 'Horas acreditadas', celda: ({ horas, obligatorias }) => `${horas} / ${obligatorias} hrs` },
    {
      titulo: 'Estatus',
      papel: 'estado',
      celda: ({ estatus }) => insignia(estatus, estatus === 'LIBERADO' ? 'ok' : 'info'),
    },
  ],
  clave: ({ nombre, dependencia }) => `${nombre} ${dependencia}`,
  vacia: 'No se registran alumnos en servicio social',
});

const enDoceHoras = (hora: string) => formatearHora(hora, { hour12: true });

export const dibujarApoyo = vistaSencilla('apoyo', {
  tarjetas: ({ accesos, enPlantel, retardos }) => ({ accesos, 'en-plantel': enPlantel, retardos }),
  columnas: [
    { titulo: 'Estudiante', papel: 'nombre', celda: ({ nombre }) => nombre },
    { titulo: 'Grupo / turno', celda: ({ grupo }) => grupo },
    { titulo: 'Hora entrada', celda: ({ entrada }) => enDoceHoras(entrada) },
    { titulo: 'Hora salida', celda: ({ salida }) => (salida ? enDoceHoras(salida) : 'En plantel') },
    {
      titulo: 'Retardo',
      papel: 'estado',
      celda: ({ retraso }) => (retraso > 0 ? insignia('Retardo', 'warn', 'warning') : insignia('Puntual')),
    },
  ],
  clave: ({ nombre, entrada }) => `${nombre} ${entrada}`,
  vacia: 'Sin accesos en puerta registrados hoy',
});
