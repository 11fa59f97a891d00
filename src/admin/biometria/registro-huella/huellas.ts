import { escribir, estaAbierto, mostrar, porId } from '../../../runtime/elementos';
import type { NumeroDeHuella } from '../../comun/datos/huellas';
import { addLog, showLastMessage } from './bitacora';
import { pedirDedoPara } from './manos';

const ESTADOS = {
  pending: { texto: 'Pendiente', marca: '-' },
  active: { texto: 'Capturando...', marca: '...' },
  done: { texto: '✓ Registrada', marca: '✓' },
};

const registradas = new Set<NumeroDeHuella>();
let currentHuella: NumeroDeHuella = 1;

/** Which of the two prints comes next. */
export const huellaActual = () => currentHuella;

export function updateHuellaStatus(numero: NumeroDeHuella, estado: keyof typeof ESTADOS): void {
  porId(`huella-${numero}`).dataset.estado = estado;
  escribir(`huella-${numero}-marca`, ESTADOS[estado].marca);
  escribir(`huella-${numero}-texto`, ESTADOS[estado].texto);
}

/** The school has this print. */
export function darPorRegistrada(numero: NumeroDeHuella): void {
  registradas.add(numero);
  updateHuellaStatus(numero, 'done');
}

/** Nothing is being captured: the school has it or not. */
export const soltarHuella = (numero: NumeroDeHuella) =>
  updateHuellaStatus(numero, registradas.has(numero) ? 'done' : 'pending');

export function seguirConLaSegunda(): void {
  currentHuella = 2;
  pedirDedoPara(2);
}

export const estaCompleto = () => estaAbierto('completo');

/** The student's registration is over, also for this page. */
export function showComplete(): void {
  mostrar(true, 'completo');
  mostrar(false, 'btn-iniciar', 'btn-reiniciar', 'captura', 'paso');
  porId('manos', HTMLFieldSetElement).disabled = true;
  showLastMessage('¡Ambas huellas digitales han sido registradas exitosamente!', 'success');
  addLog('═══ REGISTRO BIOMÉTRICO COMPLETO ═══', 'success');
}
