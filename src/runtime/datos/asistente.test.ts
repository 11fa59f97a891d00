import { expect, test, vi } from 'vitest';
import { descargarArchivo } from './asistente';

test.each([
  ['Asistencia 95%.csv', 'Asistencia%2095%25.csv', 'Asistencia 95%.csv'],
  ['Ni%C3%B1os%2010%25.csv', 'Ni%C3%B1os%2010%25.csv', 'Niños 10%.csv'],
  ['A%F1o.csv', 'A%F1o.csv', 'A%F1o.csv'],
])('the file that the assistant offers as "%s" comes, under its name', async (escrito, pedido, nombre) => {
  const pedidos: string[] = [];
  vi.stubGlobal('fetch', async (direccion: string) => {
    pedidos.push(new URL(direccion, 'https://tesmor.example').pathname);
    return new Response('PK', { headers: { 'Content-Type': 'text/csv' } });
  });
  expect(await descargarArchivo(`/api/chat/download/${escrito}`)).toBe(nombre);
  expect(pedidos).toEqual([`/api/chat/download/${pedido}`]);
});
