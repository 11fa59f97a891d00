import { prepararFicha } from '../../../runtime/dialogos/ficha';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { botonPorId, campoPorId, estaAbierto, mostrar, porId } from '../../../runtime/elementos';
import type { Datos } from '../../../runtime/formulario/campos';
import { elegir, elegirNueva, ofrecer } from '../../../runtime/formulario/opciones';
import { alVolverAVerla } from '../../../runtime/inicio/al-volver';
import { recargar } from '../../../runtime/listas/cargar-en';
import { ofrecerCatalogos } from '../../comun/catalogos';
import { faltaElSiguiente } from '../../comun/ciclos';
import { type Asignacion, guardarCarga, pedirAsignacion } from '../../comun/datos/asignaciones';
import { ofrecerLoCreado } from '../../comun/por-crear';
import { asignaciones, cargarCiclos, ciclos, completarOpciones, conId, materias, profesores } from '../listas';
import {
  actualizarSelectMateriasSegunGrado,
  opcionesDeCiclo,
  opcionesDeMateria,
  opcionesDeProfesor,
} from '../opciones';
import { cicloActual } from '../vigencia';
import { gradoDe } from './consecuencias';
import {
  actualizarChipsGruposSegunGrado,
  cargarGrupos,
  completarGrupos,
  gruposElegidos,
  ponerGruposAlDia,
  proponerGrupos,
  toggleTodosGrupos,
} from './grupos';
import { queGuardar } from './preguntas';

export const EDITOR = 'modal-asignacion';
const NO_ESTA = 'No se encontró la información de la asignación a editar';

/** Contents with which the editor opens. */
interface Apertura {
  /** Record that is changed; missing for a new one. */
  anterior?: Asignacion;
  /** Teacher, subject and grade of a new one, as far as they are known. */
  para?: Partial<Pick<Asignacion, 'idProfesor' | 'idMateria' | 'idGrado'>>;
}

const lista = (id: string) => porId(id, HTMLSelectElement);

const ofrecerMaterias = (grado: string, elegida?: string, nombre?: string) =>
  actualizarSelectMateriasSegunGrado('asignacion-materia', grado, elegida, nombre);

/** Fills in what a new assignment is for. A link may name anything: what isn't among the choices is left out. */
function proponer({ idProfesor, idMateria, idGrado = '' }: NonNullable<Apertura['para']>): void {
  const materia = conId(materias.filas(), idMateria);
  const grado = materia?.idGrado || idGrado.trim();
  if (grado) elegir(lista('asignacion-grado'), grado);
  lista('asignacion-profesor').value = conId(profesores.filas(), idProfesor)?.id ?? '';
  ofrecerMaterias(grado, materia?.id, materia?.nombre);
  actualizarChipsGruposSegunGrado(grado);
  proponerGrupos([]);
}

function mostrarAnterior(una: Asignacion): void {
  const grado = gradoDe(una);
  const poner = (id: string, valor: string, nombre?: string) => valor && elegir(lista(id), valor, nombre || valor);
  poner('asignacion-profesor', una.idProfesor, una.profesor);
  poner('asignacion-grado', grado, una.grado);
  poner('asignacion-turno', una.idTurno, una.turno);
  poner('asignacion-ciclo', una.ciclo);
  ofrecerMaterias(grado, una.idMateria, una.materia);
  actualizarChipsGruposSegunGrado(grado);
  proponerGrupos([una.idGrupo]);
}

const camposDe = ({ idProfesor, idMateria, idTurno, ciclo, horas, activa, observaciones }: Asignacion) => ({
  idProfesor,
  idMateria,
  idTurno,
  ciclo,
  activa,
  observaciones,
  ...(horas && { horas }),
});

/**
 * Asks again for the assignment, and for the others: the person is told what changes along with it before it is saved.
 */
async function releer({ id }: Asignacion): Promise<Asignacion> {
  const [ahora] = await Promise.all([pedirAsignacion(id, NO_ESTA), asignaciones.traer()]);
  ponerGruposAlDia([ahora.idGrupo]);
  return ahora;
}

/** Ticks the box far down in the form: an ended assignment that gets another teacher, class or year is to be given again. */
function marcarActiva(): void {
  campoPorId('asignacion-activa').checked = true;
}

/** The person has typed the hours. Else a class that a colleague had keeps its own. */
let sonSusHoras = false;

async function guardar(datos: Datos, { anterior }: Apertura = {}): Promise<string | false> {
  const grupos = gruposElegidos();
  if (!grupos.length) throw new Error('Por favor selecciona al menos un grupo para asignar');
  const { idProfesor = '', idMateria = '', idTurno = '', ciclo = '', observaciones = '' } = datos;
  const carga = {
    idProfesor,
    idMateria,
    idTurno,
    ciclo,
    grupos,
    observaciones,
    horas: Number(datos.horas) || 5,
    activa: Boolean(datos.activa),
  };
  if (!anterior) await asignaciones.traer();
  const guardados = await queGuardar(carga, anterior);
  if (!guardados) return false;
  const frases = new Set<string>(); // what is so of several groups is told once
  const escritas = sonSusHoras && { horas: carga.horas };
  for (const uno of guardados)
    for (const frase of (await guardarCarga({ ...uno.carga, ...escritas }, uno.id)).split('. ')) frases.add(frase);
  const hecho = anterior ? 'Asignación actualizada' : 'Asignación procesada';
  return `${hecho}. ${[...frases].join('. ') || 'Se aplicaron los cambios correctamente'}`;
}

