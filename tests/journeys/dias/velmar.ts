/*
 * Plays the one user of the planner under `/velmar/`, with its tasks, thoughts and ventures, and
 * reads the results back from the server. An action wishes for a state by name, presses, waits for
 * the page to show the change and then confirms it. Actions that need something to work on fall
 * back on one that creates it, so they can be drawn in any order. `enLaEscuela` builds the same
 * names from the stored record, with a task's minutes and a thought's task under names of their
 * own.
 */
import { DEMOSTRACION } from '../../../local-server/tienda/velmar/demostracion';
import { expect } from '../journey';
import { CUALQUIERA, claveDe, contar, type Dia, type Gente, NADA } from './dia';

const tarea = ({ page }: Dia, titulo: string | RegExp) => page.getByRole('article').filter({ hasText: titulo });

const minutosDe = (titulo: string) => `minutes of ${titulo}`;

/**
 * Opens the planner and goes to one of its views. The name is matched from its start only, so a
 * button with more text after the word is found as well.
 */
async function ver(dia: Dia, vista: 'Agenda' | 'Buzón' | 'Proyectos') {
  const { page } = dia;
  const boton = page.getByRole('navigation').getByRole('button', { name: new RegExp(`^${vista}`) });
  await dia.abrir('/velmar/', boton);
  await boton.click();
}

async function planear(dia: Dia) {
  const { page } = dia;
  await ver(dia, 'Agenda');
  const titulo = dia.nuevo('Task');
  await page.getByRole('button', { name: 'Nueva tarea' }).click();
  const formulario = page.getByRole('dialog');
  await dia.escribe(formulario.getByLabel('Título'), titulo);
  dia.quiere(titulo, 'PENDIENTE');
  const guardar = formulario.getByRole('button', { name: 'Guardar tarea' });
  // A function, because it is waited for twice and each try needs a wait of its own. If the second
  // one fails too, the action fails and nothing is confirmed.
  const aparece = () => dia.llega(expect(tarea(dia, titulo)).toBeVisible({ timeout: 4000 }));
  await guardar.click();
  await aparece().catch(async () => {
    await guardar.click(); // no answer came: the person tries again
    await aparece();
  });
  dia.guardado(titulo, 'PENDIENTE');
}

/** Finds a task of this day that is still to be done. */
async function porHacer(dia: Dia) {
  await ver(dia, 'Agenda');
  // A task that can still be completed has this button, so it tells the open ones from the rest.
  const textos = await tarea(dia, /Task \d/)
    .filter({ has: dia.page.getByRole('button', { name: 'Completar tarea' }) })
    .allTextContents();
  // Takes the first title that passes `dia.esSeguro`. A text without a title adds nothing to the
  // list, and with no title left the result is undefined, on which callers plan a task instead.
  const titulo = textos.flatMap((texto) => texto.match(/Task \d+/) ?? []).find(dia.esSeguro);
  // The digits must end there: 'Task 1' would otherwise match the card of 'Task 12' too.
  return titulo && { titulo, suya: tarea(dia, new RegExp(`${titulo}(?!\\d)`)) };
}

/**
 * Completes or deletes, depending on the button and the result it is given.
 */
async function pulsar(dia: Dia, boton: string, resultado: string) {
  const elegida = await porHacer(dia);
  if (!elegida) return planear(dia);
  const { titulo, suya } = elegida;
  dia.quiere(titulo, resultado);
  if (resultado === NADA) dia.quiere(minutosDe(titulo), CUALQUIERA); // its minutes may go with it or not
  await suya.getByRole('button', { name: boton }).click();
  // Serves both cases: a completed task loses this button, and a deleted one takes it along with
  // its card.
  await dia.llega(expect(suya.getByRole('button', { name: 'Completar tarea' })).toBeHidden({ timeout: 4000 }));
  dia.guardado(titulo, resultado);
}

async function trabajar(dia: Dia) {
  const elegida = await porHacer(dia);
  if (!elegida) return planear(dia);
  const { titulo, suya } = elegida;
  dia.quiere(titulo, 'COMPLETADA');
  // Any minutes will do until the end is seen. Then the exact number replaces this: a draw of 5
  // moves the clock by 5 minutes and confirms 5.
  dia.quiere(minutosDe(titulo), CUALQUIERA);
  await suya.getByRole('button', { name: 'Enfocar' }).click();
  const terminar = dia.page.getByRole('button', { name: 'Ya terminé la tarea' });
  await dia.llega(expect(terminar).toBeVisible({ timeout: 4000 }));
  const minutos = dia.azar.entero(2, 9);
  await dia.pasarMinutos(minutos);
  await terminar.click();
  await expect(dia.page.getByText('¡Tarea completada!')).toBeVisible({ timeout: 4000 });
  if (await dia.estaLleno()) return; // a full device may not have noted it down, and says so later
  dia.guardado(titulo, 'COMPLETADA');
  dia.guardado(minutosDe(titulo), minutos);
}

