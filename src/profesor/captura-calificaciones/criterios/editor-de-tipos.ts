/*
 * Creates, changes and deletes activity types. Saving and deleting both end in `releerTipos`, so
 * the list is taken from the server again and not patched here.
 */
import { preguntarYHacer } from '../../../runtime/avisos/gestion';
import { prepararFicha } from '../../../runtime/dialogos/ficha';
import { borrarTipo, guardarTipo, type TipoActividad } from '../../comun/datos/calificaciones/actividades';
import { eleccion } from '../clases/eleccion';
import { releerTipos } from './lectura-de-tipos';

const ficha = prepararFicha<TipoActividad>('modal-tipo-actividad', {
  titulo: (tipo) => (tipo ? 'Editar tipo de actividad' : 'Nuevo tipo de actividad'),
  async guardar({ nombre = '', descripcion = '', color = '' }, tipo) {
    // The known types are read from the catalogue at the moment of saving, so they include what a
    // reading has brought while the editor was open.
    await guardarTipo(tipo, { nombre, descripcion, color }, eleccion.catalogos.tipos);
    return tipo ? 'Tipo de actividad actualizado' : 'Tipo de actividad creado';
  },
  alGuardar: releerTipos,
});

export const abrirTipo = (tipo?: TipoActividad) => ficha.abrir(tipo);

export const eliminarTipo = (tipo: TipoActividad) =>
  preguntarYHacer({
    titulo: '¿Eliminar tipo de actividad?',
    texto: 'Esta acción podría afectar actividades asociadas.',
    confirmar: 'Sí, eliminar',
    tono: 'peligro',
    hacer: () => borrarTipo(tipo),
    hecho: 'Tipo de actividad eliminado',
    alTerminar: releerTipos,
  });
