import { escribir, mostrar, porId } from '../../../runtime/elementos';
import { cambiarIcono } from '../../../runtime/icono';
import type { NumeroDeHuella } from '../../comun/datos/huellas';
import { anotar } from './bitacora';
import { DERECHA, type Dedo, IZQUIERDA } from './dedos';

const DEDOS = [...IZQUIERDA, ...DERECHA];

let elegido: Dedo | undefined;
/** Fingers that were registered in this visit, by their print. */
const apartados = new Map<NumeroDeHuella, Dedo>();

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

function marcarDedo(dedo: Dedo, registrado: boolean): void {
  const boton = botonDe(dedo);
  boton.disabled = registrado;
  boton.classList.toggle('is-registrado', registrado);
  cambiarIcono(boton, registrado ? 'check' : 'fingerprint');
}

/** Marks a finger as registered: it serves for no other print. One that has been chosen since then stays chosen. */
export function apartarDedo(numero: NumeroDeHuella, dedo: Dedo): void {
  apartados.set(numero, dedo);
  marcarDedo(dedo, true);
  if (dedo === elegido) elegir();
}

export function liberarDedo(numero: NumeroDeHuella): void {
  const dedo = apartados.get(numero);
  if (dedo) marcarDedo(dedo, false);
}

export function pedirDedoPara(numero: NumeroDeHuella): void {
  escribir('paso-numero', numero);
  escribir('paso-texto', `Seleccione el dedo para la Huella ${numero}`);
}

export function prepararManos(): void {
  for (const dedo of DEDOS) botonDe(dedo).addEventListener('click', () => alternar(dedo));
}
