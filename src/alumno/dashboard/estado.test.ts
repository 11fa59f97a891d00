import { expect, test } from 'vitest';
import { leerResultado } from '../comun/datos/historial';
import type { ClaseDelAlumno } from '../comun/datos/horario';
import { promedioDe } from './calificaciones';
import { clasesDe, conLoOido, detectarClaseEnCurso, sigueHoy } from './estado';
import { luzDe } from './semaforo';

const clase = (id: string, inicio: string, fin: string, dia = 'martes'): ClaseDelAlumno => ({
  id,
  dia,
  inicio,
  fin,
  materia: id,
  profesor: '',
  aula: '',
  marca: 'PRESENTE',
  pase: 'ACTIVA',
  activada: inicio,
});
const alas = (hora: string, dia = 13) => new Date(`2026-10-${dia}T${hora}:00`);

const MARTES = [clase('c', '12:00', '12:50'), clase('a', '08:00', '09:00'), clase('b', '09:00', '10:00')];
const SEMANA = { clases: [...MARTES, clase('x', '09:00', '10:00', 'miercoles')], plantel: [] };

test.each([
  ['07:30', 'proxima', 'a', 30],
  ['08:00', 'en_curso', 'a', 60],
  ['09:00', 'en_curso', 'b', 60],
  ['10:00', 'en_curso', 'b', 0],
  ['10:01', 'proxima', 'c', 119],
  ['12:51', 'concluida', undefined, undefined],
])('at %s the class is %s', (hora, estado, id, minutos) => {
  const { estado: hallado, clase: cual, ...resto } = detectarClaseEnCurso(SEMANA.clases, alas(hora));
  expect([hallado, cual?.id, Object.values(resto)[0]]).toEqual([estado, id, minutos]);
});

test('nobody waits for a teacher in a class that is over or on another day', () => {
  const esperan = (momento: Date) => SEMANA.clases.filter((una) => sigueHoy(una, momento)).map(({ id }) => id);
  expect([esperan(alas('09:30')), esperan(alas('13:00'))]).toEqual([['c', 'b'], []]);
});

test('marks and roll calls of a week ago say nothing of today', () => {
  const marcas = (dia: string) =>
    clasesDe({ semana: SEMANA, dia }, alas('08:10')).map(({ marca, pase }) => marca + pase);
  expect(marcas('2026-10-13')).toContain('PRESENTEACTIVA');
  expect(new Set(marcas('2026-10-06'))).toEqual(new Set(['PENDIENTE']));
});

test('a new answer keeps the hour of the mark that it repeats, not that of another one', () => {
  const vivas = MARTES.map((una) => ({ ...una, hora: '08:05', enVivo: true }));
  const [misma, otra] = conLoOido(
    { plantel: [], clases: [MARTES[0], { ...MARTES[1], marca: 'RETARDO' }] as ClaseDelAlumno[] },
    vivas,
  ).clases;
  expect([misma?.hora, otra?.hora, otra?.enVivo]).toEqual(['08:05', undefined, true]);
});

test.each([
  ['urgente', 95, 'Requiere atención'],
  [null, 90, 'Óptimo'],
  [null, 85, 'Óptimo'],
  [null, 80, 'Preventivo'],
  [null, 79.9, 'En riesgo (<80%)'],
  [null, undefined, undefined],
  [undefined, 95, undefined],
  [undefined, 70, 'En riesgo (<80%)'],
] as const)('the light of level %s and attendance %s says %s', (nivel, asistencia, texto) => {
  expect(luzDe({ nivel, asistencia })[1]).toBe(texto);
});

test.each([
  ['', 0, 'puntual'],
  ['presente', 7, 'retardo'],
  ['Entró con retraso', 0, 'retardo'],
  ['FALTA JUSTIFICADA', 0, 'falta'],
  ['Faltó', 0, 'falta'],
  ['No asistió', 0, 'falta'],
  ['JUSTIFICADO', 0, 'justificada'],
  ['Permiso', 0, 'justificada'],
])('a record that says "%s", %i minutes late, is %s', (estado, retraso, resultado) => {
  expect(leerResultado(estado, retraso)).toBe(resultado);
});

test('only grades that were given make the average', () => {
  const nota = { materia: '', profesor: '', periodo: '', nivel: '', observaciones: '' };
  const notas = [8, 9.25, undefined].map((calificacion) => ({ ...nota, calificacion }));
  expect([promedioDe(notas), promedioDe(notas.slice(2))]).toEqual(['8.6', '--']);
});
