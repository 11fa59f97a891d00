// What guardians ask about their children, and students about themselves.
import { formatearMoneda } from '../../../../src/runtime/formato/dinero';
import { lineas, type Pregunta, type Respuesta, type Tema } from './respuesta';

interface Hijo {
  id: number;
  nombre: string;
}

/** The same of each child, with its name. */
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
  return `**${nombre}**: en el último mes, ${resumen.Faltas_Mes} faltas y ${resumen.Retardos_Mes} retardos. [Ver asistencia](/tutor/dashboard.html?idAlumnado=${id})`;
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

export const ALUMNO: Tema[] = [[/calificacion|notas|boleta/, calificaciones]];
