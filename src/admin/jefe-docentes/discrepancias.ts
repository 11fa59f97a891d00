// Banner of students who came to school and not to class. It shows where the view asks for it, or somebody is missing.
import { html, render } from 'lit-html';
import { cargando } from '../../runtime/avisos/carga';
import { fallo } from '../../runtime/avisos/fallo';
import { mostrar, porId } from '../../runtime/elementos';
import { nombrarGrupo } from '../../runtime/formato/grado';
import { icono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import { porPartes } from '../../runtime/listas/por-partes';
import { type Discrepancia, pedirDiscrepancias } from '../comun/datos/alertas-personal';
import { avisarAPrefectura } from './avisos';

const LUGAR = 'view-discrepancias-section';

let vista = 'radar';
/** Students in the banner; missing while nobody knows. */
let alumnos: Discrepancia[] | undefined;
let haFallado = false;

const renglon = (alumno: Discrepancia) => html`
  <li class="flex flex-wrap items-center gap-x-4 gap-y-1 py-2">
    <span class="min-w-0 grow wrap-anywhere"><strong class="block">${alumno.alumno}</strong>
    <span class="text-sm text-ink-2">${nombrarGrupo(alumno)} · Entró al plantel ${alumno.entrada}</span></span>
    <span class="text-sm">Falta en: <b>${alumno.materia}</b></span>
    <button type="button" class="tesmor-btn" aria-label="Localizar a ${alumno.alumno}" @click=${() => avisarAPrefectura(alumno)}>${icono('search')}Localizar</button>
  </li>`;

const letrero = (lista: Discrepancia[]) => html`
  <div class="tesmor-card border-bad p-4">
    <div class="flex flex-wrap items-center gap-2">
      <h2>Alerta de seguridad: presencia en plantel con inasistencia a clases</h2>${insignia(`${lista.length} detectados hoy`, lista.length ? 'bad' : undefined)}
    </div>
    <p class="text-sm text-ink-2">Alumnos que marcaron ingreso en torniquetes pero el docente titular los reportó con falta en el aula.</p>
    <ul class="max-h-96 divide-y divide-line overflow-y-auto">${porPartes(lista, ({ alumno, materia }) => `${alumno} ${materia}`, renglon)}</ul>
  </div>`;

function contenido() {
  if (haFallado) return fallo('No se pudo saber quién está en el plantel y faltó a clase.', cargarAlertasDiscrepancia);
  return alumnos ? letrero(alumnos) : cargando();
}

function dibujar(): void {
  const seVe = vista === 'discrepancias' || (vista === 'radar' && (haFallado || Boolean(alumnos?.length)));
  mostrar(seVe, LUGAR);
  render(contenido(), porId(LUGAR));
}

export function mostrarDiscrepanciasEn(nueva: string): void {
  vista = nueva;
  dibujar();
}

export const discrepanciaDe = (nombre: string): Discrepancia | undefined =>
  alumnos?.find(({ alumno }) => alumno === nombre);

export async function cargarAlertasDiscrepancia(): Promise<void> {
  if (!alumnos && !haFallado) render(cargando(), porId(LUGAR));
  try {
    alumnos = await pedirDiscrepancias();
    haFallado = false;
  } catch (error) {
    console.warn('[JefeDocentes] Discrepancias sin consultar:', error);
    haFallado = true;
  }
  dibujar();
}
