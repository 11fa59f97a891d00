import { expect, test } from 'vitest';
import type { Peticion } from './area';
import { Rechazo } from './respuestas';
import { abrirEscuela, admite } from './servidor';
import { abrirPrueba } from './servidor-de-prueba';

/** Gives an object in which every field has this value. */
const llenoDe = (valor: unknown) => new Proxy({}, { get: () => valor, has: () => true });

const conexion = { headers: {}, cookies: {}, query: {}, url: '/', hostname: 'localhost', protocol: 'http' };
const respuesta: object = new Proxy(
  {},
  { get: (_, nombre) => (nombre === 'then' ? undefined : nombre === 'request' ? conexion : () => respuesta) },
);

/** Addresses that wait, or never end. */
const TARDAN = /events\/stream|motor\/ejecutar/;

test.each([
  ['nothing', null],
  ['a list of nothing', [null]],
  ['a record', {}],
  ['a word that every object knows', 'constructor'],
  ['a number without end', '1e999'],
  ['a day that no month has', '2026-02-31'],
])('no address breaks on %s in place of what it expects', async (_, valor) => {
  const servidor = await abrirPrueba();
  const entran = (['admin', 'docente', 'alumno', 'tutor'] as const).map((usuario) =>
    servidor.escuelas.cuenta(usuario, 'tolmera'),
  );
  const [{ tienda }] = entran as [(typeof entran)[number]];
  const rotas: string[] = [];
  for (const [direccion, { quienPuede, responder }] of abrirEscuela(servidor, tienda)) {
    if (TARDAN.test(direccion)) continue;
    const quien = entran.find(({ cuenta }) => admite(quienPuede, cuenta))?.cuenta;
    const enDireccion = llenoDe(String(valor));
    const partes = { params: enDireccion, consulta: enDireccion, cuerpo: llenoDe(valor) };
    try {
      await responder({ ...partes, quien, peticion: conexion, respuesta } as unknown as Peticion);
    } catch (error) {
      if (!(error instanceof Rechazo)) rotas.push(`${direccion}: ${error}`);
    }
  }
  expect(rotas).toEqual([]);
});
