import { html, nothing, type TemplateResult } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { barra } from '../../runtime/barra';
import { mensajeDe } from '../../runtime/controles';
import { porId } from '../../runtime/elementos';
import { redibujar } from '../../runtime/listas/cargar-en';
import { dejarAsentar } from '../../runtime/listas/mano';
import { desplazarHasta } from '../../runtime/movimiento';
import { alPrimerClic, DOBLE_MS } from '../../runtime/segundo-clic';
import { enviarRespuestas, type Pregunta, type Seccion } from '../comun/datos/encuesta';
import { perfilGuardado } from '../comun/datos/perfil';
import { guardarAvance, leerAvance } from './borrador';
import { cuentaDePreguntas, paraEnviar, primeraAbierta, responder } from './estado';
import { preguntarSiOmite } from './omitir';
import { tarjetaDePregunta } from './preguntas';

const avance = (paso: number, total: number) => {
  const porcentaje = Math.round(((paso + 1) / total) * 100);
  return html`
    <div class="mb-4">
      <p class="mb-2 flex justify-between text-sm font-semibold">
        <span>Sección ${paso + 1} de ${total}</span><span>${porcentaje}%</span>
      </p>
      ${barra(porcentaje, 'text-action')}
    </div>`;
};

/** Says whose survey it is: brothers and classes share devices, where the one before may still be signed in. */
const deQuienEs = (nombre?: string) =>
  nombre
    ? html`<p class="mb-4 text-sm">Responde <strong class="wrap-anywhere">${nombre}</strong>. ¿No eres tú? Cierra la sesión arriba a la derecha y entra con tu cuenta.</p>`
    : nothing;

const cabezaDeSeccion = ({ titulo, descripcion, color }: Seccion) => html`
  <header
    style=${color ? `--seccion:${color}` : nothing}
    class="mb-4 rounded-card bg-[color-mix(in_srgb,var(--color-surface),var(--seccion,var(--mod-color))_10%)] p-4 sm:p-5"
  >
    <h2 id="titulo-seccion" tabindex="-1" class="text-xl font-bold wrap-anywhere text-[color-mix(in_srgb,var(--color-ink)_45%,var(--seccion,var(--mod-color)))]">${titulo}</h2>
    <p class="text-sm wrap-anywhere">${descripcion}</p>
  </header>`;

/** Leads through the school's questions, a section at a time. Gives the function that draws the open one. */
export function prepararAsistente(secciones: Seccion[], alAceptarse: () => void): () => TemplateResult {
  let { paso, respuestas } = leerAvance(secciones);
  let enviando = false;
  const dibujar = () => redibujar(porId('encuesta'));

  const abrir = (destino: number, id = 'titulo-seccion') => {
    paso = destino;
    guardarAvance({ paso, respuestas });
    dibujar();
    dejarAsentar(porId('preguntas'), DOBLE_MS); // one stands where "Siguiente" did, which many press twice
    porId(id).focus({ preventScroll: true });
    desplazarHasta(id === 'titulo-seccion' ? document.body : porId(id));
  };

  async function pedirLasQueFaltan(minimo: number, total: number): Promise<void> {
    await abrirDialogo({
      icono: 'info',
      titulo: 'Faltan respuestas',
      texto: `Por favor responde al menos ${minimo} de ${total} preguntas antes de enviar.`,
      sigueEnOtroSitio: true,
    });
    const abierta = primeraAbierta(secciones, respuestas);
    if (abierta) abrir(abierta.paso, `pregunta-${abierta.id}`);
  }

  async function enviar(): Promise<void> {
    const contestadas = paraEnviar(secciones, respuestas);
    const { minimo, total } = cuentaDePreguntas(secciones);
    if (contestadas.length < minimo) return pedirLasQueFaltan(minimo, total);
    enviando = true;
    dibujar();
    try {
      await enviarRespuestas(contestadas);
      alAceptarse();
    } catch (error) {
      enviando = false;
      dibujar();
      const titulo = mensajeDe(error, 'Error al enviar la encuesta.');
      await abrirDialogo({ icono: 'error', titulo, texto: 'Tus respuestas siguen aquí.' });
    }
  }

  /** Opens one section a press: a double click would pass over one unseen. */
  const irA = (destino: number) => alPrimerClic(() => abrir(destino));

  const botones = () => html`
    <nav class="mt-6 flex flex-wrap items-center justify-between gap-2" aria-label="Secciones de la encuesta">
      <button type="button" class="tesmor-btn" ?disabled=${paso === 0 || enviando} @click=${irA(paso - 1)}>← Anterior</button>
      <button type="button" class="tesmor-btn is-quiet narrow:order-last narrow:w-full" ?disabled=${enviando} @click=${preguntarSiOmite}>Responder después</button>
      ${
        paso < secciones.length - 1
          ? html`<button type="button" class="tesmor-btn is-primary" @click=${irA(paso + 1)}>Siguiente →</button>`
          : html`<button type="button" class="tesmor-btn is-primary" ?disabled=${enviando} @click=${enviar}>${enviando ? 'Enviando...' : 'Enviar encuesta'}</button>`
      }
    </nav>`;

  const tarjeta = (pregunta: Pregunta) =>
    tarjetaDePregunta({
      pregunta,
      elegidas: respuestas[pregunta.id] ?? [],
      alResponder(valor) {
        respuestas = responder(respuestas, pregunta, valor);
        guardarAvance({ paso, respuestas });
        dibujar();
      },
    });

  return () => {
    const seccion = secciones[paso] as Seccion;
    return html`
      ${deQuienEs(perfilGuardado()?.nombre)}
      ${avance(paso, secciones.length)}
      ${cabezaDeSeccion(seccion)}
      <div id="preguntas" class="grid gap-4" ?inert=${enviando}>${repeat(seccion.preguntas, ({ id }) => id, tarjeta)}</div>
      ${botones()}`;
  };
}
