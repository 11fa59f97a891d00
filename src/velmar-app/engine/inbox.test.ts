/*
 * Checks the life of an inbox thought: how it is rated, created, listed, changed and turned into a
 * task. Nearly all cases start from newInboxItem with the same ids and a fixed clock, then
 * override single fields. Expected values are mostly partial, so other fields may change without
 * breaking a test.
 */
import { expect, test } from 'vitest';
import { changedInboxItem, evaluateInboxItem, listInbox, newInboxItem, taskOfInboxItem } from './inbox';
import type { InboxItem } from './planning-records';

/**
 * Months count from 0 in Date, so 9 is October. The fixed time makes stamps and planned days
 * predictable.
 */
const now = new Date(2026, 9, 14, 10, 30);
/**
 * The negative idPendiente matters for the conversion tests below: a task made from such a thought
 * carries no idPendienteOrigen.
 */
const ids = { idPendiente: -5, idUsuario: 1 };

// The rows built from "y" vary nothing but length: 16 words score 88, 30 words 92. Short texts can
// still rate high, as the essay with 76 shows.
test.each([
  ['', 'MEDIA', 45, 25],
  ['Llamar al banco', 'BAJA', 30, 15],
  ['y '.repeat(16).trim(), 'ALTA', 88, 45],
  ['y '.repeat(30).trim(), 'ALTA', 92, 45],
  ['Preparar presentación del lunes', 'BAJA', 32, 15],
  ['mañana sin falta le enviarás a tu jefe el documento final', 'BAJA', 46, 15],
  ['revisar las notas de la junta con el equipo de ventas mañana', 'MEDIA', 57, 25],
  ['Entrega   final del ensayo', 'ALTA', 76, 45],
])('"%s" is of complexity %s', (pensamiento, level, score, minutes) => {
  const evaluation = evaluateInboxItem({ pensamiento });
  expect(evaluation).toMatchObject({
    complejidadNivel: level,
    complejidadScore: score,
    minutosRecomendados: minutes,
  });
  // The suggested step quotes the text exactly, including the triple space in the last row; an
  // empty thought gets a general wording instead.
  expect(evaluation.pasoInicialSugerido).toContain(`«${pensamiento || 'este pendiente'}»`);
});

test("the person's own area holds, a made-up one doesn't", () => {
  // Lower case is accepted for a known area, while an unknown one gives way to the area found from
  // the text.
  const areaOf = (categoria: string) => evaluateInboxItem({ titulo: 'Llamar al banco', categoria }).categoriaSugerida;
  expect([areaOf('hogar'), areaOf('OTRA')]).toEqual(['HOGAR', 'PERSONAL']);
});

test('a dictated thought gets a short title and keeps what was said, which makes it no harder', () => {
  const said = 'eh, recuérdame que tengo que comprar pan para la cena de fin de curso con los de tercero';
  // A recommendation of 0 minutes counts as not given, so the expected value is 15.
  expect(newInboxItem({ pensamiento: said, esDictadoVoz: true, minutosRecomendados: 0 }, ids, now)).toMatchObject({
    pensamiento: 'Comprar pan para cena de fin',
    titulo: 'Comprar pan para cena de fin',
    pensamientoOriginalDictado: said,
    minutosRecomendados: 15,
  });
  // Notes that begin with this lead hold only the dictated sentence and leave the rating at BAJA.
  // The same thought with an ordinary note about an exam rises to ALTA.
  const noted = { pensamiento: 'Comprar pan', contextoNotas: `Dictado original: ${said}` };
  expect(evaluateInboxItem(noted)).toMatchObject({ complejidadNivel: 'BAJA' });
  expect(evaluateInboxItem({ ...noted, contextoNotas: 'Para el examen' })).toMatchObject({ complejidadNivel: 'ALTA' });
  // Without esDictadoVoz the same sentence stays at full length, and the 40 minutes given are
  // kept.
  const typed = newInboxItem({ pensamiento: said, minutosRecomendados: 40 }, ids, now);
  expect(typed).toMatchObject({ pensamiento: said, minutosRecomendados: 40, fuePerfeccionadoIA: false });
  expect(typed).not.toHaveProperty('pensamientoOriginalDictado');
});

