/*
 * Plays a teacher's day at a browser page and reads back from the school's store what came of it.
 * An action opens a page, enters something, tells `dia.quiere` under what name and with what
 * value, and calls `dia.guardado` only after the screen has given its sign of saving.
 * `enLaEscuela` then builds a map from the store, and its keys must be made by the same naming
 * helpers, or a saved thing would not be found under its name. The roll, grades, exam and homework
 * belong to the account `docente`; a colleague who draws one of them writes a note instead.
 */
import type { Locator } from '@playwright/test';
import type { ServidorLocal } from '../../../local-server/arranque';
import { partesDeId } from '../../../local-server/tienda/asistencia/id-de-clase';
import { idPersona } from '../../../local-server/tienda/avisos/avisos';
import { mismaClase } from '../../../local-server/tienda/tienda';
import { activar, fila, marcar } from '../comun/pase-lista';
import { expect } from '../journey';
import { mandarCarta } from './cartas';
import { claveDe, contar, type Dia, enFecha, type Gente } from './dia';
import { type Leccion, marcarAlResto } from './mano';

/** Students whom the teacher looks for by name, by list number. */
const ALUMNOS = [1, 2, 3, 4];
/**
 * These are the words on the buttons, not the values in the store. That is why `tocar` reads the
 * mark back through `aLaVista` and does not hand the word itself to `dia.quiere`.
 */
const MARCAS = ['Presente', 'Falta', 'Retardo'];

/** Finds the student `alumno`, and the group and subject in which `docente` teaches them. */
function claseDeMuestra({ escuelas }: ServidorLocal) {
  const { tienda, cuenta } = escuelas.cuenta('alumno');
  // Narrows the account to a student's, so that `cuenta.persona` below has a student's fields.
  if (cuenta.portal !== 'alumno') throw new Error('alumno is no student');
  const idDocente = idPersona(escuelas.cuenta('docente').cuenta);
  // Holds the assignments of the student's class with whoever teaches them. It is split below: the
  // first one of `docente` becomes the sample, those of others become `deColegas`.
  const suyas = [...tienda.asignaciones.values()].filter((una) => mismaClase(cuenta.persona, una));
  const asignacion = suyas.find((una) => una.Id_Profesor === idDocente);
  if (!asignacion) throw new Error('docente does not teach alumno');
  return {
    tienda,
    alumno: cuenta.persona,
    asignacion,
    deColegas: suyas.filter((una) => una.Id_Profesor !== idDocente),
  };
}

/** Names a student's mark by list number, lesson and day. */
const marcaDe = (numero: number, leccion: number, fecha: string) => enFecha(`mark of ${numero} in ${leccion}`, fecha);
/**
 * Has no day in it, unlike a mark: a grade entered again on another day goes under the same name
 * and replaces the wish before it.
 */
const notaDe = (nombre: string) => `grade of ${nombre}`;

/**
 * Gets the roll of one class onto the screen. The page may show the roll at once or offer cards
 * first, so it waits for whichever comes, then picks a card if there is no first row yet.
 */
async function abrirClase(dia: Dia): Promise<Leccion> {
  const { page } = dia;
  const clases = page.locator('.clase-card');
  await dia.abrir('/profesor/pase-lista.html', fila(page, 1).or(clases).first());
  if (!(await fila(page, 1).isVisible())) {
    // Prefers a card that says the class is on now. Without one, any card will do, drawn by
    // chance.
    const deAhora = clases.filter({ hasText: /Ahora|En curso/ }).first();
    await ((await deAhora.isVisible()) ? deAhora : dia.azar.uno(await clases.all())).click();
  }
  await dia.llega(expect(fila(page, 1)).toBeVisible({ timeout: 4000 }));
  // A class that is already active has no such button, and its roll can be used as it is.
  if (await page.getByRole('button', { name: 'Activar clase', exact: true }).isVisible()) await activar(page);
  // Reads the lesson and day from what the page has selected, not from the card that was clicked,
  // since the page may have opened a class by itself.
  const [leccion, fecha] = await Promise.all([
    page.locator('.clase-card.selected').getAttribute('data-id'),
    page.locator('.week-day.selected').getAttribute('data-fecha'),
  ]);
  const abierta = { id: Number(leccion), fecha: fecha ?? '' };
  // Binds lesson and day into the naming function, so that callers need only a list number. The
  // call inside still means the function of the module, because a property of an object is no
  // variable in scope.
  return { ...abierta, marcaDe: (numero: number) => marcaDe(numero, abierta.id, abierta.fecha) };
}

