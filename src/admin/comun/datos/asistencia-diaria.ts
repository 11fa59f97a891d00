// The campus attendance of single students, day by day.
import { leerAlumno } from '../../../runtime/datos/alumno';
import type { Datos } from '../../../runtime/formulario/campos';
import { pedir } from '../../../runtime/peticiones/pedir';
import {
  esRegistro,
  idDe,
  listaDe,
  numero,
  primero,
  type Registro,
  registroDe,
  texto,
} from '../../../runtime/registro';

const RAIZ = '/api/asistencia-plantel';

/** Time for a whole school's month. */
const PLAZO_MS = 60_000;
/** Time for a single day: nobody can mark its row before the answer. */
const PLAZO_DE_UN_DIA_MS = 15_000;

/** Gives a text as the server wrote it, blanks included: the words are compared exactly. */
const talCual = (crudo: Registro, ...campos: string[]) => String(primero(crudo, ...campos) ?? '');

const leerDia = (crudo: Registro) => ({
  ...leerAlumno(crudo),
  /** Empty while nothing is recorded for that day. */
  id: idDe(crudo.Id_Asistencia),
  idAlumno: crudo.Id_Alumnado,
  fecha: texto(crudo, 'Fech_Asis').split('T', 1)[0] ?? '',
  entrada: texto(crudo, 'Hora_ingreso'),
  salida: texto(crudo, 'Hora_salida'),
  estado: talCual(crudo, 'Edo_de_asistencia'),
  metodo: texto(crudo, 'Metodo_Verificacion', 'Identificador'),
  retrasos: numero(crudo, 'Retrasos') ?? 0,
  adelantos: numero(crudo, 'Adelantos') ?? 0,
  horas: numero(crudo, 'Total_Hrs_trabajadas') ?? 0,
});

/** One student's day at the gate. */
export type DiaDeAlumno = ReturnType<typeof leerDia>;

export const pedirDias = (filtros: Datos, plazo = PLAZO_MS) =>
  pedir(`${RAIZ}/gestionar`, {
    filtros,
    plazo,
    leer: ({ data }) => listaDe(data, leerDia),
    siSeNiega: 'Error al cargar los datos',
  });

/** Asks for the same day as it is now. Gives nothing where the server no longer has the student. */
export async function pedirDia({ idAlumno, fecha, control }: DiaDeAlumno): Promise<DiaDeAlumno | undefined> {
  const suDia = { fechaInicio: fecha, fechaFin: fecha, busqueda: control };
  const dias = await pedirDias(suDia, PLAZO_DE_UN_DIA_MS);
  return dias.find((dia) => idDe(dia.idAlumno) === idDe(idAlumno));
}

const leerAnalisis = (resumen: Registro, dias: unknown) => ({
  porcentaje: numero(resumen, 'PorcentajeAsistencia') ?? 0,
  faltas: numero(resumen, 'TotalFaltas') ?? 0,
  diaCritico: texto(resumen, 'DiaCritico'),
  recomendacion: texto(resumen, 'Recomendacion'),
  dias: listaDe(Array.isArray(dias) ? dias : [], (dia) => ({
    nombre: texto(dia, 'DiaSemana'),
    asistencias: numero(dia, 'Asistencias') ?? 0,
  })),
});

export type Analisis = ReturnType<typeof leerAnalisis>;

/** Asks what stands out in these days. Gives nothing where there is nothing to tell. */
export const pedirAnalisis = (filtros: Datos) =>
  pedir(`${RAIZ}/analisis`, {
    filtros,
    plazo: PLAZO_MS,
    leer({ data }) {
      const { summary, dailyBreakdown } = registroDe(data);
      return esRegistro(summary) ? leerAnalisis(summary, dailyBreakdown) : undefined;
    },
    siSeNiega: 'No se pudo cargar el análisis.',
  });

const corregir = (direccion: string, siSeNiega: string) => (dia: DiaDeAlumno) =>
  pedir(`${RAIZ}/${direccion}`, { cuerpo: { idAlumno: idDe(dia.idAlumno), fecha: dia.fecha }, siSeNiega });

export const marcarAsistencia = corregir('marcar-manual', 'No se pudo registrar la asistencia');
export const quitarAsistencia = corregir('quitar-asistencia', 'No se pudo quitar la asistencia');
export const marcarFalta = corregir('marcar-falta', 'No se pudo registrar la falta');

export const borrarDia = ({ id }: DiaDeAlumno, siSeNiega: string) =>
  pedir(`${RAIZ}/${encodeURIComponent(id)}`, { metodo: 'DELETE', siSeNiega });

export type AccionDeLote = 'marcar' | 'falta';

/** Marks all these days at once, and gives the server's message. */
export const marcarLote = (action: AccionDeLote, dias: readonly DiaDeAlumno[]) =>
  pedir(`${RAIZ}/batch`, {
    cuerpo: { operations: dias.map(({ idAlumno, fecha }) => ({ action, idAlumno, fecha })) },
    plazo: PLAZO_MS,
    siSeNiega: 'Error al procesar el lote',
  });
