/*
 * Measures how fast a mark appears when a teacher takes the roll of a large class, and how much
 * memory many marks leave in use. `openLargeClass` has to run first, as `measureRollCall` opens
 * that class by its hour. The taps are recorded inside the page and then stretched to a slow
 * phone's pace with the browser's trace; the many marks come after the trace has ended.
 */
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { activarClase } from '../../local-server/tienda/asistencia/clases';
import { line, milliseconds } from './lines.mts';
import { type Phones, settled } from './phone.mts';
import { onSlowPhone, TRACED } from './slow-phone.mts';
import { answers, touch } from './visit.mts';

const STUDENTS = 60;
const MARKS = 500;

/** Opens the teacher's class of this hour, made larger than any. */
export function openLargeClass({ escuelas }: ServidorLocal): void {
  const { tienda, cuenta } = escuelas.cuenta('docente');
  // Becomes false for an account of another portal and undefined without a matching lesson; both
  // end in the error below.
  const lesson =
    cuenta.portal === 'profesor' &&
    tienda
      .horariosDe(cuenta.persona.Id_Profesor)
      .find(({ Dia_Semana, Hora_Inicio }) => Dia_Semana === 'Martes' && Hora_Inicio === '10:20');
  if (!lesson) throw new Error('docente has no lesson now');
  const { Id_Grado, Id_Grupo, Id_Turno } = tienda.asignacionDe(lesson);
  const own = tienda.alumnosDe({ Id_Grado, Id_Grupo, Id_Turno });
  const others = [...tienda.alumnos.values()].filter((one) => one.Estado_Alu === 'Activo' && !own.includes(one));
  // A class of 25 gets the first 35 active students from elsewhere. The student objects themselves
  // are changed, before the class is activated.
  for (const student of others.slice(0, STUDENTS - own.length))
    Object.assign(student, { Id_Grado, Id_Grupo, Id_Turno });
  activarClase(tienda, lesson);
}

/** Script that measures the time from each tap to its drawn mark. */
const RECORD_TAPS = `
  window.taps = [];
  new PerformanceObserver((list) => {
    for (const { name, startTime, duration } of list.getEntries())
      if (name === 'click') taps.push([startTime, startTime + duration]);
  }).observe({ type: 'event', durationThreshold: 16 })`;

/**
 * Goes round the 120 buttons of 60 students, two for each: 500 marks make four rounds and 20 more.
 * The buttons are looked up anew every time, in case a mark has redrawn them, and a frame passes
 * between clicks.
 */
const MARK_MANY = `(async () => {
  for (let i = 0; i < ${MARKS}; i++) {
    document.querySelectorAll('.btn-presente, .btn-ausente')[i % ${2 * STUDENTS}].click();
    await new Promise((next) => requestAnimationFrame(next));
  }
})()`;

async function memory(page: Page): Promise<number> {
  const device = await page.context().newCDPSession(page);
  // Without this, objects no longer in use would count as memory that the marks have kept.
  await device.send('HeapProfiler.collectGarbage');
  const { usedSize } = await device.send('Runtime.getHeapUsage');
  return usedSize / 1e6;
}

export async function measureRollCall({ browser, open }: Phones): Promise<void> {
  const context = await open('profesor', 'docente');
  const page = await context.newPage();
  await browser.startTracing(page, TRACED);
  await page.goto('/profesor/pase-lista.html');
  await answers(page, '.clase-card');
  await touch(page, '.clase-card', '10:20 -');
  const present = page.locator('.btn-presente').first();
  await present.scrollIntoViewIfNeeded();
  await settled(page);
  const before = await memory(page);
  // Starts after the class was opened, so that the tap on its card is not among the marks.
  await page.evaluate(RECORD_TAPS);
  const place = await present.boundingBox();
  if (!place) throw new Error('the first student cannot be seen');
  // After each mark the next student comes to the same place.
  for (let i = 0; i < STUDENTS; i++) {
    await page.touchscreen.tap(place.x + place.width / 2, place.y + place.height / 2);
    await page.waitForTimeout(300);
  }
  // Ends the trace before `MARK_MANY`, whose clicks are meant for memory alone.
  const slowed = onSlowPhone(await browser.stopTracing());
  const taps = (await page.evaluate<[tap: number, drawn: number][]>('taps'))
    .map(([tap, drawn]) => slowed(drawn) - slowed(tap))
    .sort((one, other) => one - other);
  await page.evaluate(MARK_MANY);
  await settled(page);
  const after = await memory(page);
  await context.close();

  console.log(`\nTaking the roll of ${STUDENTS} students on that phone`);
  // With 60 taps this is the 31st from the fastest; an empty list prints 0 ms.
  line('from tap to drawn mark, half of them', milliseconds(taps[taps.length >> 1] ?? 0), 'under 100 ms');
  line('the slowest', milliseconds(taps.at(-1) ?? 0), 'under 100 ms');
  line(`memory after ${MARKS} marks`, `${after.toFixed(1)} MB`, `${before.toFixed(1)} MB before`);
}
