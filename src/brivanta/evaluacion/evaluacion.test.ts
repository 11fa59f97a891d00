/*
 * Tests the exam engine through its public methods, with browser storage, dialogs and server
 * replaced. Most cases go the same way: abrir loads the page with a new engine, presentar draws an
 * exam and answers it, and the test grades it and reads the stored attempt, the page's text or
 * what was posted. Other tabs are imitated by writing to the same storage behind an exam's back,
 * other people by changing the stored user. Sign-in and storage therefore have to be arranged
 * before the step that reads them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina, almacenCon } from '../../runtime/pagina-de-prueba';
import type { ReactivoDeBanco } from '../comun/banco';
import type { Intento } from '../comun/examen/intentos';

const ANA = 'ana@tesmor.example';
const BETO = 'beto@tesmor.example';

/**
 * Each question has its right option first. The angle brackets in the explanation show whether it
 * is written as text: read as markup, they would vanish from textContent.
 */
const banco = (cuantos: number): ReactivoDeBanco[] =>
  Array.from({ length: cuantos }, (_, i) => ({
    id: `m3_q${i + 1}`,
    pregunta: `¿${i + 1}?`,
    opciones: [{ texto: 'sí', correcta: true, justificacion: 'porque <sí>' }, { texto: 'no' }, { texto: 'quizá' }],
  }));

/**
 * Token and user are stored separately, so a test can also have a token whose owner is not known
 * yet.
 */
const entrarComo = (email: string, nombre = 'Ana Ruiz') => {
  localStorage.setItem('tesmor_curso_token', `token de ${email}`);
  localStorage.setItem('tesmor_curso_user', JSON.stringify({ email, nombre }));
};

const salir = () => {
  for (const clave of ['tesmor_curso_token', 'tesmor_curso_user']) localStorage.removeItem(clave);
};

/** Opens a module's page with scripts of its own. The server answers by method. */
async function abrir(modulo: number, respuestas: { GET?: object; POST?: object } = {}) {
  abrirPaginaDe(modulo);
  const enviado: { modulo: number; score: number; respuestasDetalle?: { respuestaTexto: string }[] }[] = [];
  // Records each posted body in enviado. A method without a prepared answer rejects as fetch does
  // when the network fails, so abrir without answers means being offline.
  vi.stubGlobal('fetch', async (_: string, { method = 'GET', body }: RequestInit = {}) => {
    if (method === 'POST') enviado.push(JSON.parse(String(body)));
    const respuesta = respuestas[method as 'GET'];
    if (!respuesta) throw new TypeError('Failed to fetch');
    return Response.json(respuesta);
  });
  // Makes the import below run the modules again, so each opened page starts without what an
  // earlier engine held in memory. Only what was stored carries over.
  vi.resetModules();
  const { BrivantaEvaluacionEngine: Motor } = await import('./instancia');
  return { Motor, enviado };
}

function abrirPaginaDe(modulo: number) {
  // Copied before the page is replaced and handed to the new one, so that opening a second page
  // within a test finds what the first one stored.
  const guardado = { ...localStorage };
  abrirPagina(`https://www.tesmor.example/brivanta/modulo${modulo}.html`, guardado);
  document.body.innerHTML = `<div id="avisoExamen"></div><div id="examM${modulo}Container"></div>
    <button id="btnCalificarM${modulo}">Calificar</button><div id="examM${modulo}ResultBox"></div>`;
}

const texto = (id: string) => document.getElementById(id)?.textContent?.replace(/\s+/g, ' ').trim() ?? '';

// The starting point is ANA signed in, with a confirm that says yes; tests that need a refusal or
// nobody signed in change that themselves.
beforeEach(() => {
  abrirPagina('https://www.tesmor.example/brivanta/modulo3.html');
  vi.stubGlobal('alert', vi.fn());
  vi.stubGlobal(
    'confirm',
    vi.fn(() => true),
  );
  entrarComo(ANA);
});

