import { html } from 'lit-html';
import { vacio } from '../../../runtime/avisos/vacio';
import { escribir, porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { cargarEn, redibujar } from '../../../runtime/listas/cargar-en';
import { paginas } from '../../../runtime/listas/paginas';
import { porPartes } from '../../../runtime/listas/por-partes';
import { porClave } from '../../../runtime/orden';
import { sinClasesPor } from '../../comun/ciclos';
import { pedirClasesEnCurso } from '../../comun/datos/asistencia-clases';
import { faltaCrear, type PorCrear } from '../../comun/por-crear';
import { anotarActualizacion } from '../recarga';
import { type Categoria, type ClaseClasificada, clasificar } from './clasificar';
import { tarjeta } from './tarjeta';

const LUGAR = 'clases-grid';

const CHIPS: [filtro: 'todas' | Categoria, texto: string][] = [
  ['todas', 'Todas'],
  ['en-curso', 'En curso'],
  ['por-iniciar', 'Por iniciar'],
  ['finalizada', 'Finalizadas'],
];

type Filtro = (typeof CHIPS)[number][0];

/** Chip that somebody has chosen. It holds when the classes come anew. */
let elegido: Filtro | undefined;
let pagina = 1;

/** Gives a chip's classes in the server's order; of those that are over, the latest first. */
function deFiltro(clases: ClaseClasificada[], filtro: Filtro): ClaseClasificada[] {
  if (filtro === 'todas') return clases;
  const suyas = clases.filter(({ categoria }) => categoria === filtro);
  return filtro === 'finalizada' ? suyas.sort((una, otra) => porClave(otra.horaFin, una.horaFin)) : suyas;
}

/** Gives the chip to show: the chosen one, else the classes that are on now, else those to come. */
const filtroPara = (clases: ClaseClasificada[]): Filtro =>
  elegido ?? (['en-curso', 'por-iniciar'] as const).find((uno) => deFiltro(clases, uno).length) ?? 'todas';

function elegir(filtro: Filtro) {
  elegido = filtro;
  pasarA(1);
}

function pasarA(otra: number) {
  pagina = otra;
  redibujar(porId(LUGAR));
}

const chips = (clases: ClaseClasificada[], actual: Filtro) => html`
  <div id="filtro-clases-tabs" class="tesmor-chips" role="group" aria-label="Clases que se muestran">
    ${CHIPS.map(
      ([filtro, texto]) => html`
        <button type="button" class="tesmor-chip" data-filter=${filtro} aria-pressed=${filtro === actual} @click=${() => elegir(filtro)}>
          <span>${texto} (<span id="count-${filtro}">${deFiltro(clases, filtro).length}</span>)</span>
        </button>`,
    )}
  </div>`;

/** Classes on a page. They are few, as log and actions stand below. */
const POR_PAGINA = 6;

/** Cards that a phone's screen holds. */
const CABEN = 2;

const claveDe = ({ grupo, horario, nombreMateria }: ClaseClasificada) => `${grupo} ${horario} ${nombreMateria}`;

function lista(clases: ClaseClasificada[]) {
  const total = clases.length;
  if (!total) return html`<p class="p-4 text-center text-ink-2">Ninguna clase está así en este momento</p>`;
  pagina = Math.min(pagina, Math.ceil(total / POR_PAGINA));
  const primera = (pagina - 1) * POR_PAGINA;
  return html`
    <div class="clases">${porPartes(clases.slice(primera, primera + POR_PAGINA), claveDe, tarjeta, CABEN)}</div>
    ${paginas({ pagina, porPagina: POR_PAGINA, total, cosas: 'clases', alCambiar: pasarA })}`;
}

const ninguna = (porque?: PorCrear) =>
  vacio({
    icon: icono('schedule'),
    title: 'No hay clases registradas en este momento',
    description: porque
      ? faltaCrear(porque)
      : 'Las clases aparecerán cuando los docentes inicien su sesión de pase de lista o según el horario lectivo',
  });

function dibujar({ resumen, clases: recibidas, porque }: Awaited<ReturnType<typeof preguntar>>) {
  const clases = recibidas.map((clase) => clasificar(clase));
  const { totalClasesActivas, totalEstudiantesPresentes, porcentajeAsistenciaGlobal } = resumen;
  escribir('total-clases-activas', totalClasesActivas);
  escribir('total-estudiantes-presentes', totalEstudiantesPresentes);
  escribir('porcentaje-asistencia-global', `${porcentajeAsistenciaGlobal}%`);
  porId('cumplimiento').style.setProperty('--lleno', String(porcentajeAsistenciaGlobal));
  escribir('badge-total-clases-header', `${deFiltro(clases, 'en-curso').length} en curso · ${clases.length} totales`);
  const filtro = filtroPara(clases);
  return [chips(clases, filtro), clases.length ? lista(deFiltro(clases, filtro)) : ninguna(porque)];
}

async function preguntar() {
  const recibido = await pedirClasesEnCurso();
  anotarActualizacion();
  return { ...recibido, porque: recibido.clases.length ? undefined : await sinClasesPor() };
}

/** Loads the day's classes, and the key figures that come with them. */
export const cargarClases = () => cargarEn(porId(LUGAR), preguntar, dibujar);
