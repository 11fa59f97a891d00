// Tells before an assignment is saved what changes beyond the group whose pencil was pressed.
import { html } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { elegirEntre } from '../../../runtime/avisos/elegir-entre';
import { nombrarGrupoYTurno } from '../../../runtime/formato/grado';
import { enumerar } from '../../../runtime/formato/texto';
import { porClave } from '../../../runtime/orden';
import { pedirCatalogo } from '../../comun/catalogos';
import type { Asignacion, Carga } from '../../comun/datos/asignaciones';
import { cuando, type HorarioClase, pedirHorariosClases } from '../../comun/datos/horarios-clases';
import { asignaciones, ciclos, conId, materias, profesores } from '../listas';

export const gradoDe = ({ idGrado, idMateria }: Asignacion): string =>
  idGrado || conId(materias.filas(), idMateria)?.idGrado || '';

/** Finds who has had a subject in these groups of a grade, in the same shift and cycle. */
const seHaDadoEn = (
  grupos: readonly string[],
  grado: string | undefined,
  como: Pick<Carga, 'idMateria' | 'idTurno' | 'ciclo'>,
): Asignacion[] =>
  (asignaciones.filas() ?? []).filter(
    (una) =>
      grupos.includes(una.idGrupo) &&
      gradoDe(una) === grado &&
      (['idMateria', 'idTurno', 'ciclo'] as const).every((campo) => una[campo] === como[campo]),
  );

/** Finds what the same teacher gives of it to these other groups. */
const enOtrosGrupos = (una: Asignacion, grupos: readonly string[]): Asignacion[] =>
  seHaDadoEn(grupos, gradoDe(una), una).filter(
    (otra) => otra.activa && otra.idProfesor === una.idProfesor && otra.idGrupo !== una.idGrupo,
  );

/** Finds who has had a new load, in its cycle or in another one. */
const quienesLaHanDado = (carga: Carga, ciclo = carga.ciclo): Asignacion[] =>
  seHaDadoEn(carga.grupos, conId(materias.filas(), carga.idMateria)?.idGrado, { ...carga, ciclo });

/** Finds what colleagues give now of a new load. */
const deColegas = (carga: Carga): Asignacion[] =>
  quienesLaHanDado(carga).filter(({ activa, idProfesor }) => activa && idProfesor !== carga.idProfesor);

/**
 * Finds what others gave of a new load in the school year before, also who has left since, where nobody has had it in
 * its own.
 */
function delCicloAnterior(carga: Carga): Asignacion[] {
  const inicioDelSuyo = conId(ciclos.filas(), carga.ciclo)?.inicio ?? '';
  const anteriores = (ciclos.filas() ?? []).filter(({ inicio }) => inicio < inicioDelSuyo);
  const anterior = anteriores.sort((uno, otro) => porClave(uno.inicio, otro.inicio)).at(-1);
  if (!anterior) return [];
  const [deAhora, deAntes] = [quienesLaHanDado(carga), quienesLaHanDado(carga, anterior.id)];
  return carga.grupos
    .filter((grupo) => !deAhora.some(({ idGrupo }) => idGrupo === grupo))
    .flatMap((grupo) => {
      const suyas = deAntes.filter(({ idGrupo }) => idGrupo === grupo);
      const activas = suyas.filter(({ activa }) => activa);
      const ultimas = activas.length ? activas : suyas;
      return ultimas.some(({ idProfesor }) => idProfesor === carga.idProfesor) ? [] : ultimas;
    });
}

/** Finds what stays with these teachers: the same subject and group in another shift, which is an assignment of its own. */
const enSuOtroTurno = (suyas: readonly Asignacion[]): Asignacion[] =>
  (asignaciones.filas() ?? []).filter(
    (otra) =>
      otra.activa &&
      suyas.some(
        (una) =>
          una.idTurno !== otra.idTurno &&
          gradoDe(una) === gradoDe(otra) &&
          (['idProfesor', 'idMateria', 'idGrupo', 'ciclo'] as const).every((campo) => una[campo] === otra[campo]),
      ),
  );

const coinciden = (una: HorarioClase, otra: HorarioClase) =>
  una.dia === otra.dia && una.inicio < otra.fin && otra.inicio < una.fin;

