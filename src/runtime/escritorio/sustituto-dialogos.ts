/**
 * A fallback for the dialog kit, where that did not load: the same calls, answered with a plain card. Everything that
 * callers hand over is shown as text.
 */
import { html, render } from 'lit-html';
import '../kits/traer-kit';
import { mostrarLetrero } from '../avisos/notificacion';

interface Opciones {
  title?: string;
  titleText?: string;
  text?: string;
  /** Markup is shown as the text that it is; an element is shown as such. */
  html?: string | HTMLElement;
  icon?: string;
  toast?: boolean;
  showCancelButton?: boolean;
  /** The kit's own fields, which this card lacks. */
  input?: string;
  preConfirm?: () => unknown;
}

interface Resultado {
  isConfirmed: boolean;
  value?: unknown;
}

interface Kit {
  fire(opciones: Opciones | string): Promise<Resultado>;
}

const SIMBOLOS: Record<string, string | undefined> = { success: '✓', error: '✕', warning: '⚠' };
const MARCAS: Record<string, string | undefined> = { success: '🟢', warning: '🟡' };
const DURACION_DEL_LETRERO_MS = 3200;

let abierto: { ventana: HTMLDialogElement; cerrar: (resultado: Resultado) => void } | undefined;

async function fire(pedido: Opciones | string): Promise<Resultado> {
  const opciones = typeof pedido === 'string' ? { title: pedido } : pedido;
  const { title = '', titleText = title, text, html: cuerpo = '', icon = 'info', toast } = opciones;
  const detalle = text || cuerpo;
  console.log(`[${icon.toUpperCase()}] ${titleText}`, typeof detalle === 'string' ? detalle : detalle.textContent);
  if (!toast) return abrir(opciones, titleText, detalle, icon);
  mostrarLetrero(letrero(titleText, detalle, icon), DURACION_DEL_LETRERO_MS);
  return { isConfirmed: true };
}

function letrero(titulo: string, detalle: string | HTMLElement, tipo: string): HTMLElement {
  const letrero = document.createElement('div');
  letrero.className = 'tesmor-toast';
  letrero.role = 'status';
  render(
    html`<span aria-hidden="true">${MARCAS[tipo] ?? '🔵'}</span>
      <span><strong>${titulo}</strong>${detalle && html`<br /><small>${detalle}</small>`}</span>`,
    letrero,
  );
  return letrero;
}

/** Opens a dialog, one at a time as the kit does: an earlier one stays unanswered. */
function abrir(opciones: Opciones, titulo: string, detalle: string | HTMLElement, tipo: string): Promise<Resultado> {
  close();
  const ventana = document.createElement('dialog');
  ventana.className = 'tesmor-dialog m-auto text-center backdrop:bg-deep/70';
  ventana.setAttribute('aria-label', titulo);
  ventana.addEventListener('keydown', retenerEscape);
  return new Promise((responder) => {
    const cerrar = (resultado: Resultado) => {
      ventana.remove();
      abierto = undefined;
      responder(resultado);
    };
    abierto = { ventana, cerrar };
    ventana.addEventListener('close', () => cerrar({ isConfirmed: false }));
    render(
      html`<div class="text-3xl" aria-hidden="true">${SIMBOLOS[tipo] ?? 'ℹ'}</div>
        <h2>${titulo}</h2>
        <p>${detalle}</p>
        <p class="text-bad-ink" role="alert" data-fallo></p>
        <footer>
          ${
            opciones.showCancelButton
              ? html`<button type="button" class="tesmor-btn" @click=${() => cerrar({ isConfirmed: false })}>Cancelar</button>`
              : ''
          }
          <button type="button" class="tesmor-btn is-primary" @click=${() => confirmar(opciones, cerrar)}>Entendido</button>
        </footer>`,
      ventana,
    );
    document.body.append(ventana);
    ventana.showModal();
  });
}

/** Keeps Escape from closing the dialog, which only a button answers, or what lies behind. */
function retenerEscape(evento: KeyboardEvent): void {
  if (evento.key !== 'Escape') return;
  evento.preventDefault();
  evento.stopPropagation();
}

/** Runs first what the caller does on confirmation, which may keep the dialog open. */
async function confirmar({ input, preConfirm }: Opciones, cerrar: (resultado: Resultado) => void): Promise<void> {
  if (input) return cerrar({ isConfirmed: false });
  const value = (await preConfirm?.()) ?? true;
  if (value !== false) cerrar({ isConfirmed: true, value });
}

const isVisible = () => abierto !== undefined;
const close = () => abierto?.cerrar({ isConfirmed: false });

/** Shows a message that callers write as markup, for the kit. */
function showValidationMessage(mensaje: string): void {
  const lugar = abierto?.ventana.querySelector('[data-fallo]');
  if (lugar) lugar.textContent = new DOMParser().parseFromString(mensaje, 'text/html').body.textContent;
}

/** Gives a kit with these options. It asks the kit on the page, which may have arrived since. */
const mixin = (base: Opciones) => ({
  fire(opciones: Opciones | string) {
    const kit = window.kits?.sweetalert2 as { default: Kit } | undefined;
    const propias = typeof opciones === 'string' ? { title: opciones } : opciones;
    return (kit?.default ?? sustituto).fire({ ...base, ...propias });
  },
});

const clickConfirm = () => abierto?.ventana.querySelector<HTMLElement>('.is-primary')?.click();
const getPopup = () => abierto?.ventana ?? null;

const sustituto = { fire, mixin, close, clickConfirm, isVisible, getPopup, showValidationMessage };

export function sustituirDialogos(): void {
  window.kits ??= {};
  window.kits.sweetalert2 ??= { default: sustituto };
}
