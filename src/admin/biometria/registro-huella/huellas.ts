import { escribir, estaAbierto, mostrar, porId } from '../../../runtime/elementos';
import type { NumeroDeHuella } from '../../comun/datos/huellas';
import { anotar, mostrarMensaje, mostrarUltimoMensaje, seguirConMensajes } from './bitacora';
import { liberarDedo, pedirDedoPara } from './manos';

const ESTADOS = {
  pending: { texto: 'Pendiente', marca: '-' },
  active: { texto: 'Capturando...', marca: '...' },
  done: { texto: '✓ Registrada', marca: '✓' },
};

const registradas = new Set<NumeroDeHuella>();
let actual: NumeroDeHuella = 1;

/** Gives which of the two prints comes next. */
export const huellaActual = () => actual;

export function marcarHuella(numero: NumeroDeHuella, estado: keyof typeof ESTADOS): void {
  porId(`huella-${numero}`).dataset.estado = estado;
  escribir(`huella-${numero}-marca`, ESTADOS[estado].marca);
  escribir(`huella-${numero}-texto`, ESTADOS[estado].texto);
}

export function darPorRegistrada(numero: NumeroDeHuella): void {
  registradas.add(numero);
  marcarHuella(numero, 'done');
}

/** Shows a print that is no longer being captured: the school has it or not. */
export const soltarHuella = (numero: NumeroDeHuella) =>
  marcarHuella(numero, registradas.has(numero) ? 'done' : 'pending');

export const estaCompleto = () => estaAbierto('completo');

function mostrarCompleto(si: boolean): void {
  mostrar(si, 'completo');
  mostrar(!si, 'paso');
  mostrar(!si && estaAbierto('lector'), 'btn-iniciar', 'btn-reiniciar');
  porId('manos', HTMLFieldSetElement).disabled = si;
}

function pedirHuella(numero: NumeroDeHuella): void {
  actual = numero;
  pedirDedoPara(numero);
}

/** Goes on with the print that the school lacks. Tells whether there is one. */
export function seguirConLaQueFalta(): boolean {
  const falta = ([1, 2] as const).find((numero) => !registradas.has(numero));
  if (falta) pedirHuella(falta);
  else {
    mostrarCompleto(true);
    mostrarUltimoMensaje('¡Ambas huellas digitales han sido registradas exitosamente!', 'success');
    anotar('═══ REGISTRO BIOMÉTRICO COMPLETO ═══', 'success');
  }
  return falta !== undefined;
}

/**
 * Asks for a print anew: somebody else's finger may have been on the reader. The school keeps the old one until then.
 */
export function repetirHuella(numero: NumeroDeHuella): void {
  mostrarCompleto(false);
  liberarDedo(numero);
  pedirHuella(numero);
  seguirConMensajes();
  mostrarMensaje(`Seleccione el dedo para registrar de nuevo la Huella ${numero}.`);
  anotar(`La Huella ${numero} se registra de nuevo`);
}
