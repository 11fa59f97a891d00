// Makes spreadsheets on this device.
import { guardarArchivo } from './descargas';
import type { Hoja } from './hoja-escrita';
import { sinIrse } from './inicio/sin-irse';
import { nombreInstitucion } from './sesion/institucion';

export const TIPO_EXCEL = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';

/** Hands a sheet to the person's downloads. The name of its file ends in `.xlsx`. */
export const guardarHoja = (bytes: Uint8Array, archivo: string): void =>
  guardarArchivo(new Blob([Uint8Array.from(bytes)], { type: TIPO_EXCEL }), archivo);

async function escribir(hoja: Hoja): Promise<Uint8Array> {
  const { escribirHoja } = await import('./hoja-escrita');
  return escribirHoja(hoja, nombreInstitucion());
}

/** Makes a spreadsheet, and saves it. */
export async function descargarHoja({ archivo, ...hoja }: Hoja & { archivo: string }): Promise<void> {
  guardarHoja(await sinIrse(escribir(hoja)), archivo);
}
