import { render } from 'lit-html';
import { fallo } from './avisos/fallo';
import { conEspera, mensajeDe } from './controles';
import { porId } from './elementos';

type Control = HTMLInputElement | HTMLSelectElement | HTMLTextAreaElement;
type Datos = Record<string, string>;

const controlesDe = (formulario: HTMLFormElement) =>
  [...formulario.elements].filter((uno): uno is Control => uno.matches('input, select, textarea') && 'validity' in uno);

/** What is wrong with a field, in words; an empty text when it will do. */
function motivo(control: Control): string {
  const { validity: falla, value, title } = control;
  const dato = (nombre: string) => control.getAttribute(nombre);
  if (falla.valid) return '';
  if (falla.customError) return control.validationMessage;
  if (falla.valueMissing) return 'Falta este dato.';
  if (falla.tooShort) return `Escribe al menos ${dato('minlength')} caracteres; van ${value.length}.`;
  if (falla.rangeUnderflow) return `El valor más bajo es ${dato('min')}.`;
  if (falla.rangeOverflow) return `El valor más alto es ${dato('max')}.`;
  if (falla.typeMismatch && control.type === 'email') return 'Escribe un correo válido (ejemplo: nombre@ejemplo.com).';
  return title || 'Este dato no es válido.';
}

function mostrarMotivo(control: Control, texto = motivo(control)) {
  const linea = document.getElementById(`${control.id}-error`);
  if (linea) linea.textContent = texto;
  control.ariaInvalid = texto ? 'true' : null;
}

const SIN_TOCAR = ['password', 'file'];

/** Says under each field what is wrong with it, goes to the first one, and tells whether the form can be sent. */
function revisar(formulario: HTMLFormElement): boolean {
  const controles = controlesDe(formulario);
  for (const control of controles) {
    const limpio = control.value.trim();
    if (limpio !== control.value && !SIN_TOCAR.includes(control.type)) control.value = limpio;
    mostrarMotivo(control);
  }
  const primero = controles.find(({ validity }) => !validity.valid);
  primero?.focus();
  return !primero;
}

/** It may stand outside of the form, in its panel's foot. */
function botonPrincipal({ id, elements }: HTMLFormElement): HTMLButtonElement {
  for (const uno of elements) if (uno instanceof HTMLButtonElement && uno.type === 'submit') return uno;
  throw new Error(`#${id} has no button that sends it`);
}

/** What the fields of a form hold, by name. */
export const leerFormulario = (id: string) => Object.fromEntries(new FormData(porId(id, HTMLFormElement))) as Datos;

interface Formulario {
  /** What the main button says while `guardar` runs. */
  mientras: string;
  /** Gets what the fields hold, by name. A failure keeps the form as it is, and its text is shown in it. */
  guardar: (datos: Datos) => Promise<void>;
}

/**
 * Takes charge of a form: what its fields require is checked before it is sent, and it is sent once at a time. A rule
 * that markup can't state is set with the field's `setCustomValidity`.
 */
export function prepararFormulario(id: string, { mientras, guardar }: Formulario): void {
  const formulario = porId(id, HTMLFormElement);
  const aviso = document.createElement('div');
  formulario.append(aviso);
  formulario.noValidate = true;
  formulario.addEventListener('input', ({ target }) => mostrarMotivo(target as Control, ''));
  formulario.addEventListener('reset', () => {
    for (const control of controlesDe(formulario)) mostrarMotivo(control, '');
    render('', aviso);
  });
  formulario.addEventListener('submit', async (evento) => {
    evento.preventDefault();
    if (!revisar(formulario)) return;
    render('', aviso);
    await conEspera(botonPrincipal(formulario), mientras, async () => {
      try {
        await guardar(leerFormulario(id));
      } catch (error) {
        console.warn(`[Tesmor] #${id} sin guardar:`, error);
        render(fallo(mensajeDe(error, 'No se pudo guardar. Inténtalo de nuevo.')), aviso);
        aviso.scrollIntoView({ block: 'nearest' });
      }
    });
  });
}

/** Empties a form, then writes into its fields what a record has under their names. */
export function llenarFormulario(id: string, datos: Record<string, unknown> = {}): void {
  const formulario = porId(id, HTMLFormElement);
  formulario.reset();
  for (const control of controlesDe(formulario))
    if (control.type === 'checkbox') (control as HTMLInputElement).checked = Boolean(datos[control.name]);
    else if (control.name in datos) control.value = String(datos[control.name] ?? '');
}
