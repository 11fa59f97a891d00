import { escribir, mostrar, porId } from '../../../runtime/elementos';
import { cambiarIcono } from '../../../runtime/icono';
import type { NumeroDeHuella } from '../../comun/datos/huellas';
import { anotar } from './bitacora';
import { DERECHA, type Dedo, IZQUIERDA } from './dedos';

const DEDOS = [...IZQUIERDA, ...DERECHA];

let elegido: Dedo | undefined;

export const dedoElegido = () => elegido;

const botonDe = ({ clave }: Dedo) => porId(`dedo-${clave}`, HTMLButtonElement);

function elegir(dedo?: Dedo): void {
  elegido = dedo;
  for (const uno of DEDOS) botonDe(uno).setAttribute('aria-pressed', String(uno === dedo));
  escribir('dedo-elegido', dedo?.nombre ?? '');
  mostrar(dedo !== undefined, 'eleccion');
}

function alternar(dedo: Dedo): void {
  elegir(dedo === elegido ? undefined : dedo);
  if (elegido) anotar(`Dedo seleccionado: ${dedo.nombre}`);
}

/** Marks the chosen finger as registered: it serves for no other print. */
export function apartarDedo(): void {
  if (!elegido) return;
  const boton = botonDe(elegido);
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
  for (const dedo of DEDOS) botonDe(dedo).addEventListener('click', () => alternar(dedo));
}
