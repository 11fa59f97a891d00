// State of the payment window: what it knows of the student who pays, and what was chosen there.

import type { Cargo, EstadoDeCuenta } from '../../../runtime/datos/estado-cuenta';
import { botonPorId, campoPorId, escribir, porId } from '../../../runtime/elementos';
import { normalizarTextoBusqueda } from '../../../runtime/formato/busqueda';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { leerMonto, sumarMontos } from '../../../runtime/formato/monto';
import type { AlumnoParaCobrar } from '../../comun/datos/alumnos';
import type { SesionDeCaja } from '../../comun/datos/cobranza/caja';
import { esExacto, type MetodoDeVentanilla } from '../../comun/datos/cobranza/metodos-pago';
import { dibujarPartes } from './partes';

interface Fallo {
  motivo: string;
  reintentar: () => unknown;
}

export interface Cuenta {
  alumno?: AlumnoParaCobrar;
  /** Charges that the student owes; missing until the statement is there. */
  cargos?: readonly Cargo[];
  /** Payments that were known before this one. */
  folios: readonly string[];
  /** Charges to be paid, in the order in which they were ticked. */
  elegidos: readonly Cargo[];
  metodo?: MetodoDeVentanilla;
  /** Name of the payment at the bank. */
  referencia: string;
  /** Amount received, as somebody typed it. Without it that is the total. */
  recibido?: string;
  /** Session of the cash desk that is on; missing while nobody knows. */
  caja?: SesionDeCaja | 'cerrada';
  metodos?: readonly MetodoDeVentanilla[];
  /** Reasons why there is no statement, or no answer about the cash desk. */
  fallos: { cargos?: Fallo; caja?: Fallo };
  /** Set while a payment is on its way. */
  enCurso: boolean;
  /** Account as it was when a payment went out that nobody answered. A slow server may book it minutes later. */
  sinNoticia?: Cuenta;
}

export const VACIA: Cuenta = { folios: [], elegidos: [], referencia: '', fallos: {}, enCurso: false };

/** Chooses charges. Where somebody has emptied the amount received, the page fills it in anew. */
const conElegidos = (cuenta: Cuenta, elegidos: readonly Cargo[]): Cuenta => ({
  ...cuenta,
  elegidos,
  recibido: cuenta.recibido?.trim() ? cuenta.recibido : undefined,
});

/** Begins with another student: nothing of whoever stood here before remains, nor what was received for them. */
export const conAlumno = (cuenta: Cuenta, alumno?: AlumnoParaCobrar): Cuenta =>
  conElegidos(
    {
      ...cuenta,
      alumno,
      cargos: undefined,
      folios: [],
      sinNoticia: undefined,
      recibido: cuenta.alumno ? undefined : cuenta.recibido,
      fallos: { ...cuenta.fallos, cargos: undefined },
    },
    [],
  );

/** Takes the student's newest statement. Chosen charges stay so if something is still owed of them. */
export function conEstado(cuenta: Cuenta, { cargos, pagos }: Pick<EstadoDeCuenta, 'cargos' | 'pagos'>): Cuenta {
  const pendientes = cargos.filter(({ saldo }) => saldo > 0);
  const elegidos = cuenta.elegidos.flatMap(({ id }) => pendientes.find((cargo) => cargo.id === id) ?? []);
  return conElegidos(
    {
      ...cuenta,
      cargos: pendientes,
      folios: pagos.map(({ folio }) => folio),
      fallos: { ...cuenta.fallos, cargos: undefined },
    },
    elegidos,
  );
}

export const alternar = (cuenta: Cuenta, cargo: Cargo): Cuenta =>
  conElegidos(
    cuenta,
    cuenta.elegidos.includes(cargo)
      ? cuenta.elegidos.filter((elegido) => elegido !== cargo)
      : [...cuenta.elegidos, cargo],
  );

/** Chooses all charges, or none where all were chosen. */
export const alternarTodos = (cuenta: Cuenta): Cuenta =>
  conElegidos(cuenta, cuenta.elegidos.length === cuenta.cargos?.length ? [] : (cuenta.cargos ?? []));

