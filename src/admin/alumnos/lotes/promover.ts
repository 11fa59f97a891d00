import { html } from 'lit-html';
import { preguntarYHacer } from '../../../runtime/avisos/gestion';
import { crearUnico } from '../../../runtime/una-vez/crear';
import {
  type Alumno,
  type ClaseElegida,
  dejoLaEscuela,
  type Expediente,
  pedirExpedientes,
  promoverAlumnos,
} from '../../comun/datos/alumnos';
import {
  advertir,
  advertirSiHayClases,
  alumnosEn,
  avisar,
  exigirLosMismos,
  nombrar,
  porPromover,
  releerMarcados,
  seQuedan,
  sinLosNuevos,
} from './alcance';
import { mirarDestino } from './destino';
import { leerClase } from './eleccion';

async function estanEn(clase: ClaseElegida, quienes: readonly Alumno[]): Promise<boolean> {
  const suyos = new Set((await pedirExpedientes({ ...clase, estado: 'Activo' })).map(({ id }) => id));
  return quienes.every(({ id }) => suyos.has(id));
}

const SI_TAMBIEN_CAMBIAN = 'Si también cambian de grado, márcalos en la lista.';

/** Names who comes back to school: a whole list is ticked at once. */
const regresan = (alumnos: readonly Alumno[]) =>
  advertir(`Vuelve a las listas quien ya no estaba en la escuela: ${nombrar(alumnos)}.`);

const conBaja = (alumnos: readonly Alumno[]) =>
  `Baja de la escuela desde que marcaste la lista, sin promover: ${nombrar(alumnos)}.`;

/** Gives title and text of what is yet to be chosen; nothing where all is. */
function loQueFalta(
  origen: ClaseElegida,
  destino: ClaseElegida,
  hayMarcados: boolean,
): Parameters<typeof avisar> | undefined {
  if (!destino.grado || !destino.grupo)
    return [
      'Campos requeridos',
      'Debes seleccionar al menos el Grado Destino y el Grupo Destino para promover a los alumnos.',
    ];
  if (!origen.grado && !hayMarcados)
    return [
      'Origen no definido',
      'Debes seleccionar el Grado Origen (y grupo) o tener alumnos marcados con checkbox en la tabla.',
    ];
  return undefined;
}

/** Moves the ticked students, or else the whole class that was chosen as origin. Tells whether it was done. */
export async function promover(marcados: readonly Expediente[]): Promise<boolean> {
  const origen = leerClase('lote-promover', 'Origen');
  const destino = leerClase('lote-promover', 'Destino');
  const falta = loQueFalta(origen.clase, destino.clase, marcados.length > 0);
  if (falta) {
    avisar(...falta);
    return false;
  }
  const leidos = marcados.length ? await releerMarcados(marcados) : undefined;
  const todos = marcados.length ? leidos?.siguen : await alumnosEn(origen.clase, porPromover);
  if (!todos) return false;
  const seFueron = leidos?.seFueron ?? [];
  const cambiaDeGrado = !marcados.length && origen.clase.grado !== destino.clase.grado;
  const quienes = cambiaDeGrado ? sinLosNuevos(todos) : todos;
  const nuevos = todos.length - quienes.length;
  if (!quienes.length) {
    avisar('Sin alumnos', seFueron.length ? conBaja(seFueron) : `Todos son de nuevo ingreso. ${SI_TAMBIEN_CAMBIAN}`);
    return false;
  }
  const ahi = await mirarDestino(destino.clase, quienes);
  if (!ahi) return false;
  const hayClases = await advertirSiHayClases(quienes);
  const vuelven = quienes.filter(dejoLaEscuela);
  const cuantos = marcados.length
    ? `${quienes.length} alumno(s) seleccionados actualmente`
    : `todos los alumnos de ${origen.nombre}: ${quienes.length}`;
  return preguntarYHacer({
    icono: 'question',
    titulo: '¿Confirmas la promoción del grupo?',
    contenido: html`
      <p><strong>Origen:</strong> ${cuantos}</p>
      <p>${nombrar(quienes)}</p>
      <p><strong>Destino:</strong> ${destino.nombre}</p>
      ${vuelven.length ? regresan(vuelven) : ''}
      ${seFueron.length ? advertir(conBaja(seFueron)) : ''}
      ${nuevos ? seQuedan(nuevos, SI_TAMBIEN_CAMBIAN) : ''}
      ${ahi.advertencias}
      ${hayClases}
      <p class="mt-3 text-sm">Los historiales académicos anteriores y asistencias registradas se preservarán intactos.</p>`,
    confirmar: ahi.confirmar,
    enfocaCancelar: ahi.seUnen,
    mientras: ['Promoviendo alumnos...', 'Actualizando grados y grupos institucionales'],
    hacer: () =>
      crearUnico({
        que: ['promoción', quienes.map(({ id }) => id), destino.clase],
        hay: () => estanEn(destino.clase, quienes),
        async hacer() {
          if (!marcados.length) await exigirLosMismos(origen.clase, todos, porPromover);
          return promoverAlumnos(nuevos || marcados.length ? quienes : [], origen.clase, destino.clase);
        },
      }),
    hecho: (texto) => ({ mensaje: '¡Promoción exitosa!', texto }),
  });
}
