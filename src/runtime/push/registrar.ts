import { registrarEnCalma } from './en-calma';
import { enviarDispositivo } from './enviar';
import { suscribirNavegador } from './navegador';
import { tienePermiso } from './permiso';

async function registrarSiQuiere(): Promise<void> {
  const subscription = (await tienePermiso()) && (await suscribirNavegador());
  if (subscription) await enviarDispositivo({ subscription });
}

/** Registers this browser for push messages. */
export const registrar = (antes: Promise<unknown>) => registrarEnCalma(registrarSiQuiere, antes);