/** Reads the mark that the screen shows. A student who is out of the room has none, unless he got it meanwhile. */
const aLaVista = async ({ page }: Dia, numero: number) => {
  // Takes the first pressed button of the row. `evaluateAll` doesn't wait and gives an empty list
  // when nothing is pressed, so the result is then undefined. A pressed button without a
  // `data-estado` is read as EN_PAUSA.
  const [pulsado] = await fila(page, numero)
    .locator('[aria-pressed=true]')
    .evaluateAll((botones) => botones.map((uno) => (uno as HTMLElement).dataset.estado ?? 'EN_PAUSA'));
  return pulsado;
};

/**
 * Does one thing to one student, waits until the button shows it, and only then reads the mark
 * from the row. Reading sooner could give the mark from before the press.
 */
async function tocar(dia: Dia, { marcaDe }: Leccion) {
  const { page, azar } = dia;
  const [numero, accion] = [azar.uno(ALUMNOS), azar.uno([...MARCAS, 'out or in'])];
  dia.anotar(`  ${numero}: ${accion}`);
  if (accion === 'out or in') {
    const paso = fila(page, numero).locator('[data-accion=banio]');
    // Must be read before the click, which turns it round. The old state decides whether a reason
    // is asked for and which value to wait for.
    const estabaFuera = (await paso.getAttribute('aria-pressed')) === 'true';
    await paso.click();
    // Only going out asks for a reason. Coming back takes the single press.
    if (!estabaFuera) await page.getByRole('button', { name: 'Sanitario' }).click();
    await expect(paso).toHaveAttribute('aria-pressed', String(!estabaFuera)); // the device has noted it down
  } else {
    await marcar(page, numero, accion);
    // A dialog that comes up meanwhile hides the row from assistive technology, not from the eye.
    const boton = fila(page, numero).getByRole('button', { name: accion, exact: true, includeHidden: true });
    await expect(boton).toHaveAttribute('aria-pressed', 'true');
  }
  // Wishes for what the row now shows, whatever was pressed: after going out or in this may be
  // EN_PAUSA, an earlier mark or nothing at all.
  dia.quiere(marcaDe(numero), await aLaVista(dia, numero));
}

/** Moves the school's clock along with the device's: else marks would look older than codes that were read before them. */
async function pasanSegundos({ escuela, page }: Dia, segundos: number) {
  // Both clocks take seconds times 1000, so 2.1 becomes 2100 ms on each. Moving only one of them
  // would set school and device apart.
  escuela.reloj.avanzar(segundos * 1000);
  await page.clock.fastForward(segundos * 1000);
}

/** Takes the roll in one of its ways, which gives the students who were marked, and sees that they are saved. */
const pasarLista = (marcarAlumnos: (dia: Dia, leccion: Leccion) => Promise<number[]>) => async (dia: Dia) => {
  if (dia.quien !== 'docente') return anotar(dia); // the colleague has no class at this hour
  const { page, azar } = dia;
  const leccion = await abrirClase(dia);
  await pasanSegundos(dia, 3); // the notice about earlier marks has gone
  const marcados = await marcarAlumnos(dia, leccion);
  // The marks stay wished for but are not confirmed, as nobody has seen a sign that they were
  // saved.
  if (azar.numero() < 0.3) return; // leaves before it is saved
  await pasanSegundos(dia, 2.1);
  const indicador = page.locator('#indicador-guardado-silencioso:not(.hidden)');
  // A mark kept on the device alone counts as saved too, so this also passes without a network.
  await expect(indicador).toHaveText(/^(Guardado|Guardado local)$/, { timeout: 4000 });
  for (const numero of marcados) {
    // Compares the screen with the latest wish. If PRESENTE was wished last and the row shows
    // RETARDO, or shows no mark, this student is not confirmed.
    const [que, marca] = [leccion.marcaDe(numero), await aLaVista(dia, numero)];
    // Who has read the code since, which counts, still has the teacher's earlier mark on a screen without a line.
    if (marca && marca === dia.ultimo(que)) dia.guardado(que, marca);
  }
};

