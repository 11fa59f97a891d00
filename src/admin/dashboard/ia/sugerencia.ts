import { html, render } from 'lit-html';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { botonPorId, escribir, mostrar, porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { CLAVE } from '../../../runtime/sesion/claves';
import { guardarLocal, leerLocal } from '../../../runtime/sesion/local';
import { type Preferencias, pedirSugerencia, type Sugerencia } from '../../comun/datos/tablero';
import { cargarTarjetas } from '../cargadores';
import { alPulsar, anadirTarjeta, estaEnLaLista } from '../edicion/tarjetas';
import { CATALOGO, type EntradaDelCatalogo } from '../tablero/catalogo';
import { colocarTarjetas, estaPermitida } from '../tablero/lienzo';
import { cambiarPreferencias, preferencias } from '../tablero/preferencias';

const LETRERO = 'dashboard-ai-suggestion-banner';

/** Mark that the suggestion was dismissed or taken. It lasts as long as the tab. */
const ATENDIDA = 'tesmor_ai_layout_dismissed';

let recibidas: string[] | undefined;

/** Gives the cards that were suggested here last. */
const sugeridas = (): string[] => recibidas ?? leerLocal(CLAVE.tarjetasSugeridas).split(' ');

const enCatalogo = (claves: string[]) =>
  claves.flatMap((buscada) => CATALOGO.filter(({ clave }) => clave === buscada && estaPermitida(clave)));

/** Shows the suggestion's place together with the board, if a card is missing there and there is a network. */
export function mostrarLetrero(): void {
  const falta = enCatalogo(sugeridas()).some(({ clave }) => !estaEnLaLista(clave));
  mostrar(falta && navigator.onLine && sessionStorage.getItem(ATENDIDA) !== 'true', LETRERO);
}

function atender() {
  mostrar(false, LETRERO);
  sessionStorage.setItem(ATENDIDA, 'true');
}

type Disposicion = Pick<Preferencias, 'activeWidgets' | 'areas'>;

/** Lays out the whole board as soon as that is saved, and gives how it was. */
async function disponer(cambio: (antes: Preferencias) => Disposicion): Promise<Disposicion> {
  let anterior: Disposicion = preferencias;
  await cambiarPreferencias((antes) => {
    anterior = antes;
    return cambio(antes);
  });
  colocarTarjetas();
  cargarTarjetas();
  return { activeWidgets: anterior.activeWidgets, areas: anterior.areas };
}

/** Lays out the board as suggested. Cards that the role may not see are kept in it: tomorrow it may. */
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

/** Offers the suggested cards one by one. */
function ofrecerFichas({ orden }: Sugerencia) {
  const tarjetas = enCatalogo(orden);
  const yaEstaban = new Set(tarjetas.filter(({ clave }) => estaEnLaLista(clave)));
  const anadidas = new Set<EntradaDelCatalogo>();
  const ficha = (una: EntradaDelCatalogo) => {
    if (yaEstaban.has(una))
      return html`<span class="tesmor-badge" title="Ya se encuentra en tu tablero">${icono('check')}${una.titulo}</span>`;
    if (anadidas.has(una)) return html`<span class="tesmor-badge is-ok">${icono('check')}Añadida</span>`;
    const anadir = async () => {
      await anadirTarjeta(una.clave);
      anadidas.add(una);
      dibujar();
    };
    return html`<button type="button" class="tesmor-chip" title="Añadir tarjeta al panel" @click=${alPulsar(anadir)}>${icono('add')}${una.titulo}</button>`;
  };
  const dibujar = () => render(tarjetas.map(ficha), porId('ai-interactive-chips'));
  dibujar();
  mostrar(tarjetas.length > 0, 'ai-interactive-chips-wrapper');
}

/**
 * Offers the cards that suit the role, whole or one by one. Without an answer nobody hears of it. `tablero` ends when
 * the person's board is known, and what they may see there.
 */
export async function cargarSugerenciaIARol(tablero: Promise<unknown>): Promise<void> {
  const respuesta = pedirSugerencia();
  respuesta.catch(() => {}); // it may fail while the board is still awaited
  botonPorId('btn-dismiss-ai-layout').addEventListener('click', atender);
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
    guardarLocal(CLAVE.tarjetasSugeridas, recibidas.join(' '));
    mostrarLetrero();
    for (const id of ['btn-apply-ai-layout', 'btn-empty-apply-ai']) {
      botonPorId(id).disabled = false;
      botonPorId(id).addEventListener(
        'click',
        alPulsar(() => aplicar(sugerencia)),
      );
    }
  } catch (error) {
    console.warn('[DashboardAI] Error cargando sugerencia por rol:', error);
    mostrar(false, LETRERO);
  }
}
