// What a teacher writes may reach the school after something newer. Of each datum of a record the newer one stays.
import type { ConCapturas } from '../modelo/calificaciones';
import { type Captura, esAnterior } from './asistencia/capturas';

/** Which data of a record somebody wrote, and when. */
export interface Escrito<Dato extends string> extends Captura {
  datos: Dato[];
}

/** Gives a record as it is after somebody wrote these data of it. The others stay, and so do newer ones. */
export function escribirDatos<Uno extends ConCapturas>(
  hecho: Uno | undefined,
  nuevo: Uno,
  { datos, ...captura }: Escrito<keyof Uno & string>,
): Uno {
  const capturas = hecho?.capturas ?? {};
  const rigen = datos.filter((dato) => {
    const otra = capturas[dato];
    return !otra || !esAnterior(captura, otra);
  });
  return {
    ...nuevo,
    ...hecho,
    ...Object.fromEntries(rigen.map((dato) => [dato, nuevo[dato]])),
    capturas: { ...capturas, ...Object.fromEntries(rigen.map((dato) => [dato, captura])) },
  };
}
