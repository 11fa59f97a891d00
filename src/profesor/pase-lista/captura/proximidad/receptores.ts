// Buttons and page-wide functions of radar and NFC receiver. What they do comes with the other tools.
import { porId } from '../../../../runtime/elementos';
import { herramienta, herramientasTraidas, traerHerramientas } from '../../herramientas/traer';

export const isNfcReaderActive = (): boolean => herramientasTraidas()?.isNfcReaderActive() ?? false;

const funciones = {
  activarReceptorNfcActivo: async (opciones?: { automatico?: boolean }): Promise<boolean> =>
    (await traerHerramientas()).activarReceptorNfcActivo(opciones),
  detenerReceptorNfcActivo: async () => herramientasTraidas()?.detenerReceptorNfcActivo(),
  isNfcReaderActive,
  refrescarBadgesAjustesProximidad: () => herramientasTraidas()?.refrescarBadgesAjustesProximidad(),
};

/** Functions that others call on `window`. */
export type FuncionesDelReceptor = typeof funciones;

export function prepararReceptores(): void {
  const alternarRadar = herramienta('alternarRadar');
  const alternarReceptorNfc = herramienta('alternarReceptorNfc');
  porId('btn-radar-ble').addEventListener('click', () => void alternarRadar());
  porId('btn-receptor-nfc').addEventListener('click', () => void alternarReceptorNfc());
  Object.assign(window, funciones);
}
