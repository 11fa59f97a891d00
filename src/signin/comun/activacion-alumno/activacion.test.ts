import { beforeEach, expect, test, vi } from 'vitest';
import { simularTelefono } from '../../../runtime/plataforma/simuladores/telefono';
import { pedir } from '../pedir';
import { prepararActivacion } from './activacion';
import { dialogosActivacion } from './marcado';

/** Answers each step in the server's place. */
const servidor = vi.fn();
const seguir = vi.fn();
let abrir: ReturnType<typeof prepararActivacion>;
const ver = <Tipo extends HTMLElement = HTMLInputElement>(id: string) => document.getElementById(id) as Tipo;
const abierto = () =>
  [...document.querySelectorAll('.tesmor-sidepanel-overlay:not(.hidden)')].map(({ id }) => id).join();
const enviar = (formulario: string) => ver<HTMLFormElement>(formulario).requestSubmit();

/** Holds the server's answer back until the test gives it. */
function alPedir() {
  let contestar = (_: object) => {};
  servidor.mockReturnValueOnce(new Promise((resolver) => (contestar = resolver)));
  return contestar;
}

beforeEach(() => {
  vi.resetAllMocks();
  globalThis.TesmorTelefono = undefined;
  vi.stubGlobal('fetch', async (direccion: string, { body, signal }: { body: string; signal: AbortSignal }) => {
    const respuesta = await servidor(direccion, JSON.parse(body));
    signal.throwIfAborted();
    return Response.json(respuesta);
  });
  document.body.replaceChildren(document.createRange().createContextualFragment(dialogosActivacion().markup));
  abrir = prepararActivacion(pedir, { usuarioOficial: 'Tu usuario:', seguir });
  const alumno = { id: 9, telefono: '+52 55 1234 5678', telefonoTutor: '(55) 8765 4321' };
  abrir({ alumno, identificador: 'ana@correo.mx', activationToken: 'llave' });
});

test('a family on record is not asked again, unless the school refuses it', async () => {
  const contestar = alPedir();
  enviar('activacion-contacto-form');
  expect(servidor.mock.lastCall?.[1]).toMatchObject({
    idAlumnado: '9',
    email: 'ana@correo.mx',
    telefono: '5512345678',
    telefonoTutor: '5587654321',
    activationToken: 'llave',
    preAuthToken: 'llave',
  });
  contestar({ success: false, message: 'Ese teléfono es de otra familia.' });
  await vi.waitFor(() => expect(abierto()).toBe('modal-activacion-tutor'));
  expect(ver('activacion-tutor-error').textContent).toBe('Ese teléfono es de otra familia.');
});

test('of a family on record only the end of the number is known: who has another is not asked for it', async () => {
  const alumno = { telefono: '5512345678', email: 'ana@correo.mx' };
  abrir({ alumno: { ...alumno, id: 11, telefonoTutor: '78' }, identificador: 'CURP' });
  enviar('activacion-contacto-form');
  expect([abierto(), ver('activacion-telefono-tutor').value]).toEqual(['modal-activacion-tutor', '']);
  expect(servidor).not.toHaveBeenCalled();
  const contestar = alPedir();
  abrir({ alumno: { ...alumno, id: 12, telefonoTutor: '21' }, identificador: 'CURP' });
  enviar('activacion-contacto-form');
  expect(servidor.mock.lastCall?.[1]).toMatchObject({ idAlumnado: '12', telefonoTutor: '' });
  contestar({ success: false });
  await vi.waitFor(() => expect(abierto()).toBe('modal-activacion-tutor'));
  alPedir();
  enviar('activacion-tutor-form');
  expect(servidor).toHaveBeenCalledTimes(2);
});

test('a child whose only telephone is the guardian’s finds the page that takes it', () => {
  abrir({ alumno: { id: 10, curp: 'AUAA130101', telefonoTutor: '5587654321' }, identificador: 'AUAA130101' });
  ver('activacion-telefono').value = '5587654321';
  ver('activacion-email').value = 'mama@correo.mx';
  enviar('activacion-contacto-form');
  expect(servidor).not.toHaveBeenCalled();
  const salida = ver<HTMLAnchorElement>('activacion-sin-celular');
  expect([salida.closest('.hidden'), salida.getAttribute('href')]).toEqual([
    null,
    '/alumnos/registro.html?busqueda=AUAA130101',
  ]);
});

test('an account that needs no code lets the student in at once', async () => {
  const respuesta = { success: true, accessToken: 't' };
  alPedir()(respuesta);
  enviar('activacion-contacto-form');
  await vi.waitFor(() => expect(seguir).toHaveBeenCalledWith(respuesta, 'ana@correo.mx'));
  expect(abierto()).toBe('');
});

async function pedirCodigo() {
  alPedir()({ success: true, requiresOtp: true, emailHint: 'a***@correo.mx', preAuthToken: 'tramite' });
  enviar('activacion-contacto-form');
  await vi.waitFor(() => expect(abierto()).toBe('modal-verificacion-email-alumno'));
}

function volver() {
  document.body.replaceChildren(document.createRange().createContextualFragment(dialogosActivacion().markup));
  prepararActivacion(pedir, { usuarioOficial: 'Tu usuario:', seguir });
}