async function desahogarse(dia: Dia) {
  const { page } = dia;
  await ver(dia, 'Buzón');
  const pensamiento = dia.nuevo('Thought');
  const caja = page.getByLabel('¿Qué tienes pendiente?');
  await dia.escribe(caja, pensamiento);
  dia.quiere(pensamiento, 'ACTIVO');
  await page.getByRole('button', { name: 'Guardar en buzón de pendientes' }).click();
  // The box empties at once, for the next thought.
  const enLaLista = page.getByRole('button', { name: `Marcar como resuelto: ${pensamiento}`, exact: true });
  // Waits for the thought in the list, since an empty box would not yet show that it was kept.
  await dia.llega(expect(enLaLista).toBeVisible({ timeout: 4000 }));
  dia.guardado(pensamiento, 'ACTIVO');
}

async function resolver(dia: Dia) {
  await ver(dia, 'Buzón');
  const boton = dia.page.getByRole('button', { name: /^Marcar como resuelto: Thought/ }).first();
  if (!(await boton.isVisible())) return desahogarse(dia);
  // Read before the press, as the locator means whichever button is first at the time.
  const pensamiento = (await boton.getAttribute('aria-label'))?.replace('Marcar como resuelto: ', '') ?? '';
  dia.quiere(pensamiento, 'RESUELTO');
  await boton.click();
  // Looks for this thought by name. `boton` would by now point to the next unresolved thought and
  // might never be hidden.
  await expect(dia.page.getByRole('button', { name: `Marcar como resuelto: ${pensamiento}` })).toBeHidden({
    timeout: 4000,
  });
  dia.guardado(pensamiento, 'RESUELTO');
}

/**
 * The task made of a thought bears the thought's own title. 'Thought 3' and 'task of Thought 3'
 * keep the two states apart.
 */
const tareaDe = (pensamiento: string) => `task of ${pensamiento}`;

async function agendar(dia: Dia) {
  const { page } = dia;
  await ver(dia, 'Buzón');
  const suyo = page
    .getByRole('listitem')
    .filter({ hasText: /Thought \d/ })
    .first();
  const boton = suyo.getByRole('button', { name: 'Agendar fija o flex' });
  if (!(await boton.isVisible())) return desahogarse(dia);
  const pensamiento = (await suyo.getByRole('heading').textContent()) ?? '';
  // One press changes two things, so both are wished for before it and confirmed together after
  // it.
  dia.quiere(pensamiento, 'CONVERTIDO_TAREA');
  dia.quiere(tareaDe(pensamiento), 'PENDIENTE');
  await boton.click();
  const formulario = page.getByRole('dialog');
  await formulario.getByRole('button', { name: 'Confirmar y agendar' }).click();
  await dia.llega(expect(formulario).toBeHidden({ timeout: 4000 }));
  dia.guardado(pensamiento, 'CONVERTIDO_TAREA');
  dia.guardado(tareaDe(pensamiento), 'PENDIENTE');
}

async function renombrar(dia: Dia) {
  const elegida = await porHacer(dia);
  if (!elegida) return planear(dia);
  const { titulo, suya } = elegida;
  const nuevo = dia.nuevo('Task');
  // Minutes already worked may be found under the old title or the new one, so neither is held to
  // a number.
  for (const uno of [titulo, nuevo]) dia.quiere(minutosDe(uno), CUALQUIERA);
  await suya.getByRole('button', { name: 'Editar tarea' }).click();
  const formulario = dia.page.getByRole('dialog');
  await dia.escribe(formulario.getByLabel('Título'), nuevo);
  // To the store, a new title looks like one task gone and another one there. Both halves are
  // wished for before the button that sends them.
  dia.quiere(titulo, NADA);
  dia.quiere(nuevo, 'PENDIENTE');
  await formulario.getByRole('button', { name: 'Actualizar cambios' }).click();
  await dia.llega(expect(formulario).toBeHidden({ timeout: 4000 }));
  dia.guardado(titulo, NADA);
  dia.guardado(nuevo, 'PENDIENTE');
}

