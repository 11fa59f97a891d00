// Keeps the Tab key inside the open dialog: the page behind it can be neither seen nor pressed.
const ALCANZABLE = 'a[href], button, input, select, textarea, summary, [tabindex]'; // by the Tab key

const seAlcanza = (elemento: Element) =>
  !elemento.matches(':disabled, [type="hidden"], [tabindex="-1"]') && elemento.getClientRects().length > 0;

const dialogoDeArriba = () =>
  [...document.querySelectorAll('[aria-modal="true"]')].filter((dialogo) => dialogo.getClientRects().length > 0).at(-1);

/** Answers the Tab key, but not in the dialog kit, which does so by itself. */
export function retenerFoco(evento: KeyboardEvent): void {
  if (evento.key !== 'Tab' || evento.defaultPrevented) return;
  const dialogo = dialogoDeArriba();
  if (!dialogo || dialogo.closest('.swal2-container')) return;
  const paradas = [...dialogo.querySelectorAll<HTMLElement>(ALCANZABLE)].filter(seAlcanza);
  const [salida, entrada] = evento.shiftKey ? [paradas[0], paradas.at(-1)] : [paradas.at(-1), paradas[0]];
  const { activeElement: actual } = document;
  if (dialogo !== actual && dialogo.contains(actual) && actual !== salida) return;
  evento.preventDefault();
  entrada?.focus();
}
