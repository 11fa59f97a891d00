import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { minutosDelDia } from '../../../runtime/formato/hora';
import { type EstiloHaptico, haptic } from '../../../runtime/puente/haptica';
import type { EstadoAsistencia } from '../../../runtime/tipos/asistencia';
import type { Alumno } from '../../comun/datos/alumnos';
import { textoHorario } from '../../comun/datos/clases';
import { seleccionarClase } from '../clase/seleccion';
import { otraClaseDeAhora } from '../dia/tarjetas';
import { anotarMarca, buscarAlumno, estadoDe, sePuedeMarcar, state, tieneMarcaDePresente } from '../estado';
import { renderizarAlumnos, renderizarMarca } from '../filas/lista';
import { type Sesion, sesionAbierta, sigueAbierta } from '../sesion';
import { marcasQueCambian } from './cambios';
import { ponerseAlDiaAntes } from './consulta';
import { programarAutoguardado } from './guardado';

const REQUIERE_ACTIVAR = 'Debes activar la clase o ingresar a modo edición';

const PULSOS: Partial<Record<EstadoAsistencia, EstiloHaptico>> = { AUSENTE: 'warning', RETARDO: 'medium' };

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
 * Says once that marks go to an hour that is over. It takes them until it closes by itself, when the next one has begun. Who
 * corrects a concluded class knows.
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
  state.hayCambiosPendientes = true;
  if (estaba || (estado !== 'AUSENTE' && estado !== 'EN_PAUSA')) delete state.noEnAula[idAlumnado];
}

function llevarAlFinal(idAlumnado: string) {
  const lugar = state.alumnos.findIndex(({ id }) => id === idAlumnado);
  if (lugar >= 0) state.alumnos.push(...state.alumnos.splice(lugar, 1));
}

/** Marks one student, and tells whether the mark counts. `aMano`: the teacher has pressed for it. */
export function marcarAlumno(idAlumnado: string | number, estado: EstadoAsistencia, { aMano = true } = {}): boolean {
  if (!puedeMarcar()) return false;
  const id = String(idAlumnado).trim();
  ponerMarca(id, estado);
  llevarAlFinal(id);
  renderizarMarca(id, aMano);
  programarAutoguardado();
  haptic(PULSOS[estado] ?? 'light');
  if (aMano) avisarSiYaTermino();
  return true;
}

type Marcas = Map<string, EstadoAsistencia | null>;

/** Gives the marks that the teacher sees, by which many new ones are decided. */
export const marcasALaVista = (): Marcas => new Map(state.alumnos.map((alumno) => [alumno.id, estadoDe(alumno)]));

/** Marks these students, whose marks were seen so. Who has got another one since keeps it, also where only the school knows. */
export function marcarVistos(vistas: Marcas, marcaDe: (alumno: Alumno) => EstadoAsistencia): void {
  for (const alumno of state.alumnos) {
    const { id } = alumno;
    if (estadoDe(alumno) !== vistas.get(id)) continue;
    ponerMarca(id, marcaDe(alumno));
    if (vistas.get(id) === null) state.soloSinMarca[id] = true;
  }
  renderizarAlumnos();
  programarAutoguardado();
}

const A_TODOS = 'Sí, marcar a todos';
const SIN_RESPUESTA =
  'La escuela no contesta: quien ya registró su entrada puede verse aquí sin marca. Conservará la suya.';

/**
 * Asks whether a mark for everybody may replace the marks that are there, and gives those of the students to mark. The main answer
 * spares them: many mark the absent first, and press it in haste.
 */
async function aQuienes(titulo: string, avisos: string[]): Promise<Marcas> {
  const vistas = marcasALaVista();
  const sinMarca: Marcas = new Map([...vistas].filter(([, marca]) => marca === null));
  const { confirmado, alternativa } = await abrirDialogo({
    icono: 'warning',
    titulo,
    texto: avisos.join(' '),
    confirmar: sinMarca.size ? 'Solo a quien no tiene marca' : A_TODOS,
    alternativa: sinMarca.size && sinMarca.size < vistas.size ? A_TODOS : undefined,
    cancelar: 'Cancelar',
  });
  if (confirmado && sinMarca.size) return sinMarca;
  return confirmado || alternativa ? vistas : new Map();
}

/** Marks the whole class. Before it marks anybody as absent it asks the school who has checked in. */
export async function marcarTodos(estado: 'PRESENTE' | 'AUSENTE'): Promise<void> {
  const sesion = sesionAbierta();
  if (!sesion || !sePuedeMarcar()) {
    await abrirDialogo({
      titulo: 'Activación de clase requerida',
      texto: 'Debes activar la clase o ingresar a modo edición antes de marcar asistencias.',
      icono: 'warning',
      confirmar: 'Entendido',
    });
    return;
  }
  const seSabe = estado === 'PRESENTE' || (await ponerseAlDiaAntes());
  if (!sigueAbierta(sesion)) return;
  const avisos = [seSabe ? '' : SIN_RESPUESTA, marcasQueCambian(() => estado)].filter(Boolean);
  const titulo = `¿Marcar a todos como ${estado === 'PRESENTE' ? 'presentes' : 'ausentes'}?`;
  const elegidos = avisos.length ? await aQuienes(titulo, avisos) : marcasALaVista();
  if (elegidos.size && sigueAbierta(sesion) && puedeMarcar()) marcarVistos(elegidos, () => estado);
}
