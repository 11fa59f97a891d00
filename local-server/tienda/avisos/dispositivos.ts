import { estaDeBaja, sigueDentro } from '../../acceso/cuentas';
import type { Mensaje } from '../../bandeja';
import type { Suscripcion } from '../../modelo/avisos';
import { momento } from '../../reloj';
import type { Tienda } from '../tienda';

type Registro = Pick<Suscripcion, 'cuenta' | 'direccion' | 'plataforma' | 'modelo' | 'version'> &
  Partial<Pick<Suscripcion, 'sesion'>>;

/** Registers a device. It belongs to whoever did so last; one that was blocked stays so. */
export function suscribir(tienda: Tienda, registro: Registro): Suscripcion {
  const ahora = momento(tienda.reloj.ahora());
  const conocida = tienda.suscripciones.get(registro.direccion);
  const suscripcion = {
    Id: conocida?.Id ?? tienda.nuevoId(),
    registrada: conocida?.registrada ?? ahora,
    bloqueo: conocida?.bloqueo ?? null,
    sesion: '',
    relevos: registro.cuenta.relevos,
    ...registro,
    ultimaActividad: ahora,
  };
  tienda.suscripciones.set(registro.direccion, suscripcion);
  return suscripcion;
}

const OTRA_CONTRASENA = {
  asunto: 'Inicia sesión de nuevo',
  texto: 'Cambió la contraseña de tu cuenta. Entra con la nueva para seguir recibiendo avisos aquí.',
};

/**
 * Sends a push message, unless the device is blocked or its owner's account is closed. One that a new password has
 * signed out is told that in its place, and nothing more: it may be a lost phone, or one that the father uses, too.
 */
export function empujar(
  tienda: Tienda,
  suscripcion: Suscripcion,
  mensaje: Pick<Mensaje, 'asunto' | 'texto' | 'url'>,
): void {
  const { cuenta, bloqueo, direccion } = suscripcion;
  if (bloqueo !== null || estaDeBaja(cuenta)) return;
  const sigue = sigueDentro(cuenta, suscripcion);
  if (!sigue) tienda.suscripciones.delete(direccion);
  const dicho = { ...mensaje, ...(!sigue && OTRA_CONTRASENA) };
  tienda.bandeja.enviar({ escuela: tienda.escuela.id, medio: 'push', para: cuenta.id, ...dicho });
}

const DIA_MS = 86_400_000;

export const diasSinUso = ({ reloj }: Tienda, { ultimaActividad }: Suscripcion): number =>
  Math.floor((reloj.ahora().getTime() - new Date(ultimaActividad).getTime()) / DIA_MS);

export function quitarDispositivos({ suscripciones }: Tienda, sobra: (suscripcion: Suscripcion) => boolean): void {
  for (const [direccion, suscripcion] of suscripciones) if (sobra(suscripcion)) suscripciones.delete(direccion);
}
