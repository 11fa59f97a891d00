// The list of what ends next today: classes, or the groups' school day.
import { html, type TemplateResult } from 'lit-html';
import { comoMuchoCada } from '../../../runtime/como-mucho-cada';
import { porId } from '../../../runtime/elementos';
import { escucharEventos } from '../../../runtime/eventos';
import { cargarEn, recargar } from '../../../runtime/listas/cargar-en';
import { seguirReloj } from '../../../runtime/reloj-pagina';
import type { Proximo } from '../datos/horarios';

interface Palabras {
  /** "Finalizada:" */
  termino: string;
  /** "Terminó hace" */
  hace: string;
  /** "Terminando ahora" */
  ahora: string;
  /** Said where there is nothing today. */
  nada: string;
}

/** Minutes for which something that has ended is still news. */
const RECIENTE = 30;

/** Says how a class or a school day stands, with the colour that goes with it. */
export function situacionDe({ estado, minutos = 0 }: Proximo, { termino }: Palabras): [nombre: string, tono: string] {
  if (estado === 'En Curso') return ['En curso:', 'text-ok-ink'];
  if (estado === 'Pendiente') return ['Esperando:', 'text-action-ink'];
  if (!/^Finalizad[ao]$/.test(estado)) return ['?', 'text-ink-2'];
  return minutos < 0 && minutos >= -RECIENTE ? [termino, 'text-warn-ink'] : ['○', 'text-ink-2'];
}

export function tiempoRestante({ minutos, restante }: Proximo, { hace, ahora }: Palabras): string {
  if (restante) return restante;
  if (minutos === undefined) return 'N/A';
  if (minutos >= 60) return `${Math.floor(minutos / 60)}h ${minutos % 60}m`;
  if (minutos > 0) return `${minutos} min`;
  return minutos < 0 ? `${hace} ${-minutos} min` : ahora;
}

interface Opciones<Uno extends Proximo> {
  palabras: Palabras;
  pedir: () => Promise<Uno[]>;
  nombre: (uno: Uno) => string;
  /** Line below the name. */
  detalle: (uno: Uno) => TemplateResult;
}

/** Longest list that is shown: nobody waits for more. */
const CABEN = 10;

/** Fills the list below the clock, and keeps it up to date. */
export function prepararProximos<Uno extends Proximo>(id: string, opciones: Opciones<Uno>): void {
  const { palabras, pedir, nombre, detalle } = opciones;
  const lugar = porId(id);
  const tarjeta = (uno: Uno) => {
    const [situacion, tono] = situacionDe(uno, palabras);
    return html`
      <li class="flex items-baseline justify-between gap-3 py-2">
        <div class="min-w-0 wrap-anywhere"><p><b class=${tono}>${situacion}</b> ${nombre(uno)}</p>${detalle(uno)}</div>
        <b class="num flex-none max-w-1/3">${tiempoRestante(uno, palabras)}</b>
      </li>`;
  };
  const dibujar = (todos: Uno[]) =>
    todos.length
      ? html`<ul class="divide-y divide-line text-sm">${todos.slice(0, CABEN).map(tarjeta)}</ul>`
      : html`<p class="py-2 text-sm text-ink-2">${palabras.nada}</p>`;
  const refrescar = () => recargar(lugar);
  const preguntar = () =>
    pedir().catch((error) => {
      throw new Error('Error al cargar datos', { cause: error });
    });
  void cargarEn(lugar, preguntar, dibujar);
  seguirReloj(refrescar);
  const seguir = comoMuchoCada(refrescar);
  escucharEventos({ clases_updated: seguir, refresh_dashboard: seguir });
}
