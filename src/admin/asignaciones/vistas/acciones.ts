import { nombrarGrupoYTurno } from '../../../runtime/formato/grado';
import { accion } from '../../../runtime/listas/accion';
import type { Asignacion } from '../../comun/datos/asignaciones';
import { eliminarAsignacion } from '../baja';
import { verDetalleAsignacion } from '../detalle';
import { abrirModalEditarAsignacion } from '../editor/editor';
import { irAProgramarHorario } from '../horario';

interface Textos {
  ver: string;
  horario: string;
  eliminar: string;
}

export function acciones(una: Asignacion, { ver, horario, eliminar }: Textos, ids = una.ids) {
  const cual = `${una.materia || 'materia sin nombre'}, ${nombrarGrupoYTurno(una)}, de ${una.profesor || 'nadie'}`;
  return [
    accion({
      icono: 'visibility',
      texto: ver,
      leyenda: `Ver detalle: ${cual}`,
      alPulsar: () => verDetalleAsignacion(una.id),
    }),
    accion({
      icono: 'edit',
      texto: 'Editar asignación',
      leyenda: `Editar: ${cual}`,
      alPulsar: () => abrirModalEditarAsignacion(una.id),
    }),
    accion({
      icono: 'schedule',
      texto: horario,
      leyenda: `Programar horario: ${cual}`,
      alPulsar: () => irAProgramarHorario(ids.asignacion, ids.materia, ids.grupo, ids.profesor),
    }),
    accion({
      icono: 'delete',
      texto: eliminar,
      leyenda: `Eliminar: ${cual}`,
      alPulsar: () => eliminarAsignacion(una.id),
    }),
  ];
}
