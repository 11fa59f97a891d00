import Swal from 'sweetalert2';
import { beforeEach, expect, test, vi } from 'vitest';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { estaAbierto, mostrar, porId } from '../../runtime/elementos';
import { atenderAtrasDelPase } from './atras';
import { abrirClaseDePrueba, alumno } from './clase-de-prueba';
import { conectarControles } from './controles';
import { hayMarcasSinGuardar } from './estado';
import { ponerMarca } from './marcas/marcar';

const retroceder = () => window._tesmorCustomBackHandler?.();
const pulsarEscape = () => {
  const tecla = new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, cancelable: true });
  document.activeElement?.dispatchEvent(tecla);
  return tecla.defaultPrevented;
};

beforeEach(() => {
  vi.stubGlobal('fetch', async () => Response.json({ success: true }));
  abrirClaseDePrueba([alumno(1)]);
  conectarControles();
  atenderAtrasDelPase();
  ponerMarca('1', 'AUSENTE');
});

test.each([
  ['the phone button', retroceder],
  ['Escape', pulsarEscape],
])('%s closes one thing at a time', async (_, pulsar) => {
  const caja = porId('buscar-alumno', HTMLInputElement);
  for (const id of ['modal-expediente-360', 'modal-salida-temporal']) prepararPanel(id).abrir();
  mostrar(true, 'panel-radar-ble');
  porId('btn-detener-radar-ble').addEventListener('click', () => mostrar(false, 'panel-radar-ble'));
  caja.value = 'ana';
  caja.focus();
  const quedan: string[] = [];
  for (let paso = 0; paso < 4; paso++) {
    expect(await pulsar()).toBe(true);
    const abiertos = ['modal-expediente-360', 'modal-salida-temporal', 'panel-radar-ble'].filter(estaAbierto);
    quedan.push([...abiertos, caja.value].join(' '));
  }
  expect(quedan).toEqual(['modal-salida-temporal panel-radar-ble ana', 'panel-radar-ble ana', 'panel-radar-ble ', '']);
});

test('a question on the screen is left to whoever asks it', async () => {
  void Swal.fire('¿Finalizar?');
  expect(await retroceder()).toBe(false);
  pulsarEscape();
  expect(hayMarcasSinGuardar()).toBe(true);
});