/** Tells whether a lesson is of another school year: last year's, or planned for the next. */
function esDeOtroCiclo({ idAsignacion }: HorarioClase, ciclo: string): boolean {
  const suya = conId(asignaciones.filas(), idAsignacion);
  return suya !== undefined && suya.ciclo !== ciclo;
}

/** Names lessons that the new teacher has at the same hours: an assignment's lessons go to him along with it. */
async function choques(
  cambian: readonly Asignacion[],
  { idProfesor, ciclo }: Pick<Carga, 'idProfesor' | 'ciclo'>,
  profesor: string,
): Promise<string[]> {
  try {
    const semana = await pedirHorariosClases();
    const recibidas = semana.filter(({ idAsignacion }) => conId(cambian, idAsignacion));
    const suyas = semana.filter(
      (suya) =>
        suya.idProfesor === idProfesor &&
        !esDeOtroCiclo(suya, ciclo) &&
        recibidas.some((clase) => coinciden(clase, suya)),
    );
    return suyas.length ? [`${profesor} ya tiene clase a esas horas: ${enumerar(suyas.map(cuando))}.`] : [];
  } catch (error) {
    console.warn('[Tesmor] Horario del docente sin comprobar:', error);
    return [`No se pudo comprobar si ${profesor} tiene otra clase a esas horas.`];
  }
}

const nombreDe = (idProfesor: string) => conId(profesores.filas(), idProfesor)?.nombre || 'El docente';

const lista = (dichas: readonly string[]) =>
  html`<ul class="grid gap-2 text-start">${dichas.map((dicha) => html`<li>${dicha}</li>`)}</ul>`;

/**
 * Asks whether a new load that colleagues give now, or gave last year, passes to this teacher with its lessons. Gives
 * what does, or nothing where the person leaves everything as it is.
 */
export async function preguntarRelevo(carga: Carga): Promise<Asignacion[] | undefined> {
  if (!carga.activa) return [];
  const deAhora = deColegas(carga);
  const suyas = [...deAhora, ...delCicloAnterior(carga)];
  if (!suyas.length) return [];
  const nombre = nombreDe(carga.idProfesor);
  return elegirEntre<Asignacion[]>({
    titulo: `¿Pasa a ${nombre}?`,
    contenido: lista([
      ...suyas.map(
        (una) =>
          `${una.profesor} ${una.ciclo === carga.ciclo ? 'da' : 'daba'} ${una.materia || 'la materia'} en ${nombrarGrupoYTurno(una)}.`,
      ),
      ...enSuOtroTurno(deAhora).map(
        (una) => `${nombrarGrupoYTurno(una)} sigue con ${una.profesor}: si también pasa, asígnalo aparte.`,
      ),
      ...(await choques(suyas, carga, nombre)),
    ]),
    respuestas: [
      {
        valor: suyas,
        significa: 'Sí, con su horario',
        resulta: deAhora.length ? 'quien la da ahora deja de darla' : 'queda con las clases del ciclo anterior',
      },
      {
        valor: [],
        significa: deAhora.length ? 'La darán los dos' : 'No, haré otro horario',
        resulta: `${nombre} no podrá pasar lista hasta que le pongas clases en el horario`,
      },
    ],
  });
}

async function consecuenciasDe(una: Asignacion, carga: Carga): Promise<string[]> {
  const otras = enOtrosGrupos(una, carga.grupos);
  const nombre = nombreDe(carga.idProfesor);
  const cambiaDeManos = carga.activa && carga.idProfesor !== una.idProfesor;
  return [
    ...otras.map((otra) => `También cambia ${nombrarGrupoYTurno(otra)}${cambiaDeManos ? `: pasa a ${nombre}` : ''}.`),
    ...(cambiaDeManos ? await choques([una, ...otras], carga, nombre) : []),
  ];
}

/** Tells whether a teacher gives his class up for another one, or for another subject, of the same grade. */
const dejaSuClase = (una: Asignacion, carga: Carga): boolean =>
  una.activa &&
  carga.activa &&
  una.ciclo === carga.ciclo &&
  gradoDe(una) === conId(materias.filas(), carga.idMateria)?.idGrado &&
  (una.idMateria !== carga.idMateria || una.idTurno !== carga.idTurno || !carga.grupos.includes(una.idGrupo));

