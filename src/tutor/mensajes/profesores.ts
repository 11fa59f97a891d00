import { html, type TemplateResult } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import { hiloEnLista } from '../../runtime/conversacion/hilo';
import { campoPorId, porId } from '../../runtime/elementos';
import { coincide } from '../../runtime/formato/busqueda';
import { icono } from '../../runtime/icono';
import { cargarEn, recargar, redibujar } from '../../runtime/listas/cargar-en';
import { type Contacto, pedirContactos } from '../comun/datos/mensajes';
import { conocerHijo, copiaDelHijo, delHijo, idDelHijo } from '../comun/hijo';
import { retrato } from '../comun/retrato';
import { bandeja, esElAbierto, ocupacionDe } from './estado';

type Abrir = (profesor: Contacto) => unknown;

const lista = () => porId('lista-hilos');

const SIN_LISTA = 'Error al cargar profesores y mensajes.';

/** Asks for the teachers of the page's child. Where nobody has chosen one, it is the first of the list. */
async function preguntar(): Promise<Contacto[]> {
  if (!idDelHijo()) await conocerHijo();
  const contactos = await delHijo(pedirContactos(idDelHijo()));
  if (!idDelHijo()) throw new Error(SIN_LISTA);
  return contactos;
}

const fila = (profesor: Contacto, abrir: Abrir): TemplateResult => html`
  <div data-profesor-id=${profesor.id}>${hiloEnLista({
    retrato: retrato(profesor),
    nombre: profesor.nombre,
    detalle: ocupacionDe(profesor),
    ultimo: profesor.ultimo || 'Sin mensajes aún — Haz clic para iniciar',
    fecha: profesor.fecha,
    sinLeer: profesor.sinLeer,
    abierto: esElAbierto(profesor),
    abrir: () => abrir(profesor),
  })}</div>`;

function renderListaHilos(profesores: Contacto[], abrir: Abrir) {
  if (!profesores.length)
    return vacio({
      icon: icono('school'),
      title: 'Sin profesores',
      description: 'No hay profesores disponibles para contactar. Acude a Servicios Escolares.',
    });
  const buscado = campoPorId('input-buscar-profesor').value;
  const quedan = profesores.filter(({ nombre, materias, ultimo }) => coincide(buscado, nombre, materias, ultimo));
  return quedan.length
    ? quedan.map((profesor) => fila(profesor, abrir))
    : html`<p class="p-4 text-sm text-ink-2" role="status">Ningún profesor coincide con “${buscado}”.</p>`;
}

/** Loads the teachers and draws them. `alConocer` follows whenever there is a new list. */
export const cargarHilosYProfesores = (abrir: Abrir, alConocer: () => unknown): Promise<void> =>
  cargarEn(
    lista(),
    preguntar,
    (contactos) => {
      if (bandeja.contactos !== contactos) {
        bandeja.contactos = contactos;
        alConocer();
      }
      return renderListaHilos(contactos, abrir);
    },
    () => copiaDelHijo('cached_hilos'),
    { sinRed: { conCopia: 'Modo offline • Contactos en caché.', sinCopia: SIN_LISTA } },
  );

export const refrescarHilos = (): Promise<void> => recargar(lista());

export const filtrarHilos = (): void => redibujar(lista());
