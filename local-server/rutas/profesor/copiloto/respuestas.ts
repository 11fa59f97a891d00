// Answers the questions that the copilot understands from the teacher's own classes.

import { irAPaseDeLista } from '../../../../src/profesor/comun/direcciones';
import { normalizarTextoBusqueda } from '../../../../src/runtime/formato/busqueda';
import { escribirGrado } from '../../../../src/runtime/formato/grado';
import { enumerar, pluralizar } from '../../../../src/runtime/formato/texto';
import { llamar, nombrados, ultimoNombrado } from './alumno-nombrado';
import type { Alumno, Clase, Datos } from './datos';
import { citatorio, rubrica } from './textos';

export interface Respuesta {
  respuesta: string;
  acciones?: { url: string; texto: string }[];
  sugerencias?: string[];
}

interface Pregunta extends Datos {
  mensaje: string;
  /** Earlier messages, the oldest first. */
  dicho: string[];
  docente: string;
  hoy: string;
}

const FALTARON = '¿Quién faltó hoy a mis clases?';
const CLASES = '¿Qué clases tengo hoy?';
const EN_RIESGO = '¿Qué alumnos están en riesgo?';
const RUBRICA = 'Generar rúbrica de evaluación de proyecto';

const citar = (nombre: string) => `Citatorio para ${nombre}`;
const contarFaltas = (nombre: string) => `¿Cuántas faltas lleva ${nombre}?`;

/** Students in one answer: beside a class nobody reads more at once. */
const CABEN = 8;

const nombreDeClase = ({ Nombre_Materia, Id_Grado, Nombre_Grupo, Hora_Inicio }: Clase) =>
  `${Nombre_Materia}, ${escribirGrado(Id_Grado.trim())} ${Nombre_Grupo} (${Hora_Inicio})`;

const pasarLista = (clases: Clase[]) =>
  clases.slice(0, 3).map((clase) => ({
    url: irAPaseDeLista(clase.Id_Horario_Clase),
    texto: `Pasar lista de ${escribirGrado(clase.Id_Grado.trim())} ${clase.Nombre_Grupo}`,
  }));

const lineas = (titulo: string, ...puntos: string[]) => [titulo, ...puntos.map((punto) => `- ${punto}`)].join('\n');

async function quienFalto({ clases, lista, alumnos }: Pregunta): Promise<Respuesta> {
  const deHoy = await clases();
  if (!deHoy.length) return { respuesta: 'Hoy no tienes clases.', sugerencias: [EN_RIESGO, RUBRICA] };
  const conLista = deHoy.filter(({ Asistencia_Tomada }) => Asistencia_Tomada);
  const sinLista = deHoy.filter(({ Asistencia_Tomada }) => !Asistencia_Tomada);
  const faltas = await Promise.all(
    conLista.map(async (clase) => ({
      clase,
      ausentes: (await lista(clase)).filter(({ estado_actual }) => estado_actual === 'AUSENTE'),
    })),
  );
  const distintos = new Map(faltas.flatMap(({ ausentes }) => ausentes.map((uno) => [uno.Id_Alumnado, uno])));
  const todos = await alumnos();
  const partes = [
    conLista.length > 0 &&
      lineas(
        distintos.size ? `Hoy faltaron **${pluralizar(distintos.size, 'alumno', 'alumnos')}**:` : 'Hoy no faltó nadie:',
        ...faltas.map(
          ({ clase, ausentes }) =>
            `**${nombreDeClase(clase)}:** ${ausentes.map(({ Nombre_Completo }) => Nombre_Completo).join(', ') || 'nadie'}`,
        ),
      ),
    sinLista.length > 0 && lineas('Todavía sin pase de lista:', ...sinLista.map(nombreDeClase)),
  ];
  return {
    respuesta: partes.filter(Boolean).join('\n\n'),
    acciones: pasarLista(sinLista),
    sugerencias: [
      ...todos
        .filter(({ Id_Alumnado }) => distintos.has(Id_Alumnado))
        .slice(0, 2)
        .map((uno) => citar(llamar(uno, todos))),
      EN_RIESGO,
      CLASES,
    ],
  };
}

