import { html, nothing, render } from 'lit-html';
import type { Icono } from '../../estilos/iconos';
import { icono } from '../icono';
import { tiempoDeLectura } from './lectura';

const ICONOS = { success: 'check_circle', error: 'error', warning: 'warning', info: 'info' } satisfies Record<
  string,
  Icono
>;

export type TipoNotificacion = keyof typeof ICONOS;

interface OpcionesNotificacion {
  /** A second line, under the message. */
  texto?: string;
  /** Milliseconds until it goes; a long text stays longer. */
  dura?: number;
  /** Puts it at the foot of the page, near the button that it is about. */
  alPie?: boolean;
  /** A cross takes it away before its time. */
  seCierra?: boolean;
  /** Takes it away before its time, once it isn't true any more. */
  hasta?: AbortSignal | undefined;
  /** A button in the notice, for example to take back what was done. */
  accion?: { texto: string; hacer: () => unknown };
}

/** Most notices at once: nobody reads more. */
const CABEN = 3;
const AL_IRSE_MS = 300;

/** Gives the place where notices stand under each other. Each keeps its time, whatever comes after it. */
function pila(): HTMLElement {
  const pila = document.querySelector<HTMLElement>('.tesmor-toasts') ?? document.createElement('div');
  pila.className = 'tesmor-toasts';
  pila.removeAttribute('aria-hidden'); // an open dialog hides the page from screen readers, but not what is news
  if (!pila.isConnected) document.body.append(pila);
  return pila;
}

/** Keeps all notices of this page to itself, now and later: the page isn't for who has opened it. */
export function callarNotificaciones(): void {
  pila().hidden = true;
}

const estaAlPie = ({ classList }: HTMLElement) => classList.contains('is-at-foot');

/**
 * Makes room for a new notice. The same one goes, and another at the page's foot, where only one fits. Of too many the
 * oldest result goes, but no warning.
 */
function hacerSitio(letreros: HTMLElement[], nuevo: HTMLElement) {
  letreros.find((uno) => uno.textContent === nuevo.textContent || (estaAlPie(uno) && estaAlPie(nuevo)))?.remove();
  const quedan = letreros.filter(({ isConnected }) => isConnected);
  if (quedan.length >= CABEN) quedan.find(({ role }) => role === 'status')?.remove();
}

/** Removes a notice when its time is over, but not while somebody points at it or has come to its button. */
function quitarASuTiempo(letrero: HTMLElement, dura: number) {
  let quedan = dura;
  let desde = 0;
  let reloj: ReturnType<typeof setTimeout>;
  const irse = () => {
    if (letrero.contains(document.activeElement)) return letrero.addEventListener('focusout', irse, { once: true });
    letrero.classList.add('is-leaving');
    setTimeout(() => letrero.remove(), AL_IRSE_MS);
  };
  const seguir = () => {
    desde = Date.now();
    reloj = setTimeout(irse, quedan);
  };
  letrero.addEventListener('mouseenter', () => {
    clearTimeout(reloj);
    quedan -= Date.now() - desde;
  });
  letrero.addEventListener('mouseleave', seguir);
  seguir();
}

export function mostrarLetrero(letrero: HTMLElement, alMenos: number): void {
  const dura = tiempoDeLectura(letrero.textContent, alMenos);
  const lugar = pila();
  hacerSitio([...lugar.children] as HTMLElement[], letrero);
  letrero.style.setProperty('--dura', `${dura}ms`);
  lugar.append(letrero);
  quitarASuTiempo(letrero, dura);
}

/**
 * A toast: says a result that passes, "Registro guardado". What needs an answer belongs in a dialog or on the page.
 */
export function mostrarNotificacion(
  mensaje: string,
  tipo: TipoNotificacion = 'info',
  { texto, dura = 3000, alPie = false, seCierra = false, hasta, accion }: OpcionesNotificacion = {},
): void {
  console.log(`[${tipo.toUpperCase()}] ${mensaje}`);
  const conocido = Object.hasOwn(ICONOS, tipo) ? tipo : 'info';
  const letrero = document.createElement('div');
  letrero.className = `tesmor-toast is-${conocido}${alPie ? ' is-at-foot' : ''}`;
  letrero.role = conocido === 'success' || conocido === 'info' ? 'status' : 'alert';
  hasta?.addEventListener('abort', () => letrero.remove());
  const hacer = () => {
    letrero.remove();
    accion?.hacer();
  };
  const botones = [
    accion && html`<button type="button" class="tesmor-btn" @click=${hacer}>${accion.texto}</button>`,
    seCierra &&
      html`<button type="button" class="tesmor-btn is-quiet is-icon" aria-label="Cerrar aviso" @click=${() => letrero.remove()}>${icono('close')}</button>`,
  ];
  render(
    html`${icono(ICONOS[conocido])}<div><strong>${mensaje}</strong>${texto ? html`<p>${texto}</p>` : nothing}</div>${botones.filter(Boolean)}`,
    letrero,
  );
  mostrarLetrero(letrero, dura);
}

const TIEMPO_PARA_DESHACER = 8000;

/**
 * A toast with an undo button: says that something written was replaced or cleared, and brings it back. Where it can't be
 * brought back for as long as the toast stands, `hasta` takes that away.
 */
export const ofrecerDeshacer = (
  mensaje: string,
  hacer: () => unknown,
  tipo: TipoNotificacion = 'info',
  hasta?: AbortSignal,
): void =>
  mostrarNotificacion(mensaje, tipo, { dura: TIEMPO_PARA_DESHACER, hasta, accion: { texto: 'Deshacer', hacer } });
