import { html } from 'lit-html';
import { preguntarYHacer } from '../../../runtime/avisos/gestion';
import { porId } from '../../../runtime/elementos';
import { pluralizar } from '../../../runtime/formato/texto';
import { type Alumno, darDeBaja, type Expediente } from '../../comun/datos/alumnos';
import {
  advertirSiHayClases,
  alumnosEn,
  avisar,
  exigirLosMismos,
  nombrar,
  porDarDeBaja,
  seQuedan,
  sinLosNuevos,
} from './alcance';
import { leerClase } from './eleccion';

/** Removes the ticked students. Tells whether it was done. */
export const darDeBajaMarcados = (marcados: readonly Alumno[]): Promise<boolean> =>
  preguntarYHacer({
    titulo: '¿Confirmas la baja de los alumnos seleccionados?',
    contenido: html`<p>Se procesará la baja de <strong>${marcados.length}</strong> alumno(s) seleccionado(s). Su estatus cambiará a "Eliminado".</p>
      <p class="mt-3 font-semibold">${nombrar(marcados)}</p>`,
    confirmar: `Sí, dar de baja a ${marcados.length} alumno(s)`,
    tono: 'peligro',
    mientras: ['Procesando baja...', 'Actualizando registros en la base de datos'],
    hacer: () => darDeBaja('baja', marcados),
    hecho: (texto) => ({ mensaje: 'Baja completada', texto }),
  });

/** Removes a whole class, grade, group or shift; where students are ticked, only those of them who are in it. */
export async function darDeBajaBloque(marcados: readonly Expediente[]): Promise<boolean> {
  const { clase, nombre } = leerClase('lote-eliminar');
  if (!nombre && !marcados.length) {
    avisar(
      'Filtro obligatorio',
      'Selecciona al menos un Grado, Grupo o Turno para aplicar la baja en bloque, o marca alumnos en la tabla.',
    );
    return false;
  }
  const todos = nombre ? await alumnosEn(clase, porDarDeBaja(marcados)) : marcados;
  if (!todos) return false;
  const deAntes = marcados.length ? todos : sinLosNuevos(todos);
  const quienes = deAntes.length ? deAntes : todos; // a list of new students that was imported by mistake
  const nuevos = todos.length - quienes.length;
  const hayClases = await advertirSiHayClases(quienes);
  const inactivar = porId('lote-eliminar-accion', HTMLSelectElement).value === 'inactivar';
  return preguntarYHacer({
    titulo: '¿Confirmas la baja por bloque?',
    contenido: html`
      <p><strong>¡Acción de alto impacto!</strong></p>
      <p>Se dará de baja a los alumnos correspondientes a los criterios elegidos. Su estado pasará a "${inactivar ? 'Inactivo' : 'Eliminado'}".</p>
      <p class="mt-3 font-semibold">${[pluralizar(quienes.length, 'alumno', 'alumnos'), nombre].filter(Boolean).join(' de ')}</p>
      <p>${nombrar(quienes)}</p>
      ${nuevos ? seQuedan(nuevos, 'Si también se van, márcalos en la lista.') : ''}
      ${hayClases}`,
    confirmar: 'Sí, confirmar baja',
    tono: 'peligro',
    mientras: ['Procesando baja en bloque...', 'Actualizando base de datos'],
    async hacer() {
      if (!marcados.length) await exigirLosMismos(clase, todos, porDarDeBaja([]));
      return darDeBaja(inactivar ? 'inactivar' : 'eliminar', nuevos ? quienes : marcados, clase);
    },
    hecho: (texto) => ({ mensaje: 'Operación completada', texto }),
  });
}