type Motor = Awaited<ReturnType<typeof abrir>>['Motor'];

/**
 * Answers the first questions rightly, as many as buenas says, and the rest wrongly. The right
 * option is looked up, not taken to be the first. The next index modulo 3 is a wrong one: after 2
 * comes 0. The exam is always module 3's, so the page must be too.
 */
function presentar(Motor: Motor, buenas: number, alAprobar = vi.fn()) {
  const examen = new Motor({ moduloId: 3, tituloModulo: 'Módulo 3', bancoReactivos: banco(30), onAprobado: alAprobar });
  examen.inicializar();
  for (const [lugar, { opciones }] of examen.preguntasActivas.entries()) {
    const buena = opciones.findIndex(({ correcta }) => correcta);
    examen.seleccionarRespuesta(lugar, lugar < buenas ? buena : (buena + 1) % 3);
  }
  return examen;
}

// These two rows enclose the pass mark: 16 of 20 is 80 per cent and passes, 15 is 75 and does not.
test.each([
  [16, 80, true],
  [15, 75, false],
])('%i right answers of 20 give %i per cent', async (buenas, score, aprobado) => {
  const { Motor } = await abrir(3);
  const alAprobar = vi.fn();
  presentar(Motor, buenas, alAprobar).calificar();
  expect(Motor.obtenerIntento(3)).toMatchObject({ aciertos: buenas, total: 20, score, aprobado });
  // The boolean becomes the number of calls: one after passing, none after failing.
  expect(alAprobar).toHaveBeenCalledTimes(Number(aprobado));
  expect(texto('btnCalificarM3')).toBe(`Intento oficial consumido (${buenas}/20)`);
  expect(texto('examM3Container')).toContain('porque <sí>');
});

test('an exam is graded once, complete, and only if its participant wants that', async () => {
  const { Motor } = await abrir(3);
  const examen = presentar(Motor, 20);
  // Leaves 19 answers, so the first grading must stop at an alert before it asks for confirmation.
  delete examen.respuestas[7];
  examen.calificar();
  expect(alert).toHaveBeenLastCalledWith(expect.stringContaining('Has respondido 19 de 20'));
  examen.seleccionarRespuesta(7, 0);
  // Refuses once. The attempt must still be null afterwards, and the next grading, confirmed by
  // default, stores it.
  vi.mocked(confirm).mockReturnValueOnce(false);
  examen.calificar();
  expect(confirm).toHaveBeenLastCalledWith(expect.stringContaining(`Ana Ruiz (${ANA})`));
  expect(Motor.obtenerIntento(3)).toBeNull();
  examen.calificar();
  const intento = Motor.obtenerIntento(3);
  // After grading, neither another choice nor another grading may alter the stored attempt.
  examen.seleccionarRespuesta(7, 1);
  examen.calificar();
  expect(alert).toHaveBeenLastCalledWith(expect.stringContaining('Ya has consumido tu único intento oficial'));
  expect(Motor.obtenerIntento(3)).toEqual(intento);
});

// Module 1 goes straight to the message about the used attempt, while in module 3 the written part
// is asked for first.
test.each([
  [1, 'Tu intento oficial ya fue consumido'],
  [3, 'Ficha de diseño de intervención MTSS'],
])('module %i, graded in another tab before the written part was there, says first: %s', async (modulo, dicho) => {
  const { Motor } = await abrir(modulo);
  // The engine has to be on window before de-modulo is used, as the entry script has it on a real
  // page.
  vi.stubGlobal('BrivantaEvaluacionEngine', Motor);
  const { examenDeModulo } = await import('../comun/examen/de-modulo');
  const examen = examenDeModulo(modulo, banco(30), vi.fn());
  examen.inicializar();
  // Stored after the exam was set up, so the exam learns of it only when it grades.
  Motor.guardarIntento(modulo, { aciertos: 9, score: 45 });
  await examen.calificar();
  expect(alert).toHaveBeenCalledExactlyOnceWith(expect.stringContaining(dicho));
});