export const totalElegido = ({ elegidos }: Cuenta): number => sumarMontos(elegidos.map(({ saldo }) => saldo));

/** Gives what the field for the amount received shows. */
export function recibidoDe(cuenta: Cuenta): string {
  const total = totalElegido(cuenta);
  return cuenta.recibido ?? (total ? total.toFixed(2) : '');
}

/** Gives what was received beyond the total; below 0 where it isn't enough. */
const restoDe = (cuenta: Cuenta): number => sumarMontos([leerMonto(recibidoDe(cuenta)) ?? 0, -totalElegido(cuenta)]);

/** Gives the change to hand back: none to who takes out a card after the cash was typed. */
export const cambioDe = (cuenta: Cuenta): number =>
  cuenta.metodo && esExacto(cuenta.metodo) ? 0 : Math.max(restoDe(cuenta), 0);

/** Names the first thing without which nobody can pay. */
export function loQueFalta(cuenta: Cuenta): string {
  if (!cuenta.alumno) return 'Selecciona un alumno';
  if (!cuenta.elegidos.length) return 'Selecciona al menos un cargo';
  if (cuenta.metodos?.length === 0) return 'Aún no hay métodos de pago';
  if (!cuenta.metodo) return 'Selecciona un método de pago';
  if (cuenta.metodo.pideReferencia && !cuenta.referencia.trim()) return 'Escribe la referencia del pago';
  if (restoDe(cuenta) < 0) return 'El monto recibido es insuficiente';
  if (cuenta.caja === 'cerrada') return 'Debes abrir la caja antes de registrar un pago';
  return cuenta.caja ? '' : 'Aún no se sabe si la caja está abierta';
}

/** Finds the payment that has settled the chosen charges: this one, whose answer never came, or somebody else's. */
export function pagoSinNoticia(cuenta: Cuenta, { cargos, pagos }: Pick<EstadoDeCuenta, 'cargos' | 'pagos'>) {
  const siguenPendientes = cargos.some(({ id, saldo }) => saldo > 0 && cuenta.elegidos.some((uno) => uno.id === id));
  if (siguenPendientes) return undefined;
  return pagos.find(
    ({ folio, monto, metodo }) =>
      !cuenta.folios.includes(folio) &&
      sumarMontos([monto]) === totalElegido(cuenta) &&
      (!metodo || normalizarTextoBusqueda(metodo) === normalizarTextoBusqueda(cuenta.metodo?.nombre)),
  );
}

let cuenta = VACIA;

export const cuentaActual = (): Cuenta => cuenta;

export function cambiarCuenta(cambio: (cuenta: Cuenta) => Cuenta): void {
  cuenta = cambio(cuenta);
  dibujar();
}

function dibujar() {
  const falta = loQueFalta(cuenta);
  dibujarPartes(cuenta, {
    alMarcar: (cargo) => cambiarCuenta((antes) => alternar(antes, cargo)),
    alElegirMetodo: (metodo) => cambiarCuenta((antes) => ({ ...antes, metodo })),
  });
  porId('pasos', HTMLElement).inert = cuenta.enCurso;
  botonPorId('todos-los-cargos').disabled = !cuenta.cargos?.length;
  if (campoPorId('referencia').value !== cuenta.referencia) campoPorId('referencia').value = cuenta.referencia;
  escribir('total-pagar', formatearMoneda(totalElegido(cuenta)));
  if (campoPorId('monto-recibido').value !== recibidoDe(cuenta))
    campoPorId('monto-recibido').value = recibidoDe(cuenta);
  escribir('cambio', formatearMoneda(cambioDe(cuenta)));
  porId('cambio').classList.toggle('is-bad', restoDe(cuenta) < 0);
  const pagar = botonPorId('btn-registrar-pago');
  pagar.disabled = cuenta.enCurso || falta !== '';
  pagar.title = falta;
  escribir('falta-pago', falta);
}
