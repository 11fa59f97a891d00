import { expect, test } from 'vitest';
import { leerFormulario, ponerEnFormulario } from '../../runtime/formulario/campos';
import { pantalla } from './marcado';
import { recordarLista, retomarLista } from './regreso';

test('who comes back from registering a fingerprint finds the filters as they were; a later visit begins anew', async () => {
  const filtros = { vista: 'Activo', buscar: 'nava', grado: '3', grupo: 'B', turno: '', estado: 'Activo' };
  const abrir = async () => {
    document.body.innerHTML = pantalla.markup;
    const pedidas: object[] = [];
    await retomarLista(async () => void pedidas.push(leerFormulario('filtros')));
    return pedidas;
  };
  expect(await abrir()).toEqual([]);
  ponerEnFormulario('filtros', filtros);
  recordarLista();
  expect(await abrir()).toEqual([filtros]);
  expect(await abrir()).toEqual([]);
});
