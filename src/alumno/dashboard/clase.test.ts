import { expect, test } from 'vitest';
import type { ClaseDelAlumno } from '../comun/datos/horario';
import { mostrarClase } from './clase';
import pagina from './dashboard.page';

const clase = (dia: string): ClaseDelAlumno => ({
  id: dia,
  dia,
  inicio: '08:00',
  fin: '08:50',
  materia: 'Historia',
  profesor: '',
  aula: '',
  marca: '',
  pase: 'CERRADA',
  activada: '',
});

test.each([
  ['a Saturday with classes', 17, ['viernes', 'sabado'], 'Jornada escolar concluida por hoy'],
  ['a Saturday without classes', 17, ['viernes'], 'Fin de semana escolar'],
  ['a Friday', 16, ['viernes'], 'Jornada escolar concluida por hoy'],
])('in the afternoon of %s the student reads what day it was', (_, dia, dias, titulo) => {
  document.body.innerHTML = pagina.body.markup;
  mostrarClase({ semana: { clases: dias.map(clase), plantel: [] } }, new Date(`2026-10-${dia}T15:00:00`));
  expect(document.querySelector('#clase-activa h2')?.textContent).toBe(titulo);
});
