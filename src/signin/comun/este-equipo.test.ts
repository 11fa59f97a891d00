import { expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { activarTutor, leerHijoPorActivar } from '../../tutor/comun/datos/primer-acceso';
import { completarActivacion, verificarActivacion } from './datos/activacion-alumno';
import { comprobarCodigo } from './datos/codigo';
import { entregarFirma } from './datos/llaves';
import { pedirEntradaAlPortal } from './entrada-al-portal';
import { pedir } from './pedir';

const CONTACTO = { idAlumnado: '7', email: 'ana@correo.mx', telefono: '5512345678', telefonoTutor: '5587654321' };
const QUIEN = { identifier: 'ana', loginType: 'alumno' };
const FIRMA = { ...QUIEN, response: {} as Parameters<typeof entregarFirma>[1]['response'] };
const TUTOR = { nombre: 'Rosa', telefono: '5512345678', email: '', password: '' };

test.each<[string, () => Promise<unknown>]>([
  ['password', () => pedirEntradaAlPortal('alumno', 'ana', 'clave')],
  ['code', () => comprobarCodigo(pedir, QUIEN, '123456')],
  ['key', () => entregarFirma(pedir, FIRMA, 'No')],
  ["student's contact data", () => completarActivacion(pedir, CONTACTO, {})],
  ["new address's code", () => verificarActivacion(pedir, { ...CONTACTO, ...QUIEN, destino: '' }, '123456')],
  ["guardian's first access", () => activarTutor(leerHijoPorActivar({ idAlumnado: 7, token: 't' }), TUTOR)],
])('a phone stays the one that the school knows when somebody else gets in by %s', async (_, entrar) => {
  abrirPagina('https://orvic318.tesmor.example/alumnos/login.html', { tesmor_device_id: 'DEV_1' });
  const servidor = vi.fn(async (_: string, __: RequestInit) => Response.json({ success: true }));
  vi.stubGlobal('fetch', servidor);
  await entrar();
  expect(JSON.parse(String(servidor.mock.lastCall?.[1].body))).toMatchObject({ deviceId: 'DEV_1' });
});