test('an exam stays with the account that it was drawn for, whoever is signed in when it ends', async () => {
  const { Motor, enviado } = await abrir(3, { POST: { success: true } });
  const examen = presentar(Motor, 20);
  // The account changes between drawing and grading. The result must go to ANA, and a lookup
  // without an account, which means whoever is signed in, must find nothing for BETO.
  entrarComo(BETO, 'Beto');
  examen.calificar();
  expect(Motor.obtenerIntento(3)).toBeNull();
  expect(Motor.obtenerIntento(3, ANA)).toMatchObject({ aprobado: true });
  // Progress of one account is not sent with the session of another: the call fails and nothing is
  // posted.
  expect(await Motor.registrarProgresoServidor(3, 100, examen.cuenta)).toMatchObject({ ok: false });
  expect(enviado).toEqual([]);
  entrarComo(ANA);
  expect(await Motor.registrarProgresoServidor(3, 100, examen.cuenta)).toMatchObject({ ok: true });
  // The server gets the chosen options' texts and not their positions.
  expect(enviado[0]?.respuestasDetalle?.map(({ respuestaTexto }) => respuestaTexto)).toEqual(Array(20).fill('sí'));
});

test('who passes after the session has expired is led to sign in', async () => {
  const { Motor } = await abrir(3);
  // The page opened without server answers; this one replaces them with an expired session.
  vi.stubGlobal('fetch', async () => Response.json({ success: false, message: 'Expiró.' }, { status: 401 }));
  const { status, message } = await Motor.registrarProgresoServidor(3, 90);
  Motor.mostrarErrorSincronizacion({ resultBoxId: 'examM3ResultBox', moduloId: 3, score: 90, status, message });
  expect(texto('examM3ResultBox')).toMatch(/Expiró\. Reintentar respaldo ahora Iniciar sesión$/);
});

test('an exam that was graded in another tab shows it at the next touch', async () => {
  const { Motor } = await abrir(3);
  const examen = presentar(Motor, 20);
  // The stored attempt says 17 while this exam has 20 right answers, so the button's text tells
  // which of the two was used.
  Motor.guardarIntento(3, { aciertos: 17, aprobado: true, score: 85 });
  examen.seleccionarRespuesta(0, 0);
  expect(texto('btnCalificarM3')).toBe('Intento oficial consumido (17/20)');
});

test('while a tab asks whether to grade, another one does: that stands', async () => {
  const { Motor } = await abrir(3);
  const alAprobar = vi.fn();
  const examen = presentar(Motor, 20, alAprobar);
  // The other tab's attempt arrives while the dialog is open. A check made only before the
  // question would miss it, so the store has to be read again after the answer.
  vi.mocked(confirm).mockImplementationOnce(() => {
    Motor.guardarIntento(3, { aciertos: 12, score: 60 });
    return true;
  });
  examen.calificar();
  expect(Motor.obtenerIntento(3)).toMatchObject({ score: 60, aprobado: false });
  expect(texto('btnCalificarM3')).toBe('Intento oficial consumido (12/20)');
  // The exam on screen would have passed, but the attempt that stands did not.
  expect(alAprobar).not.toHaveBeenCalled();
});

test('what two tabs answer of one exam is all there the next time', async () => {
  const { Motor } = await abrir(3);
  const abrirExamen = () => {
    const examen = new Motor({ moduloId: 3, bancoReactivos: banco(30) });
    examen.inicializar();
    return examen;
  };
  // Both exams are set up before either is answered, so neither has the other's answer in memory.
  // Each choice must be merged with the stored ones; writing only its own would lose the other.
  const [una, otra] = [abrirExamen(), abrirExamen()];
  una.seleccionarRespuesta(0, 2);
  otra.seleccionarRespuesta(1, 1);
  expect(abrirExamen().respuestas).toEqual({ 0: 2, 1: 1 });
});

