import { leerMonto } from '../formato/monto';

export type Control = HTMLInputElement | HTMLSelectElement | HTMLTextAreaElement;

/**
 * Keeps the browser from cutting a text at `maxlength`: "+52 55 1234 5678" and a CURP with a blank before it are pasted
 * whole, and `motivo` says what is too long.
 */
export function soltarTope(control: Control): void {
  const tope = control.getAttribute('maxlength');
  if (!tope) return;
  control.removeAttribute('maxlength');
  control.dataset.maximo = tope;
}

function motivoDeLargo({ value, dataset }: Control, minimo: number): string {
  const maximo = Number(dataset.maximo ?? Number.POSITIVE_INFINITY);
  const van = value.length;
  if (van === 0 || (van >= minimo && van <= maximo)) return '';
  if (minimo === maximo) return `Debe tener ${minimo} caracteres; van ${van}.`;
  return van < minimo
    ? `Escribe al menos ${minimo} caracteres; van ${van}.`
    : `Escribe como máximo ${maximo} caracteres; van ${van}.`;
}

/** Says that a number is too small or too large, where its field says which are not. */
function motivoDeRango({ value, dataset: { desde, hasta } }: Control): string {
  const numero = leerMonto(value);
  if (numero === undefined) return '';
  if (desde && numero < Number(desde)) return `El valor más bajo es ${desde}.`;
  return hasta && numero > Number(hasta) ? `El valor más alto es ${hasta}.` : '';
}

/** Whether the year is incomplete: browsers take "26" for the year 26, and 2, 20 and 202 while 2026 is being typed. */
export const faltaAno = (dia: string): boolean => /^\d{4,6}-\d\d-\d\d$/.test(dia) && !/^[12]\d{3}-/.test(dia);

/** Says what is wrong with a field; gives an empty text when it will do. */
export function motivo(control: Control): string {
  const { validity: falla, title } = control;
  const dato = (nombre: string) => control.getAttribute(nombre);
  if (falla.customError) return control.validationMessage;
  if (falla.valueMissing) return control.dataset.falta || 'Falta este dato.';
  if (faltaAno(control.value)) return 'Escribe el año con sus cuatro cifras.';
  const largo = motivoDeLargo(control, Number(dato('minlength')));
  if (largo || falla.valid) return largo || motivoDeRango(control);
  if (falla.rangeUnderflow) return `El valor más bajo es ${dato('min')}.`;
  if (falla.rangeOverflow) return `El valor más alto es ${dato('max')}.`;
  if (falla.typeMismatch && control.type === 'email') return 'Escribe un correo válido (ejemplo: nombre@ejemplo.com).';
  return title || 'Este dato no es válido.';
}

/** Gives the line under a field that says what is wrong with it. */
export const lineaDe = ({ id }: Control): HTMLElement | null => document.getElementById(`${id}-error`);

export function mostrarMotivo(control: Control, texto = motivo(control)): void {
  const linea = lineaDe(control);
  if (linea) linea.textContent = texto;
  control.ariaInvalid = texto ? 'true' : null;
}
