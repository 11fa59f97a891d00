// Asks what only the office knows of a load, before anything is saved.
import { html } from 'lit-html';
import { agrupar } from '../../../runtime/agrupar';
import { elegirEntre } from '../../../runtime/avisos/elegir-entre';
import { nombrarGrupoYTurno } from '../../../runtime/formato/grado';
import { enumerar } from '../../../runtime/formato/texto';
import { pedirCatalogo } from '../../comun/catalogos';
import type { Asignacion, Carga } from '../../comun/datos/asignaciones';
import { cuando, type HorarioClase, pedirHorariosClases } from '../../comun/datos/horarios-clases';
import { asignaciones, conId, profesores } from '../listas';
import { type Destino, deColegas, enOtroTurno, enSuOtroTurno, gradoDe, loQueReleva, materiaDe } from './consecuencias';

/** What is saved: a load, in the place of an assignment where one is named. */
interface Guardado {
  carga: Carga;
  id?: string;
}

/** What one group gets, and the assignments whose place that takes. */
interface Paso {
  destino: Destino;
  de: readonly Asignacion[];
}

const nombreDe = (idProfesor: string) => conId(profesores.filas(), idProfesor)?.nombre || 'El docente';

const lista = (dichas: readonly string[]) =>
  html`<ul class="grid gap-2 text-start">${dichas.map((dicha) => html`<li>${dicha}</li>`)}</ul>`;

/** Names what is given: "Física en 3° A Matutino". */
const nombrar = (una: Asignacion) => `${una.materia || 'la materia'} en ${nombrarGrupoYTurno(una)}`;

/** Tells for each group what it gets, in its shift. Asks where it has no class in the chosen one, but in another. */
async function repartir({ grupos, ...carga }: Carga, cambiada?: Asignacion): Promise<Destino[] | undefined> {
  const destinos = grupos.map((idGrupo) => ({ ...carga, idGrupo }));
  const deOtro = destinos.flatMap((uno) => (carga.activa && uno.idGrupo !== cambiada?.idGrupo ? enOtroTurno(uno) : []));
  if (!deOtro.length) return destinos;
  const decir = (comoSeLlama: (una: Asignacion) => string) => enumerar([...new Set(deOtro.map(comoSeLlama))]);
  const esNuevo = await elegirEntre({
    titulo: `¿De qué turno es ${decir(({ grupo }) => grupo)}?`,
    contenido: 'En el turno que elegiste aún no tiene clases.',
    respuestas: [
      { valor: false, significa: decir(({ grupo, turno }) => `${grupo} ${turno}`), resulta: 'ya tiene clases' },
      { valor: true, significa: 'Del turno elegido', resulta: 'es un grupo nuevo, sin horario' },
    ],
  });
  if (esNuevo !== false) return esNuevo && destinos;
  return destinos.flatMap((uno) => {
    const turnos = new Set(deOtro.flatMap(({ idGrupo, idTurno }) => (idGrupo === uno.idGrupo ? idTurno : [])));
    return turnos.size ? [...turnos].map((idTurno) => ({ ...uno, idTurno })) : uno;
  });
}

/** Finds what each group's load takes the place of. That of the pencil is left for its own group, or else for the first. */
function darPasos(destinos: readonly Destino[], cambiada?: Asignacion): Paso[] {
  const suyo = cambiada && (destinos.find(({ idGrupo }) => idGrupo === cambiada.idGrupo) ?? destinos[0]);
  return destinos.map((destino) => ({
    destino,
    de: cambiada && destino === suyo ? [cambiada] : loQueReleva(destino, cambiada),
  }));
}

/** Tells whether an assignment is given in the weeks of a load. */
const seDa = ({ activa, ciclo }: Asignacion, carga: Pick<Carga, 'ciclo'>): boolean => activa && ciclo === carga.ciclo;