test('without an account nothing is graded', async () => {
  salir();
  const { Motor } = await abrir(3);
  presentar(Motor, 20).calificar();
  expect(confirm).not.toHaveBeenCalled();
  // Not even an attempt without an owner may be left in storage.
  expect(Object.keys(localStorage).filter((clave) => clave.includes('_intento_'))).toEqual([]);
});

test('the questions that were graded are kept, though another tab has drawn others since; no others take their place', async () => {
  const { Motor } = await abrir(3);
  const examen = presentar(Motor, 20);
  // Forgets the stored draw, so the next call draws again, as another tab would. Grading must then
  // put back the questions that were really answered.
  localStorage.removeItem(Motor.getSessionExamKey(3));
  expect(Motor.prepararExamen(3, banco(30))).not.toEqual(examen.preguntasActivas);
  examen.calificar();
  expect(Motor.prepararExamen(3, banco(30))).toEqual(examen.preguntasActivas);
  localStorage.removeItem(Motor.getSessionExamKey(3));
  // With an attempt stored but its questions gone, an empty list is right: a new draw would show
  // questions that were not in the exam.
  expect(Motor.prepararExamen(3, banco(30))).toEqual([]);
});

test('a full store gives up copies of the portals before an attempt', async () => {
  const { Motor } = await abrir(3);
  localStorage.setItem('tesmor_copia', '{"guardada":1,"datos":[]}');
  const real = localStorage;
  // Refuses every write while the portal copy is there, so the attempt gets stored only if the
  // engine removes the copy and writes again.
  const lleno = almacenCon((clave, valor) => {
    if (real.getItem('tesmor_copia')) throw new DOMException('full', 'QuotaExceededError');
    real.setItem(clave, valor);
  });
  vi.stubGlobal('localStorage', lleno);
  Motor.guardarIntento(3, { aprobado: true });
  expect(real.getItem(Motor.getStorageKey(3))).toContain('"aprobado":true');

  // This store never accepts a write. The attempt can then live only in the engine's memory, which
  // is why the message asks to keep the page open.
  vi.stubGlobal(
    'localStorage',
    almacenCon(() => {
      throw new DOMException('full', 'QuotaExceededError');
    }),
  );
  vi.spyOn(console, 'error').mockReturnValue();
  Motor.guardarIntento(4, { aprobado: true, score: 90 });
  expect(Motor.obtenerIntento(4)).toMatchObject({ score: 90 });
  Motor.mostrarErrorSincronizacion({ resultBoxId: 'examM3ResultBox', moduloId: 4, score: 90 });
  expect(texto('examM3ResultBox')).toContain('deja abierta esta página');
});

/**
 * A server answer with the modules up to hasta passed: 3 gives true for M1 to M3 and false for M4
 * and M5. Fields in resto are added or win.
 */
const acreditados = (hasta: number, resto = {}) => ({
  success: true,
  user: { email: ANA, nombre: 'Ana Ruiz' },
  progreso: { ...Object.fromEntries([1, 2, 3, 4, 5].map((m) => [`M${m}_Completado`, m <= hasta])), ...resto },
});

/** A record that a browser may hold of a module passed elsewhere: its figures come from the average of all. */
const CON_CIFRAS_INVENTADAS = {
  consumido: true,
  moduloId: 2,
  fecha: '2026-09-01',
  folio: 'TESMOR-SYNC-M2',
  aciertos: 18,
  total: 20,
  score: 90,
  porcentaje: 90,
  aprobado: true,
  sincronizadoServidor: true,
  respuestas: {},
};

