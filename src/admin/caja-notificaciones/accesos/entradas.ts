// The gate's feed: who comes and goes, as it happens.
import { html } from 'lit-html';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { vacio } from '../../../runtime/avisos/vacio';
import { conEspera, mensajeDe } from '../../../runtime/controles';
import { escribir, porId } from '../../../runtime/elementos';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { conMiles } from '../../../runtime/formato/texto';
import { icono } from '../../../runtime/icono';
import { cargarEn, recargar, redibujar } from '../../../runtime/listas/cargar-en';
import { abrirFiltros } from '../../../runtime/listas/filtros';
import { porPartes } from '../../../runtime/listas/por-partes';
import { sinMover } from '../../../runtime/listas/sin-mover';
import { pedirEntradas, pedirEntradasDesde, pedirFaltas } from '../../comun/datos/accesos-en-vivo';
import {
  alPedir,
  claveDe,
  conFaltas,
  conLlegadas,
  conOtra,
  conPrimera,
  desdeCuando,
  diaEscolar,
  hayFaltas,
  hayMas,
  nuevoFeed,
} from './estado';
import { tarjeta } from './tarjeta';

const sinEntradas = () =>
  vacio({
    icon: icono('notifications'),
    title: 'Sin alertas aún',
    description: 'Las alertas aparecerán aquí conforme los alumnos marquen asistencia',
  });

/** Prepares the feed. `seVe` tells whether its tab is open: what nobody sees is not drawn. */
export function prepararEntradas(seVe: () => boolean) {
  const lugar = porId('feed-accesos');
  const filtros = abrirFiltros('filtros-accesos');
  let feed = nuevoFeed(diaEscolar(enLaEscuela()));

  async function pedirPrimera(): Promise<void> {
    feed = alPedir(feed);
    const { pregunta } = feed;
    const estaFiltrada = filtros.hayAlguno();
    const pagina = await pedirEntradas(filtros.valores(), 0);
    feed = conPrimera(feed, pregunta, pagina, estaFiltrada);
  }

  async function ampliar(): Promise<void> {
    const { pregunta, siguiente } = feed;
    try {
      const pagina = await pedirEntradas(filtros.valores(), siguiente);
      feed = conOtra(feed, pregunta, pagina);
      redibujar(lugar);
    } catch (error) {
      mostrarNotificacion(mensajeDe(error), 'error');
    }
  }

  const pie = () => html`
    <footer class="flex flex-wrap items-center justify-between gap-3 border-t border-line p-4">
      <p class="text-sm text-ink-2" role="status">${
        feed.entradas.length
          ? `Mostrando ${conMiles(Math.min(feed.entradas.length, feed.total))} de ${conMiles(feed.total)} alertas`
          : 'No hay alertas que coincidan con los filtros'
      }</p>
      ${
        hayMas(feed)
          ? html`<button type="button" class="tesmor-btn" @click=${({ currentTarget }: Event) => conEspera(currentTarget as HTMLButtonElement, 'Cargando...', ampliar)}>Cargar más...</button>`
          : ''
      }
    </footer>`;

  function dibujar() {
    escribir('total-accesos', conMiles(feed.total));
    const lista = html`<ul class="tesmor-register [--margin:84px]">${porPartes(feed.entradas, claveDe, tarjeta)}</ul>`;
    return html`${feed.entradas.length ? lista : sinEntradas()}${pie()}`;
  }

  function empezar(): Promise<void> {
    filtros.aplicar();
    return cargarEn(lugar, pedirPrimera, dibujar);
  }

  filtros.escuchar({ alPedir: empezar, alCambiar: empezar });

  return {
    /** Loads the feed from its first page on. What is there stays until that comes. */
    cargar: () => (feed.estaLeido ? recargar(lugar) : empezar()),

    /** Asks for what came in since the last time, and who is still missing. Gives whether anything has changed. */
    async seguir(): Promise<boolean> {
      const hoy = diaEscolar(enLaEscuela());
      if (hoy !== feed.dia) feed = nuevoFeed(hoy, feed.pregunta + 1);
      if (seVe() && !feed.estaLeido) {
        await recargar(lugar);
        return true;
      }
      const [llegadas, faltas] = await Promise.all([
        pedirEntradasDesde(desdeCuando(feed)),
        seVe() && hayFaltas(feed) ? pedirFaltas() : undefined,
      ]);
      const { total } = feed;
      if (faltas) feed = conFaltas(feed, faltas);
      const { nuevas, ...alDia } = conLlegadas(feed, llegadas);
      feed = alDia.feed;
      if ((nuevas || faltas) && seVe()) sinMover(lugar, () => redibujar(lugar));
      return nuevas > 0 || feed.total !== total;
    },
  };
}