/** Tells whether a class in session loses its teacher, or its subject. */
const deja = (una: Asignacion, { activa, ...destino }: Destino): boolean =>
  activa &&
  seDa(una, destino) &&
  (['idMateria', 'idTurno', 'idGrupo'] as const).some((campo) => una[campo] !== destino[campo]);

/** Names a load for somebody who gives another one: "Física en Quinto Semestre A Vespertino". */
async function nombrarLoNuevo(una: Asignacion, destinos: readonly Destino[]): Promise<string> {
  const [grados, grupos, turnos] = await Promise.all((['grados', 'grupos', 'turnos'] as const).map(pedirCatalogo));
  const clases = destinos.map((destino) =>
    nombrarGrupoYTurno({
      grado: conId(grados, materiaDe(destino)?.idGrado)?.nombre,
      grupo: conId(grupos, destino.idGrupo)?.nombre,
      turno: conId(turnos, destino.idTurno)?.nombre ?? destino.idTurno,
    }),
  );
  const [destino] = destinos;
  const materia = !destino || destino.idMateria === una.idMateria ? '' : `${materiaDe(destino)?.nombre} en `;
  return materia + enumerar(clases);
}

const seCruzan = (una: HorarioClase, otra: HorarioClase) =>
  una.dia === otra.dia && una.inicio < otra.fin && otra.inicio < una.fin;

/** Names lessons that the new teacher has at the same hours: an assignment's lessons go to him along with it. */
async function choques(
  recibidas: readonly Asignacion[],
  { idProfesor, ciclo }: Pick<Carga, 'idProfesor' | 'ciclo'>,
): Promise<string[]> {
  if (!recibidas.length) return [];
  const nombre = nombreDe(idProfesor);
  try {
    const semana = await pedirHorariosClases();
    const nuevas = semana.filter(({ idAsignacion }) => conId(recibidas, idAsignacion));
    const suyas = semana.filter(
      (suya) =>
        suya.idProfesor === idProfesor &&
        (conId(asignaciones.filas(), suya.idAsignacion)?.ciclo ?? ciclo) === ciclo &&
        nuevas.some((una) => seCruzan(una, suya)),
    );
    return suyas.length ? [`${nombre} ya tiene clase a esas horas: ${enumerar(suyas.map(cuando))}.`] : [];
  } catch (error) {
    console.warn('[Tesmor] Horario del docente sin comprobar:', error);
    return [`No se pudo comprobar si ${nombre} tiene otra clase a esas horas.`];
  }
}

/** Asks whether a teacher gives these classes up for the new ones, or has both. Rolls and grades stay with their class. */
async function preguntarSiDeja(dejadas: readonly Asignacion[], destinos: readonly Destino[]) {
  const [una, carga] = [dejadas[0] as Asignacion, destinos[0] as Destino];
  const nuevo = await nombrarLoNuevo(una, destinos);
  const colegas = destinos.flatMap(deColegas);
  const cambiaDeManos = carga.idProfesor !== una.idProfesor;
  return elegirEntre({
    titulo: `¿${una.profesor || 'El docente'} deja de dar ${una.materia || 'la materia'} en ${enumerar(dejadas.map(nombrarGrupoYTurno))}?`,
    contenido: lista([
      'Las listas y calificaciones que ya tiene se quedan ahí.',
      ...(gradoDe(una) === materiaDe(carga)?.idGrado
        ? []
        : ['Aún tiene alumnos: si esperas a que suban de grado, no pierden la materia.']),
      ...colegas.map((otra) => `${otra.profesor} ya da ${nombrar(otra)}.`),
      ...(await choques(cambiaDeManos ? dejadas : [], carga)),
    ]),
    respuestas: [
      {
        valor: true,
        significa: 'Sí, deja de darla',
        resulta: colegas.length ? `ahora da ${nuevo}` : `su horario pasa a ${nuevo}, salvo a las horas ocupadas`,
      },
      {
        valor: false,
        significa: cambiaDeManos ? 'No, la sigue dando' : 'No, da las dos',
        resulta: `${nuevo} se agrega, aún sin horario`,
      },
    ],
  });
}