test('of modules passed on another device neither hits nor grade are known, and there are no questions', async () => {
  const { Motor, enviado } = await abrir(3, { GET: acreditados(3, { ScorePromedio: 90 }) });
  presentar(Motor, 4);
  // A failed attempt of this browser, answers included, must give way to the pass that the server
  // knows of.
  Motor.guardarIntento(3, { aprobado: false, score: 20, aciertos: 4, respuestas: { 0: 1 } });
  localStorage.setItem(Motor.getStorageKey(2), JSON.stringify(CON_CIFRAS_INVENTADAS));
  await Motor.sincronizarSesionModulo();
  // Module 1 has no local record, 2 has one with made-up figures and 3 a failed one; all three
  // must end the same.
  for (const modulo of [1, 2, 3])
    expect(Motor.obtenerIntento(modulo)).toMatchObject({ aprobado: true, aciertos: null, score: null });
  expect(Motor.obtenerIntento(4)).toBeNull();
  // The pattern admits no digit, slash or per cent sign, so the average of 90 cannot slip in as a
  // grade.
  expect(texto('examM3Container')).toMatch(/^Acreditado en otro dispositivo [^%/\d]*$/);
  expect(texto('examM3ResultBox')).toBe('');
  expect(texto('btnCalificarM3')).toBe('Intento oficial consumido');
  expect(enviado).toEqual([]);
});

test('what the server lacks is sent in order, each module opening the next', async () => {
  const { Motor, enviado } = await abrir(3, {
    GET: acreditados(1),
    POST: { success: true, folioCertificado: 'F-1' },
  });
  // Stored as 3 before 2, so sending in order of storage would fail the test. Module 4 is marked
  // as passed with 79 and is still not expected among those sent.
  Motor.guardarIntento(3, { aprobado: true, score: 85 });
  Motor.guardarIntento(2, { aprobado: true, score: 90 });
  Motor.guardarIntento(4, { aprobado: true, score: 79 });
  // The listener is added before the sync starts, or the event could pass unheard.
  const oido = new Promise<CustomEvent>((listo) =>
    window.addEventListener('tesmor:curso-progreso-cargado', (evento) => listo(evento as CustomEvent), { once: true }),
  );
  await Motor.sincronizarSesionModulo();
  expect(enviado.map(({ modulo }) => modulo)).toEqual([2, 3]);
  expect((await oido).detail).toMatchObject({ moduloId: 3, progreso: { M3_Completado: true, ModuloActual: 4 } });
  expect(Motor.obtenerIntento(3)).toMatchObject({ folio: 'F-1', sincronizadoServidor: true });
});

test('a participant who becomes known keeps the answers; another one does not get them', async () => {
  salir();
  // A token without a user: somebody is signed in, but the account is known only once the server
  // answers.
  localStorage.setItem('tesmor_curso_token', 'token');
  const { Motor } = await abrir(3, { GET: acreditados(2) });
  const examen = presentar(Motor, 20);
  const respuestas = { ...examen.respuestas };
  await Motor.sincronizarSesionModulo();
  expect(examen.cuenta).toBe(ANA);
  expect(examen.respuestas).toEqual(respuestas);
  // Setting up the same exam object for another account must drop the answers it holds in memory.
  entrarComo(BETO);
  examen.inicializar();
  expect(examen.respuestas).toEqual({});
  entrarComo(ANA);
  // A new page and engine, so the answers can come only from ANA's storage.
  const { Motor: OtroDia } = await abrir(3);
  const retomado = new OtroDia({ moduloId: 3, bancoReactivos: banco(30) });
  retomado.inicializar();
  expect(retomado.respuestas).toEqual(respuestas);
});

test('an attempt gets a folio from its date', async () => {
  const { Motor } = await abrir(1);
  // Text that is no date still gets a folio, and fixed dates give fixed digits.
  const folios = ['abc', '2026-01-15T10:20:30.123Z'].map((fecha) => Motor.guardarIntento(1, { fecha }).folio);
  expect(folios).toEqual(['TESMOR-M1-096354', 'TESMOR-M1-258263']);
  // A total of 0 gives way to 20, the score is taken from porcentaje, and the date is filled in as
  // an ISO string of 24 characters.
  const { fecha, total, score }: Intento = Motor.guardarIntento(1, { total: 0, porcentaje: 90 });
  expect([fecha.length, total, score]).toEqual([24, 20, 90]);
});
