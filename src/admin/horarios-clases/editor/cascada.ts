// Lists of the editor, where each choice decides what can be chosen next.
import { porId } from '../../../runtime/elementos';
import { elegir, type Opcion } from '../../../runtime/formulario/opciones';
import { preguntarSiFalta } from '../../comun/ciclos';
import type { HorarioClase } from '../../comun/datos/horarios-clases';
import { ofrecerLoCreado } from '../../comun/por-crear';
import { asignaciones, materias } from '../opciones';

type Eleccion = 'idGrado' | 'idGrupo' | 'idTurno' | 'idMateria' | 'idAsignacion';

/** New class as far as it is known, each part by its id. */
export type Propuesta = Partial<Record<Eleccion | 'dia' | 'inicio' | 'fin', string>>;

const lista = (nombre: Eleccion) => porId(`clase-${nombre}`, HTMLSelectElement);
const elegido = (nombre: Eleccion) => lista(nombre).value;

/** Offers the subjects of the chosen grade, and those of other grades that somebody gives there. */
function ofrecerMaterias(): void {
  const grado = elegido('idGrado');
  const seDan = new Set(
    (asignaciones.filas() ?? []).filter((una) => una.idGrado === grado).map((una) => una.idMateria),
  );
  const suyas = (materias.filas() ?? []).filter(({ id, idGrado }) => idGrado === grado || seDan.has(id));
  ofrecerLoCreado('materias', lista('idMateria'), suyas, !suyas.length && elegido('idGrado') !== '');
}

const faltaElegir = () => !elegido('idMateria') || !elegido('idGrupo') || !elegido('idTurno');

/** Invites to choose an assignment, or says why there is none to choose. */
function invitacion(opciones: readonly Opcion[]): string {
  if (faltaElegir()) return 'Primero seleccione materia, grupo y turno...';
  return opciones.length ? 'Seleccione asignación...' : 'Nadie tiene asignada esta materia en este grupo';
}

/** Whether nothing is offered because the school year is over. */
let sinCiclo = false;

/** Offers the assignments of whoever gives the subject to that group. */
function ofrecerAsignaciones(): void {
  const suyas = (asignaciones.filas() ?? []).filter((una) =>
    (['idGrado', 'idMateria', 'idGrupo', 'idTurno'] as const).every((campo) => una[campo] === elegido(campo)),
  );
  const asignacion = lista('idAsignacion');
  const porCrear = sinCiclo ? 'cicloSiguiente' : 'asignaciones';
  ofrecerLoCreado(porCrear, asignacion, suyas, !suyas.length && (sinCiclo || !faltaElegir()));
  const [ninguna] = asignacion.options;
  if (ninguna) ninguna.text = invitacion(suyas);
}

function empezarDeNuevo(nombre: Eleccion, ofrecerOtras: () => void): void {
  lista(nombre).value = '';
  ofrecerOtras();
}

export function prepararCascada(): void {
  const otrasAsignaciones = () => empezarDeNuevo('idAsignacion', ofrecerAsignaciones);
  lista('idGrado').addEventListener('change', () => {
    empezarDeNuevo('idMateria', ofrecerMaterias);
    otrasAsignaciones();
  });
  for (const nombre of ['idGrupo', 'idTurno', 'idMateria'] as const)
    lista(nombre).addEventListener('change', otrasAsignaciones);
  // New answers leave what is chosen meanwhile.
  materias.alLlegar(ofrecerMaterias);
  asignaciones.alLlegar(async () => {
    ofrecerMaterias();
    ofrecerAsignaciones();
    sinCiclo = !asignaciones.filas()?.length && (await preguntarSiFalta());
    ofrecerAsignaciones();
  });
}

/** Shows a class. It keeps what it has, also where nobody else may choose it any more. */
export function mostrarClase(clase: HorarioClase): void {
  elegir(lista('idGrado'), clase.idGrado, clase.grado);
  elegir(lista('idGrupo'), clase.idGrupo, clase.grupo);
  elegir(lista('idTurno'), clase.idTurno, clase.turno);
  ofrecerMaterias();
  elegir(lista('idMateria'), clase.idMateria, clase.materia);
  ofrecerAsignaciones();
  elegir(lista('idAsignacion'), clase.idAsignacion, `${clase.profesor} - ${clase.materia}`);
}

/** Fills in a new class. A link may name anything: only what can be chosen is. */
export function proponer(propuesta: Propuesta): void {
  const poner = (nombre: Eleccion) => {
    lista(nombre).value = propuesta[nombre]?.trim() ?? '';
    if (lista(nombre).selectedIndex < 0) lista(nombre).value = '';
  };
  for (const nombre of ['idGrado', 'idGrupo', 'idTurno'] as const) poner(nombre);
  ofrecerMaterias();
  poner('idMateria');
  ofrecerAsignaciones();
  poner('idAsignacion');
}
