import { html } from 'lit-html';
import { tiraDeCifras } from '../../../runtime/cifras';
import { normalizarTextoBusqueda } from '../../../runtime/formato/busqueda';
import { escribirPorcentaje } from '../../../runtime/formato/cifra';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { formatearFechaCorta, formatearFechaInput } from '../../../runtime/formato/fecha';
import { cargarEn } from '../../../runtime/listas/cargar-en';
import type { Expediente } from '../../comun/datos/alumnos';
import { pedirDiasDeAlumno, type RegistroDeAsistencia } from '../../comun/datos/reportes';
import { explicar } from './explicar';

const MESES = 3;

/** Gives the days from the first of the month three months ago to today. */
export const ultimosMeses = (hoy = enLaEscuela()) => ({
  fechaInicio: formatearFechaInput(new Date(hoy.getFullYear(), hoy.getMonth() - MESES, 1)),
  fechaFin: formatearFechaInput(hoy),
});

const PALABRAS = {
  retraso: ['retardo', 'entro con retraso'],
  asistencia: ['asistio', 'asistencia', 'entrada', 'presente', 'entro', 'entro a tiempo', 'adelanto'],
  falta: ['falto', 'falta', 'inasistencia', 'no asistio'],
  excusa: ['justificado', 'justificada'],
};

/** Tells what a day counts as. Who is excused has missed nothing. */
function claseDe({ estatus, retraso }: Dia): keyof typeof PALABRAS | undefined {
  const palabra = normalizarTextoBusqueda(estatus);
  if (PALABRAS.falta.includes(palabra)) return 'falta';
  if (retraso > 0 || PALABRAS.retraso.includes(palabra)) return 'retraso';
  if (PALABRAS.excusa.includes(palabra)) return 'excusa';
  return PALABRAS.asistencia.includes(palabra) ? 'asistencia' : undefined;
}

type Dia = Pick<RegistroDeAsistencia, 'id' | 'control' | 'estatus' | 'retraso'>;

/** Counts a student's days among others'. Control numbers tell only where a day names no student's id. */
export function contarDias(dias: readonly Dia[], { id, control }: Pick<Expediente, 'id' | 'control'>) {
  const suyos = dias.filter((uno) => (uno.id ? uno.id === id : uno.control !== '' && uno.control === control));
  const clases = suyos.map(claseDe);
  const cuantas = (clase: keyof typeof PALABRAS) => clases.filter((una) => una === clase).length;
  const [asistencias, retrasos, faltas] = [cuantas('asistencia'), cuantas('retraso'), cuantas('falta')];
  const porcentaje = suyos.length
    ? escribirPorcentaje(((asistencias + retrasos + cuantas('excusa')) / suyos.length) * 100)
    : 'Sin registros';
  return { asistencias, retrasos, faltas, porcentaje };
}

const dibujar = ({ asistencias, retrasos, faltas, porcentaje }: ReturnType<typeof contarDias>) => html`
  <p class="mb-4"><span class="block text-2xl font-bold">${porcentaje}</span>% Asistencia General, desde el ${formatearFechaCorta(ultimosMeses().fechaInicio)}</p>
  ${tiraDeCifras([
    { leyenda: 'Asistencias', valor: asistencias },
    { leyenda: 'Retrasos', valor: retrasos },
    { leyenda: 'Faltas', valor: faltas },
  ])}`;

export const cargarAsistencia = (lugar: HTMLElement, alumno: Expediente): Promise<void> =>
  cargarEn(
    lugar,
    () =>
      pedirDiasDeAlumno(alumno.control, ultimosMeses()).catch(
        explicar('No se pudieron cargar los datos de asistencia.'),
      ),
    (dias) => dibujar(contarDias(dias, alumno)),
  );
