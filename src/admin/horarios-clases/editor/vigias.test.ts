import { expect, test, vi } from 'vitest';
import { campoPorId } from '../../../runtime/elementos';
import { notificaciones } from '../../../runtime/pagina-de-prueba';
import { prepararVigias } from './vigias';

test('nobody reads that a class is in the way of a moved one before its end is typed too', async () => {
  document.body.innerHTML =
    '<input id="clase-inicio"><input id="clase-fin" value="12:00"><select id="clase-dia"></select>';
  const detalle = { docente: 'Ana tiene otra clase de 09:30 a 10:20.' };
  const pedir = vi.fn(async () => Response.json({ success: true, data: { tieneSolapamientos: true, detalle } }));
  vi.stubGlobal('fetch', pedir);
  const [inicio, fin] = [campoPorId('clase-inicio'), campoPorId('clase-fin')];
  prepararVigias(() => ({
    id: '7',
    datos: { inicio: inicio.value, fin: fin.value, idAsignacion: 'A1' },
    dias: ['Lunes'],
  }));
  const escribir = (lugar: HTMLInputElement, hora: string) => {
    lugar.value = hora;
    lugar.dispatchEvent(new Event('change'));
  };
  escribir(inicio, '09:00');
  expect(pedir).not.toHaveBeenCalled();
  escribir(fin, '09:50');
  await vi.waitFor(() => expect(notificaciones()).toEqual([detalle.docente]));
  expect(inicio.ariaInvalid).toBe('true');
  escribir(inicio, '08:40');
  expect(inicio.ariaInvalid).toBeNull();
});
