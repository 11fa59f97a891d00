/*
 * Tests the teachers' copilot through its HTTP routes, against a test server opened anew for each
 * test. The chat tests compare its answers with the pages, the roll call and the student lists
 * that the other sources give. The last test follows a suggestion from the teacher's request to
 * the staff's notices and their list of suggestions.
 */
import { expect, test } from 'vitest';
import { filesIn } from '../../../../build/files.mts';
import { readPages } from '../../../../build/pages.mts';
import { abrirPrueba } from '../../../servidor-de-prueba';
import { avisosDe } from '../../../tienda/avisos/avisos';

/**
 * The starting questions of the first test; the roll call test also asks the first one by its
 * position.
 */
const PILDORAS = [
  '¿Quién faltó hoy a mis clases?',
  'Alumnos con alertas de riesgo y >3 faltas',
  'Redactar citatorio para tutor por inasistencias',
  'Generar rúbrica de evaluación de proyecto',
];

interface Respuesta {
  respuesta: string;
  acciones?: { url: string }[];
  sugerencias?: string[];
}

async function abrirCopiloto(usuario = 'docente') {
  const servidor = await abrirPrueba();
  const docente = servidor.como(usuario, 'profesor');
  // The question is repeated as the last entry of historial, because the route drops that entry
  // and takes the question from mensaje.
  const preguntar = (mensaje: string, ...antes: string[]): Promise<Respuesta> =>
    docente.pedir('POST', '/api/profesor-copiloto/chat', {
      mensaje,
      historial: [...antes, mensaje].map((content) => ({ role: 'user', content })),
    });
  return { servidor, docente, preguntar };
}

test('whatever the copilot offers to ask is answered, and its links lead to pages', async () => {
  const { preguntar } = await abrirCopiloto();
  const fuentes = filesIn('src/profesor').filter((archivo) => archivo.endsWith('.page.ts'));
  const { bySource } = await readPages(fuentes.map((archivo) => `src/profesor/${archivo}`));
  // The paths of all teacher pages, against which the links are checked.
  const paginas = new Set([...bySource.values()].flat().map(({ path }) => path));
  // A set visits entries added while it is being looped over, and takes each only once.
  // Suggestions thus become further questions, and the loop follows them without asking any twice.
  const preguntas = new Set(PILDORAS);
  for (const pregunta of preguntas) {
    // Bounds the crawl, as suggestions could otherwise lead to new ones without end.
    if (preguntas.size > 60) break;
    const { respuesta, acciones = [], sugerencias = [] } = await preguntar(pregunta);
    // Catches the fallback answer, which means the question was not understood, and missing values
    // that leaked into the text.
    expect(respuesta, pregunta).not.toMatch(/¿Qué necesitas\?|undefined|null|NaN/);
    expect(sugerencias, pregunta).not.toEqual([]);
    for (const una of sugerencias) preguntas.add(una);
    // Links also stand in the answer itself, in Markdown form; the group captures what is between
    // the parentheses.
    const enTexto = [...respuesta.matchAll(/\]\(([^)]+)\)/g)].map(([, url = '']) => url);
    // The query is cut off before the comparison, as pages are known by path alone.
    for (const url of [...acciones.map(({ url }) => url), ...enTexto])
      expect(paginas, url).toContain(url.replace(/\?.*/, ''));
  }
  // At least eight questions must have been gathered from the four at the start, or the
  // suggestions were hardly followed.
  expect(preguntas.size).toBeGreaterThan(PILDORAS.length + 3);
});