test('who comes back with the code finds its dialog on a page that was dropped meanwhile', async () => {
  await pedirCodigo();
  volver();
  expect(abierto()).toBe('modal-verificacion-email-alumno');
  expect([ver('activacion-otp-email-dest').textContent, ver('activacion-telefono').value]).toEqual([
    'a***@correo.mx',
    '5512345678',
  ]);
  alPedir()({ success: false });
  ver('activacion-email-otp').value = '123456';
  ver('activacion-email-otp').dispatchEvent(new Event('input'));
  await vi.waitFor(() => expect(servidor.mock.lastCall?.[1]).toMatchObject({ otp: '123456', preAuthToken: 'tramite' }));
  ver<HTMLButtonElement>('btn-regresar-a-correo').click();
  ver('btn-cancelar-activacion').click();
  volver();
  expect(abierto()).toBe('');
});

test('whoever opens the phone app again can give the code, but reads nobody’s data nor changes the address', async () => {
  simularTelefono();
  await pedirCodigo();
  history.replaceState(null, '');
  sessionStorage.clear();
  volver();
  expect(abierto()).toBe('modal-verificacion-email-alumno');
  const leido = [document.body.textContent, ...[...document.querySelectorAll('input')].map(({ value }) => value)];
  expect(leido.join()).not.toMatch(/correo\.mx|5512345678|5587654321/);
  alPedir()({ success: false });
  ver('activacion-email-otp').value = '123456';
  ver('activacion-email-otp').dispatchEvent(new Event('input'));
  const esperado = { otp: '123456', email: 'ana@correo.mx', preAuthToken: 'tramite' };
  await vi.waitFor(() => expect(servidor.mock.lastCall?.[1]).toMatchObject(esperado));
  ver<HTMLButtonElement>('btn-regresar-a-correo').click();
  expect(abierto()).toBe('');
});

test('each field says what is wrong with it, until it is corrected', () => {
  ver('activacion-email').value = 'ana@';
  ver('activacion-telefono').value = '55123';
  enviar('activacion-contacto-form');
  const fallos = () => ['email', 'telefono'].map((cual) => ver(`activacion-${cual}-error`).textContent?.slice(0, 9));
  expect([fallos(), document.activeElement?.id]).toEqual([['Ingresa u', 'Tu número'], 'activacion-email']);
  ver('activacion-email').dispatchEvent(new Event('input'));
  expect(fallos()).toEqual(['', 'Tu número']);
});

test('what was typed is still there when the same student comes back, and for nobody else', () => {
  const escribir = (correo: string) => {
    ver('activacion-email').value = correo;
    ver('btn-cancelar-activacion').click();
  };
  escribir('mia@correo.mx');
  abrir({ alumno: { id: 9, email: 'de-la-escuela@correo.mx' }, identificador: 'CURP' });
  expect(ver('activacion-email').value).toBe('mia@correo.mx');
  escribir('mia@correo.mx');
  abrir({ alumno: { id: 10 }, identificador: 'CURP' });
  expect(ver('activacion-email').value).toBe('');
});

test('closing ends the activation: a late answer brings nothing back', async () => {
  const tarde = alPedir();
  enviar('activacion-contacto-form');
  ver('btn-cancelar-activacion').click();
  tarde({ success: true, requiresOtp: true });
  await vi.waitFor(() => expect(ver('btn-siguiente-activacion').disabled).toBe(false));
  expect(abierto()).toBe('');
});

test('a corrected address gets a code of its own, and who closes the dialog meanwhile is not signed in', async () => {
  alPedir()({ success: true, requiresOtp: true, preAuthToken: 'segunda' });
  enviar('activacion-contacto-form');
  await vi.waitFor(() => expect(abierto()).toBe('modal-verificacion-email-alumno'));
  expect(ver('btn-reenviar-activacion-otp').disabled).toBe(true);
  ver('btn-regresar-a-correo').click();
  ver('activacion-email').value = 'Otra@correo.mx ';
  alPedir()({ success: true, requiresOtp: true, preAuthToken: 'tercera' });
  enviar('activacion-contacto-form');
  await vi.waitFor(() => expect(abierto()).toBe('modal-verificacion-email-alumno'));
  expect(servidor.mock.lastCall?.[1]).toMatchObject({ email: 'otra@correo.mx', preAuthToken: 'segunda' });

  const aceptar = alPedir();
  ver('activacion-email-otp').value = ' 12-34.56';
  ver('activacion-email-otp').dispatchEvent(new Event('input'));
  enviar('activacion-codigo-form');
  expect(servidor).toHaveBeenCalledTimes(3);
  expect(servidor.mock.lastCall?.[1]).toMatchObject({
    otp: '123456',
    preAuthToken: 'tercera',
    identifier: 'otra@correo.mx',
  });
  ver('modal-verificacion-email-alumno').querySelector<HTMLElement>('[data-close-modal]')?.click();
  aceptar({ success: true });
  await vi.waitFor(() => expect(ver('btn-validar-activacion-otp').disabled).toBe(false));
  expect(document.querySelector('.swal2-confirm')).toBeNull();
  expect(seguir).not.toHaveBeenCalled();
});
