import { escribir, estaAbierto, mostrar, porId } from '../../../runtime/elementos';
import type { NumeroDeHuella } from '../../comun/datos/huellas';
import { anotar, mostrarUltimoMensaje } from './bitacora';
import { pedirDedoPara } from './manos';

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

export function seguirConLaSegunda(): void {
  actual = 2;
  pedirDedoPara(2);
}

export const estaCompleto = () => estaAbierto('completo');

/** Ends the student's registration, also for this page. */
export function darPorCompleto(): void {
  mostrar(true, 'completo');
  mostrar(false, 'btn-iniciar', 'btn-reiniciar', 'captura', 'paso');
  porId('manos', HTMLFieldSetElement).disabled = true;
  mostrarUltimoMensaje('¡Ambas huellas digitales han sido registradas exitosamente!', 'success');
  anotar('═══ REGISTRO BIOMÉTRICO COMPLETO ═══', 'success');
}
