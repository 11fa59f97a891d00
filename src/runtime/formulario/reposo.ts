// Lets a form rest while it is sent: what was checked is what gets saved.
import { conEspera } from '../controles';
import { enfocar } from '../dialogos/enfoque';

const panelDe = (formulario: HTMLElement) => formulario.closest('.tesmor-sidepanel-overlay');

/** Puts a form to rest. Gives the function that ends that: what was found wrong meanwhile gets the focus then. */
function reposar(formulario: HTMLElement): () => void {
  formulario.inert = true;
  return () => {
    formulario.inert = false;
    const corregir = formulario.querySelector<HTMLElement>('[aria-invalid="true"]');
    if (corregir) enfocar(corregir);
  };
}

/** Keeps the panel around a form as it is until `fin`: nothing in it can be pressed, nor does Escape close it. */
function retenerPanel(formulario: HTMLElement, fin: AbortSignal): void {
  const panel = panelDe(formulario);
  const callar = (evento: Event) => {
    if (!panel?.contains(evento.target as Node)) return;
    evento.preventDefault();
    evento.stopPropagation();
  };
  // On the document, so that no listener of the panel hears of it first.
  document.addEventListener('click', callar, { capture: true, signal: fin });
}

/** Sends a form that rests until the answer, and its panel with it. Sends nothing where it is being sent already. */
export async function enReposo<Dato>(formulario: HTMLElement, enviar: () => Promise<Dato>): Promise<Dato | undefined> {
  if (formulario.inert) return undefined;
  const fin = new AbortController();
  const despertar = reposar(formulario);
  formulario.ariaBusy = 'true';
  retenerPanel(formulario, fin.signal);
  try {
    return await enviar();
  } finally {
    fin.abort();
    formulario.ariaBusy = null;
    despertar();
  }
}

/** Does so for a form that one button sends: `conEspera`, with the form at rest. */
export const enviarEnReposo = <Dato>(
  formulario: HTMLElement,
  pulsado: HTMLButtonElement,
  leyenda: string,
  enviar: () => Promise<Dato>,
): Promise<Dato | undefined> => enReposo(formulario, () => conEspera(pulsado, leyenda, enviar));

/**
 * Sends the form of the pressed button, which rests until the answer or until somebody closes its panel. `cierre` tells
 * that, and cuts the requests that get it: who closes a sign-in dialog has given up, and somebody else may be next.
 */
export async function enviarHastaCerrar(
  pulsado: HTMLButtonElement,
  leyenda: string,
  enviar: (cierre: AbortSignal) => Promise<unknown>,
): Promise<void> {
  const { form: formulario } = pulsado;
  const panel = formulario && panelDe(formulario);
  if (!panel) throw new Error(`#${pulsado.id} sends no form of a panel`);
  if (formulario.inert) return;
  const cierre = new AbortController();
  const vigia = new MutationObserver(() => panel.classList.contains('hidden') && cierre.abort());
  vigia.observe(panel, { attributeFilter: ['class'] });
  cierre.signal.addEventListener('abort', reposar(formulario));
  try {
    await conEspera(pulsado, leyenda, () => enviar(cierre.signal));
  } finally {
    vigia.disconnect();
    cierre.abort();
  }
}
