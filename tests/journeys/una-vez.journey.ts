/*
 * Drives the school's pages in a real browser while the local server loses answers, and checks
 * that what was sent is stored once in spite of it. Two tables, ALTAS and REPETIDOS, feed one test
 * per entry, and three longer journeys stand by themselves at the end. The forms of ALTAS are sent
 * twice by the person, with the line cut in between; those of REPETIDOS are sent twice by the
 * browser. In each case the page is worked through Playwright and the outcome is read straight
 * from the server's store, so a message on the screen is never the sole proof. The cut has to come
 * after the form is filled and be lifted before the second try.
 */
import type { Locator, Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { idPersona } from '../../local-server/tienda/avisos/avisos';
import { libroDe } from '../../local-server/tienda/cobranza/libro';
import { documentosDe } from '../../local-server/tienda/conocimiento';
import { serviciosDe } from '../../local-server/tienda/personas/servicio-social';
import type { Tienda } from '../../local-server/tienda/tienda';
import { soloEnChromium } from './comun/firefox';
import { teclear, teclearDia } from './comun/teclas';
import { expect, test } from './journey';

/**
 * One form and how to tell that it was saved. The first loop of tests reads all of it; the
 * calendar entry also serves REPETIDOS, and the guardian entry the last journey.
 */
interface Alta {
  ruta: string;
  /** Fills the form, and gives where it stands. */
  llenar: (page: Page) => Promise<Locator>;
  /**
   * Name of the button that sends, looked for inside the locator that llenar gives. Left out, it
   * is 'Guardar'.
   */
  guardar?: string;
  /** Closes what says in front of the form that it was not saved. */
  enterado?: string;
  /** Said once it is saved. */
  hecho: string | RegExp;
  /** Those that the school has by now. */
  hechos: (tienda: Tienda) => unknown[];
}

/**
 * The key becomes the test's title. Each entry types a value that its own hechos looks for, and
 * the tests expect exactly one match, so that value must not be in the store beforehand: a cycle
 * already called 'Verano 2027' would make the count 2.
 */
const ALTAS: Record<string, Alta> = {
  'a school cycle': {
    ruta: '/admin/ciclos-escolares.html',
    async llenar(page) {
      await page.getByRole('button', { name: 'Nuevo ciclo' }).click();
      const ficha = page.getByRole('dialog', { name: 'Nuevo ciclo escolar' });
      await ficha.getByLabel('Nombre del Ciclo *').fill('Verano 2027');
      await teclearDia(ficha.getByLabel('Fecha Inicio *'), '2027-07-12');
      await teclearDia(ficha.getByLabel('Fecha Fin *'), '2027-08-06');
      return ficha;
    },
    hecho: 'El ciclo Verano 2027 ha sido creado correctamente',
    hechos: ({ ciclos }) => ciclos.filter(({ Nombre_Ciclo }) => Nombre_Ciclo === 'Verano 2027'),
  },
  'a calendar event': {
    ruta: '/admin/calendario-escolar.html',
    async llenar(page) {
      // The day is chosen by clicking its cell, which opens the dialog, so no date is typed
      // afterwards. The cell must be in the month that the calendar shows on loading.
      await page.locator('#calendario [data-date="2026-10-19"]').click();
      const ficha = page.getByRole('dialog', { name: 'Nuevo evento' });
      await ficha.getByLabel('Título del evento').fill('Simulacro');
      await ficha.getByLabel('Tipo de evento *').selectOption({ index: 1 });
      return ficha;
    },
    hecho: /^Evento/,
    hechos: ({ eventosCalendario }) => eventosCalendario.filter(({ Titulo }) => Titulo === 'Simulacro'),
  },
  'a kind of evaluation period': {
    ruta: '/admin/gestion-academica.html',
    async llenar(page) {
      await page.getByRole('tab', { name: 'Tipos de Período' }).click();
      await page.getByRole('button', { name: 'Nuevo tipo' }).click();
      const ficha = page.getByRole('dialog', { name: 'Nuevo tipo de período' });
      await ficha.getByLabel('Nombre *').fill('Bimestre');
      await teclear(ficha.getByLabel('Cantidad por Ciclo *'), '5');
      return ficha;
    },
    hecho: /^Tipo de período/,
    hechos: ({ tiposPeriodo }) => [...tiposPeriodo.values()].filter(({ Nombre }) => Nombre === 'Bimestre'),
  },
  'a justification': {
    ruta: '/admin/justificaciones.html',
    async llenar(page) {
      await page.getByRole('button', { name: 'Nueva justificación' }).click();
      const ficha = page.getByRole('dialog', { name: 'Nueva justificación' });
      await ficha.getByLabel('Número de Control').fill('Ana Sofía');
      // The hits are looked up from the page by their id, not inside the dialog. Playwright waits
      // for a button to appear before it clicks, so the search needs no pause of its own; first()
      // is needed because a click on several matches is an error.
      await page.locator('#alta-hallados button').first().click();
      await teclearDia(ficha.getByLabel('Fecha Inicio'), '2026-10-12');
      await teclearDia(ficha.getByLabel('Fecha Fin'), '2026-10-12');
      await ficha.getByLabel('Tipo de Justificación').selectOption({ index: 1 });
      await ficha.getByLabel('Motivo').fill('Cita con el dentista');
      return ficha;
    },
    hecho: 'Justificación registrada',
    hechos: ({ justificaciones }) => justificaciones.filter(({ Motivo }) => Motivo === 'Cita con el dentista'),
  },
  'an evaluation period': {
    ruta: '/admin/ciclos-escolares.html',
    async llenar(page) {
      // This opens the cycle that the period will belong to, so it has to come before 'Agregar
      // período'. The exact name keeps out buttons that merely contain it.
      await page.getByRole('button', { name: 'Ciclo 2026-2027', exact: true }).click();
      await page.getByRole('button', { name: 'Agregar período' }).click();
      const ficha = page.getByRole('dialog', { name: 'Nuevo período' });
      await ficha.getByLabel('Nombre del período *').fill('Examen final');
      await teclear(ficha.getByLabel('Número de período *'), '4');
      await teclearDia(ficha.getByLabel('Fecha de inicio *'), '2027-01-11');
      await teclearDia(ficha.getByLabel('Fecha de fin *'), '2027-01-15');
      return ficha;
    },
    guardar: 'Agregar',
    hecho: 'Período agregado',
    hechos: ({ periodos }) => periodos.filter(({ Nombre }) => Nombre === 'Examen final'),
  },
  'a student': {
    ruta: '/admin/alumnos.html',
    async llenar(page) {
      await page.getByRole('button', { name: 'Agregar alumno' }).click();
      const ficha = page.getByRole('dialog', { name: 'Agregar nuevo alumno' });
      await ficha.getByLabel('No. Control').fill('A777');
      await ficha.getByLabel('CURP Alumno').fill('NUAS120305MDFXVF09');
      await ficha.getByLabel('Nombre Completo').fill('Núñez Ávila Sofía');
      await ficha.getByLabel('Sexo').selectOption('M');
      // The three lists are set one after another, each awaited before the next. The const
      // assertion keeps every pair a tuple, so lista and valor are typed as the literal texts.
      for (const [lista, valor] of [
        ['Grado', '1'],
        ['Grupo', 'A'],
        ['Turno', 'MAT'],
      ] as const)
        await ficha.getByLabel(lista).selectOption(valor);
      await ficha.getByLabel('Nombre(s)', { exact: true }).fill('Rosa');
      await ficha.getByLabel('Teléfono (Celular)').fill('5512345678');
      return ficha;
    },
    guardar: 'Guardar registro',
    enterado: 'Aceptar',
    hecho: /^Alumno/,
    // The control number is trimmed before it is compared, so one stored with padding, such as
    // 'A777  ', still counts as 'A777'.
    hechos: ({ alumnos }) => [...alumnos.values()].filter(({ Nro_de_Control }) => Nro_de_Control.trim() === 'A777'),
  },
  "a whole group's step into the next grade": {
    ruta: '/admin/alumnos.html',
    async llenar(page) {
      await page.getByRole('button', { name: 'Gestión por lotes' }).click();
      const ficha = page.getByRole('dialog', { name: 'Gestión por lotes de alumnos' });
      await ficha.getByLabel('Grado actual').selectOption('5');
      await ficha.getByLabel('Grupo actual').selectOption('A');
      await ficha.getByLabel('Grado destino').selectOption('6');
      await ficha.getByLabel('Grupo destino').selectOption('A');
      await ficha.getByRole('button', { name: 'Promover alumnos' }).click();
      // What is given back is the confirmation, not the batch form, because the button that sends
      // is there. 'Promover alumnos' is therefore pressed while the line is still whole, and the
      // test's own click falls on 'Sí, promover grupo'.
      return page.getByRole('dialog', { name: '¿Confirmas la promoción del grupo?' });
    },
    guardar: 'Sí, promover grupo',
    hecho: '¡Promoción exitosa!',
    // One pupil is looked for in place of the whole group: found in grade '6' after the step from
    // 5 A to 6 A, that pupil gives the single match the test expects.
    hechos: ({ alumnos }) =>
      [...alumnos.values()].filter((uno) => uno.Id_Grado === '6' && uno.Nombre_Completo === 'Brenda Chávez Martínez'),
  },
  'a teacher': {
    ruta: '/admin/asignaciones.html',
    async llenar(page) {
      await page.getByRole('button', { name: 'Nuevo profesor' }).click();
      const ficha = page.getByRole('dialog', { name: 'Registrar nuevo profesor' });
      await ficha.getByLabel('Nombre completo *').fill('María Elena Torres Luna');
      await ficha.getByLabel('Nro. empleado *').fill('EMP900');
      await ficha.getByLabel('Teléfono (10 dígitos) *').fill('5511122233');
      return ficha;
    },
    guardar: 'Guardar profesor',
    hecho: 'Profesor registrado',
    hechos: ({ profesores }) => [...profesores.values()].filter(({ Nro_Empleado }) => Nro_Empleado === 'EMP900'),
  },
  'a subject': {
    ruta: '/admin/asignaciones.html',
    async llenar(page) {
      await page.getByRole('button', { name: 'Nueva materia' }).click();
      const ficha = page.getByRole('dialog', { name: 'Registrar nueva materia' });
      await ficha.getByLabel('Nombre de la materia *').fill('Robótica');
      await ficha.getByLabel('Clave de materia *').fill('ROB-1');
      await ficha.getByLabel('Grado / Semestre *').selectOption('1');
      return ficha;
    },
    guardar: 'Guardar y seleccionar',
    hecho: 'Materia registrada',
    hechos: ({ materias }) => [...materias.values()].filter(({ Clave_Materia }) => Clave_Materia === 'ROB-1'),
  },
  "a group's school days": {
    ruta: '/admin/horarios-plantel.html',
    async llenar(page) {
      await page.getByRole('button', { name: 'Agregar horario' }).click();
      const ficha = page.getByRole('dialog', { name: 'Agregar nuevo Horario' });
      await ficha.getByLabel('Grado').selectOption('2');
      await ficha.getByLabel('Grupo').selectOption('A');
      await ficha.getByLabel('Turno').selectOption('MAT');
      return ficha;
    },
    hecho: /^Horario/,
    // Narrowed to Monday, since the days are stored as separate rows: counting all of grade 2
    // would give one per day instead of the single match that the test wants.
    hechos: ({ horariosPlantel }) =>
      [...horariosPlantel.values()].filter((uno) => uno.Id_Grado === '2' && uno.Dia_Semana === 'Lunes'),
  },
  'a class of the week': {
    ruta: '/admin/horarios-clases.html',
    async llenar(page) {
      await page.getByRole('button', { name: 'Programar clase' }).click();
      const ficha = page.getByRole('dialog', { name: 'Programar horario de clase' });
      await ficha.getByLabel('Grado *').selectOption('1');
      await ficha.getByLabel('Grupo *').selectOption('A');
      await ficha.getByLabel('Turno *').selectOption('MAT');
      await ficha.getByLabel('Materia *').selectOption({ index: 1 });
      await ficha.getByLabel('Docente Asignado *').selectOption({ index: 1 });
      // One choice covers two days, Tuesday and Thursday. That is why hechos looks for 'Martes' as
      // well as the hour 18:00: without the day, a single save could count as two.
      await ficha.getByText('Mar-Jue').click();
      await teclear(ficha.getByLabel('Hora Inicio *'), '18:00');
      await teclear(ficha.getByLabel('Hora Fin *'), '18:50');
      // The check is asked for while filling, before the line is cut. perderLaLinea also passes
      // over paths with 'validar' in them, so a check cannot be mistaken for the save.
      await ficha.getByRole('button', { name: 'Validar Horario' }).click();
      return ficha;
    },
    guardar: 'Confirmar y Guardar',
    hecho: /^Clase/,
    hechos: ({ horariosClase }) =>
      [...horariosClase.values()].filter((una) => una.Hora_Inicio === '18:00' && una.Dia_Semana === 'Martes'),
  },
  'a guardian': {
    ruta: '/admin/tutores.html',
    async llenar(page) {
      await page.getByRole('button', { name: 'Nuevo tutor' }).click();
      const ficha = page.getByRole('dialog', { name: 'Nuevo tutor' });
      await ficha.getByLabel('Nombre *').fill('Rosa');
      await ficha.getByLabel('Apellido paterno *').fill('Ávila');
      await ficha.getByLabel('Correo electrónico').fill('rosa@orvic318.test');
      await ficha.getByLabel('Teléfono *').fill('55 1234 5678');
      await ficha.getByRole('button', { name: 'Vincular alumno' }).click();
      await ficha.getByLabel('Buscar alumno *').fill('Ana Sofía');
      await ficha.locator('#nuevo-hijo-hallados button').first().click();
      return ficha;
    },
    hecho: 'Tutor creado',
    // The telephone is typed with spaces and looked for without them: '55 1234 5678' in the form
    // has to be '5512345678' in the store.
    hechos: ({ tutores }) => [...tutores.values()].filter(({ Telefono }) => Telefono === '5512345678'),
  },
  "a guardian's child": {
    ruta: '/admin/tutores.html',
    async llenar(page) {
      // Each guardian's own button has a longer name that contains this text, so the match is by
      // part of the name and the first one is taken.
      await page.getByRole('button', { name: 'Vincular alumno a' }).first().click();
      const ficha = page.getByRole('dialog', { name: 'Vincular alumno' });
      await ficha.getByLabel('Buscar alumno *').fill('Ana Sofía');
      await ficha.locator('#vinculo-hallados button').first().click();
      await ficha.getByLabel('Parentesco *').selectOption('Abuelo/a');
      return ficha;
    },
    guardar: 'Vincular',
    hecho: 'Alumno vinculado',
    hechos: ({ vinculos }) => vinculos.filter(({ Parentesco }) => Parentesco === 'Abuelo/a'),
  },
  "a student's social service": {
    ruta: '/admin/servicio-social.html',
    async llenar(page) {
      await page.getByRole('button', { name: 'Inscribir en servicio' }).click();
      const ficha = page.getByRole('dialog', { name: 'Inscripción a servicio social' });
      await ficha.getByLabel('Nombre o matrícula').fill('Ana Sofía');
      await page.locator('#inscribir-hallados button').first().click();
      await ficha.getByLabel('Dependencia receptora').fill('Cruz Roja');
      return ficha;
    },
    guardar: 'Registrar alumno',
    hecho: 'Alumno inscrito',
    hechos: (tienda) => serviciosDe(tienda).filter(({ Dependencia }) => Dependencia === 'Cruz Roja'),
  },
  'leave to project codes': {
    ruta: '/admin/sistema-qr.html',
    async llenar(page) {
      await page.getByRole('button', { name: 'Agregar generador' }).click();
      const ficha = page.getByRole('dialog', { name: 'Agregar generador autorizado' });
      await ficha.getByLabel('Buscar usuario').fill('Daniel Mart');
      // The search text is only the start of the name; the hit is then picked by the full one. It
      // must belong to the user whose Id_Usuario is 'P1019', as hechos counts by that id.
      await ficha.getByRole('button', { name: 'Daniel Martínez Morales' }).click();
      return ficha;
    },
    guardar: 'Agregar',
    hecho: 'Generador agregado correctamente',
    hechos: ({ generadoresQr }) => generadoresQr.filter(({ Id_Usuario }) => Id_Usuario === 'P1019'),
  },
  'what a concept costs in one cycle': {
    ruta: '/admin/cobranza/configuracion.html',
    async llenar(page) {
      await page.getByRole('tab', { name: 'Conceptos por ciclo' }).click();
      await page.getByRole('button', { name: 'Asignar concepto' }).click();
      const ficha = page.getByRole('dialog', { name: 'Asignar concepto a ciclo' });
      await ficha.getByLabel('Concepto *').selectOption({ index: 2 });
      await ficha.getByLabel('Ciclo escolar *').selectOption({ index: 1 });
      await teclear(ficha.getByLabel('Monto para este ciclo *'), '1,777.5');
      return ficha;
    },
    hecho: /^Concepto/,
    // The amount is compared as a number: '1,777.5' typed with a thousands comma has to be stored
    // as 1777.5.
    hechos: (tienda) => [...libroDe(tienda).conceptosCiclo.values()].filter(({ Monto }) => Monto === 1777.5),
  },
  'a document for the assistant': {
    ruta: '/admin/configuracion-sistema.html?tab=ia',
    async llenar(page) {
      const name = 'uniforme.txt';
      const buffer = Buffer.from('Las agujetas del uniforme son moradas.');
      // The file is made in memory from a name, a buffer and a type, so nothing is read from disk.
      // Its title in the store comes from the name: 'uniforme.txt' is looked for as 'Uniforme'.
      await page.getByLabel('Documento *').setInputFiles({ name, buffer, mimeType: 'text/plain' });
      // This form is part of the page and not a dialog, so it is found by its id.
      return page.locator('#subir-documento');
    },
    guardar: 'Indexar para el chat',
    hecho: '¡Documento Indexado!',
    hechos: (tienda) => documentosDe(tienda).filter(({ titulo }) => titulo === 'Uniforme'),
  },
};

/** Loses the answer to what is made next, and the line with it. */
function perderLaLinea(escuela: ServidorLocal): void {
  // Kept between requests by the closure below; each call of perderLaLinea starts again with a
  // whole line.
  let seFue = false;
  escuela.estorbar(({ metodo, camino }) => {
    // Once the answer has been lost, whatever follows is lost on its way in, even a GET or a
    // check. A page that tries again by itself thus gets no further until the test puts the line
    // back.
    if (seFue) return { perder: 'peticion' };
    // Requests pass untouched until the first POST that is not a check. For example, a GET passes,
    // a POST to a path with 'validar' passes, the next POST is carried out but its answer is lost,
    // and from then on requests do not arrive.
    seFue = metodo === 'POST' && !camino.includes('validar');
    return seFue ? { perder: 'respuesta' } : undefined;
  });
}

for (const [que, { ruta, llenar, guardar = 'Guardar', enterado, hecho, hechos }] of Object.entries(ALTAS))
  test(`${que} is made once, though its answer gets lost and the line with it`, async ({ entrarComo, escuela }) => {
    // This is the live store behind the account that the browser uses, so what the page saves can
    // be counted here without asking the server again.
    const { tienda } = escuela.escuelas.cuenta('admin');
    const page = await entrarComo('admin');
    await page.goto(ruta);
    const formulario = await llenar(page);
    const boton = formulario.getByRole('button', { name: guardar });
    // Cut only now, since filling may search for pupils or load lists, and a POST sent by then
    // would be taken for the save.
    perderLaLinea(escuela);
    await boton.click();
    // Either branch waits until the page has owned up to the failure. That matters because the
    // count after it reads the store once and does not retry. A notice that covers the form must
    // also be closed, or the second click could not reach the button.
    if (enterado) await page.getByRole('button', { name: enterado }).click();
    else
      await expect(formulario.locator('[role=alert], .swal2-validation-message')).toContainText(
        /conexión|servidor|red/,
      );
    // Already one: the request was carried out and just its answer went missing. This shows that
    // the second click really repeats something done.
    expect(hechos(tienda)).toHaveLength(1);
    // Replaces the hook with one that lets everything pass, so the line is whole again.
    escuela.estorbar(() => undefined);
    // Same form, same values, not filled anew. The locator is resolved again at each click, so it
    // still works if the page has redrawn the button.
    await boton.click();
    await expect(page.locator('.tesmor-toast, .swal2-popup', { hasText: hecho })).toBeVisible();
    // The second try has to be told that it succeeded and yet add nothing: 1 before, 1 after.
    expect(hechos(tienda)).toHaveLength(1);
  });

/**
 * Something that the browser itself may send twice, with no second click by the person.
 */
interface Repetido {
  usuario: string;
  /** The address that makes it. */
  direccion: string;
  /**
   * Goes from loading the page to seeing it succeed. It must wait for that sign, because the test
   * counts requests and records as soon as it returns.
   */
  hacer: (page: Page, escuela: ServidorLocal) => Promise<void>;
  hechos: (tienda: Tienda) => unknown[];
}

/**
 * Counts letters by their exact text, so the store must start without a message that says just
 * 'Gracias'.
 */
const cartas = ({ mensajes }: Tienda) => mensajes.filter(({ Mensaje }) => Mensaje === 'Gracias');

const REPETIDOS: Record<string, Repetido> = {
  "a guardian's letter": {
    usuario: 'tutor',
    direccion: '/api/tutor/mensajes',
    async hacer(page) {
      await page.goto('/tutor/mensajes.html');
      await page.locator('#lista-hilos').getByRole('button').first().click();
      await page.getByRole('textbox', { name: 'Mensaje', exact: true }).fill('Gracias');
      await page.getByRole('button', { name: 'Enviar', exact: true }).click();
      // Waits for the tick and not just for the bubble, so that the letter is marked as sent
      // before anything is counted.
      await expect(page.locator('.burbuja', { hasText: 'Gracias' })).toContainText('✓');
    },
    hechos: cartas,
  },
  "a teacher's letter": {
    usuario: 'docente',
    direccion: '/api/profesor-mensajes',
    async hacer(page, { escuelas }) {
      // The guardian is named in the address by the id of the 'tutor' account, which ties the page
      // to a person that the store knows.
      await page.goto(`/profesor/mensajes.html?tutorId=${idPersona(escuelas.cuenta('tutor').cuenta)}`);
      await page.getByRole('button', { name: '+ Nuevo' }).click();
      const panel = page.getByRole('dialog', { name: 'Nuevo mensaje' });
      await panel.getByLabel('Para').selectOption({ index: 1 });
      await panel.getByLabel('Mensaje', { exact: true }).fill('Gracias');
      await panel.getByRole('button', { name: 'Enviar mensaje' }).click();
      await expect(page.getByText('Mensaje enviado exitosamente')).toBeVisible();
    },
    hechos: cartas,
  },
  'a calendar event': {
    usuario: 'admin',
    direccion: '/api/calendario-escolar/eventos',
    async hacer(page) {
      await page.goto('/admin/calendario-escolar.html');
      // Reuses the form from the first table. The lookup by key may give undefined as far as the
      // types know; were the entry renamed, nothing would be filled and the wait for the toast
      // would fail.
      const ficha = await ALTAS['a calendar event']?.llenar(page);
      await ficha?.getByRole('button', { name: 'Guardar' }).click();
      await expect(page.locator('.tesmor-toast', { hasText: /^Evento/ })).toBeVisible();
    },
    // An absent entry gives an empty list, which fails the expected count of 1 instead of passing
    // unnoticed.
    hechos: (tienda) => ALTAS['a calendar event']?.hechos(tienda) ?? [],
  },
};

for (const [que, { usuario, direccion, hacer, hechos }] of Object.entries(REPETIDOS))
  test(`${que} is made once, though the browser sends it again by itself`, async ({ entrarComo, escuela }) => {
    soloEnChromium(); // the journeys' Firefox sends nothing again
    const { tienda } = escuela.escuelas.cuenta(usuario);
    const page = await entrarComo(usuario);
    // Chromium sends a request again by itself when a connection it was reusing closes before any
    // answer. Connections therefore have to be kept open, and from before the page is loaded, so
    // that the POST goes over one already used.
    escuela.conservarConexiones();
    // Set for this address alone, so the page's other requests are answered as usual. The first
    // POST is carried out and loses its answer; the one sent again is answered, which is what lets
    // hacer see its success.
    escuela.fallar({ metodo: 'POST', ruta: direccion, perder: 'respuesta' });
    await hacer(page, escuela);
    // Exactly two arrivals prove that the browser did repeat it. With one, the count of records
    // below would hold without having tested anything.
    expect(escuela.peticiones.filter(({ metodo, camino }) => metodo === 'POST' && camino === direccion)).toHaveLength(
      2,
    );
    expect(hechos(tienda)).toHaveLength(1);
  });

test('a letter whose answer got lost goes once, though its teacher loads the page anew', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, cuenta } = escuela.escuelas.cuenta('tutor');
  // The account gives its id as text and the store looks children up by number, hence the
  // conversion. The first child is enough to open a conversation.
  const [hijo] = tienda.hijosDe(Number(idPersona(cuenta)));
  const page = await entrarComo('docente');
  // Both locators are made before the page loads and are resolved at each use, so they serve again
  // after the reload. Exact names keep out longer ones, such as 'Enviar mensaje'.
  const enviar = page.getByRole('button', { name: 'Enviar', exact: true });
  const caja = page.getByRole('textbox', { name: 'Mensaje', exact: true });
  await page.goto(`/profesor/mensajes.html?tutorId=${idPersona(cuenta)}&alumnoId=${hijo?.Id_Alumnado}`);
  await caja.fill('Gracias');
  perderLaLinea(escuela);
  await enviar.click();
  await expect(page.locator('.tesmor-toast')).toContainText(/conexión|servidor/);
  // The letter is already in the store, though the teacher has been told of a failure.
  expect(cartas(tienda)).toHaveLength(1);
  escuela.estorbar(() => undefined);
  // Reloading throws away all that the page's scripts held in memory. Whatever lets the server
  // know the letter again must therefore have outlived the page, as the text in the box must.
  await page.reload();
  await expect(caja).toHaveValue('Gracias');
  await enviar.click();
  // The emptied box is the sign that the second send was answered, and waiting for it keeps the
  // count below from running too early.
  await expect(caja).toHaveValue('');
  expect(cartas(tienda)).toHaveLength(1);
});

