import { expect, test } from 'vitest';
import { PAGE_HINTS } from '../../../../src/assistant/chat-assistant/consejos';
import type { Portal } from '../../../modelo/tipos';
import { explicar } from './guia';

const PORTALES: [string, Portal][] = [
  ['/admin/', 'personal'],
  ['/profesor/', 'profesor'],
  ['/tutor/', 'tutor'],
  ['/alumnos/', 'alumno'],
];

test('every question that a screen offers has an answer, each its own', () => {
  for (const [carpeta, portal] of PORTALES) {
    const preguntas = new Set(
      Object.entries(PAGE_HINTS).flatMap(([pagina, consejos]) =>
        pagina.startsWith(carpeta) ? consejos.map(([, pregunta]) => pregunta) : [],
      ),
    );
    const respuestas = [...preguntas].map((pregunta) => explicar(pregunta, portal));
    expect([...preguntas].filter((_, lugar) => !respuestas[lugar])).toEqual([]);
    expect(new Set(respuestas).size).toBe(preguntas.size);
  }
});

test('an answer leads to its screen, unless one is there; other questions and other portals get none', () => {
  const pregunta = 'como busco a un alumno';
  expect(explicar(pregunta, 'personal')).toContain('](/admin/alumnos.html)');
  expect(explicar(pregunta, 'personal', '/admin/alumnos.html')).not.toContain('](');
  expect(explicar(pregunta, 'tutor')).toBeUndefined();
  expect(explicar('¿Cuántos alumnos hay inscritos?', 'personal')).toBeUndefined();
});
