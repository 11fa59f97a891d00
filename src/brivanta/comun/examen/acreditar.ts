import { esperar } from '../../../runtime/esperar';
import type { Registro } from '../../../runtime/registro';
import { AULA, moduloNumero } from '../modulos';
import type { Intento } from './intentos';

/** The next step once the server has credited a module. It gets the server's answer. */
export type AlAcreditar = (respuesta: Registro) => unknown;

/** Time to read the result before a dialog covers it. */
const LECTURA_MS = 900;

export async function volverAlAula(modulo: number): Promise<void> {
  await esperar(LECTURA_MS);
  alert(moduloNumero(modulo).acreditado.join('\n'));
  location.href = AULA;
}

/** Has a passed exam credited, and goes on; or offers to try again. */
export async function acreditar(modulo: number, intento: Intento, cuenta: string, seguir: AlAcreditar): Promise<void> {
  const score = Number(intento.score);
  const motor = window.BrivantaEvaluacionEngine;
  const respaldo = await motor?.registrarProgresoServidor(modulo, score, cuenta);
  if (respaldo?.ok) await seguir(respaldo.data ?? {});
  else
    motor?.mostrarErrorSincronizacion({
      resultBoxId: moduloNumero(modulo).examen.resultado,
      moduloId: modulo,
      score,
      message: respaldo?.message,
      status: respaldo?.status,
      cuenta,
      onSuccess: seguir,
    });
}