/**
 * Presses for a few students drawn by chance, perhaps the same one twice, with a rest now and
 * then. It gives back the whole list, not just those touched; `pasarLista` sorts out whose mark
 * can be confirmed.
 */
async function llamarPorSuNombre(dia: Dia, leccion: Leccion) {
  for (let veces = dia.azar.entero(1, 3); veces > 0; veces--) {
    await tocar(dia, leccion);
    if (dia.azar.numero() < 0.2) await dia.descansa();
  }
  return ALUMNOS;
}

/**
 * Writes a logbook entry about the sample student. It works for both accounts, which is why the
 * other actions fall back on it for the colleague.
 */
async function anotar(dia: Dia) {
  const { page } = dia;
  const nuevo = await dia.abrir('/profesor/bitacora.html', page.getByRole('button', { name: 'Nuevo registro' }));
  const nota = dia.nuevo('note');
  await nuevo.click();
  const formulario = page.getByRole('dialog', { name: 'Añadir a bitácora', includeHidden: true });
  await formulario.getByLabel('Identificador del alumno').fill(claseDeMuestra(dia.escuela).alumno.Nro_de_Control);
  await dia.escribe(formulario.getByLabel('Descripción'), nota);
  // The day comes from the school's clock and is fixed before sending. `enLaEscuela` joins the
  // stored text and date in the same way.
  const escrita = enFecha(nota, dia.escuela.reloj.hoy());
  // Wished for before it is sent, because the note can reach the school even when the answer gets
  // lost on the way back.
  dia.quiere(escrita);
  await dia.manda(formulario.getByRole('button', { name: 'Guardar registro' }), formulario.getByLabel('Descripción'));
  // The text stays where the page asks for a new sign-in instead of saving it.
  await dia.llega(expect(page.locator('#registro-descripcion')).toHaveValue('', { timeout: 4000 }));
  dia.guardado(escrita);
}

/** Marks two students, going from one to the next by a key, as in a spreadsheet. Gives each one's name and mark. */
async function ponerNotas(
  dia: Dia,
  campos: Locator,
  [desde, hasta]: [number, number],
  nombrar: (de: string) => string,
) {
  const { page, azar } = dia;
  // The second field is the one after this. A draw of 2 uses the places 2 and 3, so the list must
  // then have at least four fields.
  const primero = azar.entero(0, 2);
  const puestas: [que: string, nota: number][] = [];
  for (const lugar of [primero, primero + 1]) {
    // Cuts the label down to the student's name, which `enLaEscuela` knows as `Nombre_Completo`. A
    // grade and exam points differ only in what `nombrar` puts before it.
    const nombre = (await campos.nth(lugar).getAttribute('aria-label'))?.replace('Calificación de ', '') ?? '';
    const nota = azar.entero(desde, hasta);
    dia.quiere(nombrar(nombre), nota);
    puestas.push([nombrar(nombre), nota]);
    // Only the first number is written into a given field. The second is typed wherever the focus
    // has gone: with `primero` at 1, the key must lead from field 1 to field 2, or the number ends
    // up with another student than the one wished for.
    if (lugar === primero) {
      await dia.escribe(campos.nth(lugar), String(nota));
      await page.keyboard.press(azar.uno(['Enter', 'ArrowDown', 'Tab']));
    } else await page.keyboard.type(String(nota));
  }
  return puestas;
}

async function calificar(dia: Dia) {
  if (dia.quien !== 'docente') return anotar(dia);
  const { page } = dia;
  const campos = page.getByRole('textbox', { name: /^Calificación de/, includeHidden: true });
  await dia.abrir('/profesor/captura-calificaciones.html', campos.first());
  const puestas = await ponerNotas(dia, campos, [6, 10], notaDe);
  await page.getByRole('button', { name: 'Guardar y publicar en boletas' }).click();
  // Takes an error as an answer as well, so that the wait ends in either case. The next lines
  // confirm the grades only when the dialog has no 'Error' in it.
  const dicho = page.getByRole('dialog', { name: /Calificaciones publicadas|Guardado|Error/ });
  await dia.llega(expect(dicho).toBeVisible({ timeout: 4000 }));
  if (!(await dicho.textContent())?.includes('Error')) for (const una of puestas) dia.guardado(...una);
  // Closes the dialog, which would otherwise lie over the page for the next action.
  await page.keyboard.press('Escape');
}