test('who is missing today is whom the roll call has marked so', async () => {
  const { docente, preguntar } = await abrirCopiloto();
  const API = '/api/profesor-asistencia';
  const { data: clases } = await docente.pedir('GET', `${API}/clases-del-dia`);
  const pendiente = clases.find((una: { Asistencia_Tomada: boolean }) => !una.Asistencia_Tomada);
  const id_horario_clase = pendiente.Id_Horario_Clase;
  // Before the roll is called, the first action offered must lead to the lesson that still lacks
  // it.
  expect((await preguntar(PILDORAS[0] as string)).acciones?.[0]?.url).toContain(`horario=${id_horario_clase}`);

  const { alumnos } = await docente.pedir('GET', `${API}/lista/${id_horario_clase}`);
  const [falta, vino] = alumnos;
  await docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase: id_horario_clase });
  await docente.pedir('POST', `${API}/registrar-masivo`, {
    id_horario_clase,
    asistencias: [
      { id_alumnado: falta.Id_Alumnado, estado: 'AUSENTE' },
      { id_alumnado: vino.Id_Alumnado, estado: 'PRESENTE' },
    ],
  });
  const { respuesta } = await preguntar(PILDORAS[0] as string);
  // The dot does not match a line break, so this takes just the line of that lesson. Other lessons
  // may name the same students. Without a match linea is undefined and the next check fails.
  const [linea] = respuesta.match(new RegExp(`.*\\(${pendiente.Hora_Inicio}\\).*`)) ?? [];
  expect(linea).toContain(falta.Nombre_Completo);
  expect(linea).not.toContain(vino.Nombre_Completo);
});

test('a question without a name is about the student of the one before; of many of one name none is guessed', async () => {
  const { docente, preguntar } = await abrirCopiloto();
  const { data } = await docente.pedir('GET', '/api/profesor-asistencia/alumnos-grupo/B');
  const [{ Nombre_Completo, Id_Alumnado }] = data;
  // The name is sent in lower case, yet the answer must have it as it is stored.
  const citatorio = await preguntar(`Redactar citatorio para ${Nombre_Completo.toLowerCase()}`);
  expect(citatorio.respuesta).toContain(Nombre_Completo);
  const despues = await preguntar('¿Cuántas faltas lleva?', `Redactar citatorio para ${Nombre_Completo}`);
  expect(despues.acciones?.[0]?.url).toContain(`id=${Id_Alumnado}`);
  // A name earlier in the conversation does not turn thanks into a question about that student.
  expect((await preguntar('gracias', Nombre_Completo)).respuesta).toContain('¿Qué necesitas?');

  const apellidos = data.map((uno: { Apellido_Paterno: string }) => uno.Apellido_Paterno);
  // indexOf gives the first place of a surname, so a differing place marks a repeat: in A, B, A
  // the last one has place 2 but indexOf 0.
  const repetido = apellidos.find((uno: string, lugar: number) => apellidos.indexOf(uno) !== lugar);
  const varios = await preguntar(`¿Cuántas faltas lleva ${repetido}?`);
  expect(varios.respuesta).toContain('¿De quién se trata?');
  expect(varios.sugerencias?.length).toBeGreaterThan(1);
});

test('a teacher’s request reaches the staff under its folio', async () => {
  const { servidor, docente } = await abrirCopiloto();
  const enviar = (titulo: string) =>
    docente.pedir('POST', '/api/profesor-copiloto/sugerencia', { tipo: 'OTRO', titulo, descripcion: 'Hace falta' });
  // A title of blanks counts as missing.
  expect(await enviar(' ')).toMatchObject({ estado: 400 });
  const { folio } = await enviar('Más sillas');
  expect(folio).toMatch(/^SUG-DOC-\d{5}/);
  // The notice carries the folio in its title, while the stored suggestion below keeps the bare
  // title.
  expect(avisosDe(docente.tienda, servidor.como('admin', 'personal').cuenta)[0]).toMatchObject({
    Titulo: `${folio}: Más sillas`,
    Mensaje: expect.stringContaining('Hace falta'),
  });
  const { sugerencias } = await servidor
    .como('admin', 'personal')
    .pedir('GET', '/api/chat/sugerencias?estado=PENDIENTE');
  expect(sugerencias[0]).toMatchObject({ Titulo: 'Más sillas', Descripcion: 'Hace falta', Rol_Usuario: 'profesor' });
  expect(folio).toContain(String(sugerencias[0].Id_Sugerencia));
});
