import { html, type TemplateResult } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import { campo, porId } from '../../runtime/elementos';
import { coincide } from '../../runtime/formato/busqueda';
import { formatearDiaYHora } from '../../runtime/formato/fecha';
import { icono } from '../../runtime/icono';
import { cargarEn, recargar, redibujar } from '../../runtime/listas/cargar-en';
import { type Conversacion, type Hilo, pedirHilos } from '../comun/datos/mensajes';
import { bandeja, esLaAbierta } from './estado';

const lista = () => porId('lista-hilos');

export const inicialDe = (tutor: string) => tutor.charAt(0).toUpperCase();

/** So much of a message tells what it is about. */
const CABEN = 60;

const comienzo = (texto: string) => (texto.length > CABEN ? `${texto.slice(0, CABEN).trimEnd()}…` : texto);

function fila(hilo: Hilo, abrir: (una: Conversacion) => unknown): TemplateResult {
  const { tutor, alumno, grado, grupo, ultimo, esMio, fecha, sinLeer } = hilo;
  return html`
    <button type="button" class="hilo ${sinLeer ? 'is-nuevo' : ''}" aria-current=${esLaAbierta(hilo)} @click=${() => abrir(hilo)}>
      <span class="inicial" aria-hidden="true">${inicialDe(tutor)}</span>
      <span class="min-w-0">
        <span class="flex items-baseline justify-between gap-2"><span class="quien">${tutor}</span><time>${formatearDiaYHora(fecha)}</time></span>
        <span class="block text-xs wrap-anywhere">${alumno}${grado && ` (${[grado, grupo].join(' ').trim()})`}</span>
        <span class="flex items-center gap-2"><span class="ultimo">${esMio ? 'Tú: ' : ''}${comienzo(ultimo)}</span>${
          sinLeer ? html`<span class="cuenta">${sinLeer}<span class="sr-only"> sin leer</span></span>` : ''
        }</span>
      </span>
    </button>`;
}

const sinHilos = () =>
  vacio({
    icon: icono('forum'),
    title: 'Bandeja sin conversaciones',
    description: 'Haz clic en "+ Nuevo" para iniciar comunicación con un tutor.',
  });

/** The conversations that the search leaves, whenever they are drawn. */
function dibujar(hilos: Hilo[], abrir: (una: Conversacion) => unknown) {
  bandeja.hilos = hilos;
  if (!hilos.length) return sinHilos();
  const buscado = campo('buscador-hilos').value;
  const quedan = hilos.filter(({ tutor, alumno, control, ultimo }) =>
    coincide(buscado, tutor, alumno, control, ultimo),
  );
  if (!quedan.length)
    return html`<p class="p-4 text-sm text-ink-2" role="status">No se encontraron conversaciones.</p>`;
  return quedan.map((hilo) => fila(hilo, abrir));
}

async function preguntar(): Promise<Hilo[]> {
  try {
    return await pedirHilos();
  } catch (error) {
    console.debug('[profesor-mensajes] Hilos sin respuesta:', error);
    throw new Error('Error al cargar conversaciones. Intenta recargar la página.');
  }
}

export const cargarHilos = (abrir: (una: Conversacion) => unknown): Promise<void> =>
  cargarEn(
    lista(),
    preguntar,
    (hilos) => dibujar(hilos, abrir),
    'tesmor_cached_mensajes_hilos',
    ({ length }) => length > 0,
  );

export const refrescarHilos = () => recargar(lista());

export const filtrarHilos = () => redibujar(lista());