/** Asks whether what others give now, or gave before, passes to a teacher with its lessons. */
async function preguntarSiPasa(suyas: readonly Asignacion[], carga: Carga, avisos: readonly string[]) {
  const laDaAlguien = suyas.some((una) => seDa(una, carga));
  const nombre = nombreDe(carga.idProfesor);
  return elegirEntre({
    titulo: `¿Pasa a ${nombre}?`,
    contenido: lista([
      ...suyas.map((una) => `${una.profesor} ${seDa(una, carga) ? 'da' : 'daba'} ${nombrar(una)}.`),
      ...enSuOtroTurno(suyas).map(
        (una) => `${nombrarGrupoYTurno(una)} sigue con ${una.profesor}: si también pasa, asígnalo aparte.`,
      ),
      ...avisos,
    ]),
    respuestas: [
      {
        valor: true,
        significa: 'Sí, con su horario',
        resulta: laDaAlguien ? 'quien la da ahora deja de darla' : 'se queda con las horas de antes',
      },
      {
        valor: false,
        significa: laDaAlguien ? 'La darán los dos' : 'No, haré otro horario',
        resulta: `${nombre} no podrá pasar lista hasta que le pongas clases en el horario`,
      },
    ],
  });
}

/** Lists the saves: what takes an assignment's place changes that, and keeps its hours and notes; the rest is new. */
function enumerarGuardados(pasos: readonly Paso[], cambiada?: Asignacion): Guardado[] {
  const cambios = pasos.flatMap(({ destino, de }) =>
    de.map((una) => {
      const propios = una !== cambiada && {
        horas: una.horas || destino.horas,
        observaciones: destino.observaciones || una.observaciones,
      };
      return { id: una.id, carga: { ...destino, ...propios, grupos: [destino.idGrupo] } };
    }),
  );
  const nuevas = pasos.flatMap(({ destino, de }) => (de.length ? [] : destino));
  return [
    ...cambios,
    ...agrupar(nuevas, ({ idTurno }) => idTurno).map(([, suyas]) => ({
      carga: { ...suyas[0], grupos: suyas.map(({ idGrupo }) => idGrupo) },
    })),
  ];
}

/**
 * Gives what is to be saved when the office gives groups a load, by the pencil of an assignment or without one. Asks
 * where a class in session loses its teacher, or others have what the load takes the place of. Gives nothing where the
 * person leaves everything as it is.
 */
export async function queGuardar(carga: Carga, cambiada?: Asignacion): Promise<Guardado[] | undefined> {
  const destinos = await repartir(carga, cambiada);
  if (!destinos) return undefined;
  let pasos = darPasos(destinos, cambiada);
  const cambian = pasos.filter(({ de, destino }) => de.some((una) => deja(una, destino)));
  const dejadas = cambian.flatMap(({ de }) => de);
  if (dejadas.length) {
    const lasDeja = await preguntarSiDeja(
      dejadas,
      cambian.map(({ destino }) => destino),
    );
    if (lasDeja === undefined) return undefined;
    if (!lasDeja) pasos = darPasos(destinos);
  }
  const ajenas = pasos.flatMap(({ de, destino }) =>
    de.filter((una) => destino.activa && una.idProfesor !== destino.idProfesor && !dejadas.includes(una)),
  );
  const avisos = await choques(ajenas, carga);
  if (avisos.length || ajenas.some((una) => una !== cambiada)) {
    const pasan = await preguntarSiPasa(ajenas, carga, avisos);
    if (pasan === undefined) return undefined;
    if (!pasan) pasos = pasos.map(({ destino, de }) => ({ destino, de: de.filter((una) => !ajenas.includes(una)) }));
  }
  return enumerarGuardados(pasos, cambiada);
}