async function clasesDeHoy({ clases }: Pregunta): Promise<Respuesta> {
  const deHoy = await clases();
  if (!deHoy.length) return { respuesta: 'Hoy no tienes clases.', sugerencias: [EN_RIESGO, RUBRICA] };
  return {
    respuesta: [
      `Hoy tienes **${pluralizar(deHoy.length, 'clase', 'clases')}**:`,
      '| **Hora** | **Clase** | **Lista** |',
      '| --- | --- | --- |',
      ...deHoy.map(
        (clase) =>
          `| ${clase.Hora_Inicio} | ${clase.Nombre_Materia}, ${escribirGrado(clase.Id_Grado.trim())} ${clase.Nombre_Grupo} | ${clase.Asistencia_Tomada ? 'Tomada' : 'Pendiente'} |`,
      ),
    ].join('\n'),
    acciones: pasarLista(deHoy.filter(({ Asistencia_Tomada }) => !Asistencia_Tomada)),
    sugerencias: [FALTARON, EN_RIESGO],
  };
}

const porRiesgo = (alumnos: Alumno[]) =>
  alumnos
    .filter(
      ({ nivel_riesgo_ews, total_faltas_materia }) =>
        ['ALTO', 'CRITICO'].includes(nivel_riesgo_ews) || total_faltas_materia > 3,
    )
    .sort((uno, otro) => otro.ews_score - uno.ews_score);

async function enRiesgo({ alumnos, expediente }: Pregunta): Promise<Respuesta> {
  const todos = await alumnos();
  const suyos = porRiesgo(todos);
  if (!suyos.length)
    return { respuesta: 'Ninguno de tus alumnos está en riesgo ni tiene más de 3 faltas.', sugerencias: [FALTARON] };
  const primeros = suyos.slice(0, CABEN);
  const expedientes = await Promise.all(primeros.map(expediente));
  return {
    respuesta: [
      `**${pluralizar(suyos.length, 'alumno', 'alumnos')}** en riesgo alto o con más de 3 faltas${suyos.length > CABEN ? `. Los ${CABEN} primeros` : ''}:`,
      '| **Alumno** | **Grupo** | **Faltas** | **Riesgo** |',
      '| --- | --- | --- | --- |',
      ...expedientes.map(
        ({ ficha_general: ficha, asistencia_sep, ews_riesgo }) =>
          `| [${ficha.Nombre_Completo}](/profesor/alumnos.html?id=${ficha.Id_Alumnado}) | ${ficha.Grupo} | ${asistencia_sep.Faltas_Injustificadas} | ${ews_riesgo.Nivel_Riesgo.replace('_', ' ')} |`,
      ),
    ].join('\n'),
    acciones: [{ url: '/profesor/tutorados.html', texto: 'Ver grupos tutorados' }],
    sugerencias: [...primeros.slice(0, 2).map((uno) => citar(llamar(uno, todos))), FALTARON],
  };
}

const aCual = (preguntar: (nombre: string) => string, posibles: Alumno[], todos: Alumno[]): Respuesta => ({
  respuesta: lineas(
    `Hay ${pluralizar(posibles.length, 'alumno', 'alumnos')} con ese nombre. ¿De quién se trata?`,
    ...posibles.slice(0, CABEN).map((uno) => `${llamar(uno, todos)}, ${uno.Nombre_Grupo}`),
  ),
  sugerencias: posibles.slice(0, CABEN).map((uno) => preguntar(llamar(uno, todos))),
});

async function escribirCitatorio({ mensaje, alumnos, expediente, docente, hoy }: Pregunta): Promise<Respuesta> {
  const todos = await alumnos();
  const posibles = nombrados(mensaje, todos);
  const [alumno] = posibles;
  if (posibles.length > 1) return aCual(citar, posibles, todos);
  if (!alumno)
    return {
      respuesta: `${citatorio({ docente, hoy })}\n\nDime para quién es, y pongo sus datos.`,
      sugerencias: porRiesgo(todos)
        .slice(0, 3)
        .map((uno) => citar(llamar(uno, todos))),
    };
  return {
    respuesta: citatorio({ docente, hoy, expediente: await expediente(alumno) }),
    acciones: [{ url: `/profesor/alumnos.html?id=${alumno.Id_Alumnado}`, texto: 'Escribir a su tutor' }],
    sugerencias: [contarFaltas(llamar(alumno, todos)), FALTARON],
  };
}