test('a group whose code is corrected after a lost answer is made under the new one', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('admin');
  const page = await entrarComo('admin');
  await page.goto('/admin/gestion-academica.html');
  await page.getByRole('tab', { name: 'Grupos' }).click();
  await page.getByRole('button', { name: 'Nuevo grupo' }).click();
  const ficha = page.getByRole('dialog', { name: 'Nuevo grupo' });
  await ficha.getByLabel('ID del grupo *').fill('X1');
  await ficha.getByLabel('Nombre del Grupo *').fill('Robótica');
  // X1 reaches the server and just its answer is lost, so the correction that follows is made
  // after a first save that did take place.
  perderLaLinea(escuela);
  await ficha.getByRole('button', { name: 'Guardar' }).click();
  await expect(ficha.getByRole('alert')).toContainText(/conexión|servidor/);
  escuela.estorbar(() => undefined);
  // The opposite case to the tests above: the second send differs from the first, so it must not
  // be answered as a mere repeat, or X2 would never be stored.
  await ficha.getByLabel('ID del grupo *').fill('X2');
  await ficha.getByRole('button', { name: 'Guardar' }).click();
  await expect(ficha).toBeHidden();
  // Codes are trimmed before the comparison, as they may be stored with padding. The check asks
  // for X2 and says nothing of X1.
  expect([...tienda.grupos.keys()].map((codigo) => codigo.trim())).toContain('X2');
});

