/*
 * Tests what a press does when the list under it changes at that moment. `LISTAS` describes rows
 * whose button acts on a person or an entry, and the first loop checks in the store that the right
 * one was affected. `PEDIDOS` describes lists that somebody changes on purpose, where the first
 * press on the new list has to count. Both use `pulsarAlCambiar`, which runs inside the page and
 * must be started before the change. The last loop looks at what lies under the pointer after
 * paging.
 */
import { setTimeout as esperar } from 'node:timers/promises';
import type { Locator, Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { nombreDeTutor } from '../../local-server/modelo/tipos';
import { accesoDe } from '../../local-server/tienda/asistencia/asistencia';
import { quitarClase } from '../../local-server/tienda/horarios/horario';
import type { Tienda } from '../../local-server/tienda/tienda';
import { alumnoEnClase, pedirComo } from './comun/aula';
import { expect, test } from './journey';

// Half a second lies between eye and hand. Whatever changes a list meanwhile, a press does to the school what was meant.

const HOY = '2026-10-13';

/**
 * What the steps of a list work with. `tienda` is the store of the account's own school, read
 * directly so that the result doesn't rest on what the page says.
 */
interface Escena {
  page: Page;
  escuela: ServidorLocal;
  tienda: Tienda;
  pasarMinutos: (minutos: number) => Promise<void>;
}

/**
 * One list and its story. The steps run in the order `guarda`, `entretanto`, `termina`, with the
 * button chosen after the first of them and pressed around the second.
 */
interface Lista {
  quien: string;
  cuenta: string;
  pagina: string;
  lista: string;
  /** What the label of the button begins with that is pressed, in each row. */
  boton: string;
  /** Saves something of her own, before she looks at the list. */
  guarda?: (escena: Escena) => Promise<void>;
  /** Changes the list between eye and hand. `primero` is what its first button says. */
  entretanto?: (escena: Escena, primero: string) => Promise<unknown>;
  /** Goes on after the press, and tells whether the school has what was meant: what the button said. */
  termina: (escena: Escena, dijo: string) => Promise<void>;
}

/**
 * Finds a student by the end of a label: 'Asistió: Ana Ruiz' leads to 'Ana Ruiz'. If several names
 * fit, the first in the store is taken.
 */
const alumnoLlamado = ({ alumnos }: Tienda, nombre: string) => {
  const alumno = [...alumnos.values()].find(({ Nombre_Completo }) => nombre.endsWith(Nombre_Completo));
  if (!alumno) throw new Error(`nobody is called ${nombre}`);
  return alumno;
};

const LISTAS: Lista[] = [
  {
    quien: 'the office that marks who came after all, as the list comes anew by itself',
    cuenta: 'control',
    pagina: '/admin/gestionar-asistencia.html?estado=faltas',
    lista: '#registros',
    boton: 'Asistió: ',
    async entretanto({ escuela, tienda, pasarMinutos }, primero) {
      const { Id_Alumnado: idAlumno } = alumnoLlamado(tienda, primero);
      // Marks the student of the first row as present, which takes him off a list of absences. The
      // minutes that pass then make the page fetch the list by itself, and the rows below move up.
      await pedirComo(escuela, 'admin', '/api/asistencia-plantel/marcar-manual', { idAlumno, fecha: HOY });
      await pasarMinutos(5);
    },
    async termina({ tienda }, dijo) {
      // Polled, because the press returns before the server has saved anything.
      const estado = () => accesoDe(tienda, alumnoLlamado(tienda, dijo), HOY)?.Edo_de_asistencia;
      await expect.poll(estado).toBe('ASISTENCIA');
    },
  },
  {
    quien: 'the office that takes a class out of the timetable, as a colleague does so with another one',
    cuenta: 'control',
    pagina: '/admin/horarios-clases.html',
    lista: '#horarios',
    boton: 'Eliminar horario de clase: ',
    async entretanto({ tienda }, primero) {
      // Collects the classes whose subject, teacher and day all stand in the label of the first
      // button. The hour isn't compared, so more than one may go. They are gathered into an array
      // before the first is removed.
      const suyas = [...tienda.horariosClase.values()].filter((una) => {
        const { Id_Materia, Id_Profesor } = tienda.asignacionDe(una);
        const materia = tienda.materias.get(Id_Materia)?.Nombre_Materia ?? '';
        const profesor = tienda.profesores.get(Id_Profesor)?.Nombre_Completo ?? '';
        return [materia, profesor, una.Dia_Semana].every((dato) => primero.includes(dato));
      });
      for (const una of suyas) quitarClase(tienda, una);
    },
    async termina({ page, escuela, tienda }, dijo) {
      const pregunta = page.getByRole('dialog', { name: '¿Eliminar este horario de clase?' });
      await expect(pregunta).toContainText(dijo.replace('Eliminar horario de clase: ', ''));
      // Read while the question is open, as its text goes away with it.
      const dicho = await pregunta.innerText();
      await pregunta.getByRole('button', { name: 'Sí, eliminar' }).click();
      await expect(pregunta).toBeHidden();
      // The latest DELETE tells which class the page really asked for: a path that ends in '/12'
      // gives 12.
      const { camino = '' } = escuela.peticiones.findLast(({ metodo }) => metodo === 'DELETE') ?? {};
      const { Dia_Semana, Hora_Inicio } = tienda.horariosClase.get(Number(camino.split('/').at(-1))) ?? {};
      // Day and hour of that class must be those in the question. The class is looked up after its
      // removal; if the map no longer held it, the text would be 'undefined, de undefined' and the
      // test would fail.
      expect(dicho).toContain(`${Dia_Semana}, de ${Hora_Inicio}`);
    },
  },
  {
    quien: 'the teacher who deletes a mistaken entry, once she has written the right one',
    cuenta: 'docente',
    pagina: '/profesor/bitacora.html',
    lista: '#lista-bitacora',
    boton: 'Eliminar registro de ',
    // Adds an entry of her own, so the list comes anew with one more row while she is about to
    // delete an older one.
    async guarda({ page, escuela }) {
      await page.getByRole('button', { name: 'Nuevo registro' }).click();
      const panel = page.getByRole('dialog', { name: 'Añadir a bitácora' });
      await panel.getByLabel('Identificador del alumno').fill(alumnoEnClase(escuela).persona.Nro_de_Control);
      await panel.getByLabel('Descripción').fill('La correcta');
      await panel.getByRole('button', { name: 'Guardar registro' }).click();
      await expect(panel).toBeHidden();
    },
    async termina({ page, tienda }, dijo) {
      // A copy, taken before the deletion is confirmed. The entries are then compared as objects,
      // so two with the same text still count as two.
      const antes = [...tienda.bitacora];
      const pregunta = page.getByRole('dialog', { name: '¿Eliminar registro?' });
      await expect(pregunta).toContainText(dijo.replace('Eliminar registro de ', ''));
      await pregunta.getByRole('button', { name: 'Sí, eliminar' }).click();
      await expect(page.getByText('Registro eliminado')).toBeVisible();
      const quitadas = antes.filter((una) => !tienda.bitacora.includes(una));
      // Exactly one entry may be gone, and it must not be the one she has just written.
      expect(quitadas).toHaveLength(1);
      expect(quitadas[0]?.Descripcion).not.toBe('La correcta');
    },
  },
  {
    quien: 'the office that gives a guardian his child, once it has registered another guardian',
    cuenta: 'control',
    pagina: '/admin/tutores.html',
    lista: '#tutores',
    boton: 'Vincular alumno a ',
    async guarda({ page }) {
      await page.getByRole('button', { name: 'Nuevo tutor' }).click();
      const ficha = page.getByRole('dialog', { name: 'Nuevo tutor' });
      // A name from the very beginning of the alphabet: in a list sorted by name it comes in above
      // the others and pushes them down.
      await ficha.getByLabel('Nombre *').fill('Aarón');
      await ficha.getByLabel('Apellido paterno *').fill('Abad');
      await ficha.getByLabel('Teléfono *').fill('55 1234 5678');
      await ficha.getByRole('button', { name: 'Guardar' }).click();
      await expect(ficha).toBeHidden();
    },
    async termina({ page, tienda }, dijo) {
      const tutor = dijo.replace('Vincular alumno a ', '');
      // Any student of the class will do; the test is about which guardian gets him.
      const [hijo] = tienda.alumnosDe({ Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' });
      if (!hijo) throw new Error('the class is empty');
      const panel = page.getByRole('dialog', { name: 'Vincular alumno' });
      await expect(panel).toContainText(tutor);
      await panel.getByLabel('Buscar alumno *').fill(hijo.Nro_de_Control);
      await panel.locator('li button').first().click();
      await panel.getByLabel('Parentesco *').selectOption('Otro');
      await panel.getByRole('button', { name: 'Vincular', exact: true }).click();
      await expect(panel).toBeHidden();
      await expect(page.getByRole('status').filter({ hasText: 'Alumno vinculado' })).toContainText(tutor);
      const suyos = tienda.tutoresDe(hijo.Id_Alumnado);
      // The store has the last word: the guardian named on the button must be among those of the
      // student.
      expect(suyos.map(nombreDeTutor)).toContain(tutor);
    },
  },
];

/**
 * A button without a label gives '', so callers can compare text without a check for null.
 */
const loQueDice = (boton: Locator) => boton.evaluate((uno) => uno.ariaLabel ?? '');

/**
 * Presses at a place, or else the first button of a list, as soon as that says something else and no question covers it.
 * Gives what the button says that took the press, if one did.
 */
const pulsarAlCambiar = (page: Page, botones: string, primero: string, lugar?: readonly [number, number]) =>
  page.evaluate(
    ([cuales, decia, elegido]) =>
      new Promise<string>((listo) => {
        // Looks once per frame until the first button exists, has another label than before and no
        // question is open. Pressing on the very frame of the change leaves the page no time to
        // settle.
        const mirar = () => {
          const nuevo = document.querySelector(cuales);
          if (!nuevo || nuevo.ariaLabel === decia || document.querySelector('.swal2-container'))
            return void requestAnimationFrame(mirar);
          const { left, top, width, height } = nuevo.getBoundingClientRect();
          // A given place is used as it is, even if another row lies there by now; that is the
          // point of the first loop. Without one the middle of the first button is taken.
          const [x, y] = elegido ?? [left + width / 2, top + height / 2];
          // Asks what is really on top at that place. If something covers the button, or no button
          // or field is there, nothing is pressed and the answer is ''.
          const boton = document.elementFromPoint(x, y)?.closest<HTMLElement>('button, input');
          boton?.focus(); // as a finger does
          boton?.click();
          listo(boton?.ariaLabel ?? '');
        };
        mirar();
      }),
    [botones, primero, lugar] as const,
  );

for (const { quien, cuenta, pagina, lista, boton, guarda, entretanto, termina } of LISTAS)
  test(`a press meets whom it was meant for: ${quien}`, async ({ entrarComo, escuela, pasarMinutos }) => {
    const page = await entrarComo(cuenta, { viewport: { width: 1366, height: 768 } });
    const escena = { page, escuela, tienda: escuela.escuelas.cuenta(cuenta).tienda, pasarMinutos };
    await page.goto(pagina);
    const suyos = `${lista} [aria-label^="${boton}"]`;
    const botones = page.locator(suyos);
    // Four buttons at least: the third is the one that is meant, and rows have to be left when the
    // list changes.
    await expect(botones.nth(3)).toBeVisible();
    const primero = await loQueDice(botones.first());
    // Set after the first load. From now on reading takes half a second, while requests that save
    // go through at once, so an old list stays on the screen for a while after a change.
    escuela.estorbar(({ metodo, camino }) =>
      metodo === 'GET' && camino.startsWith('/api/') ? { hasta: esperar(500) } : undefined,
    );
    await guarda?.(escena);

    // Takes the third button as the one she has in mind, and keeps its label and its middle: at x
    // 1000 and y 300, with 40 by 20 pixels, that is 1020, 310. Centring it first keeps the place
    // inside the window.
    const [dijo, ...lugar] = await botones.nth(2).evaluate((uno) => {
      uno.scrollIntoView({ block: 'center' });
      const { x, y, width, height } = uno.getBoundingClientRect();
      return [uno.ariaLabel ?? '', x + width / 2, y + height / 2] as const;
    });
    // Not awaited yet: the watch has to run before the list is changed. `primero` was read before
    // `guarda`, so a list renewed by her own saving counts as a change too.
    const pulsado = pulsarAlCambiar(page, suyos, primero, lugar);
    await entretanto?.(escena, primero);
    const tomado = await pulsado;
    // Two outcomes are right: the press took the button that was meant, or it took none. In the
    // second case she finds her row by its label and presses it there.
    if (tomado) expect(tomado).toBe(dijo);
    else await page.getByLabel(dijo, { exact: true }).first().click(); // she looks again
    await termina(escena, dijo);
  });

/**
 * A list and a way to ask for other rows of it. `botones` must match buttons whose labels tell the
 * rows apart, since a new label at the top is the sign that the list has changed.
 */
interface Pedido {
  /** What somebody does to see other rows. */
  hace: string;
  cuenta: string;
  pagina: string;
  botones: string;
  pide: (page: Page) => Promise<unknown>;
}

const pasarPagina = (page: Page) => page.getByRole('button', { name: 'Página siguiente' }).click();

const PEDIDOS: Pedido[] = [
  {
    hace: 'a name that is typed',
    cuenta: 'admin',
    pagina: '/admin/configuracion-sistema.html#usuarios',
    botones: '#usuarios [aria-label^="Editar usuario"]',
    // Typed key by key, as a person does, so the list may be asked for more than once on the way.
    pide: (page) => page.getByPlaceholder('Buscar por nombre, correo o usuario...').pressSequentially('jefat'),
  },
  {
    hace: 'another page',
    cuenta: 'control',
    pagina: '/admin/tutores.html',
    botones: '#tutores [aria-label^="Vincular alumno"]',
    pide: pasarPagina,
  },
  {
    hace: 'another page that the server is slow to bring',
    cuenta: 'control',
    pagina: '/admin/modelo/alumnos.html',
    botones: '#alumnos [aria-label^="Editar datos"]',
    pide: pasarPagina,
  },
  {
    hace: 'a choice from a filter',
    cuenta: 'control',
    pagina: '/admin/asignaciones.html',
    botones: '#lista-asignaciones button[aria-label]',
    pide: (page) => page.locator('#filtro-profesor').selectOption({ index: 5 }),
  },
  {
    hace: 'the answer to a question',
    cuenta: 'control',
    pagina: '/admin/horarios-clases.html',
    botones: '#horarios [aria-label^="Eliminar horario de clase"]',
    // The question covers the list until it is answered, and `pulsarAlCambiar` waits for it to be
    // gone.
    async pide(page) {
      await page.locator('#horarios').getByLabel('Eliminar horario de clase').first().click();
      await page.getByRole('button', { name: 'Sí, eliminar' }).click();
    },
  },
];

for (const { hace, cuenta, pagina, botones, pide } of PEDIDOS)
  test(`the first press counts after ${hace}`, async ({ entrarComo, escuela }) => {
    const page = await entrarComo(cuenta, { viewport: { width: 1366, height: 768 } });
    await page.goto(pagina);
    const primero = page.locator(botones).first();
    const decia = await loQueDice(primero);
    // Unlike in the loop above, requests that save are slowed down too, and by a whole second.
    escuela.estorbar(({ camino }) => (camino.startsWith('/api/') ? { hasta: esperar(1000) } : undefined));
    // Started before the request for other rows, so that the first frame with the new list isn't
    // missed.
    const pulsado = pulsarAlCambiar(page, botones, decia);
    await pide(page);
    // The button that took the press must be the one that heads the list now. A press that is
    // swallowed gives '' and fails here.
    expect(await pulsado).toBe(await loQueDice(primero));
  });

for (const [lista, ruta, filtro] of [
  ['rows', '/admin/tutores.html'],
  ['cards', '/admin/asistencia-clases.html', /^Todas \(/],
] as const)
  test(`who presses "Siguiente" twice at the foot of a list of ${lista} presses none that has come to its place`, async ({
    entrarComo,
  }) => {
    const page = await entrarComo('admin', { viewport: { width: 1366, height: 768 } });
    await page.goto(ruta);
    // The list of rows has no filter to choose, and there `filtro` is undefined.
    if (filtro) await page.getByRole('button', { name: filtro }).click();
    const siguiente = page.getByRole('button', { name: 'Página siguiente' });
    await siguiente.scrollIntoViewIfNeeded();
    // Click and look happen in one call inside the page, with nothing in between that could let a
    // reply from the server arrive. What lies at the same place right after the first press is
    // what a quick second press would hit.
    const debajo = await siguiente.evaluate((boton: HTMLElement) => {
      const { x, y, width, height } = boton.getBoundingClientRect();
      const [clientX, clientY] = [x + width / 2, y + height / 2];
      boton.dispatchEvent(new MouseEvent('click', { bubbles: true, clientX, clientY }));
      return document.elementFromPoint(clientX, clientY)?.closest('tr, article')?.textContent;
    });
    // Undefined means that the place belongs to no row and no card. A text here would be that of
    // the row or card that has slipped under the pointer.
    expect(debajo).toBeUndefined();
  });
