// Finds out where addresses in an assistant's answers lead: to a page of ours, to a file that it has made, or outside.
import { html, type TemplateResult } from 'lit-html';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { conEspera, mensajeDe } from '../../runtime/controles';
import { descargarArchivo, esArchivoDelAsistente } from '../../runtime/datos/asistente';
import { enlaceSeguro, esDelSitio } from '../../runtime/direcciones/enlace';

export interface Enlace {
  direccion: string;
  destino: 'pagina' | 'archivo' | 'fuera';
}

/** Reads an address; gives nothing where a link would open no page: `javascript:` and the like. */
export function leerEnlace(escrita: string): Enlace | undefined {
  const segura = enlaceSeguro(escrita.trim());
  if (!segura) return undefined;
  const url = new URL(segura);
  if (!esDelSitio(url)) return { direccion: segura, destino: 'fuera' };
  const direccion = url.pathname + url.search + url.hash;
  return { direccion, destino: esArchivoDelAsistente(url) ? 'archivo' : 'pagina' };
}

const bajar = (direccion: string) => (evento: Event) =>
  conEspera(evento.currentTarget as HTMLButtonElement, 'Descargando…', () =>
    descargarArchivo(direccion).catch((error) => mostrarNotificacion(mensajeDe(error), 'error')),
  );

/** A link, or the button that fetches a file. `clase` is the look of links to our own pages. */
export function enlace({ direccion, destino }: Enlace, rotulo: unknown, clase = 'tesmor-link'): TemplateResult {
  if (destino === 'archivo')
    return html`<button type="button" class="tesmor-btn" @click=${bajar(direccion)}>${rotulo}</button>`;
  if (destino === 'fuera')
    return html`<a class="tesmor-link" href=${direccion} target="_blank" rel="noopener noreferrer">${rotulo} ↗</a>`;
  return html`<a class=${clase} href=${direccion}>${rotulo}</a>`;
}
