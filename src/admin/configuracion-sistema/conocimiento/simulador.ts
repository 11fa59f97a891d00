import { html, render } from 'lit-html';
import { alEnviar, mostrarFallo } from '../../../runtime/controles';
import { campoPorId, porId } from '../../../runtime/elementos';
import { cargarEn } from '../../../runtime/listas/cargar-en';
import { probarBusqueda } from '../../comun/datos/conocimiento';

type Fragmentos = Awaited<ReturnType<typeof probarBusqueda>>;

const hallados = (fragmentos: Fragmentos) =>
  fragmentos.length
    ? html`<ul class="divide-y divide-line">${fragmentos.map(
        ({ titulo, relevancia, contenido }) => html`
          <li class="py-3">
            <p class="flex justify-between gap-3 text-sm">
              <strong class="wrap-anywhere">${titulo}</strong><span class="num">${Math.round(relevancia * 100)}%</span>
            </p>
            <p class="mt-1 text-sm wrap-anywhere">“${contenido}”</p>
          </li>`,
      )}</ul>`
    : html`<p class="tesmor-notice is-mute">No se encontraron fragmentos relevantes. Prueba subiendo más documentos o ajusta tu consulta.</p>`;

/** Shows what the assistant would find for a question. */
export function prepararSimulador(): void {
  const pregunta = campoPorId('simulador-pregunta');
  render(html`<p class="text-sm text-ink-2">Escribe una pregunta para probar el RAG.</p>`, porId('fragmentos'));
  alEnviar('simulador', () => {
    const query = pregunta.value.trim();
    mostrarFallo('simulador-falta', query ? '' : 'Escribe una pregunta para probar el buscador.', pregunta);
    if (query) void cargarEn(porId('fragmentos'), () => probarBusqueda(query), hallados);
  });
}
