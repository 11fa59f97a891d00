import { escribir, mostrar, porId } from '../../../runtime/elementos';
import { cambiarIcono } from '../../../runtime/icono';
import type { NumeroDeHuella } from '../../comun/datos/huellas';
import { addLog } from './bitacora';
import { DERECHA, type Dedo, IZQUIERDA } from './dedos';

const DEDOS = [...IZQUIERDA, ...DERECHA];

let currentFinger: Dedo | undefined;

export const dedoElegido = () => currentFinger;

const botonDe = ({ clave }: Dedo) => porId(`dedo-${clave}`, HTMLButtonElement);

function elegir(dedo?: Dedo): void {
  currentFinger = dedo;
  for (const uno of DEDOS) botonDe(uno).setAttribute('aria-pressed', String(uno === dedo));
  escribir('dedo-elegido', dedo?.nombre ?? '');
  mostrar(dedo !== undefined, 'eleccion');
}

function selectFinger(dedo: Dedo): void {
  elegir(dedo === currentFinger ? undefined : dedo);
  if (currentFinger) addLog(`Dedo seleccionado: ${dedo.nombre}`);
}

/** The chosen finger has been registered: it serves for no other print. */
export function markFingerRegistered(): void {
  if (!currentFinger) return;
  const boton = botonDe(currentFinger);
  boton.disabled = true;
  boton.classList.add('is-registrado');
  cambiarIcono(boton, 'check');
  elegir();
}

export function pedirDedoPara(numero: NumeroDeHuella): void {
  escribir('paso-numero', numero);
  escribir('paso-texto', `Seleccione el dedo para la Huella ${numero}`);
}

export function prepararManos(): void {
  for (const dedo of DEDOS) botonDe(dedo).addEventListener('click', () => selectFinger(dedo));
}
