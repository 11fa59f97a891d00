// What a capture holds of several students can also be sent in parts: one who has left the class must not cost the others
// their marks or grades.
import { esLista, type Registro } from '../../../runtime/registro';
import type { Capturas, Cola } from '../almacen/capturas';
import { enviar, esRechazo, fueSuperada } from './enviar';

export function filasDe(captura: Capturas[Cola]): Registro[] {
  const filas = 'asistencias' in captura ? captura.asistencias : 'payload' in captura && captura.payload.calificaciones;
  return esLista(filas) ? filas : [];
}

/** The same capture for some of its students only. */
export const conFilas = <C extends Cola>(captura: Capturas[C], filas: Registro[]): Capturas[C] =>
  'asistencias' in captura
    ? { ...captura, asistencias: filas }
    : { ...captura, payload: { ...('payload' in captura && captura.payload), calificaciones: filas } };

/** Sends a refused capture in ever smaller parts and gives what is refused by itself; nothing if it can't. */
export async function apartar<C extends Cola>(
  cola: C,
  captura: Capturas[C],
  motivo: string,
  motivos: Set<string>,
): Promise<Registro[] | undefined> {
  const filas = filasDe(captura);
  if (filas.length < 2) {
    motivos.add(motivo);
    return filas;
  }
  const mitad = Math.ceil(filas.length / 2);
  const rechazadas: Registro[] = [];
  for (const parte of [filas.slice(0, mitad), filas.slice(mitad)]) {
    const menor = conFilas(captura, parte);
    const resultado = await enviar(cola, menor);
    if (resultado === 'aceptada' || fueSuperada(resultado)) continue;
    const apartadas = esRechazo(resultado) && (await apartar(cola, menor, resultado.motivo, motivos));
    if (!apartadas) return undefined;
    rechazadas.push(...apartadas);
  }
  return rechazadas;
}
