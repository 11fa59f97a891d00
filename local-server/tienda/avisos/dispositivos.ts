import { estaDeBaja } from '../../acceso/cuentas';
import type { Mensaje } from '../../bandeja';
import type { Suscripcion } from '../../modelo/avisos';
import { momento } from '../../reloj';
import type { Tienda } from '../tienda';

type Registro = Pick<Suscripcion, 'cuenta' | 'direccion' | 'plataforma' | 'modelo' | 'version'>;

/** Registers a device. It belongs to whoever did so last; one that was blocked stays so. */
export function suscribir(tienda: Tienda, registro: Registro): Suscripcion {
  const ahora = momento(tienda.reloj.ahora());
  const conocida = tienda.suscripciones.get(registro.direccion);
  const suscripcion = {
    Id: conocida?.Id ?? tienda.nuevoId(),
    registrada: conocida?.registrada ?? ahora,
    bloqueo: conocida?.bloqueo ?? null,
    ...registro,
    ultimaActividad: ahora,
  };
  tienda.suscripciones.set(registro.direccion, suscripcion);
  return suscripcion;
}

/** Sends a push message, unless the device is blocked or its owner's account is closed. */
export function empujar(
  tienda: Tienda,
  { cuenta, bloqueo }: Suscripcion,
  mensaje: Pick<Mensaje, 'asunto' | 'texto' | 'url'>,
): void {
  if (bloqueo === null && !estaDeBaja(cuenta))
    tienda.bandeja.enviar({ escuela: tienda.escuela.id, medio: 'push', para: cuenta.id, ...mensaje });
}

const DIA_MS = 86_400_000;

export const diasSinUso = ({ reloj }: Tienda, { ultimaActividad }: Suscripcion): number =>
  Math.floor((reloj.ahora().getTime() - new Date(ultimaActividad).getTime()) / DIA_MS);

export function quitarDispositivos({ suscripciones }: Tienda, sobra: (suscripcion: Suscripcion) => boolean): void {
  for (const [direccion, suscripcion] of suscripciones) if (sobra(suscripcion)) suscripciones.delete(direccion);
}