/**
 * Must match the stored activity's name to the letter: it finds the button and the drawer on the
 * screen, and the exam in `enLaEscuela`.
 */
const EXAMEN = 'Examen de la unidad 1';
/**
 * Keeps exam points apart from the final grade, as both are wished for under the same student's
 * name.
 */
const puntosDe = (nombre: string) => `points of ${nombre}`;

/**
 * Goes to the same address as `calificar`, then to another tab of it. `dia.abrir` gives back the
 * element it waited for, which is clicked here.
 */
async function abrirActividades(dia: Dia) {
  const vista = dia.page.getByRole('tab', { name: /Desglose de actividades/ });
  await (await dia.abrir('/profesor/captura-calificaciones.html', vista)).click();
}

async function calificarExamen(dia: Dia) {
  if (dia.quien !== 'docente') return anotar(dia);
  const { page } = dia;
  const cajon = page.getByRole('dialog', { name: EXAMEN, includeHidden: true });
  await abrirActividades(dia);
  await page.getByRole('button', { name: `Calificar ${EXAMEN}` }).click();
  // Looks inside the drawer only. The fields of the final grades carry labels of the same form,
  // and `calificar` finds them on this same page.
  const campos = cajon.getByRole('textbox', { name: /^Calificación de/, includeHidden: true });
  await dia.llega(expect(campos.first()).toBeVisible({ timeout: 4000 }));
  const puestas = await ponerNotas(dia, campos, [60, 100], puntosDe);
  await page.getByRole('button', { name: 'Guardar calificaciones' }).click();
  // The drawer going away is the sign that the points were taken. If it stays, the wait fails
  // before anything is confirmed.
  await dia.llega(expect(cajon).toBeHidden({ timeout: 4000 }));
  for (const una of puestas) dia.guardado(...una);
}

async function dejarTarea(dia: Dia) {
  if (dia.quien !== 'docente') return anotar(dia);
  const { page } = dia;
  const editor = page.getByRole('dialog', { name: 'Nueva actividad', includeHidden: true });
  await abrirActividades(dia);
  await page.getByRole('button', { name: 'Nueva actividad' }).click();
  const tarea = dia.nuevo('homework');
  await dia.escribe(editor.getByLabel('Nombre'), tarea);
  // Wished for by its bare name, without a day, since `enLaEscuela` lists activities by `Nombre`
  // alone.
  dia.quiere(tarea);
  await dia.manda(editor.getByRole('button', { name: 'Crear actividad' }), editor.getByLabel('Nombre'));
  await dia.llega(expect(editor).toBeHidden({ timeout: 4000 }));
  dia.guardado(tarea);
}

/**
 * Opens the conversation through the ids in the address, about the sample student and with the
 * account `tutor`. It has no check of who is at the device, so the colleague writes letters too.
 */
async function escribir(dia: Dia) {
  const { page, escuela } = dia;
  const alumno = claseDeMuestra(escuela).alumno.Id_Alumnado;
  const tutor = idPersona(escuela.escuelas.cuenta('tutor').cuenta);
  await page.goto(`/profesor/mensajes.html?tutorId=${tutor}&alumnoId=${alumno}`);
  await mandarCarta(dia);
}

async function agendar(dia: Dia) {
  const { page } = dia;
  const agregar = page.getByRole('button', { name: 'Agregar evento' });
  await dia.abrir('/profesor/calendario.html', agregar);
  const titulo = dia.nuevo('meeting');
  // The form's date is left as the page offers it, so this name fits only if the page proposes the
  // day of the school's clock.
  const reunion = enFecha(titulo, dia.escuela.reloj.hoy());
  await agregar.click();
  // A question on top of it hides it from assistive technology, not from the eye: it is still open.
  const formulario = page.getByRole('dialog', { name: /evento personal/, includeHidden: true });
  await dia.escribe(formulario.getByLabel('Título'), titulo);
  dia.quiere(reunion);
  await dia.manda(formulario.getByRole('button', { name: 'Guardar evento' }), formulario.getByLabel('Título'));
  await dia.llega(expect(formulario).toBeHidden({ timeout: 4000 }));
  dia.guardado(reunion);
}

