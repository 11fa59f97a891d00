import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';
import { comoCurp } from '../../src/runtime/formato/curp';
import type { Cuenta } from '../modelo/tipos';
import type { Reloj } from '../reloj';
import { Rechazo } from '../respuestas';

const derivar = (contrasena: string, sal: Buffer) => scryptSync(comoCurp(contrasena), sal, 32, { N: 1024 });

export function guardarContrasena(cuenta: Pick<Cuenta, 'contrasena'>, contrasena: string) {
  const sal = randomBytes(16);
  cuenta.contrasena = `${sal.toString('hex')}:${derivar(contrasena, sal).toString('hex')}`;
}

/** Compares a password with the account's: until it is changed, the one that all demo accounts share. */
export function esSuContrasena({ contrasena }: Pick<Cuenta, 'contrasena'>, dada: string, deTodos: string): boolean {
  if (!contrasena) return dada === deTodos;
  const [sal = '', guardada = ''] = contrasena.split(':');
  return timingSafeEqual(derivar(dada, Buffer.from(sal, 'hex')), Buffer.from(guardada, 'hex'));
}

const COMPLETA = /^(?=.*[a-z])(?=.*[A-Z])(?=.*\d).{8,}$/s;

export function revisarNueva({ portal }: Pick<Cuenta, 'portal'>, nueva: string) {
  if (['alumno', 'tutor'].includes(portal)) {
    if (nueva.length < 6) throw new Rechazo('DATOS_INVALIDOS', 'La contraseña debe tener al menos 6 caracteres.');
  } else if (!COMPLETA.test(nueva))
    throw new Rechazo(
      'DATOS_INVALIDOS',
      'La contraseña debe tener al menos 8 caracteres, incluir al menos una letra mayúscula, una minúscula y un número.',
    );
}

const INTENTOS = 5;
const ESPERA = 60_000;

/** A lockout: an identifier has to wait after several wrong passwords in a row. */
export class Intentos {
  readonly #fallidos = new Map<string, { veces: number; ultimo: number }>();

  constructor(readonly reloj: Reloj) {}

  exigirPaciencia(identificador: string) {
    const { veces = 0, ultimo = 0 } = this.#fallidos.get(identificador) ?? {};
    const faltan = Math.ceil((ultimo + ESPERA - this.reloj.ahora().getTime()) / 1000);
    if (veces >= INTENTOS && faltan > 0)
      throw new Rechazo('ESPERA', `Demasiados intentos. Vuelve a intentarlo en ${faltan} segundos.`, {
        cooldown: true,
        segundosRestantes: faltan,
      });
  }

  anotarFallido(identificador: string) {
    const veces = (this.#fallidos.get(identificador)?.veces ?? 0) + 1;
    this.#fallidos.set(identificador, { veces, ultimo: this.reloj.ahora().getTime() });
  }

  olvidar(identificador: string) {
    this.#fallidos.delete(identificador);
  }
}
