import { html, type TemplateResult } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import { hiloEnLista } from '../../runtime/conversacion/hilo';
import { campoPorId, porId } from '../../runtime/elementos';
import { coincide } from '../../runtime/formato/busqueda';
import { nombrarGrupo } from '../../runtime/formato/grado';
import { icono } from '../../runtime/icono';
import { cargarEn, recargar, redibujar } from '../../runtime/listas/cargar-en';
import { porPartes } from '../../runtime/listas/por-partes';
import { type Conversacion, claveDe, type Hilo, pedirHilos } from '../comun/datos/mensajes';
import { bandeja, esLaAbierta } from './estado';

const lista = () => porId('lista-hilos');

export const inicialDe = (tutor: string) => tutor.charAt(0).toUpperCase();

const fila = (hilo: Hilo, abrir: (una: Conversacion) => unknown): TemplateResult =>
  hiloEnLista({
    retrato: html`<span class="inicial" aria-hidden="true">${inicialDe(hilo.tutor)}</span>`,
    nombre: hilo.tutor,
    detalle: hilo.alumno + (hilo.grado && ` (${nombrarGrupo(hilo)})`),
    ultimo: `${hilo.esMio ? 'Tú: ' : ''}${hilo.ultimo}`,
    fecha: hilo.fecha,
    sinLeer: hilo.sinLeer,
    abierto: esLaAbierta(hilo),
    abrir: () => abrir(hilo),
  });

const sinHilos = () =>
  vacio({
    icon: icono('forum'),
    title: 'Bandeja sin conversaciones',
    description: 'Haz clic en "+ Nuevo" para iniciar comunicación con un tutor.',
  });

/** Draws the conversations that match the search. */
function dibujar(hilos: Hilo[], abrir: (una: Conversacion) => unknown) {
  bandeja.hilos = hilos;
  if (!hilos.length) return sinHilos();
  const buscado = campoPorId('buscador-hilos').value;
  const quedan = hilos.filter(({ tutor, alumno, control, ultimo }) =>
    coincide(buscado, tutor, alumno, control, ultimo),
  );
  if (!quedan.length)
    return html`<p class="p-4 text-sm text-ink-2" role="status">No se encontraron conversaciones.</p>`;
  return porPartes(quedan, claveDe, (hilo) => fila(hilo, abrir));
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
  cargarEn(lista(), preguntar, (hilos) => dibujar(hilos, abrir), 'tesmor_cached_mensajes_hilos', {
    seGuarda: ({ length }) => length > 0,
  });

export const refrescarHilos = () => recargar(lista());

export const filtrarHilos = () => redibujar(lista());