export const docente: Gente = {
  cuentas(escuela) {
    const { tienda, deColegas } = claseDeMuestra(escuela);
    // The first colleague who teaches the same class. Without one, or without an account for that
    // teacher, the second name is left empty.
    const [colega] = deColegas;
    const suya = tienda.cuentas.find(
      (una) => una.portal === 'profesor' && una.persona.Id_Profesor === colega?.Id_Profesor,
    );
    return ['docente', suya?.usuario ?? ''];
  },
  inicio: '/profesor/dashboard.html',
  acciones: {
    'takes the roll': pasarLista(llamarPorSuNombre),
    'marks who has not read the code': pasarLista(marcarAlResto),
    'notes something down': anotar,
    'gives a grade': calificar,
    'marks an exam': calificarExamen,
    'sets homework': dejarTarea,
    'writes to a guardian': escribir,
    'plans a meeting': agendar,
  },
  // Builds the map of what the store holds, by person and name. New texts go in first through
  // `contar`; marks, grades and points are then set with their values under `docente`, who alone
  // enters them.
  enLaEscuela(escuela) {
    const { tienda, asignacion } = claseDeMuestra(escuela);
    const quien = (id: string) =>
      tienda.cuentas.find((una) => una.portal === 'profesor' && una.persona.Id_Profesor === id)?.usuario;
    // Each text is named as its action named it: logbook notes and events with their day,
    // activities and messages without.
    const todo = contar([
      ...tienda.bitacora.map(({ Id_Profesor, Descripcion, Fecha }) => ({
        quien: quien(Id_Profesor),
        texto: enFecha(Descripcion, Fecha),
      })),
      ...[...tienda.agenda.values()].map(({ Id_Profesor, Titulo, Fecha_Inicio }) => ({
        quien: quien(Id_Profesor),
        texto: enFecha(Titulo, Fecha_Inicio),
      })),
      ...[...tienda.actividades.values()].map(({ Id_Profesor, Nombre }) => ({
        quien: quien(Id_Profesor),
        texto: Nombre,
      })),
      ...tienda.mensajes.map(({ Id_Profesor, Mensaje }) => ({ quien: quien(Id_Profesor), texto: Mensaje })),
    ]);
    for (const [id, marcas] of tienda.marcas) {
      const { de, fecha } = partesDeId(id);
      const horario = tienda.horariosClase.get(de);
      // Leaves out marks of lessons whose timetable entry is gone or that another teacher gives.
      // List numbers start anew in each lesson, so the lesson is part of the name.
      if (!horario || tienda.asignacionDe(horario).Id_Profesor !== asignacion.Id_Profesor) continue;
      // Goes through the class list, not the marks, so a student without one gets an entry with
      // undefined. Place 0 in the list is number 1 on the screen.
      for (const [lugar, { Id_Alumnado }] of tienda.alumnosDe(tienda.asignacionDe(horario)).entries())
        todo.set(claveDe('docente', marcaDe(lugar + 1, de, fecha)), marcas.get(Id_Alumnado)?.Estado_Asistencia);
    }
    const alumnos = tienda.alumnosDe(asignacion);
    for (const { Id_Alumnado, Id_Materia, Calificacion_Final } of tienda.calificaciones.values()) {
      const alumno = alumnos.find((uno) => uno.Id_Alumnado === Id_Alumnado);
      // The name of a grade doesn't tell the subject, so grades of the same student in other
      // subjects must be kept out, or they would overwrite this one.
      if (alumno && Id_Materia === asignacion.Id_Materia)
        todo.set(claveDe('docente', notaDe(alumno.Nombre_Completo)), Calificacion_Final);
    }
    // Another class may have an exam of the same name, hence the match on group and grade.
    const examen = [...tienda.actividades.values()].find(
      (una) => una.Nombre === EXAMEN && una.Id_Grupo === asignacion.Id_Grupo && una.Id_Grado === asignacion.Id_Grado,
    );
    // Sets an entry for each student of the class. Without an exam or a grade the lookup finds
    // nothing and the value is undefined.
    for (const { Id_Alumnado, Nombre_Completo } of alumnos)
      todo.set(
        claveDe('docente', puntosDe(Nombre_Completo)),
        tienda.notas.get(`${examen?.Id_Actividad}/${Id_Alumnado}`)?.Valor,
      );
    return todo;
  },
};
