import { botonPorId, porId } from '../../runtime/elementos';
import { leerFormulario } from '../../runtime/formulario/campos';
import { elegir, type Opcion, ofrecer } from '../../runtime/formulario/opciones';
import { type Aula, type FiltrosDeMonitoreo, pedirOpciones, SIN_FILTRAR, TODOS } from '../comun/datos/monitoreo';
import { aulaCompleta, aulaEnLista } from './aula';
import { mirarComo, perspectiva } from './rol';

const lista = (nombre: string) => porId(`select-filtro-${nombre}`, HTMLSelectElement);

export function leerFiltros(): FiltrosDeMonitoreo {
  const { turno = TODOS, idGrupo = TODOS, idPeriodo = TODOS, rango = 'hoy' } = leerFormulario('filtros');
  return { turno, idGrupo, idPeriodo, rango, rolVista: perspectiva() };
}

/** Gives the chosen filters, in the words of their lists. */
export const filtrosElegidos = (): string[] =>
  ['turno', 'grupo', 'periodo', 'rango'].flatMap((nombre) =>
    [...lista(nombre).selectedOptions].filter(({ value }) => value !== TODOS).map(({ text }) => text),
  );

export const aulaElegida = () => lista('grupo').value.trim();

/** Says how many filters narrow the figures. Whose view it is does not count. */
export function contarFiltros(filtros: Omit<FiltrosDeMonitoreo, 'rolVista'>): string {
  const activos = Object.entries(SIN_FILTRAR).filter(([nombre, valor]) => filtros[nombre as 'turno'] !== valor).length;
  if (!activos) return 'Todos los datos';
  return activos === 1 ? '1 filtro activo' : `${activos} filtros activos`;
}

function actualizarContadorFiltros() {
  const contador = porId('badge-filtro-contador');
  contador.textContent = contarFiltros(leerFiltros());
  contador.classList.toggle('is-filled', contador.textContent !== contarFiltros(SIN_FILTRAR));
}

/** Marks by which shifts are known: schools name them as they like. */
const TURNOS = [
  { parte: 'mat', codigo: 'trn0001' },
  { parte: 'ves', codigo: 'trn0002' },
];

export function esDelTurno({ turno, idTurno }: Pick<Aula, 'turno' | 'idTurno'>, elegido: string): boolean {
  const [buscado = '', nombre = '', id = ''] = [elegido, turno, idTurno].map((uno) => uno.trim().toLowerCase());
  return (
    [TODOS.toLowerCase(), id, nombre].includes(buscado) ||
    TURNOS.some(
      ({ parte, codigo }) => buscado.includes(parte) && (nombre.includes(parte) || id.includes(parte) || id === codigo),
    )
  );
}

/** Offers choices below the one for all. What was chosen stays where it is still on offer. */
function ofrecerConTodos(nombre: string, todos: string, opciones: Opcion[]) {
  const suya = lista(nombre);
  if (!opciones.some(({ id }) => id === suya.value)) suya.value = TODOS;
  ofrecer(suya, [{ id: TODOS, nombre: todos }, ...opciones]);
}

let catalogoGrupos: Aula[] = [];

async function cargarOpcionesFiltros() {
  const { turnos, aulas, periodos } = await pedirOpciones();
  catalogoGrupos = aulas;
  const unicas = aulas.filter(({ id }, lugar) => id && aulas.findIndex((una) => una.id === id) === lugar);
  if (turnos.length) ofrecerConTodos('turno', 'Todos los turnos', turnos);
  ofrecerConTodos(
    'grupo',
    'Todas las aulas',
    unicas.map((una) => ({ id: una.id, nombre: aulaCompleta(una) })),
  );
  ofrecerConTodos('periodo', 'Todos los periodos', periodos);
}

/** Gives the school's classrooms. Where they did not come they are asked for again. */
export async function pedirAulas(): Promise<Aula[]> {
  if (!catalogoGrupos.length)
    await cargarOpcionesFiltros().catch((error) =>
      console.error('[Monitoreo] Error cargando catálogo de filtros:', error),
    );
  return catalogoGrupos;
}

function filtrarGruposPorTurno() {
  const turno = lista('turno').value;
  ofrecerConTodos(
    'grupo',
    'Todos los grupos',
    catalogoGrupos.filter((aula) => esDelTurno(aula, turno)).map((una) => ({ id: una.id, nombre: aulaEnLista(una) })),
  );
}

/** Chooses a classroom as if it had been done in its list. The same one again gives all of them back. */
export function elegirAula(id: string): void {
  const suya = lista('grupo');
  elegir(suya, id === aulaElegida() ? TODOS : id, `Aula ${id}`);
  suya.dispatchEvent(new Event('change', { bubbles: true }));
}

/** Follows the filters. `alCambiar` runs at each change. */
export function vincularEventosFiltros(alCambiar: () => unknown): void {
  porId('filtros').addEventListener('change', ({ target }) => {
    const { name, value } = target as HTMLSelectElement;
    if (name === 'rolVista') mirarComo(value);
    if (name === 'turno') filtrarGruposPorTurno();
    actualizarContadorFiltros();
    alCambiar();
  });
  porId('filtros').addEventListener('reset', (evento) => {
    evento.preventDefault(); // the role whose view it is stays
    lista('turno').value = TODOS;
    lista('periodo').value = TODOS;
    lista('rango').value = SIN_FILTRAR.rango;
    filtrarGruposPorTurno();
    elegirAula(TODOS);
  });
  botonPorId('btn-ver-todos-grupos').addEventListener('click', () => elegirAula(TODOS));
  void pedirAulas();
}
