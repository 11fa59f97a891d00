// The radar and the receiver before anybody uses them: what runs them comes with the other tools.
import { mostrar, porId } from '../../../../runtime/elementos';
import { conHerramientas, herramientasTraidas, traerHerramientas } from '../../herramientas/traer';

export const isNfcReaderActive = (): boolean => herramientasTraidas()?.isNfcReaderActive() ?? false;

function prepararRadar(): void {
  const radar = window.TesmorBLE;
  mostrar(radar !== undefined, 'btn-radar-ble');
  porId('btn-radar-ble').addEventListener(
    'click',
    conHerramientas(({ alternarRadar }) => alternarRadar()),
  );
  // Others may start it too.
  radar?.onStatusChange(({ isScanning }) => isScanning && void traerHerramientas());
}

const funciones = {
  activarReceptorNfcActivo: async (opciones?: { automatico?: boolean }): Promise<boolean> =>
    (await traerHerramientas()).activarReceptorNfcActivo(opciones),
  detenerReceptorNfcActivo: async () => herramientasTraidas()?.detenerReceptorNfcActivo(),
  isNfcReaderActive,
};

/** What others may ask of the receiver. */
export type FuncionesDelReceptor = typeof funciones;

export function prepararReceptores(): void {
  prepararRadar();
  porId('btn-receptor-nfc').addEventListener(
    'click',
    conHerramientas(({ alternarReceptorNfc }) => alternarReceptorNfc()),
  );
  Object.assign(window, funciones);
}