async function avanzar(dia: Dia) {
  const { page } = dia;
  await ver(dia, 'Proyectos');
  const avance = dia.nuevo('Progress');
  const caja = page.getByLabel('Avance');
  await dia.escribe(caja, avance);
  dia.quiere(avance);
  await page.getByRole('button', { name: 'Anotar' }).click();
  // The emptied box is the sign that the note was taken; until then the text stays in it.
  await dia.llega(expect(caja).toHaveValue('', { timeout: 4000 }));
  dia.guardado(avance);
}

async function encargar(dia: Dia) {
  const { page } = dia;
  await ver(dia, 'Proyectos');
  const mision = dia.nuevo('Mission');
  const caja = page.getByLabel('Nueva misión');
  await dia.escribe(caja, mision);
  dia.quiere(mision, 'PENDIENTE');
  await page.getByRole('button', { name: 'Agregar misión' }).click();
  await dia.llega(expect(caja).toHaveValue('', { timeout: 4000 }));
  dia.guardado(mision, 'PENDIENTE');
}

const hitoDe = (titulo: string) => `milestone ${titulo}`;

async function alcanzar(dia: Dia) {
  const { page } = dia;
  await ver(dia, 'Proyectos');
  const ruta = page.getByRole('list').filter({ hasText: 'Ideación y propósito' });
  await dia.llega(expect(ruta).toBeVisible({ timeout: 4000 }));
  // Means the first milestone not yet reached at the time it is used. After the press it would be
  // another one, so the wait below goes by title.
  const pendiente = ruta.locator('[aria-pressed=false]').first();
  // With all milestones reached there is nothing to press, and a note of progress is written
  // instead.
  if (!(await pendiente.isVisible())) return avanzar(dia);
  const titulo = (await pendiente.textContent()) ?? '';
  dia.quiere(hitoDe(titulo), true);
  dia.quiere(`Hito completado: ${titulo}`, CUALQUIERA); // its note in the logbook goes by itself
  await pendiente.click();
  await dia.llega(expect(ruta.getByRole('button', { name: titulo, pressed: true })).toBeVisible({ timeout: 4000 }));
  dia.guardado(hitoDe(titulo), true);
}

export const velmar: Gente = {
  cuentas: () => ['velmar'],
  inicio: '/velmar/',
  acciones: {
    'plans a task': planear,
    'finishes a task': (dia) => pulsar(dia, 'Completar tarea', 'COMPLETADA'),
    'deletes a task': (dia) => pulsar(dia, 'Eliminar tarea', NADA),
    'works on a task by the clock': trabajar,
    'writes a thought down': desahogarse,
    'resolves a thought': resolver,
    'makes a task of a thought': agendar,
    'renames a task': renombrar,
    'notes progress of a venture': avanzar,
    'adds a task to a venture': encargar,
    'reaches a milestone of a venture': alcanzar,
  },
  enLaEscuela({ velmar }) {
    // Without a record for this address, the lists are empty and so is what comes of them.
    const { tareas: todas = [], buzon = [], proyectos = [] } = velmar.conCorreo(DEMOSTRACION.email) ?? {};
    const tareas = todas.filter(({ titulo }) => / \d+$/.test(titulo)); // of the others' clocks some start by themselves
    const avances = proyectos.flatMap(({ bitacoraManual = [] }) =>
      bitacoraManual.map(({ titulo: texto }) => ({ quien: 'velmar', texto })),
    );
    const todo = contar(avances);
    // A task whose title begins with 'Thought' was made from one and goes under `tareaDe`; the
    // thought itself keeps its plain name.
    const cosas = [
      ...tareas.map(({ titulo, estado }) => ({ que: /^Thought/.test(titulo) ? tareaDe(titulo) : titulo, estado })),
      ...buzon.map(({ pensamiento, estado }) => ({ que: pensamiento, estado })),
    ];
    for (const { que, estado } of cosas) {
      const clave = claveDe('velmar', que);
      // A name met twice gets a value that is no state at all. A task sent twice, as the second
      // press in `planear` could do, thus shows up instead of hiding behind its twin.
      todo.set(clave, todo.has(clave) ? 'two of them' : estado);
    }
    for (const { titulo, completado } of proyectos.flatMap(({ hitos }) => hitos))
      todo.set(claveDe('velmar', hitoDe(titulo)), completado);
    // Tasks without minutes get no entry, rather than one with 0.
    for (const { titulo, minutosRealesAcumulados } of tareas)
      if (minutosRealesAcumulados) todo.set(claveDe('velmar', minutosDe(titulo)), minutosRealesAcumulados);
    return todo;
  },
};
