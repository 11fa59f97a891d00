import { html, render, type TemplateResult } from 'lit-html';
import { fallo } from '../../../runtime/avisos/fallo';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { campoPorId, porId } from '../../../runtime/elementos';
import { coincide } from '../../../runtime/formato/busqueda';
import { icono } from '../../../runtime/icono';
import type { Institucion } from '../datos/instituciones';
import { dejarLaEscuela } from './dejar-la-escuela';
import { getCurrentTenantId, hayInstitucionGuardada } from './entorno';
import { type InstitucionElegida, leerInstitucion, recordarInstitucion } from './institucion';

/** Texts and rules with which a sign-in page lists the institutions. */
export interface PaginaConSelector {
  cargando: string;
  sinCoincidencias: string;
  logo: string;
  /** Gives the second line of a card. */
  detalle: (institucion: Institucion) => string;
  /** Gives the badge behind the name. */
  marca?: (institucion: Institucion) => string | false | undefined;
  /** The fields in which the search looks. */
  buscaEn: readonly (keyof Institucion)[];
  pedirLista: () => Promise<Institucion[]>;
  /** Reads the chosen institution, where the page has rules of its own. */
  leer?: (institucion: Institucion) => InstitucionElegida;
  alElegir: (elegida: InstitucionElegida) => void;
}

const esDireccion = (logo: unknown): logo is string => /^(https?:\/\/|\/)/i.test(String(logo ?? ''));

/** Takes charge of the page's institution picker. Gives what opens it. */
export function prepararSelector(pagina: PaginaConSelector): () => void {
  const lugar = porId('tenant-list-container');
  const busqueda = campoPorId('tenant-search-input');
  const panel = prepararPanel('tenant-select-modal');
  let instituciones: Institucion[] = [];

  const decir = (texto: string) => html`<p class="py-6 text-center text-ink-2" role="status">${texto}</p>`;

  function elegir(institucion: Institucion): void {
    if (!institucion.id) return;
    const elegida = (pagina.leer ?? leerInstitucion)(institucion);
    if (hayInstitucionGuardada() && elegida.id !== getCurrentTenantId()) dejarLaEscuela();
    recordarInstitucion(elegida);
    panel.cerrar();
    pagina.alElegir(elegida);
  }

  /** Shows the product's logo where a school's fails. Should this one fail too, the card stays without. */
  const mostrarLogoPropio = ({ target }: { target: HTMLImageElement }) => {
    if (target.getAttribute('src') !== pagina.logo) target.src = pagina.logo;
  };

  function tarjeta(institucion: Institucion): TemplateResult {
    const { id, name, logo } = institucion;
    const marca = pagina.marca?.(institucion);
    return html`<li>
      <button
        type="button"
        class="flex w-full items-center gap-3 rounded-control px-2 py-3 text-left hover:bg-sunken"
        @click=${() => elegir(institucion)}
      >
        <img src=${esDireccion(logo) ? logo : pagina.logo} @error=${mostrarLogoPropio} alt=${name || 'Institución'} class="size-11 rounded-control object-contain" />
        <span class="min-w-0 flex-1">
          <strong class="block wrap-anywhere">
            ${name || id || 'Institución'}${marca ? html` <span class="tesmor-badge is-info">${marca}</span>` : ''}
          </strong>
          <span class="text-sm wrap-anywhere text-ink-2">${pagina.detalle(institucion)}</span>
        </span>
        ${icono('chevron_right')}
      </button>
    </li>`;
  }

  function dibujarLista(lista: Institucion[]): void {
    const contenido = lista.length
      ? html`<ul class="divide-y divide-line">${lista.map(tarjeta)}</ul>`
      : decir(pagina.sinCoincidencias);
    render(contenido, lugar);
  }

  const filtrar = () =>
    dibujarLista(instituciones.filter((una) => coincide(busqueda.value, ...pagina.buscaEn.map((dato) => una[dato]))));

  async function cargarLista(): Promise<void> {
    render(decir(pagina.cargando), lugar);
    try {
      instituciones = await pagina.pedirLista();
      filtrar();
    } catch (error) {
      console.error('[TENANTS] No se pudo cargar la lista:', error);
      render(fallo('No se pudieron cargar las instituciones. Revisa tu conexión.', cargarLista), lugar);
    }
  }

  busqueda.addEventListener('input', filtrar);
  return function abrirSelector() {
    busqueda.value = '';
    panel.abrir();
    void cargarLista();
  };
}
