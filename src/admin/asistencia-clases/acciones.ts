import { preguntarYHacer } from '../../runtime/avisos/gestion';
import { botonPorId } from '../../runtime/elementos';
import { cerrarFinalizadas, procesarPendientes } from '../comun/datos/asistencia-clases';
import { recargarMesa } from './recarga';

/** Actions by their button's id. `hacer` gives the number of changed records. */
const ACCIONES: Record<string, Parameters<typeof preguntarYHacer<number>>[0]> = {
  'btn-cerrar-clases-finalizadas': {
    titulo: '¿Cerrar clases?',
    texto: '¿Cerrar todas las clases que han finalizado según su horario?',
    confirmar: 'Sí, cerrar',
    tono: 'peligro',
    hacer: cerrarFinalizadas,
    hecho: (cuantas) => `Se cerraron ${cuantas} clases finalizadas`,
  },
  'btn-procesar-pendientes': {
    titulo: '¿Procesar pendientes?',
    texto: '¿Procesar todas las asistencias pendientes y aplicar reglas automáticas?',
    confirmar: 'Sí, procesar',
    hacer: procesarPendientes,
    hecho: (cuantos) => `Se procesaron ${cuantos} registros pendientes`,
  },
};

/** Prepares what is done with all classes of the day at once. */
export function prepararAcciones(): void {
  for (const [id, accion] of Object.entries(ACCIONES))
    botonPorId(id).addEventListener('click', () => preguntarYHacer({ ...accion, alTerminar: recargarMesa }));
}
