// The button that sends an exam: open until the attempt has been used.
import { html } from 'lit-html';
import { icono } from '../../../runtime/icono';
import { REACTIVOS } from '../modulos';
import { poner } from '../poner';

/** The label of each button when it was first seen open. */
const alPrincipio = new WeakMap<HTMLElement, Node[]>();

const CONSUMIDO = 'Intento oficial consumido';

export const botonDe = (id: string): HTMLButtonElement | null => {
  const boton = document.getElementById(id);
  return boton instanceof HTMLButtonElement ? boton : null;
};

const botonesDe = (modulo: number) =>
  [`btnCalificarM${modulo}`, ...(modulo === 1 ? ['btnCalificarExamen'] : [])].flatMap((id) => botonDe(id) ?? []);

export function _capturarEstadoInicialBoton(boton: HTMLElement | null): void {
  if (!boton || alPrincipio.has(boton) || boton.textContent?.includes(CONSUMIDO)) return;
  alPrincipio.set(boton, [...boton.childNodes]);
}

/** Locks the button once the attempt has been used. It says the number of right answers if that is known. */
export function bloquearBoton(boton: HTMLButtonElement, aciertos: number | null, total: number): void {
  _capturarEstadoInicialBoton(boton);
  boton.disabled = true;
  poner(boton, html`${icono('lock')}${CONSUMIDO}${aciertos === null ? '' : ` (${aciertos}/${total})`}`);
}

export function abrirBoton(boton: HTMLButtonElement, siNadaDecia: string): void {
  _capturarEstadoInicialBoton(boton);
  boton.disabled = false;
  const etiqueta = alPrincipio.get(boton);
  if (etiqueta) boton.replaceChildren(...etiqueta);
  else poner(boton, html`${icono('award_star')}${siNadaDecia}`);
}

export function bloquearBotonCalificarModulo(
  modulo: number,
  aciertos: number | null = REACTIVOS,
  total = REACTIVOS,
): void {
  for (const boton of botonesDe(modulo)) bloquearBoton(boton, aciertos, total);
}

export function desbloquearBotonCalificarModulo(modulo: number, siNadaDecia = ''): void {
  for (const boton of botonesDe(modulo)) abrirBoton(boton, siNadaDecia || `Calificar y acreditar Módulo ${modulo}`);
}
