import { once } from 'node:events';
import { createReadStream } from 'node:fs';
import { type AddressInfo, connect } from 'node:net';
import { setImmediate as seguir } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { crearServicio } from './arranque';
import { crearServidor } from './servidor';

test('whoever leaves a page before its files have come leaves no error behind', async () => {
  const servicio = crearServicio({ pruebas: true });
  const servidor = await crearServidor(servicio);
  servidor.get('/archivo', (_, respuesta) => respuesta.send(createReadStream('package.json')));
  await servidor.listen({ port: 0 });
  const { port } = servidor.server.address() as AddressInfo;
  for (let vueltas = 0; vueltas < 60; vueltas++) {
    const persona = connect(port, 'localhost');
    await once(persona, 'connect');
    persona.write('GET /archivo HTTP/1.1\r\nHost: localhost\r\n\r\n');
    for (let vuelta = 0; vuelta < vueltas % 12; vuelta++) await seguir();
    persona.destroy();
  }
  await servidor.close();
  expect(servicio.errores).toEqual([]);
});
