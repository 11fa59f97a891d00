// Makes spreadsheets on this device.
import { guardarArchivo } from './descargas';
import type { Hoja } from './hoja-escrita';
import { sinIrse } from './inicio/sin-irse';

export const TIPO_EXCEL = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';

/** Hands a sheet to the person's downloads. The name of its file ends in `.xlsx`. */
export const guardarHoja = (bytes: ArrayBuffer, archivo: string): void =>
  guardarArchivo(new Blob([new Uint8Array(bytes)], { type: TIPO_EXCEL }), archivo);

async function escribir(hoja: Hoja): Promise<ArrayBuffer> {
  const { escribirHoja } = await import('./hoja-escrita');
  return escribirHoja(hoja);
}

export async function descargarHoja({ archivo, ...hoja }: Hoja & { archivo: string }): Promise<void> {
  guardarHoja(await sinIrse(escribir(hoja)), archivo);
}
