import { html } from 'lit-html';
import { agrupar } from '../../../runtime/agrupar';
import { preguntarYHacer } from '../../../runtime/avisos/gestion';
import { nombrarGrupoYTurno } from '../../../runtime/formato/grado';
import { enumerar, pluralizar } from '../../../runtime/formato/texto';
import { crearUnico } from '../../../runtime/una-vez/crear';
import {
  type Alumno,
  type ClaseElegida,
  dejoLaEscuela,
  type Expediente,
  pedirExpedientes,
  promoverAlumnos,
} from '../../comun/datos/alumnos';
import { advertenciaDeTurno } from '../otro-turno';
import {
  advertir,
  advertirSiHayClases,
  alumnosEn,
  avisar,
  exigirLosMismos,
  nombrar,
  porPromover,
  SUELTOS,
  seQuedan,
  sinLosNuevos,
  yaEstanEn,
} from './alcance';
import { leerClase } from './eleccion';

async function estanEn(clase: ClaseElegida, quienes: readonly Alumno[]): Promise<boolean> {
  const suyos = new Set((await pedirExpedientes({ ...clase, estado: 'Activo' })).map(({ id }) => id));
  return quienes.every(({ id }) => suyos.has(id));
}

/** Warns where two classes would become one: a school that promotes them all begins with who leaves the last grade. */
const seJuntan = (yaEstan: number) =>
  advertir(
    `Ahí ya hay ${pluralizar(yaEstan, 'alumno', 'alumnos')}, y quedarán juntos. Si también cambian de grado, promuévelos antes; si egresan, dalos de baja antes.`,
  );

/** Names the classes of which one would be left: who has left group or shift open means several. */
function gruposQueSeUnen(quienes: readonly Expediente[], turno?: string): string[] {
  const nombrarSuyo = ({ grado, grupo, turno: suyo }: Expediente) =>
    nombrarGrupoYTurno({ grado: grado.nombre, grupo: grupo.nombre, turno: suyo.nombre });
  const llegan = agrupar(quienes, (uno) => turno || uno.turno.id).map(([, suyos]) => suyos);
  return llegan.map((suyos) => [...new Set(suyos.map(nombrarSuyo))]).find(({ length }) => length > 1) ?? [];
}

const quedaUno = (grupos: readonly string[]) =>
  advertir(`De ${enumerar(grupos)} queda un solo grupo. Si siguen aparte, promuévelos uno por uno.`);

const SI_TAMBIEN_CAMBIAN = 'Si también cambian de grado, márcalos en la lista.';

/** Names who comes back to school: a whole list is ticked at once. */
const regresan = (alumnos: readonly Alumno[]) =>
  advertir(`Vuelve a las listas quien ya no estaba en la escuela: ${nombrar(alumnos)}.`);

/** Tells who goes up with his letter and his shift: there his class takes the place of one that has gone up before. */
const subeConSuGrupo =
  ({ grado, grupo, turno }: ClaseElegida) =>
  (uno: Expediente): boolean =>
    uno.grado.id !== grado && uno.grupo.id === grupo && (!turno || uno.turno.id === turno);

/** Moves the ticked students, or else the whole class that was chosen as origin. Tells whether it was done. */
export async function promover(marcados: readonly Expediente[]): Promise<boolean> {
  const origen = leerClase('lote-promover', 'Origen');
  const destino = leerClase('lote-promover', 'Destino');
  if (!destino.clase.grado || !destino.clase.grupo) {
    avisar(
      'Campos requeridos',
      'Debes seleccionar al menos el Grado Destino y el Grupo Destino para promover a los alumnos.',
    );
    return false;
  }
  if (!origen.clase.grado && !marcados.length) {
    avisar(
      'Origen no definido',
      'Debes seleccionar el Grado Origen (y grupo) o tener alumnos marcados con checkbox en la tabla.',
    );
    return false;
  }
  const todos = marcados.length ? marcados : await alumnosEn(origen.clase, porPromover);
  if (!todos) return false;
  const cambiaDeGrado = !marcados.length && origen.clase.grado !== destino.clase.grado;
  const quienes = cambiaDeGrado ? sinLosNuevos(todos) : todos;
  const nuevos = todos.length - quienes.length;
  if (!quienes.length) {
    avisar('Sin alumnos', `Todos son de nuevo ingreso. ${SI_TAMBIEN_CAMBIAN}`);
    return false;
  }
  const { grado, grupo, turno } = destino.clase;
  const delGrupo = await yaEstanEn({ grado, grupo }, quienes);
  if (!delGrupo) return false;
  const turnos = turno ? [turno] : [...new Set(quienes.map((uno) => uno.turno.id))];
  const yaEstan = quienes.length > SUELTOS ? delGrupo.filter((uno) => turnos.includes(uno.turno.id)).length : 0;
  const unidos = quienes.length > SUELTOS ? gruposQueSeUnen(quienes, turno) : [];
  const duda = quienes.every(subeConSuGrupo(destino.clase))
    ? ''
    : turnos.map((suyo) => advertenciaDeTurno(delGrupo, suyo)).find(Boolean);
  const hayClases = await advertirSiHayClases(quienes);
  const vuelven = quienes.filter(dejoLaEscuela);
  const cuantos = marcados.length
    ? `${marcados.length} alumno(s) seleccionados actualmente`
    : `todos los alumnos de ${origen.nombre}: ${quienes.length}`;
  return preguntarYHacer({
    icono: 'question',
    titulo: '¿Confirmas la promoción del grupo?',
    contenido: html`
      <p><strong>Origen:</strong> ${cuantos}</p>
      <p>${nombrar(quienes)}</p>
      <p><strong>Destino:</strong> ${destino.nombre}</p>
      ${vuelven.length ? regresan(vuelven) : ''}
      ${nuevos ? seQuedan(nuevos, SI_TAMBIEN_CAMBIAN) : ''}
      ${yaEstan ? seJuntan(yaEstan) : ''}
      ${unidos.length ? quedaUno(unidos) : ''}
      ${duda ? advertir(duda) : ''}
      ${hayClases}
      <p class="mt-3 text-sm">Los historiales académicos anteriores y asistencias registradas se preservarán intactos.</p>`,
    confirmar: yaEstan
      ? `Sí, juntarlos con ${pluralizar(yaEstan, 'alumno', 'alumnos')}`
      : `Sí, ${unidos.length ? 'juntarlos' : 'promover grupo'}`,
    enfocaCancelar: yaEstan > 0 || unidos.length > 0,
    mientras: ['Promoviendo alumnos...', 'Actualizando grados y grupos institucionales'],
    hacer: () =>
      crearUnico({
        que: ['promoción', quienes.map(({ id }) => id), destino.clase],
        hay: () => estanEn(destino.clase, quienes),
        async hacer() {
          if (!marcados.length) await exigirLosMismos(origen.clase, todos, porPromover);
          return promoverAlumnos(nuevos ? quienes : marcados, origen.clase, destino.clase);
        },
      }),
    hecho: (texto) => ({ mensaje: '¡Promoción exitosa!', texto }),
  });
}
