import { html } from 'lit-html';
import { vacio } from '../../../runtime/avisos/vacio';
import { escribir, porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { cargarEn, redibujar } from '../../../runtime/listas/cargar-en';
import { porPartes } from '../../../runtime/listas/por-partes';
import { pedirClasesEnCurso } from '../../comun/datos/asistencia-clases';
import { type ClaseClasificada, clasificar, type FilterCategory } from './clasificar';
import { tarjeta } from './tarjeta';

const LUGAR = 'clases-grid';

const CHIPS: [filtro: 'todas' | FilterCategory, texto: string][] = [
  ['todas', 'Todas'],
  ['en-curso', 'En curso'],
  ['por-iniciar', 'Por iniciar'],
  ['finalizada', 'Finalizadas'],
];

/** Which chip is chosen. It holds when the classes come anew. */
let elegido: (typeof CHIPS)[number][0] = 'todas';

const deFiltro = (clases: ClaseClasificada[], filtro: typeof elegido) =>
  filtro === 'todas' ? clases : clases.filter(({ filterCategory }) => filterCategory === filtro);

/** Phones show the first ones until somebody asks for the rest. */
let completa = false;

function elegir(filtro: typeof elegido) {
  elegido = filtro;
  completa = false;
  redibujar(porId(LUGAR));
}

const chips = (clases: ClaseClasificada[]) => html`
  <div id="filtro-clases-tabs" class="tesmor-chips" role="group" aria-label="Clases que se muestran">
    ${CHIPS.map(
      ([filtro, texto]) => html`
        <button type="button" class="tesmor-chip" data-filter=${filtro} aria-pressed=${filtro === elegido} @click=${() => elegir(filtro)}>
          <span>${texto} (<span id="count-${filtro}">${deFiltro(clases, filtro).length}</span>)</span>
        </button>`,
    )}
  </div>`;

function completar() {
  completa = true;
  redibujar(porId(LUGAR));
}

/** More than a screen holds. */
const CABEN = 10;

const cual = ({ grupo, horario, nombreMateria }: ClaseClasificada) => [grupo, horario, nombreMateria].join();

const lista = (clases: ClaseClasificada[]) => html`
  ${clases.length ? '' : html`<p class="p-4 text-center text-ink-2">Ninguna clase está así en este momento</p>`}
  <div class="clases ${completa ? '' : 'is-short'}">${porPartes(clases, cual, tarjeta, CABEN)}</div>
  <button type="button" class="tesmor-btn" @click=${completar}>Mostrar las ${clases.length} clases</button>`;

const NINGUNA = vacio({
  icon: icono('schedule'),
  title: 'No hay clases registradas en este momento',
  description:
    'Las clases aparecerán cuando los docentes inicien su sesión de pase de lista o según el horario lectivo',
});

function dibujar({ resumen, clases: recibidas }: Awaited<ReturnType<typeof pedirClasesEnCurso>>) {
  const clases = recibidas.map((clase) => clasificar(clase));
  const { totalClasesActivas, totalEstudiantesPresentes, porcentajeAsistenciaGlobal } = resumen;
  escribir('total-clases-activas', totalClasesActivas);
  escribir('total-estudiantes-presentes', totalEstudiantesPresentes);
  escribir('porcentaje-asistencia-global', `${porcentajeAsistenciaGlobal}%`);
  porId('cumplimiento').style.setProperty('--lleno', String(porcentajeAsistenciaGlobal));
  escribir('badge-total-clases-header', `${deFiltro(clases, 'en-curso').length} en curso · ${clases.length} totales`);
  return [chips(clases), clases.length ? lista(deFiltro(clases, elegido)) : NINGUNA];
}

/** The day's classes, and the key figures that come with them. */
export const cargarClases = () => cargarEn(porId(LUGAR), pedirClasesEnCurso, dibujar);
