import { html, nothing, render } from 'lit-html';
import { hayDialogoDelKit } from '../../runtime/dialogos/abierto';
import { enfocado, enfocar } from '../../runtime/dialogos/enfoque';
import { icono } from '../../runtime/icono';
import { hayFallo, paginaLista } from '../../runtime/inicio/pagina-lista';
import { desplazarHasta, marcarLugar } from '../../runtime/movimiento';
import { desdeDondeEstan } from '../../runtime/por-si-solo';
import { traerEstilos } from '../../runtime/traer-estilos';
import { type Caja, colocarTarjeta, conHueco, loQueSeEnmarca, marcoDe, porDesplazar } from './colocar';
import { PASOS } from './pasos';
import type { Paso, Recorrido } from './registro';

interface Controles {
  next: () => void;
  prev: () => void;
  exit: () => void;
}

export const vestir = () => traerEstilos('/css/tesmor-tour.css');

export { paginaLista };

const capa = document.createElement('div');
capa.className = 'tesmor-tour';

let soltar: AbortController | undefined;
let origen: Element | null = null;
/** Leads back to where the tour has found the person. */
let volver: (() => void) | undefined;
let paso: Paso;
let objetivo: HTMLElement | undefined;

const seVe = (elemento: Element | null): elemento is HTMLElement =>
  elemento instanceof HTMLElement && elemento.offsetParent !== null && elemento.offsetWidth > 0;

function buscar(selector: string): Element | null {
  try {
    return document.querySelector(selector);
  } catch (error) {
    console.warn('[Tour] Selector inválido:', error);
    return null;
  }
}

/** Finds the first target that shows. What scrolls with the page counts, not what is fixed to the window. */
const buscarObjetivo = (target: string) =>
  target
    .split(',')
    .map((uno) => buscar(uno.trim()))
    .find(seVe);

const estaAqui = ({ target }: Paso) => !target || buscarObjetivo(target) !== undefined;

const desdeAqui = (pasos: Paso[]) =>
  desdeDondeEstan(pasos, ({ target }) => (target ? buscarObjetivo(target) : undefined));

/** Between two marks of a roll the page is at rest, but its teacher stands before a class. */
const sePasaLista = () => document.querySelector('#lista-alumnos:not(.sin-activar) .asist-grid') !== null;

/**
 * Whether the page shows, where the person is, enough for a tour that nobody has asked for: more than one step, nothing
 * that went wrong, and no roll that is being taken.
 */
export const tieneDeQueHablar = (id: string): boolean =>
  !hayFallo() && !sePasaLista() && desdeAqui(PASOS[id]?.filter(estaAqui) ?? []).length > 1;

/**
 * Gives the steps about what the page shows by now; all of them where it shows nothing yet. Who hasn't asked for the tour
 * gets those from where they are.
 */
export function pasosAqui({ id, steps }: Recorrido, seHaPedido: boolean): Paso[] {
  const todos = steps.length ? steps : (PASOS[id] ?? []);
  const presentes = todos.filter(estaAqui);
  const suyos = presentes.length ? presentes : todos;
  const porVer = seHaPedido ? suyos : desdeAqui(suyos);
  return steps.length ? porVer : porVer.map((uno, lugar) => ({ ...uno, title: `${lugar + 1}. ${uno.title}` }));
}

const parte = (clase: string) => capa.querySelector(`.tesmor-tour-${clase}`) as HTMLElement;

const enPixeles = (caja: Partial<Caja>) =>
  Object.fromEntries(Object.entries(caja).map(([medida, valor]) => [medida, `${valor}px`]));

function senalarObjetivo(): void {
  const [foco, tarjeta, flecha] = [parte('spotlight'), parte('card'), parte('arrow')];
  const ventana = { width: innerWidth, height: innerHeight };
  const medidas = { width: tarjeta.offsetWidth, height: tarjeta.offsetHeight };
  const hallado = buscarObjetivo(paso.target);
  if (hallado && hallado !== objetivo) {
    const bloque = porDesplazar(hallado.getBoundingClientRect(), medidas, ventana);
    if (bloque) {
      volver ??= marcarLugar();
      desplazarHasta(hallado, bloque);
    }
  }
  objetivo = hallado;
  const senalado = hallado && loQueSeEnmarca(hallado.getBoundingClientRect(), medidas, ventana);
  foco.classList.toggle('active', senalado !== undefined);
  if (senalado) Object.assign(foco.style, enPixeles(marcoDe(senalado)));
  parte('shield').style.clipPath = senalado ? conHueco(marcoDe(senalado)) : '';
  const {
    top,
    left,
    lado,
    flecha: alLado = 0,
  } = colocarTarjeta(senalado, paso.placement ?? 'bottom', medidas, ventana);
  Object.assign(tarjeta.style, enPixeles({ top, left }));
  flecha.className = `tesmor-tour-arrow ${lado ? `arrow-${lado}` : 'hidden'}`;
  flecha.style.setProperty('--lugar', `${alLado}px`);
}

