import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { porId } from '../../../runtime/elementos';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { minutosDelDia } from '../../../runtime/formato/hora';
import { type EstiloHaptico, haptic } from '../../../runtime/puente/haptica';
import type { EstadoAsistencia } from '../../../runtime/tipos/asistencia';
import { textoHorario } from '../../comun/datos/clases';
import { seleccionarClase } from '../clase/seleccion';
import { otraClaseDeAhora } from '../dia/tarjetas';
import { anotarMarca, buscarAlumno, cambiar, sePuedeMarcar, state, tieneMarcaDePresente } from '../estado';
import { darPaso } from '../filas/lista';
import { type Sesion, sesionAbierta } from '../sesion';
import { programarAutoguardado } from './guardado';

/** Marks a student by a press on one of his marks. */
function alPulsarMarca({ target }: Event): void {
  const marca = target instanceof Element && target.closest<HTMLElement>('.asist-btn[data-estado], .pupitre-btn');
  if (!marca) return;
  const { id = '' } = marca.closest<HTMLElement>('[data-id]')?.dataset ?? {};
  marcarAlumno(id, marca.dataset.estado as EstadoAsistencia);
}

/** Has the marks in the list and on the seat map answer. */
export function atenderMarcas(): void {
  for (const vista of ['lista-alumnos', 'mapa-aula-grid']) porId(vista).addEventListener('click', alPulsarMarca);
}

const PULSOS: Partial<Record<EstadoAsistencia, EstiloHaptico>> = { AUSENTE: 'warning', RETARDO: 'medium' };

/**
 * Marks one student, and tells whether the mark counts. An optimistic update: the row shows the mark at once, and the
 * autosave sends it. `aMano`: the teacher has pressed for it.
 */
export function marcarAlumno(idAlumnado: string | number, estado: EstadoAsistencia, { aMano = true } = {}): boolean {
  if (!puedeMarcar()) return false;
  const id = String(idAlumnado).trim();
  ponerMarca(id, estado);
  llevarAlFinal(id);
  darPaso(id, aMano);
  programarAutoguardado();
  haptic(PULSOS[estado] ?? 'light');
  if (aMano) avisarSiYaTermino();
  return true;
}

const REQUIERE_ACTIVAR = 'Debes activar la clase o ingresar a modo edición';

/** Leads to the class that is on now: the list of the hour before may still be open, and be the same group's. */
function haciaLaDeAhora() {
  const clase = otraClaseDeAhora();
  if (!clase) return undefined;
  const texto = `Ahora tienes ${clase.materia}, ${textoHorario(clase)}.`;
  return { texto, accion: { texto: 'Abrirla', hacer: () => seleccionarClase(clase.id) } };
}

/** Tells whether the class takes marks. If not, the teacher hears why. */
export function puedeMarcar(): boolean {
  if (!sePuedeMarcar()) mostrarNotificacion(REQUIERE_ACTIVAR, 'warning', haciaLaDeAhora());
  return sePuedeMarcar();
}

const avisadas = new WeakSet<Sesion>();

/**
 * Says once that marks go to an hour that is over. It takes them until it closes by itself, when the next one has
 * begun. Who corrects a concluded class knows.
 */
function avisarSiYaTermino(): void {
  const sesion = sesionAbierta();
  if (!sesion || state.modoEdicion || avisadas.has(sesion)) return;
  if (minutosDelDia(sesion.clase.fin) > minutosDelDia(enLaEscuela())) return;
  const haciaOtra = haciaLaDeAhora();
  if (!haciaOtra) return;
  avisadas.add(sesion);
  mostrarNotificacion(`Estás marcando la clase de ${textoHorario(sesion.clase)}`, 'warning', haciaOtra);
}

/** Notes a mark that is to be saved. Who has, or had, a mark of presence doesn't count as missing from the room. */
export function ponerMarca(idAlumnado: string, estado: EstadoAsistencia): void {
  const alumno = buscarAlumno(idAlumnado);
  const estaba = alumno !== undefined && tieneMarcaDePresente(alumno);
  anotarMarca(idAlumnado, estado);
  cambiar().hayCambiosPendientes = true;
  if (estaba || (estado !== 'AUSENTE' && estado !== 'EN_PAUSA')) delete cambiar().noEnAula[idAlumnado];
}

function llevarAlFinal(idAlumnado: string) {
  const { alumnos } = cambiar();
  const lugar = alumnos.findIndex(({ id }) => id === idAlumnado);
  if (lugar >= 0) alumnos.push(...alumnos.splice(lugar, 1));
}
