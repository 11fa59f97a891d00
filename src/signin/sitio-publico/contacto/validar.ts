import { esCorreo } from '../../../runtime/formato/correo';
import { todos } from '../elegir';

type Regla = [campo: string, falla: (valor: string) => boolean, mensaje: string];

const vacio = (valor: string) => !valor;

/** The rules of each step. People are told the first one that a field breaks. */
const REGLAS: Record<number, Regla[]> = {
  1: [
    ['institucion', vacio, 'El nombre de la institución es requerido'],
    ['nivel', vacio, 'Selecciona un nivel educativo'],
  ],
  2: [
    ['nombre', vacio, 'El nombre es requerido'],
    ['telefono', vacio, 'El teléfono es requerido'],
    ['email', vacio, 'El correo es requerido'],
    ['email', (valor) => !esCorreo(valor), 'Ingresa un correo electrónico válido'],
  ],
};

type Campo = HTMLInputElement | HTMLSelectElement;

const esCampo = (elemento: unknown): elemento is Campo =>
  elemento instanceof HTMLInputElement || elemento instanceof HTMLSelectElement;

function decir(campo: Campo, mensaje: string): void {
  const linea = document.getElementById(campo.id.replace('f_', 'err_'));
  if (linea) linea.textContent = mensaje;
  campo.classList.toggle('error', mensaje !== '');
  campo.setAttribute('aria-invalid', String(mensaje !== ''));
}

/** Checks whether a step can be left, and says beside each field what is missing. */
export function revisarPaso(paso: number): boolean {
  const fallos = new Map<Campo, string>();
  for (const [nombre, falla, mensaje] of REGLAS[paso] ?? []) {
    const campo = document.getElementById(`f_${nombre}`);
    if (!esCampo(campo)) continue;
    decir(campo, '');
    if (falla(campo.value.trim()) && !fallos.has(campo)) fallos.set(campo, mensaje);
  }
  for (const [campo, mensaje] of fallos) decir(campo, mensaje);
  const [primero] = fallos.keys();
  primero?.focus();
  return fallos.size === 0;
}

export function olvidarFalloAlEscribir(): void {
  for (const campo of todos('.funnel-field :is(input, select)'))
    campo.addEventListener('input', () => esCampo(campo) && decir(campo, ''));
}
