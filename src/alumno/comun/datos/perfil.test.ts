import { expect, test } from 'vitest';
import { abrirPagina } from '../../../runtime/pagina-de-prueba';
import { empezarSalida } from '../../../runtime/sesion/salida';
import { perfilGuardado, recordar } from './perfil';

test.each([
  ['is stored, also where the session was renewed for the answer', () => {}, 'Ana Ruiz'],
  ['is forgotten where somebody else has signed in meanwhile', empezarSalida, undefined],
])('the student whom the server names %s', async (_, entretanto, nombre) => {
  abrirPagina('https://tesmor.example/alumnos/dashboard.html', { tesmor_alumno_token: 'vencido' });
  const pedido = (async () => {
    await undefined;
    localStorage.setItem('tesmor_alumno_token', 'nuevo');
    entretanto();
    return { alumno: { id: 7, nombre: 'Ana Ruiz' } };
  })();
  expect((await recordar(pedido))?.nombre).toBe(nombre);
  expect(perfilGuardado()?.nombre).toBe(nombre);
});
