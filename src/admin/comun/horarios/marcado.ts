// The markup of both timetables' pages: the clock with what ends next, the adjustment of times, and the list.
import { campo } from '../../../pages/campo';
import { barraDeFiltros, desplegable, masFiltros } from '../../../pages/filtros';
import { html, type Markup } from '../../../pages/html';
import { panelLateral } from '../../../pages/panel';
import { franja } from '../franja';
import { DE_LUNES_A_VIERNES, DIAS, type Dia } from './dias';

const OPCIONES_DE_DIAS = DIAS.map((dia) => [dia, dia] as const);

/** Field where one day is chosen. */
export const campoDia = (id: string, etiqueta: string): Markup =>
  campo({ id, nombre: 'dia', etiqueta, opciones: [['', 'Seleccione día...'], ...OPCIONES_DE_DIAS] });

interface CampoHora {
  ayuda?: string;
  /** Time that stands there from the start. Such a field must not be left empty. */
  valor?: string;
}

/** Field for a time of day, of which `prepararCampoHora` takes charge. */
export const campoHora = (id: string, nombre: string, etiqueta: string, { ayuda, valor }: CampoHora = {}): Markup =>
  campo({
    id,
    nombre,
    etiqueta,
    ayuda,
    ancho: 'medio',
    atributos: html`placeholder="HH:MM" autocomplete="off" inputmode="numeric"${valor && html` value="${valor}" required`}`,
  });

/** Box for one day. Monday to Friday are ticked until somebody says otherwise. */
const casillaDeDia = (id: string) => (dia: Dia) =>
  html`
<label class="tesmor-chip"><input type="checkbox" id="${id}-${dia}" value="${dia}" aria-label="${dia}" aria-describedby="${id}-Lunes-error"${DE_LUNES_A_VIERNES.includes(dia) && html` checked`}>${dia.slice(0, 3)}</label>`;

/** Boxes for the days, with buttons that tick some at once. `prepararDias` takes charge of them. */
export const casillasDeDias = (
  id: string,
  etiqueta: string,
  rapidos: readonly (readonly [texto: string, dias: readonly Dia[]])[],
): Markup => html`
<fieldset id="${id}" class="tesmor-field">
<legend class="mb-2 text-sm font-semibold">${etiqueta}</legend>
<div class="tesmor-chips">${DIAS.map(casillaDeDia(id))}</div>
<div class="flex flex-wrap gap-x-2">${rapidos.map(([texto, dias]) => html`<button type="button" class="tesmor-btn is-quiet" data-dias="${dias.join(' ')}">${texto}</button>`)}</div>
<p id="${id}-Lunes-error" class="error"></p>
</fieldset>`;

/** Panel with all that is known of an entry. `prepararDetalle` takes charge of it. */
export const panelDeDetalle = (id: string, sobre: string, titulo: string, editar: string): Markup =>
  panelLateral({
    id,
    titulo,
    contenido: html`<p class="mb-4 text-sm text-ink-2">${sobre}</p><div id="${id}-datos"></div>`,
    pie: html`
<button type="button" class="tesmor-btn" data-close-modal>Cerrar</button>
<button type="button" id="${id}-ajustar" class="tesmor-btn">Ajustar horario</button>
<button type="button" id="${id}-editar" class="tesmor-btn is-primary">${editar}</button>`,
  });

const reloj = (idProximos: string, titulo: string) => html`
<section class="tesmor-card p-4" aria-labelledby="${idProximos}-titulo">
<p class="narrow:flex narrow:flex-wrap narrow:items-baseline narrow:gap-x-3"><span id="reloj-tiempo-real" class="num block text-3xl leading-tight font-bold narrow:text-xl">--:--:--</span><span id="fecha-tiempo-real" class="text-sm text-ink-2">&nbsp;</span></p>
<h2 id="${idProximos}-titulo" class="mt-3 text-base">${titulo}</h2>
<div id="${idProximos}" class="max-h-80 overflow-y-auto narrow:max-h-44" tabindex="0" data-cargando="Cargando..."></div>
</section>`;

interface PaginaDeHorarios {
  franja: Parameters<typeof franja>[0];
  /** Id and title of the list of what ends next. */
  proximos: readonly [id: string, titulo: string];
  /** Stands below the clock. */
  ajuste: Markup;
  /** Markup above the list. */
  cabeza: Markup;
  /** Name, first choice and catalogue of each filter; that of the days comes by itself. */
  filtros: readonly (readonly [nombre: string, todos: string, catalogo?: string])[];
  /** Puts filters and list into one view, where the page has several. */
  enVista?: (lista: Markup) => Markup;
}

/** Content of either page, below its title. */
export const paginaDeHorarios = ({
  franja: estado,
  proximos,
  ajuste,
  cabeza,
  filtros,
  enVista = (lista) => lista,
}: PaginaDeHorarios): Markup => {
  const [primero, ...otros] = filtros.map(([nombre, todos, catalogo]) =>
    desplegable({ id: `filtro-${nombre}`, nombre, todos, catalogo }),
  );
  return html`
<div class="print:hidden">${franja(estado)}</div>
<div class="horarios"><div>
<section class="tesmor-card is-list" aria-labelledby="horarios-titulo">
${cabeza}
${enVista(html`
${barraDeFiltros('filtros', [
  ...(primero ? [primero] : []),
  masFiltros([...otros, desplegable({ nombre: 'dia', todos: 'Todos los días', opciones: OPCIONES_DE_DIAS })]),
])}
<div id="horarios" class="tesmor-long"></div>`)}
</section>
<div class="grid gap-4 print:hidden">
${reloj(...proximos)}
${ajuste}
</div>
</div></div>`;
};
