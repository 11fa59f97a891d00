import { render } from 'lit-html';
import { fallo } from '../avisos/fallo';
import { conEspera, mensajeDe } from '../controles';
import { porId } from '../elementos';
import { esArchivo, olvidarArchivo, revisarArchivo } from './archivo';
import { cuidarCambios } from './cambios';
import { type Control, mostrarMotivo, motivo, soltarTope } from './motivo';
import { elegir, olvidarRegistro } from './opciones';

/** What the fields hold, by name. A box that is not ticked, and a choice not made, hold an empty text. */
export type Datos = Record<string, string>;
/** The files that were chosen, by the name of their field. */
export type Archivos = Record<string, File>;

const controlesDe = (formulario: HTMLFormElement) =>
  [...formulario.elements].filter((uno): uno is Control => uno.matches('input, select, textarea') && 'validity' in uno);

const SIN_TOCAR = ['password', 'file'];

/** Says under each field what is wrong with it, goes to the first one, and tells whether the form can be sent. */
function revisar(formulario: HTMLFormElement): boolean {
  const controles = controlesDe(formulario);
  for (const control of controles) {
    soltarTope(control);
    const limpio = control.value.trim();
    if (limpio !== control.value && !SIN_TOCAR.includes(control.type)) control.value = limpio;
    mostrarMotivo(control);
  }
  const primero = controles.find(motivo);
  primero?.focus();
  return !primero;
}

/** It may stand outside of the form, in its panel's foot. */
function botonPrincipal({ id, elements }: HTMLFormElement): HTMLButtonElement {
  for (const uno of elements) if (uno instanceof HTMLButtonElement && uno.type === 'submit') return uno;
  throw new Error(`#${id} has no button that sends it`);
}

export function leerFormulario(id: string): Datos {
  const formulario = porId(id, HTMLFormElement);
  const escritos = [...new FormData(formulario)].filter((uno): uno is [string, string] => typeof uno[1] === 'string');
  const nombres = controlesDe(formulario).filter((control) => control.name && !control.disabled && !esArchivo(control));
  return { ...Object.fromEntries(nombres.map(({ name }) => [name, ''])), ...Object.fromEntries(escritos) };
}

const leerArchivos = (formulario: HTMLFormElement): Archivos =>
  Object.fromEntries(
    controlesDe(formulario).flatMap((control) => {
      const [archivo] = (esArchivo(control) && control.files) || [];
      return archivo ? [[control.name, archivo]] : [];
    }),
  );

interface Formulario {
  /** What the main button says while `guardar` runs. */
  mientras: string;
  /**
   * Gets what the fields hold. A failure keeps the form as it is, and its text is shown in it; `false` keeps it too, where
   * the screen has said why by itself.
   */
  guardar: (datos: Datos, archivos: Archivos) => Promise<unknown>;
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
  const cambios = cuidarCambios(formulario);
  formulario.addEventListener('focusin', ({ target }) => soltarTope(target as Control));
  formulario.addEventListener('input', async ({ target }) => {
    if (!esArchivo(target)) return mostrarMotivo(target as Control, '');
    await revisarArchivo(target);
    mostrarMotivo(target);
  });
  formulario.addEventListener('click', ({ target }) => {
    const boton = target instanceof Element && target.closest('[data-quitar-archivo]');
    const control = boton && boton.parentElement?.querySelector('input');
    if (!control) return;
    olvidarArchivo(control);
    mostrarMotivo(control, '');
    control.focus();
  });
  formulario.addEventListener('reset', () => {
    for (const control of controlesDe(formulario)) {
      if (esArchivo(control)) olvidarArchivo(control);
      if (control instanceof HTMLSelectElement) olvidarRegistro(control);
      mostrarMotivo(control, '');
    }
    render('', aviso);
  });
  formulario.addEventListener('submit', async (evento) => {
    evento.preventDefault();
    if (!revisar(formulario)) return;
    render('', aviso);
    await conEspera(botonPrincipal(formulario), mientras, async () => {
      formulario.ariaBusy = 'true';
      try {
        const guardado = await guardar(leerFormulario(id), leerArchivos(formulario));
        if (guardado !== false) cambios.olvidar();
      } catch (error) {
        console.warn(`[Tesmor] #${id} sin guardar:`, error);
        render(fallo(mensajeDe(error, 'No se pudo guardar. Inténtalo de nuevo.')), aviso);
        aviso.scrollIntoView({ block: 'nearest' });
      } finally {
        formulario.ariaBusy = null;
      }
    });
  });
}

function escribir(control: Control, dato: unknown): void {
  const valor = String(dato ?? '');
  if (control instanceof HTMLSelectElement) elegir(control, valor);
  else if (control.type === 'checkbox') (control as HTMLInputElement).checked = Boolean(dato);
  else if (control.type === 'radio') (control as HTMLInputElement).checked = control.value === valor;
  else if (!esArchivo(control)) control.value = valor;
}

/** Puts a form back as the page has it, then writes into its fields what a record has under their names. */
export function llenarFormulario(id: string, datos: Record<string, unknown> = {}): void {
  const formulario = porId(id, HTMLFormElement);
  formulario.reset();
  for (const control of controlesDe(formulario)) if (control.name in datos) escribir(control, datos[control.name]);
}