/** Names what a load is for, in the place of an assignment: "Quinto Semestre A Vespertino". */
async function nombrarLoNuevo(una: Asignacion, { idMateria, idTurno, grupos }: Carga): Promise<string> {
  const [deGrupos, turnos] = await Promise.all((['grupos', 'turnos'] as const).map(pedirCatalogo));
  const turno = conId(turnos, idTurno)?.nombre ?? idTurno;
  const clases = grupos.map((id) => nombrarGrupoYTurno({ ...una, grupo: conId(deGrupos, id)?.nombre, turno }));
  const materia = idMateria === una.idMateria ? '' : `${conId(materias.filas(), idMateria)?.nombre} en `;
  return materia + enumerar(clases);
}

/** Tells whether a class has had the subject before: its own hours may wait for whoever gives it next. */
const esperaDocente = (carga: Carga): boolean => quienesLaHanDado(carga).some(({ activa }) => !activa);

/** Tells what becomes of the week of an assignment in its new class, which may have something else at those hours. */
async function queSeraDeSuHorario(una: Asignacion, carga: Carga, nuevo: string) {
  const { idMateria, idTurno, grupos } = carga;
  const pasa = `su horario pasa a ${nuevo}`;
  const semana = await pedirHorariosClases().catch(() => undefined);
  if (!semana) return pasa;
  const suyas = semana.filter(({ idAsignacion }) => idAsignacion === una.id);
  const deAlla = semana.filter(
    (otra) =>
      !suyas.includes(otra) &&
      otra.idGrado === gradoDe(una) &&
      otra.idTurno === idTurno &&
      grupos.includes(otra.idGrupo) &&
      !esDeOtroCiclo(otra, una.ciclo),
  );
  if (!suyas.length) return `ahora da ${nuevo}`;
  if (deAlla.some((otra) => otra.idMateria === idMateria)) return `su horario no pasa: ${nuevo} ya tiene el suyo`;
  if (esperaDocente(carga)) return `ahora da ${nuevo}`;
  const ocupadas = suyas.filter((suya) => deAlla.some((otra) => coinciden(suya, otra)));
  return ocupadas.length ? `${pasa}, menos ${enumerar(ocupadas.map(cuando))}` : pasa;
}

/** Asks whether a teacher gives his class up for the new one, or has both. Rolls and grades stay with their class. */
async function preguntarSiLaDeja(una: Asignacion, carga: Carga): Promise<Cambio | undefined> {
  const nuevo = await nombrarLoNuevo(una, carga);
  const sigueEl = una.idProfesor === carga.idProfesor;
  return elegirEntre<Cambio>({
    titulo: `¿${una.profesor || 'El docente'} deja de dar ${una.materia || 'la materia'} en ${nombrarGrupoYTurno(una)}?`,
    contenido: lista([
      'Las listas y calificaciones que ya tiene se quedan ahí.',
      ...deColegas(carga).map(
        (otra) => `${otra.profesor} ya da ${otra.materia || 'la materia'} en ${nombrarGrupoYTurno(otra)}.`,
      ),
      ...(await consecuenciasDe(una, carga)),
    ]),
    respuestas: [
      { valor: 'cambia', significa: 'Sí, deja de darla', resulta: await queSeraDeSuHorario(una, carga, nuevo) },
      {
        valor: 'se agrega',
        significa: sigueEl ? 'No, da las dos' : 'No, la sigue dando',
        resulta: `${nuevo} se agrega${esperaDocente(carga) ? '' : ', aún sin horario'}`,
      },
    ],
  });
}

/** What becomes of an assignment: it changes, or stays beside a new one. */
type Cambio = 'cambia' | 'se agrega';

/**
 * Asks where a class loses its teacher, more changes than that one group, or the teacher can't be in both places. Gives
 * nothing where the person leaves everything as it is.
 */
export async function preguntarCambio(una: Asignacion, carga: Carga): Promise<Cambio | undefined> {
  if (dejaSuClase(una, carga)) return preguntarSiLaDeja(una, carga);
  const consecuencias = await consecuenciasDe(una, carga);
  const acepta =
    !consecuencias.length ||
    (await confirmar({
      titulo: '¿Guardar este cambio?',
      contenido: lista(consecuencias),
      confirmar: 'Sí, guardar',
    }));
  return acepta ? 'cambia' : undefined;
}
