// Asks what only the office knows of a load, before anything is saved.
import { html } from 'lit-html';
import { agrupar } from '../../../runtime/agrupar';
import { elegirEntre } from '../../../runtime/avisos/elegir-entre';
import { nombrarGrupoYTurno } from '../../../runtime/formato/grado';
import { enumerar } from '../../../runtime/formato/texto';
import { pedirCatalogo } from '../../comun/catalogos';
import type { Asignacion, Carga } from '../../comun/datos/asignaciones';
import { cuando, pedirHorariosClases } from '../../comun/datos/horarios-clases';
import { conId, profesores } from '../listas';
import {
  type Destino,
  deColegas,
  enOtroTurno,
  enSuOtroTurno,
  esDelSiguienteGrado,
  loQueReleva,
  materiaDe,
  quienesLaHanDado,
} from './consecuencias';

/** What one group gets, and the assignments whose place that takes. */
interface Paso extends Destino {
  de: readonly Asignacion[];
}

/** What is saved: a load, in the place of an assignment where one is named. */
interface Guardado {
  carga: Carga;
  id?: string;
}

const lista = (dichas: readonly string[]) =>
  html`<ul class="grid gap-2 text-start">${dichas.map((dicha) => html`<li>${dicha}</li>`)}</ul>`;

/** Names what is given: "Física en 3° A Matutino". */
const nombrar = (una: Asignacion) => `${una.materia || 'la materia'} en ${nombrarGrupoYTurno(una)}`;

const nombreDe = ({ idProfesor }: Destino) => conId(profesores.filas(), idProfesor)?.nombre || 'El docente';

/** Tells for each group what it gets, in its shift. Asks where it has no class in the chosen one, but in another. */
async function repartir({ grupos, ...carga }: Carga, cambiada?: Asignacion): Promise<Destino[] | undefined> {
  const destinos = grupos.map((idGrupo) => ({ ...carga, idGrupo }));
  const deOtro = destinos.flatMap((uno) => (uno.activa && uno.idGrupo !== cambiada?.idGrupo ? enOtroTurno(uno) : []));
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
  const suyo = destinos.find(({ idGrupo }) => idGrupo === cambiada?.idGrupo) ?? destinos[0];
  return destinos.map((uno) => ({ ...uno, de: cambiada && uno === suyo ? [cambiada] : loQueReleva(uno, cambiada) }));
}

/** Tells whether an assignment is given in the weeks of a load. */
const seDa = ({ activa, ciclo }: Asignacion, carga: Destino): boolean => activa && ciclo === carga.ciclo;

/** Tells whether a class in session loses its teacher, or its subject. */
const deja = (una: Asignacion, paso: Paso): boolean =>
  paso.activa &&
  seDa(una, paso) &&
  (['idMateria', 'idTurno', 'idGrupo'] as const).some((campo) => una[campo] !== paso[campo]);

/** Names lessons that the new teacher has at the same hours: an assignment's lessons go to him along with it. */
async function choques(recibidas: readonly Asignacion[], carga: Destino): Promise<string[]> {
  if (!recibidas.length) return [];
  const semana = await pedirHorariosClases().catch(() => undefined);
  if (!semana) return [`No se pudo comprobar si ${nombreDe(carga)} tiene otra clase a esas horas.`];
  const nuevas = semana.filter(({ idAsignacion }) => conId(recibidas, idAsignacion));
  const suyas = semana.filter(
    (suya) =>
      suya.idProfesor === carga.idProfesor &&
      quienesLaHanDado({ ...carga, ...suya }, carga.ciclo).some(
        (una) => una.activa && una.idProfesor === suya.idProfesor,
      ) &&
      nuevas.some((una) => una.dia === suya.dia && una.inicio < suya.fin && suya.inicio < una.fin),
  );
  const horas = [...new Set(suyas.map(cuando))];
  return horas.length ? [`${nombreDe(carga)} ya tiene clase a esas horas: ${enumerar(horas)}.`] : [];
}

/** Names what groups get in the place of an assignment: "Física en Quinto Semestre A Vespertino". */
async function nombrarLoNuevo(una: Asignacion, pasos: readonly Paso[]): Promise<string> {
  const [grados, grupos, turnos] = await Promise.all((['grados', 'grupos', 'turnos'] as const).map(pedirCatalogo));
  const materia = pasos[0] && materiaDe(pasos[0]);
  const clases = pasos.map(({ idGrupo, idTurno }) =>
    nombrarGrupoYTurno({
      grado: conId(grados, materia?.idGrado)?.nombre,
      grupo: conId(grupos, idGrupo)?.nombre,
      turno: conId(turnos, idTurno)?.nombre ?? idTurno,
    }),
  );
  return (materia?.id === una.idMateria ? '' : `${materia?.nombre} en `) + enumerar(clases);
}

