/*
 * Creates, changes and deletes the criteria of a subject, then reads them again from the server
 * and redraws. The class is taken when the editor or the question opens and is passed along to the
 * end, so what follows still refers to it if another one is loaded meanwhile.
 */
import { preguntarYHacer } from '../../../runtime/avisos/gestion';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { prepararFicha } from '../../../runtime/dialogos/ficha';
import {
  borrarCriterio,
  type Criterio,
  guardarCriterio,
  pedirCriterios,
} from '../../comun/datos/calificaciones/criterios';
import { conClase } from '../clases/carga';
import { type ClaseCargada, cambiarClase } from '../clases/clase-cargada';
import { dibujar } from '../dibujo';

/** The class for whose subject the editor is open. */
let clase: ClaseCargada;

async function releerCriterios(de: ClaseCargada): Promise<void> {
  // A failure here comes after the criterion was written or deleted, so it is only reported: the
  // class keeps the list it had.
  try {
    const criterios = await pedirCriterios(de.idMateria);
    cambiarClase(de, () => ({ criterios }));
    dibujar();
  } catch (error) {
    console.warn('[Calificaciones] Criterios sin releer:', error);
    mostrarNotificacion('Error de conexión', 'error');
  }
}

export const abrirCriterio = (criterio?: Criterio) =>
  conClase((cargada) => {
    // Has to come before the editor opens, since `guardar` and `alGuardar` read this variable
    // later.
    clase = cargada;
    return ficha.abrir(criterio);
  })();

export const eliminarCriterio = (criterio: Criterio) =>
  conClase((cargada) =>
    preguntarYHacer({
      titulo: '¿Eliminar criterio?',
      texto: 'Esta acción no se puede deshacer.',
      confirmar: 'Sí, eliminar',
      tono: 'peligro',
      hacer: () => borrarCriterio(criterio),
      hecho: 'Criterio eliminado',
      // Uses its own `cargada` and not the shared `clase`, which is unset until an editor has been
      // opened and may be of an earlier opening.
      alTerminar: () => releerCriterios(cargada),
    }),
  )();

const ficha = prepararFicha<Criterio>('modal-criterio', {
  titulo: (criterio) => (criterio ? 'Editar criterio de evaluación' : 'Nuevo criterio de evaluación'),
  async guardar({ nombre = '', porcentaje, descripcion = '', esAsistencia }, criterio) {
    // The form gives the weight as text, so "30" becomes 30, and a missing check box becomes
    // false.
    const escrito = { nombre, porcentaje: Number(porcentaje), descripcion, esAsistencia: Boolean(esAsistencia) };
    await guardarCriterio(criterio, escrito, clase);
    return criterio ? 'Criterio actualizado' : 'Criterio creado';
  },
  alGuardar: () => releerCriterios(clase),
});
