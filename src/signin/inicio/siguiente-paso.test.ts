import { expect, test } from 'vitest';
import { siguientePaso } from './siguiente-paso';
import type { Modo } from './textos-modos';

const CURP = 'pegj050312hdflrn09';
const registrar = (registrarTutorDe: string) => ({ registrarTutorDe });

test.each<[Modo, string, number, object, unknown]>([
  ['personal', 'ana', 401, { requiresTermsAcceptance: true, requiresOtp: true }, 'terminos'],
  ['personal', 'ana', 401, { requiresOtp: true, accountAlreadyActivated: true }, 'codigo'],
  ['alumno', CURP, 200, { accountAlreadyActivated: true, requiresProfileCompletion: true }, 'ya-activada'],
  ['alumno', CURP, 200, { requiresProfileCompletion: true, success: true }, 'activar-alumno'],
  ['personal', CURP, 200, { requiresProfileCompletion: true, data: { alumno: {} } }, 'activar-alumno'],
  ['personal', 'ana', 200, { requiresProfileCompletion: true, success: true }, 'dentro'],
  ['tutor', CURP, 400, { requiresTutorActivation: true, alumno: { curp: 'LA DEL HIJO' } }, registrar('LA DEL HIJO')],
  ['tutor', CURP, 200, { success: true }, 'dentro'],
  ['tutor', CURP, 200, { success: false }, registrar(CURP.toUpperCase())],
  ['tutor', CURP, 401, {}, registrar(CURP.toUpperCase())],
  ['tutor', CURP, 429, {}, 'rechazo'],
  ['tutor', CURP, 500, {}, 'rechazo'],
  ['tutor', 'familia@correo.mx.', 401, {}, 'rechazo'],
  ['alumno', CURP, 401, {}, 'rechazo'],
  ['personal', 'ana', 401, { success: true }, 'rechazo'],
])('%s %s, answered %i with %o, goes on with %j', (modo, identificador, estado, datos, paso) => {
  const contestacion = { aceptada: estado === 200, estado, mensaje: '', datos: { success: false, ...datos } };
  expect(siguientePaso(contestacion, { modo, identificador })).toEqual(paso);
});
