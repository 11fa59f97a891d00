import { conductaDe } from '../tienda/asistencia/conducta';
import { claveCalificacion } from '../tienda/calificaciones';
import type { Tienda } from '../tienda/tienda';
import { sembrarAvisos } from './avisos';
import { sembrarBitacora } from './bitacora';
import { sembrarIntervenciones } from './intervenciones';
import { sembrarJustificaciones } from './justificaciones';
import { calificarActividades } from './libretas';

/** So often each inbox is filled: that makes a notice a day, all year. */
const AVISOS = 90;

/** Has everybody write all year, as in a large school: each list is as long as it gets. */
export function sembrarAnio(tienda: Tienda): void {
  const conductas = new Map([...tienda.alumnos.keys()].map((id) => [id, conductaDe(tienda, id)]));
  sembrarBitacora(tienda, conductas);
  sembrarIntervenciones(tienda, conductas);
  tienda.justificaciones.length = 0;
  sembrarJustificaciones(tienda, tienda.alumnos.size);
  tienda.avisos.length = 0;
  sembrarAvisos(tienda, AVISOS);
  const tipos = [...tienda.tiposActividad.keys()];
  for (const asignacion of tienda.asignaciones.values()) calificarActividades(tienda, asignacion, tipos);
  consolidarPeriodo(tienda);
}

/** Grades the running period already, where students see it. */
function consolidarPeriodo(tienda: Tienda): void {
  const periodo = tienda.periodoActivo();
  if (!periodo) return;
  for (const { Id_Materia, Id_Grado } of tienda.materias.values())
    for (const { Id_Alumnado, Id_Grado: suyo } of tienda.alumnos.values()) {
      if (suyo !== Id_Grado) continue;
      const calificacion = {
        Id_Alumnado,
        Id_Materia,
        Id_Periodo: periodo.Id_Periodo,
        Calificacion_Final: 5 + ((Id_Alumnado * 7) % 51) / 10,
        Observaciones: '',
        criterios: null,
        consolidada: true,
      };
      tienda.calificaciones.set(claveCalificacion(calificacion), calificacion);
    }
}