/** Asks whether a teacher gives classes up for the new ones, or has both. Rolls and grades stay with their class. */
async function preguntarSiDeja(pasos: readonly Paso[]) {
  const dejadas = pasos.flatMap(({ de }) => de);
  const [[paso], [una]] = [pasos, dejadas] as [[Paso], [Asignacion]];
  const nuevo = await nombrarLoNuevo(una, pasos);
  const colegas = pasos.flatMap(deColegas).filter(({ activa }) => activa);
  const sigueEl = una.idProfesor === paso.idProfesor;
  return elegirEntre({
    titulo: `¿${una.profesor || 'El docente'} deja de dar ${una.materia || 'la materia'} en ${enumerar(dejadas.map(nombrarGrupoYTurno))}?`,
    contenido: lista([
      'Las listas y calificaciones que ya tiene se quedan ahí.',
      ...(esDelSiguienteGrado(paso, una) && /sem|mestre/i.test(una.grado) // within a year no others go up
        ? ['El grupo aún tiene alumnos. Si esperas a que suban de grado, no se quedan sin la materia.']
        : []),
      ...colegas.map((otra) => `${otra.profesor} ya da ${nombrar(otra)}.`),
      ...(await choques(sigueEl ? [] : dejadas, paso)),
    ]),
    respuestas: [
      {
        valor: true,
        significa: 'Sí, deja de darla',
        resulta: colegas.length ? `ahora da ${nuevo}` : `su horario pasa a ${nuevo}, salvo a las horas ocupadas`,
      },
      {
        valor: false,
        significa: sigueEl ? 'No, da las dos' : 'No, la sigue dando',
        resulta: `${nuevo} se agrega, aún sin horario`,
      },
    ],
  });
}

/** Asks whether what others give now, or gave before, passes to a teacher with its lessons. */
function preguntarSiPasa(suyas: readonly Asignacion[], carga: Destino, avisos: readonly string[]) {
  const laDaAlguien = suyas.some((una) => seDa(una, carga));
  return elegirEntre({
    titulo: `¿Pasa a ${nombreDe(carga)}?`,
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
        resulta: `${nombreDe(carga)} no podrá pasar lista hasta que le pongas clases en el horario`,
      },
    ],
  });
}

/** Lists the saves: what takes an assignment's place changes that, and the rest is new. */
const enumerarGuardados = (pasos: readonly Paso[], cambiada?: Asignacion): Guardado[] => [
  ...pasos.flatMap(({ de, ...paso }) =>
    de.map((una) => {
      const suyos = { horas: una.horas || paso.horas, observaciones: paso.observaciones || una.observaciones };
      return { id: una.id, carga: { ...paso, ...(una !== cambiada && suyos), grupos: [paso.idGrupo] } };
    }),
  ),
  ...agrupar(
    pasos.filter(({ de }) => !de.length),
    ({ idTurno }) => idTurno,
  ).map(([, suyos]) => ({ carga: { ...suyos[0], grupos: suyos.map(({ idGrupo }) => idGrupo) } })),
];

/**
 * Gives what is to be saved when the office gives groups a load, by the pencil of an assignment or without one. Asks
 * where a class in session loses its teacher, or others have what the load takes the place of. Gives nothing where the
 * person leaves everything as it is.
 */
export async function queGuardar(carga: Carga, cambiada?: Asignacion): Promise<Guardado[] | undefined> {
  const destinos = await repartir(carga, cambiada);
  if (!destinos?.[0]) return undefined;
  let pasos = darPasos(destinos, cambiada);
  const dejan = pasos.filter((paso) => paso.de.some((una) => deja(una, paso)));
  const lasDeja = dejan.length ? await preguntarSiDeja(dejan) : true;
  if (lasDeja === undefined) return undefined;
  if (!lasDeja) pasos = darPasos(destinos);
  const ajenas = pasos.flatMap((paso) =>
    paso.de.filter((una) => paso.activa && una.idProfesor !== paso.idProfesor && !dejan.includes(paso)),
  );
  const avisos = await choques(ajenas, destinos[0]);
  if (avisos.length || ajenas.some((una) => una !== cambiada)) {
    const pasan = await preguntarSiPasa(ajenas, destinos[0], avisos);
    if (pasan === undefined) return undefined;
    if (!pasan) pasos = pasos.map((paso) => ({ ...paso, de: paso.de.filter((una) => !ajenas.includes(una)) }));
  }
  return enumerarGuardados(pasos, cambiada);
}