/** Tells of a student. Where nobody is named, it is the one of the conversation so far. */
async function sobreUnAlumno({ mensaje, dicho, alumnos, expediente }: Pregunta): Promise<Respuesta | undefined> {
  const todos = await alumnos();
  const posibles = nombrados(mensaje, todos);
  if (posibles.length > 1) return aCual(contarFaltas, posibles, todos);
  const siguePreguntando = /falta|lleva|asist|riesgo|alumn/i.test(mensaje);
  const alumno = posibles[0] ?? (siguePreguntando ? ultimoNombrado(dicho, todos) : undefined);
  if (!alumno) return undefined;
  const { ficha_general: ficha, asistencia_sep: asistencia, ews_riesgo: riesgo } = await expediente(alumno);
  return {
    respuesta: lineas(
      `**${ficha.Nombre_Completo}** (${ficha.Grupo}) en tus clases:`,
      `${pluralizar(asistencia.Faltas_Injustificadas, 'falta injustificada', 'faltas injustificadas')} y ${pluralizar(asistencia.Retardos, 'retardo', 'retardos')} en ${pluralizar(asistencia.Clases_Transcurridas, 'clase', 'clases')}`,
      `Riesgo: ${riesgo.Nivel_Riesgo.replace('_', ' ').toLowerCase()}`,
    ),
    acciones: [{ url: `/profesor/alumnos.html?id=${alumno.Id_Alumnado}`, texto: 'Ver al alumno' }],
    sugerencias: [citar(llamar(alumno, todos)), FALTARON],
  };
}

function escribirRubrica({ mensaje }: Pregunta): Respuesta {
  const [, producto = 'proyecto'] =
    /(?:evaluaci[oó]n de|para evaluar|para)\s+(?:un |una |el |la )?(.+?)[.?]*$/i.exec(mensaje) ?? [];
  return { respuesta: rubrica(producto), sugerencias: ['Generar rúbrica para exposición', CLASES] };
}

const SABE = ['quién faltó hoy', 'qué alumnos están en riesgo', 'cuántas faltas lleva un alumno', 'qué clases tienes'];

const noEntendio = (): Respuesta => ({
  respuesta: `Puedo decirte ${enumerar(SABE)}, y redactar un citatorio o una rúbrica. ¿Qué necesitas?`,
  sugerencias: [FALTARON, EN_RIESGO, 'Redactar citatorio para tutor por inasistencias', RUBRICA],
});

type Tema = (pregunta: Pregunta) => Respuesta | undefined | Promise<Respuesta | undefined>;

/** Topics by their words. The first that fits and knows an answer gives it. */
const TEMAS: [palabras: RegExp, contestar: Tema][] = [
  [/citatorio|citar/, escribirCitatorio],
  [/rubrica/, escribirRubrica],
  [/riesgo|alerta|radar/, enRiesgo],
  [/quien(es)? (falt|no vin)|faltaron|ausentes/, quienFalto],
  [/clases|horario|pase de lista/, clasesDeHoy],
  [/./, sobreUnAlumno],
];

/** Answers a question, or gives nothing where it is about something else. */
export async function responder(pregunta: Pregunta): Promise<Respuesta | undefined> {
  const dicha = normalizarTextoBusqueda(pregunta.mensaje);
  for (const [palabras, tema] of TEMAS) {
    const respuesta = palabras.test(dicha) && (await tema(pregunta));
    if (respuesta)
      return { ...respuesta, sugerencias: respuesta.sugerencias?.filter((una) => una !== pregunta.mensaje) };
  }
  return undefined;
}

export const contestar = async (pregunta: Pregunta): Promise<Respuesta> => (await responder(pregunta)) ?? noEntendio();
