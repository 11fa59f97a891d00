import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { CLAVE } from '../../runtime/sesion/claves';
import { ponerEnHora } from '../../runtime/sesion/hora-de-la-escuela';
import { vincularLlave } from '../../signin/comun/llaves/vincular';
import { leerPerfil, perfilGuardado } from '../comun/datos/perfil';
import { abrirCredencial } from './candado';
import { codigoEn } from './codigo-rotativo';
import { credencialDe, textoDelQr } from './contenido';
import pagina from './credencial-qr.page';
import { pedirDatos } from './datos';
import { ladoCompleto, ladoEnLaTarjeta, mostrarCodigo } from './dibujo';
import { emitirPorContacto } from './emision';
import { credencial } from './estado';
import { dibujarTarjeta } from './tarjeta';
import { exigirVinculo } from './vinculo';

vi.mock('../../signin/comun/llaves/vincular', () => ({ vincularLlave: vi.fn(async () => ({ desenlace: 'llave' })) }));
vi.mock('../../runtime/avisos/dialogo', () => ({ abrirDialogoEnSuTurno: async () => ({ confirmado: true }) }));

const CURP = 'AAAA000101HDFBBB09';
const T = 1767225600;

beforeEach(() => abrirPagina('https://tesmor.example/alumnos/credencial-qr.html', { tesmor_tenant_id: 'orvic318' }));

test.each([
  [T, CURP, '549442'],
  [T + 4, CURP, '549442'],
  [T + 5, CURP, '621795'],
  [T + 10, CURP, '273148'],
  [T + 50, CURP, '021313'],
  [T, 'SIN_CURPREG', '076472'],
])('at second %i %s has the code %s', (segundo, curp, codigo) => {
  expect(codigoEn(`${curp}#57`, segundo)).toBe(codigo);
});

test('the text of the code is the same on every phone', () => {
  expect(textoDelQr(credencialDe(leerPerfil({ alumno: { Id_Alumnado: 57, CURP } }), T))).toBe(
    'eyJ0IjoiQUxVX1RPVFAiLCJhIjoiNTciLCJjIjoiQUFBQTAwMDEwMUhERkJCQjA5IiwiayI6IjU0OTQ0MiIsInRzIjoxNzY3MjI1NjAwLCJ0ZW4iOiJvcnZpYzMxOCIsImJpbyI6MX0=',
  );
});

test('a phone whose clock is half a minute off shows the code of the school’s second, also without a network', () => {
  vi.useFakeTimers({ now: (T - 30) * 1000, toFake: ['Date'] });
  const enHora = { atraso: 30_000, oido: (T - 3600) * 1000 };
  localStorage.setItem(CLAVE.reloj, JSON.stringify(enHora));
  ponerEnHora();
  document.body.innerHTML = pagina.body.markup;
  Object.assign(credencial, { datos: leerPerfil({ alumno: { id: 57, CURP } }), abierta: true });
  mostrarCodigo();
  expect(document.getElementById('totp-token-display')?.textContent).toBe('549 442');
  Object.assign(window, { _tesmorDesvio: undefined, _tesmorAtraso: undefined });
  credencial.abierta = false;
});

test.each([
  ['the id of a sign-in record', { user: { idAlumnado: 57, curp: ` ${CURP.toLowerCase()} ` } }, '57', CURP],
  ['an account under its other name', { data: { alumno: { alumnoId: '57' } }, curp: CURP }, '57', CURP],
  ['no CURP', { alumno: { id: 57, CURP: '—' } }, '57', 'SIN_CURPREG'],
  ['nobody', {}, 'ALU_001', 'SIN_CURPREG'],
])('%s', (_, datos, a, c) => {
  expect(credencialDe(leerPerfil(datos), T)).toMatchObject({ a, c, k: codigoEn(`${c}#${a}`, T) });
});

test('readers that the phone touches get the student, however the school spells the record', () => {
  const setStudentNfcEmulation = vi.fn(async () => ({ success: true }));
  Object.assign(window, { TesmorBridge: { setStudentNfcEmulation } });
  emitirPorContacto(leerPerfil({ alumno: { id_alumnado: 57, Matricula: '260001223', Nombre_Completo: 'Ana Ruiz' } }));
  expect(setStudentNfcEmulation).toHaveBeenCalledWith({
    alumnoId: '57',
    matricula: '260001223',
    nombre: 'Ana Ruiz',
    tenantId: 'orvic318',
    biometricVerified: true,
  });
});

test('a phone that is put away while its key is made shows no code to who finds it', () => {
  document.body.innerHTML = pagina.body.markup;
  credencial.datos = leerPerfil({ alumno: { id: 57, CURP } });
  const oculta = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  abrirCredencial();
  oculta.mockReturnValue(false);
  expect(credencial.abierta).toBe(false);
});

test.each([
  ['Ciclo 2026-2027', 'Ciclo 2026-2027'],
  ['2026-2027', 'Ciclo 2026-2027'],
  [undefined, ''],
])('the card of a student enrolled in %s says "%s": no other year, in which it would have expired', (ciclo, dice) => {
  document.body.innerHTML = pagina.body.markup;
  dibujarTarjeta(leerPerfil({ alumno: { id: 57, ciclo } }));
  expect(document.getElementById('card-back-cycle')?.textContent).toBe(dice);
});

test("the remembered CURP is the signed-in student's own", () => {
  localStorage.setItem('tesmor_cached_student', '{"alumno":{"id":57}}');
  localStorage.setItem('tesmor_alumno_curp_orvic318_57', CURP);
  expect(credencialDe(leerPerfil({ alumno: { id: 57 } }), T).c).toBe(CURP);
  localStorage.setItem('tesmor_cached_student', '{"alumno":{"id":58}}');
  expect(credencialDe(leerPerfil({ alumno: { id: 58 } }), T).c).toBe('SIN_CURPREG');
});

test('who has opened the credential is not asked again for the survey that they have answered', async () => {
  localStorage.setItem('tesmor_cached_student', '{"alumno":{"id":57},"encuestaCompletada":true}');
  vi.stubGlobal('fetch', async () => Response.json({ success: true, perfil: { idAlumnado: 57, curp: CURP } }));
  await pedirDatos();
  expect(perfilGuardado()).toMatchObject({ id: '57', curp: CURP, encuestaCompletada: true });
});

test('the code fits the phone', () => {
  expect([250, 290, 400].map(ladoEnLaTarjeta)).toEqual([175, 190, 210]);
  expect([ladoCompleto(400, 500), ladoCompleto(360, 740)]).toEqual([240, 280]);
});

test('a credential whose key is made behind the phone’s PIN screen opens when that has gone', async () => {
  document.body.innerHTML = pagina.body.markup;
  credencial.datos = leerPerfil({ alumno: { id: 57, CURP } });
  const oculta = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  const fin = exigirVinculo();
  await vi.waitFor(() => expect(vincularLlave).toHaveBeenCalled());
  await new Promise((seguir) => setTimeout(seguir));
  oculta.mockReturnValue(false);
  document.dispatchEvent(new Event('visibilitychange'));
  await fin;
  expect(credencial.abierta).toBe(true);
});
