import { html, nothing, render } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { porId } from '../../../runtime/elementos';
import type { EstadoAsistencia } from '../../../runtime/tipos/asistencia';
import type { Alumno } from '../../comun/datos/alumnos';
import { accesoDe, entroAlPlantel, estadoDe, salidaAntesDelFin, sePuedeMarcar } from '../estado';
import { sinResultados, textoDeBusqueda } from './busqueda';
import { alumnosPorNumero } from './orden';

const MARCAS: [letra: string, estado: EstadoAsistencia, ayuda: string][] = [
  ['P', 'PRESENTE', 'Presente'],
  ['A', 'AUSENTE', 'Ausente'],
  ['R', 'RETARDO', 'Retardo'],
  ['J', 'JUSTIFICADO', 'Justificado'],
];

const ENTRO = html`<span class="tesmor-dot text-ok" role="img" aria-label="Entró al plantel" title="Entró al plantel"></span>`;
const NO_ENTRO = html`<span class="tesmor-dot border-2 bg-transparent text-bad" role="img" aria-label="Sin registro en plantel" title="Sin registro en plantel"></span>`;

const salio = (hora: string) =>
  html`<span class="tesmor-dot text-warn" role="img" aria-label="Salió del plantel (${hora})" title="Salió del plantel (${hora})"></span>`;

/** Shows whether a student is at school; nothing while that is unknown, as in the list. */
function entrada(alumno: Alumno) {
  if (!accesoDe(alumno)) return nothing;
  const salida = salidaAntesDelFin(alumno);
  if (salida) return salio(salida);
  return entroAlPlantel(alumno) ? ENTRO : NO_ENTRO;
}

function pupitre(alumno: Alumno, lugar: number) {
  const { id, nombre } = alumno;
  const numero = alumno.numeroDeLista || lugar;
  const estado = estadoDe(alumno);
  const clase = estado?.toLowerCase() ?? 'sin-marcar';
  return html`
    <div class="pupitre-card estado-${clase} ${clase}" data-id=${id} data-search=${textoDeBusqueda(alumno, numero)} data-estado=${estado ?? ''}>
      <div class="flex items-center gap-2">
        <b class="mr-auto">#${numero}</b>
        ${entrada(alumno)}
        <button type="button" class="abrir" title="Ver expediente 360°" aria-label="Ver expediente 360° de ${nombre}">360°</button>
      </div>
      <div>${nombre}</div>
      <div class="mt-auto grid grid-cols-4 narrow:grid-cols-2" role="group" aria-label=${nombre}>
        ${MARCAS.map(
          ([letra, marca, ayuda]) => html`
            <button type="button" class="pupitre-btn ${marca === estado ? 'active' : ''}" data-id=${id} data-estado=${marca}
              title=${ayuda} aria-label=${ayuda} aria-pressed=${marca === estado}><span
              class="tesmor-mark" data-estado=${marca === estado ? marca : ''}>${letra}</span></button>`,
        )}
      </div>
    </div>`;
}

/** Draws the seat map: the students by list number, each with his mark. */
export function renderizarMapaAula() {
  const grid = porId('mapa-aula-grid');
  grid.classList.toggle('sin-activar', !sePuedeMarcar());
  const pupitres = alumnosPorNumero();
  render(
    pupitres.length
      ? [
          repeat(
            pupitres,
            ({ id }) => id,
            (alumno, i) => pupitre(alumno, i + 1),
          ),
          sinResultados('mapa', 'No se encontraron pupitres'),
        ]
      : html`<p class="col-span-full">Selecciona una clase activa para visualizar la distribución de pupitres.</p>`,
    grid,
  );
}