/** Keeps the frame at its target with every drawing: the page scrolls or turns, and more of it may come. */
function seguir(): void {
  if (!soltar) return;
  senalarObjetivo();
  requestAnimationFrame(seguir);
}

/** Moves the tour by keys, of which nobody else hears. A question of the dialog kit in front of it comes first. */
function atenderTeclas({ next, prev, exit }: Controles) {
  const TECLAS: Record<string, () => void> = { Escape: exit, ArrowRight: next, ArrowLeft: prev };
  return (evento: KeyboardEvent) => {
    const hacer = TECLAS[evento.key];
    if (!hacer || evento.altKey || evento.ctrlKey || evento.metaKey || hayDialogoDelKit()) return;
    evento.preventDefault();
    evento.stopImmediatePropagation();
    hacer();
  };
}

function abrir(controles: Controles): void {
  soltar = new AbortController();
  origen = enfocado();
  document.body.append(capa);
  const alCapturar = { capture: true, signal: soltar.signal };
  addEventListener('keydown', atenderTeclas(controles), alCapturar);
  // What the frame surrounds can be pressed, as the texts say: who does so goes on with that, and stays there.
  const alPulsar = ({ target }: Event) => {
    if (capa.contains(target as Node)) return;
    volver = undefined;
    controles.exit();
  };
  addEventListener('click', alPulsar, alCapturar);
  requestAnimationFrame(seguir);
}

/** Shows a step. The page scrolls to what it is about, unless nobody has pressed anything for it. */
export function dibujarPaso({ steps }: Recorrido, indice: number, controles: Controles, seDesplaza: boolean): void {
  const { next, prev, exit } = controles;
  const esUltimo = indice === steps.length - 1;
  paso = steps[indice] as Paso;
  objetivo = seDesplaza ? undefined : buscarObjetivo(paso.target);
  render(
    html`
      <div class="tesmor-tour-shield"></div>
      <div class="tesmor-tour-spotlight"></div>
      <div class="tesmor-tour-card active" role="dialog" aria-modal="true" aria-labelledby="tour-titulo">
        <header>
          <span class="tesmor-badge is-info">Paso ${indice + 1} de ${steps.length}</span>
          <button type="button" class="tesmor-btn is-quiet is-icon" title="Cerrar recorrido (Esc)" data-close-modal
            @click=${() => exit()}>${icono('close')}</button>
        </header>
        <div aria-live="polite">
          <h2 id="tour-titulo" class="text-lg">${paso.title}</h2>
          <p class="mt-1">${paso.content}</p>
        </div>
        <footer>
          <span class="puntos" aria-hidden="true">${steps.map(
            (_, i) => html`<i class="tesmor-tour-dot ${i === indice ? 'active' : ''}"></i>`,
          )}</span>
          <button type="button" class="tesmor-btn is-quiet" @click=${() => exit()}>Omitir</button>
          <button type="button" class="tesmor-btn" ?hidden=${indice === 0} @click=${prev}>Anterior</button>
          <button type="button" class="siguiente tesmor-btn is-primary ${esUltimo ? 'is-last' : ''}" @click=${next}>
            ${esUltimo ? html`¡Entendido!${icono('check')}` : html`Siguiente${icono('chevron_right')}`}
          </button>
        </footer>
        <span class="tesmor-tour-arrow"></span>
      </div>`,
    capa,
  );
  if (!soltar) abrir(controles);
  senalarObjetivo();
  const { activeElement: actual } = document;
  if (!parte('card').contains(actual) || !seVe(actual)) enfocar(capa.querySelector('.siguiente'));
}

export function ocultar(): void {
  if (!soltar) return;
  soltar.abort();
  soltar = undefined;
  const tieneElFoco = capa.contains(document.activeElement);
  render(nothing, capa);
  capa.remove();
  if (tieneElFoco && origen instanceof HTMLElement) enfocar(origen);
  volver?.();
  volver = undefined;
}
