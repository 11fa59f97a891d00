import { porId } from '../elementos';
import { esArchivo } from './archivo';
import type { Control } from './motivo';
import { elegir, esOpcion } from './opciones';

/** Values of the fields, by name. A box that is not ticked, and a choice not made, are an empty text. */
export type Datos = Record<string, string>;
/** The files that were chosen, by the name of their field. */
export type Archivos = Record<string, File>;

export const controlesDe = (formulario: HTMLFormElement) =>
  [...formulario.elements].filter((uno): uno is Control => uno.matches('input, select, textarea') && 'validity' in uno);

function leerCampos(formulario: HTMLFormElement): Datos {
  const escritos = [...new FormData(formulario)].filter((uno): uno is [string, string] => typeof uno[1] === 'string');
  const nombres = controlesDe(formulario).filter((control) => control.name && !control.disabled && !esArchivo(control));
  return { ...Object.fromEntries(nombres.map(({ name }) => [name, ''])), ...Object.fromEntries(escritos) };
}

export const leerFormulario = (id: string): Datos => leerCampos(porId(id, HTMLFormElement));

/** Reads what the page itself has put into the fields, whatever has been written there since. */
export function leerSinEscribir(id: string): Datos {
  const copia = porId(id, HTMLFormElement).cloneNode(true) as HTMLFormElement;
  copia.reset();
  return leerCampos(copia);
}

export const leerArchivos = (formulario: HTMLFormElement): Archivos =>
  Object.fromEntries(
    controlesDe(formulario).flatMap((control) => {
      const [archivo] = (esArchivo(control) && control.files) || [];
      return archivo ? [[control.name, archivo]] : [];
    }),
  );

function escribir(control: Control, dato: unknown): void {
  const valor = String((esOpcion(dato) ? dato.id : dato) ?? '');
  if (control instanceof HTMLSelectElement) elegir(control, valor, esOpcion(dato) ? dato.nombre : valor);
  else if (control.type === 'checkbox') (control as HTMLInputElement).checked = Boolean(dato);
  else if (control.type === 'radio') (control as HTMLInputElement).checked = control.value === valor;
  else if (!esArchivo(control)) control.value = valor;
}

/**
 * Writes a record's values into the fields with their names. For a select that may be an id with its name. Other fields
 * stay as they are.
 */
export function ponerEnFormulario(id: string, datos: Record<string, unknown>): void {
  for (const control of controlesDe(porId(id, HTMLFormElement)))
    if (control.name in datos) escribir(control, datos[control.name]);
}

/** Puts the form back as the page has it, and then writes a record's values into it. */
export function llenarFormulario(id: string, datos: Record<string, unknown> = {}): void {
  porId(id, HTMLFormElement).reset();
  ponerEnFormulario(id, datos);
}