test('figures are of what is open among the thoughts that are shown', () => {
  // The overrides are spread last, so a row can have a state or minutes that newInboxItem wouldn't
  // give.
  const item = (fields: Partial<InboxItem>) => ({ ...newInboxItem({ pensamiento: 'x' }, ids, now), ...fields });
  const all = [
    item({ minutosRecomendados: 0 }),
    item({ estado: 'EN_ENFOQUE', complejidadNivel: 'ALTA', minutosRecomendados: 45 }),
    item({ estado: 'RESUELTO' }),
    item({ estado: 'CONVERTIDO_TAREA' }),
  ];
  // Only the first two are open. The one with 0 minutes counts as 25, which with 45 makes 70. A
  // thought converted to a task counts as resolved.
  expect(listInbox(all).resumen).toEqual({
    totalActivos: 2,
    totalResueltos: 2,
    minutosTotalesEstimados: 70,
    porComplejidad: { BAJA: 1, MEDIA: 0, ALTA: 1 },
  });
  expect(listInbox(all, { estado: 'PENDIENTES' }).items).toEqual(all.slice(0, 2));
  // The summary follows the filter: no open thoughts are reported here, although the whole list
  // has two.
  expect(listInbox(all, { estado: 'RESUELTO' })).toMatchObject({ items: [all[2]], resumen: { totalActivos: 0 } });
});

test('a change keeps both names of the text alike, and closing stamps the thought', () => {
  const item = newInboxItem({ pensamiento: 'Antes' }, ids, now);
  // Only titulo is passed, yet pensamiento must follow it.
  const renamed = changedInboxItem(item, { titulo: 'Ahora' }, now);
  expect(renamed).toMatchObject({ pensamiento: 'Ahora', titulo: 'Ahora', fechaResolucion: null });
  const closed = changedInboxItem(item, { estado: 'RESUELTO' }, now);
  expect(closed).toMatchObject({ pensamiento: 'Antes', fechaResolucion: now.toISOString() });
  const fechaResolucion = '2026-10-09T21:40:00.000Z';
  // A resolution time that comes with the change wins over the current one.
  expect(changedInboxItem(item, { estado: 'RESUELTO', fechaResolucion }, now)).toMatchObject({ fechaResolucion });
});

// The minutes come from the conversion if it gives them (50), otherwise from the thought (15), and
// without a thought they are 25. A fixed task without a start begins at 09:00.
test.each([
  ['no known thought', undefined, { tipoTarea: 'FLEX' }, 'Misión desde Buzón de Pendientes', null, 25],
  [
    'a flexible one: no times',
    'Pagar',
    { tipoTarea: 'FLEX', horaInicio: '10:00', horaFin: '11:00' },
    'Pagar',
    null,
    15,
  ],
  ['a fixed one without a start', 'Pagar', { tipoTarea: 'FIJA', minutosEstimados: 50 }, 'Pagar', '09:00', 50],
] as const)('a task made of %s', (_, pensamiento, conversion, titulo, horaInicio, minutosEstimados) => {
  // Stays undefined in the first row, which tests the conversion without a thought.
  const item = pensamiento && newInboxItem({ pensamiento }, ids, now);
  const task = taskOfInboxItem(item, conversion, now);
  expect(task).toMatchObject({ titulo, horaInicio, minutosEstimados, fechaProgramada: '2026-10-14' });
  // Holds for the second row too, where an end time is passed in.
  expect(task).not.toHaveProperty('horaFin');
  expect(task).not.toHaveProperty('idPendienteOrigen');
});

test('a task names the thought that it was, so that two devices make one task of it', () => {
  // The positive id replaces the negative one from ids, and only then is the origin expected on
  // the task.
  const item = newInboxItem({ pensamiento: 'Pagar' }, { ...ids, idPendiente: 5 }, now);
  expect(taskOfInboxItem(item, { tipoTarea: 'FLEX' }, now)).toMatchObject({ idPendienteOrigen: 5 });
});
