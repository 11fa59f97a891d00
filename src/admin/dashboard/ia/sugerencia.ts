import { html, render } from 'lit-html';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { guardarCopia, leerCopia } from '../../../runtime/copias';
import { boton, escribir, mostrar, porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { type Preferencias, pedirSugerencia, type Sugerencia } from '../../comun/datos/tablero';
import { cargarTarjetas } from '../cargadores';
import { alPulsar, estaEnLaLista, showWidgetOnDashboard } from '../edicion/tarjetas';
import { type EntradaDelCatalogo, WIDGET_CATALOG } from '../tablero/catalogo';
import { applyActiveWidgetsToDOM, estaPermitida } from '../tablero/lienzo';
import { currentUserPreferences, saveUserDashboardPreferences } from '../tablero/preferencias';

const LETRERO = 'dashboard-ai-suggestion-banner';

/** For as long as the tab lives. */
const ATENDIDA = 'tesmor_ai_layout_dismissed';

const COPIA = 'tesmor_dash_sugeridas';

let recibidas: string[] | undefined;

/** The cards that were suggested here last; until then, any may be. */
const sugeridas = (): string[] =>
  recibidas ?? leerCopia<string[]>(COPIA)?.datos ?? WIDGET_CATALOG.map(({ key }) => key);

const enCatalogo = (claves: string[]) =>
  claves.flatMap((clave) => WIDGET_CATALOG.filter(({ key }) => key === clave && estaPermitida(key)));

/** Stands above the board, so it comes with it. Without a network there will be no suggestion. */
export function mostrarLetrero(): void {
  const falta = enCatalogo(sugeridas()).some(({ key }) => !estaEnLaLista(key));
  mostrar(falta && navigator.onLine && sessionStorage.getItem(ATENDIDA) !== 'true', LETRERO);
}

function atender() {
  mostrar(false, LETRERO);
  sessionStorage.setItem(ATENDIDA, 'true');
}

type Disposicion = Pick<Preferencias, 'activeWidgets' | 'areas'>;

/** Lays out the whole board as soon as that is saved, and gives how it was. */
async function disponer(cambio: (antes: Preferencias) => Disposicion): Promise<Disposicion> {
  let anterior: Disposicion = currentUserPreferences;
  await saveUserDashboardPreferences((antes) => {
    anterior = antes;
    return cambio(antes);
  });
  applyActiveWidgetsToDOM();
  cargarTarjetas();
  return { activeWidgets: anterior.activeWidgets, areas: anterior.areas };
}

/** Every key goes to the board as it was sent: the role may see more tomorrow. */
async function aplicar({ orden, rol }: Sugerencia) {
  if (!orden.length) return;
  const anterior = await disponer(({ areas }) => ({ activeWidgets: orden, areas: { ...areas, canvas: orden } }));
  atender();
  mostrarNotificacion('Distribución aplicada', 'success', {
    texto: `Tu panel fue organizado según la recomendación de IA para ${rol}.`,
    dura: 10_000,
    alPie: true,
    seCierra: true,
    accion: { texto: 'Deshacer', hacer: () => disponer(() => anterior) },
  });
}

/** The suggested cards, each to be had alone. */
function ofrecerFichas({ orden }: Sugerencia) {
  const tarjetas = enCatalogo(orden);
  const yaEstaban = new Set(tarjetas.filter(({ key }) => estaEnLaLista(key)));
  const anadidas = new Set<EntradaDelCatalogo>();
  const ficha = (una: EntradaDelCatalogo) => {
    if (yaEstaban.has(una))
      return html`<span class="tesmor-badge is-ok" title="Ya se encuentra en tu tablero">${icono('check')}${una.title}</span>`;
    if (anadidas.has(una)) return html`<span class="tesmor-badge is-ok">${icono('check')}Añadida</span>`;
    const anadir = async () => {
      await showWidgetOnDashboard(una.key);
      anadidas.add(una);
      dibujar();
    };
    return html`<button type="button" class="tesmor-chip" title="Añadir tarjeta al panel" @click=${alPulsar(anadir)}>${icono('add')}${una.title}</button>`;
  };
  const dibujar = () => render(tarjetas.map(ficha), porId('ai-interactive-chips'));
  dibujar();
  mostrar(tarjetas.length > 0, 'ai-interactive-chips-wrapper');
}

/**
 * Offers the cards that suit the role, whole or one by one. Without an answer nobody hears of it. `tablero`: the
 * person's board is known, and what they may see there.
 */
export async function cargarSugerenciaIARol(tablero: Promise<unknown>): Promise<void> {
  const respuesta = pedirSugerencia();
  respuesta.catch(() => {}); // it may fail while the board is still awaited
  boton('btn-dismiss-ai-layout').addEventListener('click', atender);
  await tablero;
  mostrarLetrero();
  try {
    const sugerencia = await respuesta;
    escribir('ai-suggestion-title', sugerencia.titulo);
    escribir('ai-suggestion-role-badge', sugerencia.rol);
    escribir('ai-suggestion-reason', sugerencia.motivo);
    mostrar(true, 'ai-suggestion-role-badge');
    ofrecerFichas(sugerencia);
    recibidas = sugerencia.orden;
    guardarCopia(COPIA, recibidas);
    mostrarLetrero();
    for (const id of ['btn-apply-ai-layout', 'btn-empty-apply-ai']) {
      boton(id).disabled = false;
      boton(id).addEventListener(
        'click',
        alPulsar(() => aplicar(sugerencia)),
      );
    }
  } catch (error) {
    console.warn('[DashboardAI] Error cargando sugerencia por rol:', error);
    mostrar(false, LETRERO);
  }
}