test('a child who is added to a new guardian after a lost answer is linked too', async ({ entrarComo, escuela }) => {
  const { tienda } = escuela.escuelas.cuenta('admin');
  // The first pupil in the store. It has to be another than the one llenar links, or the last
  // check would hold without the second save having added anyone.
  const [otroHijo] = tienda.alumnos.values();
  const { ruta, llenar, hechos } = ALTAS['a guardian'] as Alta;
  const page = await entrarComo('admin');
  await page.goto(ruta);
  const ficha = await llenar(page);
  perderLaLinea(escuela);
  await ficha.getByRole('button', { name: 'Guardar' }).click();
  await expect(ficha.getByRole('alert')).toContainText(/conexión|servidor/);
  escuela.estorbar(() => undefined);
  // By now the guardian is stored with the first child alone. The same open form gets a second
  // child, so the next save carries the same guardian with more in it.
  await ficha.getByRole('button', { name: 'Vincular alumno' }).click();
  // Searched by control number, trimmed of padding, so that the first hit is the intended pupil
  // and not someone with a similar name.
  await ficha.getByLabel('Buscar alumno *').fill(otroHijo?.Nro_de_Control.trim() ?? '');
  await ficha.locator('#nuevo-hijo-hallados button').first().click();
  await ficha.getByRole('button', { name: 'Guardar' }).click();
  await expect(page.locator('.tesmor-toast', { hasText: 'Tutor creado' })).toBeVisible();
  // hechos gives unknown values, so the type is stated here to reach the Id that the store gave
  // the new guardian.
  const [tutor] = hechos(tienda) as { Id: number }[];
  // toContain compares by identity, so this holds because hijosDe hands out the very objects kept
  // in alumnos; an equal copy would not pass.
  expect(tienda.hijosDe(tutor?.Id ?? 0)).toContain(otroHijo);
});
