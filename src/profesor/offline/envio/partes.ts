// Captures with marks or grades of several students, sent in parts: who is refused must not cost the others theirs.
import { esLista, type Registro } from '../../../runtime/registro';
import { enviarPorMitades } from '../../comun/marcas';
import type { Capturas, Cola } from '../almacen/capturas';
import { alumnosDe, registrosDe } from '../datos/por-cola';
import { enviar, esRechazo, fueSuperada, type Rechazo } from './enviar';

export function filasDe(captura: Capturas[Cola]): Registro[] {
  const filas = 'asistencias' in captura ? captura.asistencias : 'payload' in captura && captura.payload.calificaciones;
  return esLista(filas) ? filas : [];
}

/** Gives the same capture for some of its students only. */
export const conFilas = <C extends Cola>(captura: Capturas[C], filas: Registro[]): Capturas[C] =>
  'asistencias' in captura
    ? { ...captura, asistencias: filas }
    : { ...captura, payload: { ...('payload' in captura && captura.payload), calificaciones: filas } };

/** Gives the fields that a teacher has written of a grade. A mark is always whole. */
const escritosDe = ({ escritos }: Registro): unknown[] => (Array.isArray(escritos) ? escritos : []);

/** Tells whether the newer row is of the same student, and writes again all that the older one has written. */
function reescribe(nueva: Registro, fila: Registro): boolean {
  const [una, otra] = alumnosDe([nueva, fila]);
  return una === otra && escritosDe(fila).every((campo) => escritosDe(nueva).includes(campo));
}

/**
 * Leaves out of a capture what later ones of its queue write again. Ana and Luis were marked absent, and Ana is marked
 * present since: Luis's mark is left. Gives the same object where all is left, and undefined where nothing is.
 */
export function sinLoReescrito<C extends Cola>(
  cola: C,
  captura: Capturas[C],
  posteriores: Capturas[C][],
): Capturas[C] | undefined {
  const tras = (una: Capturas[C]) => {
    const registros = registrosDe(cola, una);
    return posteriores.filter((otra) => registrosDe(cola, otra).some((registro) => registros.includes(registro)));
  };
  const filas = filasDe(captura);
  if (!filas.length) return tras(captura).length ? undefined : captura;
  const quedan = filas.filter(
    (fila) => !tras(conFilas(captura, [fila])).some((otra) => filasDe(otra).some((nueva) => reescribe(nueva, fila))),
  );
  if (quedan.length === filas.length) return captura;
  return quedan.length ? conFilas(captura, quedan) : undefined;
}

/**
 * Sends a refused capture in ever smaller parts. Gives the rows that are refused even alone, each with the reason;
 * undefined if the server doesn't take a part for now.
 */
export async function apartar<C extends Cola>(
  cola: C,
  captura: Capturas[C],
  rechazo: Rechazo,
): Promise<Map<Registro, string> | undefined> {
  const todas = filasDe(captura);
  const rechazadas = new Map<Registro, string>();
  let espera = false;
  const enviarParte = async (filas: Registro[]) => {
    if (espera) return undefined;
    const resultado = filas === todas ? rechazo : await enviar(cola, conFilas(captura, filas));
    if (esRechazo(resultado)) return resultado.motivo;
    espera = resultado !== 'aceptada' && !fueSuperada(resultado);
    return undefined;
  };
  await enviarPorMitades(todas, enviarParte, (fila, motivo) => rechazadas.set(fila, motivo));
  return espera ? undefined : rechazadas;
}
