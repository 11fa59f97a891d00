// Marks the whole class at once.
import { mostrarEspera } from '../../../runtime/avisos/carga';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import type { EstadoAsistencia } from '../../../runtime/tipos/asistencia';
import type { Alumno } from '../../comun/datos/alumnos';
import { sinConexion } from '../../comun/dispositivo';
import { seAcabaLaPaciencia } from '../../comun/marcas';
import { cargarAlumnos, cargarPresenciaPlantel } from '../clase/lista';
import { cambiar, estadoDe, sePuedeMarcar, state } from '../estado';
import { acomodarAlumnos } from '../filas/lista';
import { sesionAbierta, sigueAbierta } from '../sesion';
import { programarAutoguardado } from './guardado';
import { ponerMarca, puedeMarcar } from './marcar';

/** Where the answer comes sooner, no spinner is shown. */
const CALLADO_MS = 500;

const preguntar = async (): Promise<boolean> =>
  (await Promise.all([cargarAlumnos({ sigueComoEsta: true }), cargarPresenciaPlantel()])).every(Boolean);

/**
 * Loads who has come and who has a mark, before a whole class is marked at once. False where the school doesn't answer
 * within the timeout: then the screen may show old marks.
 */
export async function ponerseAlDiaAntes(): Promise<boolean> {
  if (sinConexion()) return false;
  let terminar: (() => void) | undefined;
  const espera = setTimeout(() => {
    terminar = mostrarEspera('Preguntando a la escuela quién ya llegó...');
  }, CALLADO_MS);
  const contesta = await Promise.race([preguntar(), seAcabaLaPaciencia()]);
  clearTimeout(espera);
  terminar?.();
  return contesta;
}

type Marcas = Map<string, EstadoAsistencia | null>;

/** Gives the marks that the teacher sees, by which many new ones are decided. */
export const marcasALaVista = (): Marcas => new Map(state.alumnos.map((alumno) => [alumno.id, estadoDe(alumno)]));

/** Writes how many marks would be replaced if the whole class got new ones; empty where none would. */
export function marcasQueCambian(nueva: (alumno: Alumno) => EstadoAsistencia): string {
  const { length: cambian } = state.alumnos.filter((alumno) => ![null, nueva(alumno)].includes(estadoDe(alumno)));
  if (!cambian) return '';
  return cambian === 1 ? 'Cambiará 1 marca ya registrada.' : `Cambiarán ${cambian} marcas ya registradas.`;
}

export const SOLO_SIN_MARCA = 'Solo a quien no tiene marca';
const A_TODOS = 'Sí, marcar a todos';
const SIN_RESPUESTA =
  'La escuela no contesta: quien ya registró su entrada puede verse aquí sin marca. Conservará la suya.';

export const sinMarcaEn = (vistas: Marcas): Marcas => new Map([...vistas].filter(([, marca]) => marca === null));

/**
 * Asks whether a mark for everybody may replace the marks that are there, and gives those of the students to mark. The
 * main answer spares them: many mark the absent first, and press it in haste.
 */
async function aQuienes(titulo: string, avisos: string[]): Promise<Marcas> {
  const vistas = marcasALaVista();
  const sinMarca = sinMarcaEn(vistas);
  const { confirmado, alternativa } = await abrirDialogo({
    icono: 'warning',
    titulo,
    texto: avisos.join(' '),
    confirmar: sinMarca.size ? SOLO_SIN_MARCA : A_TODOS,
    alternativa: sinMarca.size && sinMarca.size < vistas.size ? A_TODOS : undefined,
    cancelar: 'Cancelar',
  });
  if (confirmado && sinMarca.size) return sinMarca;
  return confirmado || alternativa ? vistas : new Map();
}

/**
 * Marks many students, but for those whose mark is not the one in `vistas` any more. The teacher is asked "¿Marcar a
 * todos como ausentes?", and Ana checks in before the answer: she stays present. `soloSinMarca` tells the
 * school to keep a mark of which only it knows.
 */
export function marcarVistos(vistas: Marcas, marcaDe: (alumno: Alumno) => EstadoAsistencia): void {
  for (const alumno of state.alumnos) {
    const { id } = alumno;
    if (estadoDe(alumno) !== vistas.get(id)) continue;
    ponerMarca(id, marcaDe(alumno));
    if (vistas.get(id) === null) cambiar().soloSinMarca[id] = true;
  }
  acomodarAlumnos();
  programarAutoguardado();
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