let ficha: ReturnType<typeof prepararFicha<Apertura>>;

/** Prepares the editor, which gives a teacher a subject in several groups at once, and changes that. */
export function prepararEditor(): void {
  ficha = prepararFicha<Apertura>(EDITOR, {
    titulo: ({ anterior } = {}) => (anterior ? `Editar asignación (${anterior.id})` : 'Nueva asignación multi-grupo'),
    boton: ({ anterior } = {}) => (anterior ? 'Guardar cambios' : 'Guardar asignación'),
    alAbrir({ anterior, para = {} } = {}) {
      sonSusHoras = false;
      if (anterior) mostrarAnterior(anterior);
      else proponer(para);
      mostrar(anterior !== undefined, 'grupos-que-quedan');
      void completarOpciones();
      void ofrecerCatalogos();
      void completarGrupos();
    },
    campos: ({ anterior }) => (anterior ? camposDe(anterior) : {}),
    releer: async ({ anterior }) => anterior && { anterior: await releer(anterior) },
    guardar,
    alGuardar: () => recargar(porId('lista-asignaciones')),
  });
  lista('asignacion-grado').addEventListener('change', ({ currentTarget }) => {
    const { value: grado } = currentTarget as HTMLSelectElement;
    ofrecerMaterias(grado);
    actualizarChipsGruposSegunGrado(grado);
  });
  for (const id of ['profesor', 'materia', 'turno', 'ciclo'])
    lista(`asignacion-${id}`).addEventListener('change', marcarActiva);
  porId('contenedor-chips-grupos').addEventListener('change', marcarActiva);
  campoPorId('asignacion-horas').addEventListener('input', ({ currentTarget }) => {
    sonSusHoras = (currentTarget as HTMLInputElement).value !== '';
  });
  botonPorId('btn-seleccionar-todos-grupos').addEventListener('click', () => toggleTodosGrupos(true));
  botonPorId('btn-deseleccionar-grupos').addEventListener('click', () => toggleTodosGrupos(false));
  profesores.alLlegar(() => ofrecer(lista('asignacion-profesor'), opcionesDeProfesor()));
  materias.alLlegar(() => ofrecer(lista('asignacion-materia'), opcionesDeMateria()));
  ciclos.alLlegar(() => {
    const ciclo = lista('asignacion-ciclo');
    const opciones = opcionesDeCiclo();
    const termino = faltaElSiguiente(ciclos.filas());
    ofrecerLoCreado(termino ? 'cicloSiguiente' : 'ciclos', ciclo, opciones, termino || !opciones.length);
    const elegido = ciclo.value;
    const actual = termino ? undefined : cicloActual();
    for (const opcion of ciclo.options) opcion.defaultSelected = opcion.value === actual?.id;
    if (elegido) ciclo.value = elegido;
  });
  alVolverAVerla(() => estaAbierto(EDITOR) && faltaElSiguiente(ciclos.filas()) && cargarCiclos());
  void cargarGrupos();
}

/** Opens the editor for a new assignment, with what is known of it already. */
export const abrirModalNuevaAsignacion = (idProfesor?: string, idMateria?: string, idGrado?: string): Promise<void> =>
  ficha.abrir({ para: { idProfesor, idMateria, idGrado } });

/** Opens the editor for an assignment that is there, loaded or not. */
export async function abrirModalEditarAsignacion(id: string): Promise<void> {
  if (!id) return;
  const anterior = conId(asignaciones.filas(), id);
  await ficha.abrir(anterior ? { anterior } : async () => ({ anterior: await pedirAsignacion(id, NO_ESTA) }));
}

/** Chooses a teacher who has just been registered. */
export function elegirProfesorNuevo(id: string, nombre?: string): void {
  elegirNueva(lista('asignacion-profesor'), id, nombre);
  marcarActiva();
}

/** Chooses a subject that has just been registered, and its grade where none is chosen yet. */
export function elegirMateriaNueva(id: string, { nombre, idGrado = '' }: Datos): void {
  const grado = lista('asignacion-grado');
  if (!grado.value) {
    grado.value = idGrado;
    ofrecerMaterias(idGrado);
    actualizarChipsGruposSegunGrado(idGrado);
  }
  elegirNueva(lista('asignacion-materia'), id, nombre);
}

/**
 * Prepares a dialog that may be opened from the editor. Escape closes all that are open, but for the editor while this
 * one lies over it. Gives the function to call when it opens.
 */
export function prepararSobreElEditor(id: string): () => void {
  const { dataset } = porId(EDITOR);
  prepararPanel(id, () => {
    delete dataset.noEscape;
  });
  return () => {
    dataset.noEscape = 'true';
  };
}
