import { expect, test } from 'vitest';
import { CONSEJOS } from '../../../../src/assistant/chat-assistant/consejos';
import { abrirPrueba } from '../../../servidor-de-prueba';
import { comoSeHace } from './guia';

const servidor = await abrirPrueba();
const admin = servidor.como('admin', 'personal').cuenta;
const tutor = servidor.como('tutor', 'tutor').cuenta;

test.each([
  ['/admin/', admin],
  ['/profesor/', servidor.como('docente', 'profesor').cuenta],
  ['/tutor/', tutor],
  ['/alumnos/', servidor.como('alumno', 'alumno').cuenta],
])('every question that the pages of %s offer is answered, each in its own way', (carpeta, quien) => {
  const preguntas = new Set(
    Object.entries(CONSEJOS).flatMap(([pagina, consejos]) =>
      pagina.startsWith(carpeta) ? consejos.map(([, pregunta]) => pregunta) : [],
    ),
  );
  const respuestas = new Map([...preguntas].map((pregunta) => [comoSeHace(quien, pregunta), pregunta]));
  expect(respuestas.get(undefined)).toBeUndefined();
  expect([...respuestas.values()]).toEqual([...preguntas]);
});

test('how something is done leads to its screen; other questions and other portals get none', () => {
  const pregunta = 'como puedo buscar un alumno';
  expect(comoSeHace(admin, pregunta)).toContain('](/admin/alumnos.html)');
  expect(comoSeHace(tutor, pregunta)).toBeUndefined();
  expect(comoSeHace(admin, '¿Cuántos alumnos hay inscritos?')).toBeUndefined();
});
