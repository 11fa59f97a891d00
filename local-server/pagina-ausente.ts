import type { FastifyRequest } from 'fastify';
import { html } from '../src/pages/html';
import { documento } from './documento';

const ESTILO = html`<style>
  .tesmor-card { max-width: 30rem; margin: 12vh auto 0; }
  code { overflow-wrap: anywhere; }
</style>`;

/** Whoever came by a link of this site goes back to where it stands. */
function regreso({ headers, host }: FastifyRequest): string {
  const anterior = headers.referer?.split(host)[1];
  return anterior?.startsWith('/') ? anterior : '/';
}

/** What a menu entry gives while nobody has built its page. */
export const paginaAusente = (peticion: FastifyRequest, camino: string): string =>
  documento({
    lang: 'es-MX',
    titulo: 'Tesmor - Página por construir',
    head: ESTILO,
    contenido: html`
<section class="tesmor-card tesmor-empty">
<h2>Esta página todavía no existe</h2>
<p><code>${camino}</code> está por construirse.</p>
<a class="tesmor-btn is-primary" href="${regreso(peticion)}">Volver</a>
</section>`,
  });
