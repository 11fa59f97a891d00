import { expect, test } from 'vitest';
import { PAGE_HINTS } from '../../../../src/assistant/chat-assistant/consejos';
import type { Portal } from '../../../modelo/tipos';
import { comoSeHace } from './guia';

const PORTALES: [string, Portal][] = [
  ['/admin/', 'personal'],
  ['/profesor/', 'profesor'],
  ['/tutor/', 'tutor'],
  ['/alumnos/', 'alumno'],
];

test.each(PORTALES)('every question that the pages of %s offer is answered, each in its own way', (carpeta, portal) => {
  const preguntas = new Set(
    Object.entries(PAGE_HINTS).flatMap(([pagina, consejos]) =>
      pagina.startsWith(carpeta) ? consejos.map(([, pregunta]) => pregunta) : [],
    ),
  );
  const respuestas = new Map([...preguntas].map((pregunta) => [comoSeHace(portal, pregunta), pregunta]));
  expect(respuestas.get(undefined)).toBeUndefined();
  expect([...respuestas.values()]).toEqual([...preguntas]);
});

test('how something is done leads to its screen; other questions and other portals get none', () => {
  const pregunta = 'como puedo buscar un alumno';
  expect(comoSeHace('personal', pregunta)).toContain('](/admin/alumnos.html)');
  expect(comoSeHace('tutor', pregunta)).toBeUndefined();
  expect(comoSeHace('personal', '¿Cuántos alumnos hay inscritos?')).toBeUndefined();
});
