import { html, render } from 'lit-html';
import { cargando } from '../../runtime/avisos/carga';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { vacio } from '../../runtime/avisos/vacio';
import { mensajeDe } from '../../runtime/controles';
import { guardarCopia, mostrarCopia } from '../../runtime/copias';
import { mostrar, porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { pedirSesion, type Sesion } from '../comun/datos/reportes';
import { AL_INICIO } from '../comun/direcciones';
import { dibujar } from './dibujo';

let abierta: Sesion | undefined;

export const sesionAbierta = (): Sesion | undefined => abierta;

function mostrarSesion(sesion: Sesion) {
  dibujar(sesion);
  abierta = sesion;
  mostrar(false, 'loading-container');
  mostrar(true, 'tabla-container');
}

/** Gives the reason with the HTTP status, which a teacher can pass on to whoever sent a wrong link. */
function motivoDe(error: unknown): string {
  const mensaje = mensajeDe(error);
  return error instanceof PeticionRechazada && error.estado >= 400 ? `HTTP ${error.estado}. ${mensaje}` : mensaje;
}

const sinReporte = (error: unknown) =>
  vacio({
    icon: icono('warning'),
    title: 'Error al cargar el reporte',
    description: motivoDe(error),
    acciones: html`<a class="tesmor-btn" href=${AL_INICIO.href}>Volver al dashboard</a>`,
  });

async function cargarReporte(idClase: string): Promise<void> {
  const clave = `tesmor_cached_reporte_clase_${idClase}`;
  render(cargando(5), porId('loading-container'));
  try {
    const sesion = await pedirSesion(idClase);
    mostrarSesion(sesion);
    guardarCopia(clave, sesion);
  } catch (error) {
    console.warn('[Reporte] Sin datos del servidor:', error);
    if (mostrarCopia<Sesion>(clave, ({ datos }) => mostrarSesion(datos)))
      mostrarNotificacion('Reporte cargado desde almacenamiento local', 'info', { texto: motivoDe(error) });
    else render(sinReporte(error), porId('loading-container'));
  }
}

/** Shows the report of the class that the page's address names. Without one it leads back to the home. */
export async function inicializar(): Promise<void> {
  const idClase = new URLSearchParams(location.search).get('idClase')?.trim();
  if (idClase) return cargarReporte(idClase);
  await abrirDialogo({
    icono: 'warning',
    titulo: 'Clase no especificada',
    texto: 'No se especificó una clase para el reporte. Redirigiendo al panel docente...',
    confirmar: 'Entendido',
    sigueEnOtroSitio: true,
  });
  location.href = AL_INICIO.href;
}
