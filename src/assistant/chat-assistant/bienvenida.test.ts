import { expect, test, vi } from 'vitest';
import { opciones, saludo } from './bienvenida';
import { averiguarRol, rol } from './rol';

test.each([
  ['admin', '/admin/gestionar-asistencia.html', 'Hola, **Administrador**.', 'revisando la **Asistencia**'],
  ['tutor', '/tutor/estado-cuenta.html', 'Hola, **Tutor**.', 'consultando un **Estado de Cuenta**'],
  ['alumno', '/alumnos/dashboard.html', 'Hola, **Alumno**.', '**Dashboard Principal**'],
  ['profesor', '/profesor/bitacora.html', 'Hola, **Profesor**.', 'asistente de **Tesmor**'],
] as const)('%s on %s is greeted as such', (rol, ruta, hola, donde) => {
  const [primero, segundo, ...resto] = saludo(rol, ruta).split('\n\n');
  expect(primero).toBe(hola);
  expect(segundo).toContain(donde);
  expect(resto).toHaveLength(1);
});

test.each([
  ['/admin/asignaciones.html', '?tab=materias', '¿Cómo agrego una materia?'],
  ['/admin/asignaciones.html', '?tab=otra', '¿Cómo asigno una materia a varios grupos?'],
  ['/admin/cobranza/configuracion.html', '', '¿Qué veo en el Dashboard de Admin?'],
])('on %s%s the first question is "%s"', (pathname, search, primera) => {
  expect(opciones('admin', { pathname, search })[0]?.pregunta).toBe(primera);
});

test('where a screen has no questions of its own, six topics of the portal are offered by name', () => {
  const rotulos = opciones('admin', { pathname: '/admin/cobranza/configuracion.html', search: '' }).map(
    ({ rotulo }) => rotulo,
  );
  expect(rotulos).toEqual(['Dashboard', 'Salud Bd', 'Busqueda Alumno', 'Promocion Grupo', 'Alumnos', 'Asistencia']);
});

test.each([
  [{ Id_ROL: 2, tipo: 'tutor' }, 'admin'],
  [{ rol: '3' }, 'profesor'],
  [{ Id_ROL: 6 }, 'tutor'],
  [{ Id_ROL: 4, alumnoId: 12 }, 'alumno'],
  [{ Id_ROL: 4 }, 'admin'],
])('outside of the portals the account %o asks as %s', async (user, esperado) => {
  vi.stubGlobal('fetch', async () => Response.json({ success: true, user }));
  await averiguarRol();
  expect(rol()).toBe(esperado);
});
