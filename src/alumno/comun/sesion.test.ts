import { expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { reconocerAlumno } from './sesion';

const ANA = { success: true, alumno: { Id_Alumnado: 7, Nombre_Completo: 'Ana Ruiz' } };
const NUNCA = () => new Promise<Response>(() => {});
const CAIDA = () => Promise.reject(new TypeError('sin red'));
const NIEGA = async () => Response.json({ success: false }, { status: 401 });
const RESPONDE = async () => Response.json(ANA);

test.each([
  ['a profile, and the server is silent', { tesmor_cached_student: JSON.stringify(ANA) }, NUNCA, 'dibuja'],
  ['a profile, and the session has ended', { tesmor_cached_student: JSON.stringify(ANA) }, NIEGA, 'dibuja'],
  ['a token alone, and the server is silent', { tesmor_alumno_token: 't' }, NUNCA, 'dibuja'],
  ['nothing, and the server knows the student', {}, RESPONDE, 'dibuja'],
  ['nothing, and the server knows nobody', {}, NIEGA, '/entrada'],
  ['nothing, and no network', {}, CAIDA, '/entrada'],
])('with %s', async (_, guardado, servidor, sigue) => {
  vi.spyOn(console, 'warn').mockReturnValue();
  abrirPagina('https://orvic318.tesmor.example/alumnos/incidencias.html', guardado as Record<string, string>);
  vi.stubGlobal('fetch', servidor);
  const pasos: string[] = [];
  vi.spyOn(location, 'replace').mockImplementation((a) => void pasos.push(String(a)));
  void reconocerAlumno({ entrada: '/entrada' }).then(() => pasos.push('dibuja'));
  await vi.waitFor(() => expect(pasos).not.toEqual([]));
  expect(pasos).toEqual([sigue]);
});
