import { render } from 'lit-html';
import { fallo, salidaAparte } from '../avisos/fallo';
import { cederLoEnviado, conEspera, mensajeDe, volverAlCampo } from '../controles';
import { porId } from '../elementos';
import { esperar } from '../esperar';
import { leerMonto } from '../formato/monto';
import { archivoQueSeQuita, esArchivo, olvidarArchivo, revisarArchivo, tomarElPrimero } from './archivo';
import { cuidarCambios } from './cambios';
import { type Archivos, controlesDe, type Datos, leerArchivos, leerFormulario } from './campos';
import { cederAlEscribir, esSugerencia } from './ceder-al-escribir';
import { type Control, lineaDe, mostrarMotivo, motivo, soltarTope } from './motivo';
import { olvidarRegistro } from './opciones';
import { enReposo, enviarEnReposo } from './reposo';

const SIN_TOCAR = ['password', 'file'];

/** Gives a field's text as it is handed over. Blanks around it, and a number's commas, are how somebody typed it. */
function sinAdornos({ value, type, dataset, validity }: Control): string {
  const limpio = value.trim();
  if (SIN_TOCAR.includes(type) || (limpio && 'talCual' in dataset)) return value;
  return 'numero' in dataset && validity.valid ? String(leerMonto(limpio) ?? '') : limpio;
}

/** Says under each field what is wrong with it, goes to the first one, and tells whether the form can be sent. */
export function revisar(formulario: HTMLFormElement): boolean {
  const controles = controlesDe(formulario);
  for (const control of controles) {
    soltarTope(control);
    const limpio = sinAdornos(control);
    if (limpio !== control.value) control.value = limpio;
    mostrarMotivo(control);
  }
  const [primero, ...otros] = controles.filter(motivo);
  volverAlCampo(primero);
  cederLoEnviado(otros);
  if (primero) lineaDe(primero)?.scrollIntoView({ block: 'nearest' });
  return !primero;
}

/** Gives the button that sends the form. It may stand outside of it, in its panel's foot. */
export function botonPrincipal({ id, elements }: HTMLFormElement): HTMLButtonElement {
  for (const uno of elements) if (uno instanceof HTMLButtonElement && uno.type === 'submit') return uno;
  throw new Error(`#${id} has no button that sends it`);
}

/** Holds a form back until `averiguar` has found out something about a field; it gives nothing where that is known. */
export function aplazarEnvio(formulario: HTMLFormElement, averiguar: () => Promise<unknown> | undefined): void {
  let seSabe = false;
  formulario.addEventListener(
    'submit',
    async (evento) => {
      const reposa = formulario.inert;
      const espera = reposa || seSabe ? undefined : averiguar();
      if (!reposa && !espera) return;
      evento.preventDefault();
      evento.stopImmediatePropagation();
      if (!espera) return;
      await enviarEnReposo(formulario, botonPrincipal(formulario), 'Buscando...', () => espera);
      await esperar(0); // the browser drops what is sent before it is done with this event
      if (formulario.closest('.hidden')) return;
      seSabe = true;
      formulario.requestSubmit();
      seSabe = false;
    },
    true,
  );
}

interface Formulario<Guardado> {
  /** Text of the main button while `guardar` runs. */
  mientras: string;
  /** Asks whatever must be answered before it is sent. `false` leaves the form as it is. */
  antes?: (datos: Datos) => boolean | Promise<boolean>;
  /**
   * Saves what the fields hold. A failure keeps the form as it is, and its text is shown in it; `false` keeps it too,
   * where the screen has said why by itself.
   */
  guardar: (datos: Datos, archivos: Archivos) => Promise<Guardado | false>;
  /** Has the screen follow what `guardar` gave, while the form still rests. */
  alGuardar?: (guardado: Guardado) => unknown;
  /** Leaves what was written in the form when its panel closes: nobody need be asked before. */
  conserva?: boolean;
}

const cede = (control: HTMLInputElement) =>
  control.matches('[data-numero], [inputmode="decimal"]') || esSugerencia(control);

/** Takes a field's message away once it changes; what was wrong is looked at again when the form is sent. */
export function escucharCampos(formulario: HTMLFormElement) {
  formulario.addEventListener('focusin', ({ target }) => soltarTope(target as Control));
  formulario.addEventListener('input', ({ target }) => {
    if (esArchivo(target)) void revisarArchivo(target);
    else mostrarMotivo(target as Control, '');
  });
  formulario.addEventListener('drop', tomarElPrimero);
  formulario.addEventListener('click', ({ target }) => {
    const control = archivoQueSeQuita(target);
    if (!control) return;
    olvidarArchivo(control);
    control.focus();
  });
  formulario.addEventListener('reset', () => {
    for (const control of controlesDe(formulario)) {
      mostrarMotivo(control, '');
      if (esArchivo(control)) olvidarArchivo(control);
      if (control instanceof HTMLSelectElement) olvidarRegistro(control);
    }
  });
}

/** Says why nothing was saved. The page that helps opens beside this one, or what was written would get lost. */
function explicar(error: unknown) {
  const motivo = mensajeDe(error, 'No se pudo guardar. Inténtalo de nuevo.');
  const salida = salidaAparte(error);
  return fallo(salida?.aparte ? `${motivo} Lo que escribiste sigue aquí.` : motivo, undefined, salida);
}

/**
 * Takes charge of a form: what its fields require is checked before it is sent, it is sent once at a time, and what was
 * written in it does not get lost. A rule that markup can't state is set with the field's `setCustomValidity`. Blanks
 * around a text are dropped, unless its field says `data-tal-cual`. Typing replaces a number, and whatever else
 * the page suggests.
 */
export function prepararFormulario<Guardado>(
  id: string,
  { mientras, antes, guardar, alGuardar, conserva }: Formulario<Guardado>,
): void {
  const formulario = porId(id, HTMLFormElement);
  const aviso = document.createElement('div');
  const callar = () => render('', aviso);
  formulario.append(aviso);
  formulario.noValidate = true;
  escucharCampos(formulario);
  cederAlEscribir(formulario, cede);
  const cambios = cuidarCambios(formulario, conserva);
  formulario.addEventListener('reset', callar);

  async function mandar(): Promise<void> {
    let guardado: Guardado | false;
    try {
      guardado = await guardar(leerFormulario(id), leerArchivos(formulario));
    } catch (error) {
      console.warn(`[Tesmor] #${id} sin guardar:`, error);
      render(explicar(error), aviso);
      cederLoEnviado(formulario.elements);
      aviso.scrollIntoView({ block: 'nearest' });
      return;
    }
    if (guardado === false) return;
    cambios.olvidar();
    await alGuardar?.(guardado);
  }

  async function enviar(): Promise<void> {
    callar();
    if (antes && !(await antes(leerFormulario(id)))) return;
    await conEspera(botonPrincipal(formulario), mientras, mandar);
  }

  formulario.addEventListener('submit', (evento) => {
    evento.preventDefault();
    if (!formulario.inert && revisar(formulario)) void enReposo(formulario, enviar);
  });
}
