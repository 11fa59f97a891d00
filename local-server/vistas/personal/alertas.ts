/*
 * Turns stored notices and today's gate and classroom records into the alert lists of the staff
 * pages. One list filters, pages and dresses up the notices it is handed; the other sets the
 * campus against the lessons and reports students who are in the one but missed the other. Both
 * look up names in the store as they go, so a missing teacher, student or subject leaves a null in
 * an alert rather than dropping it.
 */
import type { Aviso } from '../../modelo/avisos';
import type { Cuenta, Rol } from '../../modelo/tipos';
import { accesoDe } from '../../tienda/asistencia/asistencia';
import { ausentesEnPlantel } from '../../tienda/asistencia/evasion';
import { enlacePara } from '../../tienda/avisos/personal';
import type { Tienda } from '../../tienda/tienda';
import { sinLeer } from '../avisos';
import { nombresDeClase } from '../clase';
import { bajo } from '../nombres';

const POR_PAGINA = 50;

const vistaAlerta = (tienda: Tienda, aviso: Aviso, rol: Rol) => {
  const { Id, Tipo, Titulo, Mensaje, Prioridad, Icono, Origen_Rol, FechaEnvio, Leida, Id_Alumnado } = aviso;
  return {
    Id,
    Tipo,
    Titulo,
    Mensaje,
    Prioridad,
    Icono,
    Origen_Rol,
    FechaEnvio,
    Leida,
    Id_Alumnado,
    Url: enlacePara(aviso, rol),
    Nombre_Profesor: tienda.profesores.get(aviso.Id_Profesor ?? '')?.Nombre_Completo ?? null,
    Nombre_Alumno: tienda.alumnos.get(Id_Alumnado ?? 0)?.Nombre_Completo ?? null,
    Nombre_Materia: tienda.materiaDe(aviso.Id_Materia ?? '') || null,
  };
};

/** Lists the staff's alerts: a department's, with `rolDestino`, or all. Unread ones count whatever is asked for. */
export function vistaAlertas(
  tienda: Tienda,
  { persona }: Extract<Cuenta, { portal: 'personal' }>,
  avisos: Aviso[],
  consulta: Record<string, string | undefined>,
) {
  // The page size is `limite`, else `limit`, else 50. With an `offset` of 50 and no size, the
  // slice runs from 50 to 100.
  const { rolDestino, prioridad, soloNoLeidas, offset = 0, limit, limite = limit ?? POR_PAGINA } = consulta;
  const suyos = rolDestino ? avisos.filter(({ destinatario }) => destinatario === rolDestino) : avisos;
  // `prioridad` may name several priorities parted by commas, matched exactly. Just the text
  // 'true' hides what has been read.
  const pedidos = suyos.filter(
    ({ Prioridad, Leida }) =>
      (!prioridad || prioridad.split(',').includes(Prioridad)) && !(soloNoLeidas === 'true' && Leida),
  );
  const alertas = pedidos
    .slice(Number(offset), Number(offset) + Number(limite))
    .map((aviso) => vistaAlerta(tienda, aviso, persona.Id_ROL));
  // Counted on `suyos`, before priority, read state and paging narrow the list, so a badge keeps
  // its number while the reader filters.
  const unread = sinLeer(suyos);
  return { success: true, ...bajo(alertas, 'data', 'alertas'), ...bajo(unread, 'unread', 'unreadCount') };
}

/** Lists who is inside the campus and was missing in a class of today: the last one counts. */
export function vistaDiscrepancias(tienda: Tienda) {
  const hoy = tienda.reloj.hoy();
  // Latest lesson first. The search below keeps the first lesson in which it meets a student, so
  // this order makes that the last one missed.
  const lecciones = [...tienda.horariosClase.values()]
    .filter((horario) => tienda.esLectivo(horario, hoy))
    .sort((una, otra) => otra.Hora_Inicio.localeCompare(una.Hora_Inicio));
  const vistos = new Set<number>();
  return lecciones.flatMap((horario) =>
    ausentesEnPlantel(tienda, horario, hoy).flatMap(({ alumno, entrada }) => {
      // Whoever has an exit time for today is no longer inside, and whoever is in `vistos` already
      // stands in the list with a later lesson.
      if (accesoDe(tienda, alumno, hoy)?.Hora_salida || vistos.has(alumno.Id_Alumnado)) return [];
      vistos.add(alumno.Id_Alumnado);
      const { NomGrado, Grupo } = nombresDeClase(tienda, alumno);
      return {
        Tipo_Movimiento: 'DISCREPANCIA_AULA',
        Titulo: 'Alumno en plantel con falta en el aula',
        ...bajo(alumno.Nombre_Completo, 'Nombre_Completo', 'Alumno'),
        Grado: NomGrado,
        Grupo,
        Hora_Entrada: entrada,
        Materia: tienda.materiaDe(tienda.asignacionDe(horario).Id_Materia),
      };
    }),
  );
}
