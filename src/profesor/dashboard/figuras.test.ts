import { expect, test } from 'vitest';
import { porId } from '../../runtime/elementos';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { leerClaseDeHoy } from '../comun/datos/clases-de-hoy';
import { mostrarProximaClase } from './figuras';

test.each([
  [{ Alumnos_Asistieron: 28, Alumnos_Justificados: 1 }, '27 de 28 presentes, 1 justificado · 100%'],
  [{ Alumnos_Asistieron: 21 }, '21 de 28 presentes · 75%'],
])('who is justified counts in the attendance, and is not called present: %j', (cuentas, dicho) => {
  abrirPagina('https://secundaria7.tesmor.example/profesor/dashboard.html');
  document.body.innerHTML = '<section id="tarjeta-proxima-clase"></section>';
  mostrarProximaClase(leerClaseDeHoy({ Total_Alumnos: 28, ...cuentas }));
  expect(porId('tarjeta-proxima-clase').textContent).toContain(dicho);
});
