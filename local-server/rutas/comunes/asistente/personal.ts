// Answers the staff with the figures of their own screens.
import { formatearMoneda } from '../../../../src/runtime/formato/dinero';
import { pluralizar } from '../../../../src/runtime/formato/texto';
import { clasesNombradas } from './clases';
import { loQueSeNiega } from './permitido';
import { lineas, type Pregunta, type Respuesta, type Tema } from './respuesta';

interface Alumno {
  Id_Alumnado: number;
  Nro_de_Control: string;
  Nombre_Completo: string;
  Estado_Alu: string;
}

type Dia = { FechaG: string; Presentes: number; Faltas: number };

const inscritos = async ({ leer }: Pregunta) => {
  const { activos, total } = await leer<{ activos: number; total: number }>('GET /api/alumnos/resumen');
  return `En toda la escuela hay **${pluralizar(activos, 'alumno inscrito', 'alumnos inscritos')}** (${total} en todo el padrón). [Ver alumnos](/admin/alumnos.html)`;
};

const vencidos = async ({ leer }: Pregunta) => {
  const adeudos = await leer<{ Total_Adeudo: number }[]>('GET /api/dashboard/adeudos-vencidos');
  const suma = adeudos.reduce((total, { Total_Adeudo }) => total + Total_Adeudo, 0);
  return `**${pluralizar(adeudos.length, 'alumno tiene', 'alumnos tienen')}** adeudos vencidos, por ${formatearMoneda(suma)}. [Ver cargos](/admin/cobranza/cargos.html)`;
};

const asistencia = async ({ leer }: Pregunta) => {
  const dia = (await leer<Dia[]>('GET /api/asistencia-plantel/tendencia-7dias')).at(-1);
  return dia
    ? `El ${dia.FechaG} entraron a la escuela **${pluralizar(dia.Presentes, 'alumno', 'alumnos')}** y faltaron **${dia.Faltas}**. [Ver asistencia](/admin/asistencia-plantel.html)`
    : 'Todavía no hay asistencia registrada.';
};

const caja = async ({ leer }: Pregunta) => {
  const { Ingresos_Hoy, Pagos_Hoy } = await leer<{ Ingresos_Hoy: number; Pagos_Hoy: number }>(
    'GET /api/dashboard/cobranza-dashboard',
  );
  return `Hoy se cobraron **${formatearMoneda(Ingresos_Hoy)}** en ${pluralizar(Pagos_Hoy, 'pago', 'pagos')}.`;
};

/** Gives each figure by itself: who may not see one of them is told so, and reads the others. */
const cifras =
  (...partes: ((pregunta: Pregunta) => Promise<string>)[]) =>
  async (pregunta: Pregunta): Promise<Respuesta> => {
    const leidas = await Promise.allSettled(partes.map((parte) => parte(pregunta)));
    return {
      respuesta: leidas.map((una) => (una.status === 'fulfilled' ? una.value : una.reason.message)).join('\n\n'),
    };
  };

async function promover({ tienda, texto, leer, preparar }: Pregunta): Promise<Respuesta> {
  const [origen, destino] = clasesNombradas(tienda, texto);
  if (!origen || !destino)
    return {
      respuesta: 'Dime de qué clase a cuál, por ejemplo: "Actualiza los alumnos de 3 A matutino a 4 A matutino".',
    };
  const falta = [origen, destino].find(({ grado, grupo, turno }) => !grado || !grupo || !turno);
  if (falta)
    return {
      respuesta: `**${falta.nombre}** no existe en el plantel. [Ver grados y grupos](/admin/gestion-academica.html)`,
    };
  const { grado, grupo, turno } = origen;
  const alumnos = (await leer<Alumno[]>('GET /api/alumnos', { consulta: { grado, grupo, turno } })).filter(
    ({ Estado_Alu }) => Estado_Alu !== 'Eliminado',
  );
  if (!alumnos.length) return { respuesta: `En **${origen.nombre}** no hay alumnos.` };
  return {
    respuesta: `Voy a pasar a **${pluralizar(alumnos.length, 'alumno', 'alumnos')}** de **${origen.nombre}** a **${destino.nombre}**. ¿Lo hago?`,
    ...preparar('POST /api/alumnos/lote/promover', {
      idsSeleccionados: alumnos.map(({ Nro_de_Control }) => Nro_de_Control.trim()),
      idGradoOrigen: grado,
      idGrupoOrigen: grupo,
      idTurnoOrigen: turno,
      idGradoDestino: destino.grado,
      idGrupoDestino: destino.grupo,
      idTurnoDestino: destino.turno,
    }),
  };
}

async function padron({ tienda, texto, leer, ofrecerArchivo }: Pregunta): Promise<Respuesta> {
  const [clase] = clasesNombradas(tienda, texto);
  const { grado = '', grupo = '', turno = '' } = clase ?? {};
  if (clase && !(grado && grupo && turno)) return { respuesta: `**${clase.nombre}** no existe en el plantel.` };
  const consulta = { grado, grupo, turno };
  const alumnos = await leer<Alumno[]>('GET /api/alumnos', { consulta });
  return {
    respuesta: `La lista de ${clase ? `**${clase.nombre}**` : 'toda la escuela'} está lista, con ${pluralizar(alumnos.length, 'alumno', 'alumnos')}.`,
    ...ofrecerArchivo('Alumnos.xlsx', 'GET /api/alumnos/exportar/excel', consulta),
  };
}

