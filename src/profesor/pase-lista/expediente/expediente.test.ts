/*
 * Checks the student's file and the radar against answers that arrive in an order the tests
 * choose. The replaced `fetch` keeps each promise's resolver in `responder`; a test opens
 * something, answers by key, awaits the opening and reads the page. The request has to go out
 * before the opening function first waits, or the optional call finds no resolver and the test
 * hangs.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { porId } from '../../../runtime/elementos';
import { abrirClaseDePrueba, alumno } from '../clase-de-prueba';
import { abrirRadarEvasion } from './evasion';
import { abrirExpediente360 } from './expediente';

/** Answers to the requests, by the last part of their address, each when its time has come. */
let responder: Record<string, (respuesta: Response) => void>;

beforeEach(() => {
  responder = {};
  vi.stubGlobal(
    'fetch',
    (direccion: string) =>
      new Promise<Response>((listo) => {
        // The key is the last word before the query or the end: an address ending in "/2?x=1"
        // gives "2". A repeated request replaces the earlier resolver.
        responder[/(\w+)(\?|$)/.exec(direccion)?.[1] ?? ''] = listo;
      }),
  );
  abrirClaseDePrueba([alumno(1), alumno(2)], { id_materia: 'MAT3' });
});

const texto = (id: string) => porId(id).textContent?.replace(/\s+/g, ' ').trim();

test("a file never shows another student's data", async () => {
  const primero = abrirExpediente360('1');
  const segundo = abrirExpediente360('2');
  responder[2]?.(Response.json({ success: true, data: { ficha_general: { Nombre_Completo: 'Eva', CURP: 'EVA' } } }));
  await segundo;
  // The first request is answered last, when the second file is already on the screen, and must
  // change nothing.
  responder[1]?.(Response.json({ success: true, data: { ficha_general: { Nombre_Completo: 'Ana', CURP: 'ANA' } } }));
  await primero;
  expect(texto('exp360-nombre')).toBe('Eva');
  expect(texto('exp-curp')).toBe('EVA');

  const tercero = abrirExpediente360('1');
  // Read before any answer: opening a file has to clear the previous one at once.
  expect(texto('modal-expediente-360')).not.toContain('EVA');
  responder[1]?.(Response.json({ success: false, message: 'El alumno cambió de plantel.' }));
  await tercero;
  // The refusal carries no name, so this one can't come from the server.
  expect(texto('exp360-nombre')).toBe('Alumno 1');
  expect(texto('tab-panel-ficha')).toContain('El alumno cambió de plantel.');
});

test('a file says what its figures mean, and does without what is missing', async () => {
  const abierto = abrirExpediente360('1');
  responder[1]?.(
    Response.json({
      success: true,
      data: {
        asistencia_sep: { Estatus_Acreditacion_Faltas: 'RIESGO_CRITICO' },
        calificaciones: [{ Calificacion_Final: 5.96 }, { Calificacion_Final: 8.45 }, { Calificacion_Final: null }],
        bitacora_conductual: [{ Tipo: 'Mérito', Fecha: '2026-10-09T00:00:00.000Z', Descripcion: '<b>Ayudó</b>' }],
      },
    }),
  );
  await abierto;
  expect(texto('exp-sep80-desc')).toContain('le restan solo 10 falta(s)');
  const notas = [...porId('exp-calificaciones-container').querySelectorAll('.text-lg')];
  // 5.96 shows as 6.0 but stays red, so the colour follows the unrounded grade. 8.45 is stored
  // slightly below its value and a plain `toFixed(1)` would give 8.4, so the rounding has to make
  // up for that.
  expect(notas.map(({ textContent, className }) => [textContent, className.includes('text-bad-ink')])).toEqual([
    ['6.0', true],
    ['8.5', false],
    ['--', true],
  ]);
  expect(texto('exp-ews-nivel')).toBe('Nivel de riesgo: Bajo');
  // Midnight UTC must not slip to the 8th in a zone west of Greenwich, a missing severity reads as
  // "Leve", and tags in the description stay plain text.
  expect(texto('exp-bitacora-container')).toBe('Mérito [Leve]09/10/2026 <b>Ayudó</b>');
});

// The second answer arrives as a normal response, so only its `success` field tells the failure.
test.each([
  [{ success: true, evasiones: [] }, 'Sin alumnos en evasión interna'],
  [{ success: false }, 'Error al cargar datos del radar.'],
])('the radar tells an empty list from a failure', async (respuesta, esperado) => {
  const abierto = abrirRadarEvasion();
  responder[7]?.(Response.json(respuesta));
  await abierto;
  expect(texto('radar-evasion-list')).toContain(esperado);
});
