import { render } from 'lit-html';
import { beforeEach, expect, test } from 'vitest';
import { verTrozos } from '../../assistant/comun/trozos';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { CLAVE } from '../../runtime/sesion/claves';
import { guardarLocal } from '../../runtime/sesion/local';
import { contestada, deNuevo, empezar, historialDe, preguntando, recuperar } from './conversacion';
import { cargarHistorialGuardado, guardarHistorial } from './memoria';
import { leerTexto } from './texto';

beforeEach(() => abrirPagina('https://tesmor.example/profesor/dashboard.html'));

function dibujar(escrito: string) {
  const lugar = document.createElement('div');
  render(verTrozos(leerTexto(escrito)), lugar);
  return lugar;
}

test.each([
  ['***uno*** **dos** *tres*', 'uno dos tres', 'strong em, strong, em'],
  ['0.4*Examen + 0.6*Tareas', '0.4*Examen + 0.6*Tareas', ''],
  ['5 * 3 * 2, 0.4 *Examen + 0.6 *Tareas', '5 * 3 * 2, 0.4 *Examen + 0.6 *Tareas', ''],
  ['**Faltas:**5 de *Ana*.', 'Faltas:5 de Ana.', 'strong, em'],
  ['uno\ndos\n\ntres\n- cuatro\n• cinco', 'uno\ndos\n\ntres\n• cuatro\n• cinco', ''],
  ['[malo](javascript:x) y [bueno](/b)', 'malo y bueno', 'a'],
  ['<b>a</b> & "b"', '<b>a</b> & "b"', ''],
  ['a | b', 'a | b', ''],
])('"%s" reads as "%s"', (escrito, leido, partes) => {
  const lugar = dibujar(escrito);
  expect(lugar.textContent).toBe(leido);
  expect(lugar.querySelectorAll('*')).toHaveLength(partes ? lugar.querySelectorAll(partes).length : 0);
});

test('a table keeps the student in whose cells there is "---"', () => {
  const lugar = dibujar('Lista:\n| **A** | B |\n| --- | :--: |\n| Ana | --- |\n| --- | 2 |\n\nFin');
  const filas = [...lugar.querySelectorAll('tr')].map((fila) =>
    [...fila.querySelectorAll('td')].map(({ textContent }) => textContent),
  );
  expect(filas).toEqual([
    ['A', 'B'],
    ['Ana', '---'],
    ['---', '2'],
  ]);
});

test('each answer follows its own question, and a cleared conversation comes back whole', () => {
  const responder = (texto: string) => ({ de: 'copiloto' as const, texto, acciones: [] });
  const primera = preguntando(empezar([{ role: 'user', content: 'ayer' }]), '1');
  const segunda = preguntando(primera.conversacion, '2');
  const contestadas = contestada(segunda.conversacion, segunda.marca, responder('B'));
  const dicho = (conversacion: typeof contestadas) => historialDe(conversacion).map(({ content }) => content);
  expect(dicho(contestadas)).toEqual(['ayer', '1', '2', 'B']);

  const despues = preguntando(deNuevo(), '3').conversacion;
  expect(dicho(contestada(despues, primera.marca, responder('A')))).toEqual(['3']);
  const borrada = contestada(contestadas, primera.marca, responder('A'));
  expect(dicho(recuperar(borrada, despues))).toEqual(['ayer', '1', 'A', '2', 'B', '3']);
});

test('the next pages of the tab know the last ten things said, until somebody else signs in', () => {
  guardarHistorial(Array.from({ length: 12 }, (_, lugar) => ({ role: 'user', content: String(lugar) })));
  expect(cargarHistorialGuardado().map(({ content }) => content)).toEqual([...'23456789', '10', '11']);
  guardarLocal(CLAVE.cambioDePersona, '1');
  expect(cargarHistorialGuardado()).toEqual([]);
  guardarHistorial([{ role: 'user', content: 'of the one before' }]);
  expect(cargarHistorialGuardado()).toEqual([]);
});