async function tendencia({ leer }: Pregunta): Promise<Respuesta> {
  const dias = await leer<Dia[]>('GET /api/asistencia-plantel/tendencia-7dias');
  const serie = (label: string, data: number[], backgroundColor: string) => ({ label, data, backgroundColor });
  return {
    respuesta: lineas(
      'Así va la asistencia de los últimos días:',
      ...dias.map(
        ({ FechaG, Presentes, Faltas }) =>
          `- ${FechaG}: ${Presentes} presentes, ${pluralizar(Faltas, 'falta', 'faltas')}`,
      ),
    ),
    chartData: {
      type: 'bar',
      data: {
        labels: dias.map(({ FechaG }) => FechaG.slice(0, 5)),
        datasets: [
          serie(
            'Presentes',
            dias.map(({ Presentes }) => Presentes),
            '#519be9',
          ),
          serie(
            'Faltas',
            dias.map(({ Faltas }) => Faltas),
            '#d44a59',
          ),
        ],
      },
    },
  };
}

async function salud({ leer }: Pregunta): Promise<Respuesta> {
  const { RegistrosAsistenciaNula, RegistrosFechaNula, RegistrosAlumnoNulo, RegistrosHorarioNulo } = await leer<
    Record<string, number>
  >('GET /api/dashboard/salud-datos');
  const faltan = Object.entries({
    'sin estado de asistencia': RegistrosAsistenciaNula,
    'sin fecha': RegistrosFechaNula,
    'sin alumno': RegistrosAlumnoNulo,
    'sin horario': RegistrosHorarioNulo,
  }).filter(([, cuantos]) => cuantos);
  return {
    respuesta: faltan.length
      ? lineas('Hay registros de asistencia incompletos:', ...faltan.map(([que, cuantos]) => `- ${cuantos} ${que}`))
      : 'No falta ningún dato: los registros de asistencia están completos.',
  };
}

const DE_LA_PREGUNTA =
  /\b(dame|busca|muestra|muestrame|quien|cual|cuales|como|cuanto|cuanta|debe|tiene|es|el|la|los|las|un|una|de|del|al|a|en|y|con|datos?|alumn[oa]s?|expediente|estado|cuenta|informacion|faltas|calificaciones|ver|quiero|saldo)\b/g;

const ficha = ({ Id_Alumnado }: Alumno) =>
  `[Expediente](/admin/Seguimiento_ABC/perfil-alumno.html?id=${Id_Alumnado}) [Estado de cuenta](/admin/cobranza/estado-cuenta.html?alumno=${Id_Alumnado})`;

/** Says what a student owes. Who may not know it is told so where he asks for it, and reads the rest. */
async function deudaDe({ texto, leer }: Pregunta, Id_Alumnado: string): Promise<string | false> {
  try {
    const { saldo_total, saldo_vencido } = await leer<Record<string, number>>(
      'GET /api/cobranza/estado-cuenta/:Id_Alumnado',
      { params: { Id_Alumnado } },
    );
    return `- Debe ${formatearMoneda(saldo_total)}, de eso vencido ${formatearMoneda(saldo_vencido)}`;
  } catch (error) {
    const { respuesta } = loQueSeNiega(error);
    return /\b(debe|saldo|cuenta)\b/.test(texto) && `- Lo que debe: ${respuesta}`;
  }
}

async function alumno(pregunta: Pregunta): Promise<Respuesta | undefined> {
  const { texto, leer } = pregunta;
  const termino = texto
    .replace(/[^\p{L}\d\s]/gu, ' ')
    .replace(DE_LA_PREGUNTA, ' ')
    .replace(/\s+/g, ' ')
    .trim();
  if (termino.length < 3) return { respuesta: '¿De quién? Escribe su nombre o su número de control.' };
  const hallados = await leer<Alumno[]>('GET /api/alumnos/buscar', { consulta: { termino } });
  const [uno, ...otros] = hallados;
  if (!uno) return undefined;
  if (otros.length)
    return {
      respuesta: lineas(
        `Hay ${pluralizar(hallados.length, 'alumno', 'alumnos')} que se llaman así. ¿De quién hablas?`,
        ...hallados.map((este) => `- **${este.Nombre_Completo}** (${este.Nro_de_Control.trim()}) ${ficha(este)}`),
      ),
    };
  const id = String(uno.Id_Alumnado);
  const { Grado, Grupo, Turno } = await leer<Record<string, string>>('GET /api/alumnos/:id', { params: { id } });
  return {
    respuesta: lineas(
      `**${uno.Nombre_Completo}** (${uno.Nro_de_Control.trim()})`,
      Grado && `- Clase: ${[Grado, Grupo, Turno].filter(Boolean).join(' ')}`,
      await deudaDe(pregunta, id),
      ficha(uno),
    ),
  };
}

export const PERSONAL: Tema[] = [
  [/\b(actualiza|promueve|pasa|sube|cambia)\b.*\balumnos\b/, promover],
  [/grafica|tendencia/, tendencia],
  [/\b(excel|descarga|exporta|archivo|padron|reporte de alumnos|lista de alumnos)/, padron],
  [/falta.*(configuracion|dato)|salud de/, salud],
  [/inscrit.*(adeudo|vencid)/, cifras(inscritos, vencidos)],
  [/cuant.*(adeudo|vencid|deben)/, cifras(vencidos)],
  [/cuant.*(falt|asist)|asistencia de hoy/, cifras(asistencia)],
  [/cuantos alumnos|inscritos/, cifras(inscritos)],
  [/dashboard|resumen|balance|como va/, cifras(asistencia, caja, inscritos, vencidos)],
  [/cobr.*hoy|ingresos/, cifras(caja)],
  [/^(dame|busca|muestra|quien es|cuanto debe|datos|expediente)/, alumno],
];
