import { render } from 'lit-html';
import { beforeEach, expect, test } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { leerEnlace } from './enlaces';
import { enSuLugar, nuevaEspera } from './espera';
import { leerTrozos, type Regla, verTrozos } from './trozos';

const REGLAS: Regla[] = [
  { forma: /\*\*(.+?)\*\*/g, hacer: ([, texto = ''], leer) => ({ tipo: 'negrita', dentro: leer(texto) }) },
  {
    forma: /\[([^\]]+)\]\(([^)]+)\)/g,
    hacer([, rotulo = '', direccion = ''], leer) {
      const enlace = leerEnlace(direccion);
      return enlace && { tipo: 'enlace', enlace, dentro: leer(rotulo) };
    },
  },
  { forma: /^- /gm, hacer: () => '• ' },
];

beforeEach(() => abrirPagina('https://tesmor.example/admin/alumnos.html'));

test.each([
  ['/admin/x.html?id=1#a', { direccion: '/admin/x.html?id=1#a', destino: 'pagina' }],
  ['https://tesmor.example/admin/x.html', { direccion: '/admin/x.html', destino: 'pagina' }],
  ['//otro.example/x', { direccion: 'https://otro.example/x', destino: 'fuera' }],
  ['/\\otro.example/x', { direccion: 'https://otro.example/x', destino: 'fuera' }],
  ['/api/chat/download/a%20b.csv', { direccion: '/api/chat/download/a%20b.csv', destino: 'archivo' }],
  ['/api/chat/download/../history', { direccion: '/api/chat/history', destino: 'pagina' }],
  ['//otro.example/api/chat/download/x', { direccion: 'https://otro.example/api/chat/download/x', destino: 'fuera' }],
  [' JavaScript:alert(1)', undefined],
  ['data:text/html,x', undefined],
])('an answer with the address "%s" leads to %o', (escrita, enlace) => {
  expect(leerEnlace(escrita)).toEqual(enlace);
});

test.each([
  ['**uno [dos](/d)** y [**tres**](/t)', 'uno dos y tres', 'strong>a, a>strong'],
  ['[malo](javascript:x) y [bueno](/b)', '[malo](javascript:x) y bueno', 'a'],
  ['- uno\n- dos - tres', '• uno\n• dos - tres', ''],
  ['<img src=x onerror=alert(1)> **<b>**', '<img src=x onerror=alert(1)> <b>', 'strong'],
])('"%s" reads as "%s"', (escrito, leido, partes) => {
  const lugar = document.createElement('p');
  render(verTrozos(leerTrozos(escrito, REGLAS)), lugar);
  expect(lugar.textContent).toBe(leido);
  expect(lugar.querySelectorAll('*')).toHaveLength(partes ? partes.split(/[>,]/).length : 0);
  if (partes) expect(lugar.querySelectorAll(partes)).not.toHaveLength(0);
});

test('each answer stands under its own question, and none in a conversation begun after it', () => {
  const [primera, segunda] = [nuevaEspera(), nuevaEspera()];
  const preguntas = [{ texto: '1' }, primera, { texto: '2' }, segunda];
  const contestada = enSuLugar(preguntas, segunda, { texto: 'B' });
  expect(enSuLugar(contestada, primera, { texto: 'A' })).toEqual(['1', 'A', '2', 'B'].map((texto) => ({ texto })));
  expect(enSuLugar([{ texto: 'Hola' }], primera, { texto: 'A' })).toEqual([{ texto: 'Hola' }]);
});
