// Answers guardians about their children, and students about themselves.
import { formatearMoneda } from '../../../../src/runtime/formato/dinero';
import { pluralizar } from '../../../../src/runtime/formato/texto';
import { diaSemana } from '../../../reloj';
import type { vistaHorario, vistaResumen } from '../../../vistas/alumno';
import { sinClasesHoy } from '../../../vistas/calendario';
import { vistaEstadoDeCuenta } from '../../../vistas/cobranza';
import { APOYO } from './apoyo';
import { lineas, type Pregunta, type Respuesta, type Tema } from './respuesta';

type ClaseDelAlumno = ReturnType<typeof vistaHorario>[number];

interface Hijo {
  id: number;
  nombre: string;
}

/** Says the same of each child, with its name. */
const deCadaHijo =
  (decir: (pregunta: Pregunta, hijo: Hijo) => Promise<string>) =>
  async (pregunta: Pregunta): Promise<Respuesta> => {
    const { alumnos } = await pregunta.leer<{ alumnos: Hijo[] }>('GET /api/tutor/alumnos');
    const dichos = await Promise.all(alumnos.map((hijo) => decir(pregunta, hijo)));
    return { respuesta: dichos.join('\n\n') || 'Tu cuenta no tiene alumnos vinculados.' };
  };

const asistencia = async ({ leer }: Pregunta, { id, nombre }: Hijo) => {
  const { resumen } = await leer<{ resumen: { Retardos_Mes: number; Faltas_Mes: number } }>(
    'GET /api/tutor/resumen-asistencia/:id',
    { params: { id: String(id) } },
  );
  return `**${nombre}**: este mes, ${pluralizar(resumen.Faltas_Mes, 'falta', 'faltas')} y ${pluralizar(resumen.Retardos_Mes, 'retardo', 'retardos')}. [Ver asistencia](/tutor/dashboard.html?idAlumnado=${id})`;
};

const cuenta = async ({ leer }: Pregunta, { id, nombre }: Hijo) => {
  const { saldo_total, saldo_vencido } = await leer<Record<string, number>>(
    'GET /api/cobranza/estado-cuenta/:Id_Alumnado',
    { params: { Id_Alumnado: String(id) } },
  );
  return `**${nombre}**: debe ${formatearMoneda(saldo_total)}, de eso vencido ${formatearMoneda(saldo_vencido)}. [Ver y pagar](/tutor/estado-cuenta.html?idAlumnado=${id})`;
};

export const TUTOR: Tema[] = [
  [/cuenta|debo|debe|adeudo|pag[oa]/, deCadaHijo(cuenta)],
  [/asist|falt|retardo|panel|como va/, deCadaHijo(asistencia)],
];

async function calificaciones({ leer }: Pregunta): Promise<Respuesta> {
  const { calificaciones: notas } = await leer<{
    calificaciones: { Materia: string; Periodo: string; Calificacion_Final: number }[];
  }>('GET /api/alumno/dashboard/calificaciones');
  return {
    respuesta: notas.length
      ? lineas(
          'Tus calificaciones:',
          ...notas.map(
            ({ Materia, Periodo, Calificacion_Final }) => `- ${Materia}, ${Periodo}: **${Calificacion_Final}**`,
          ),
        )
      : 'Todavía no hay calificaciones publicadas.',
  };
}

const PAGAR = 'Los cargos se pagan en la escuela, o desde el portal de tu tutor.';

/** Tells a student what he owes, by the school's own statement. */
async function adeudos({ tienda, quien }: Pregunta): Promise<Respuesta | undefined> {
  if (quien.portal !== 'alumno') return undefined;
  const { cargos_pendientes, saldo_total, saldo_vencido } = vistaEstadoDeCuenta(tienda, quien.persona);
  return {
    respuesta: saldo_total
      ? lineas(
          `Debes **${formatearMoneda(saldo_total)}**, de eso vencido ${formatearMoneda(saldo_vencido)}:`,
          ...cargos_pendientes.map(
            ({ Concepto, Saldo_Pendiente }) => `- ${Concepto}: ${formatearMoneda(Saldo_Pendiente)}`,
          ),
          PAGAR,
        )
      : 'No debes nada.',
  };
}

async function faltas({ leer }: Pregunta): Promise<Respuesta> {
  const { Faltas, Retardos, MargenFaltas } = await leer<ReturnType<typeof vistaResumen>>(
    'GET /api/alumno/dashboard/resumen-asistencia',
  );
  return {
    respuesta: lineas(
      `En este periodo llevas **${pluralizar(Faltas, 'falta', 'faltas')}** y ${pluralizar(Retardos, 'retardo', 'retardos')} en tus clases.`,
      MargenFaltas !== null && `Te quedan ${MargenFaltas} antes de perder una materia.`,
      '[Ver mi asistencia](/alumnos/dashboard.html) [Justificar una falta](/alumnos/justificaciones.html)',
    ),
  };
}

async function clases({ tienda, quien, leer }: Pregunta): Promise<Respuesta> {
  const hoy = tienda.reloj.hoy();
  const sinClases = quien.portal === 'alumno' && sinClasesHoy(tienda, quien.persona);
  if (sinClases) return { respuesta: `Hoy no hay clases: ${sinClases}.` };
  const semana = await leer<{ clases: ClaseDelAlumno[] }>('GET /api/alumno/dashboard/horario');
  const deHoy = semana.clases
    .filter(({ Dia_Semana }) => Dia_Semana === diaSemana(hoy))
    .sort((una, otra) => una.HoraInicio.localeCompare(otra.HoraInicio));
  return {
    respuesta: deHoy.length
      ? lineas(
          `Hoy tienes **${pluralizar(deHoy.length, 'clase', 'clases')}**:`,
          ...deHoy.map(({ HoraInicio, Materia, Aula }) => `- ${HoraInicio}, ${Materia}${Aula ? ` (${Aula})` : ''}`),
        )
      : 'Hoy no tienes clases. [Ver mi semana](/alumnos/dashboard.html)',
  };
}

export const ALUMNO: Tema[] = [
  APOYO,
  [/calificacion|notas|boleta/, calificaciones],
  [/deud|\b(debo|pago|pagar|colegiatura|cargos)\b/, adeudos],
  [/\b(falt(e|as?|o)|asistencias?|inasistencias?|retardos?)\b/, faltas],
  [/\b(clases?|horario|materias?) .*\b(hoy|tengo|toca)|\b(tengo|toca)\b.*\b(clases?|hoy)\b|mi horario/, clases],
];
