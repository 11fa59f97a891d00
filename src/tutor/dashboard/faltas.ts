import { guardarCopia, leerCopia } from '../../runtime/copias';
import { soloLaUltima } from '../../runtime/la-ultima';
import { type Faltas, pedirFaltas } from '../comun/datos/panel';
import { copiaDelHijo, delHijo, idDelHijo } from '../comun/hijo';

let sabidas: Faltas | undefined;
let fallaron = false;

/** Gives the month's absences: the server's or, until it answers, the device's. */
export const faltasSabidas = (): Faltas | undefined =>
  sabidas ?? (fallaron ? undefined : leerCopia<Faltas>(copiaDelHijo('resumen'))?.datos);

export const noLlegaron = (): boolean => fallaron;

const preguntar = soloLaUltima();

/** Asks for the month's absences. Nobody waits for them: the day at the gate shows first. */
export async function traerFaltas(): Promise<void> {
  const esLaUltima = preguntar();
  try {
    const llegadas = await delHijo(pedirFaltas(idDelHijo()));
    if (!esLaUltima()) return;
    sabidas = llegadas;
    fallaron = false;
    guardarCopia(copiaDelHijo('resumen'), sabidas);
  } catch (error) {
    console.warn('[Tutor] Retardos y faltas sin respuesta:', error);
    if (!esLaUltima()) return;
    sabidas = undefined;
    fallaron = true;
  }
}
