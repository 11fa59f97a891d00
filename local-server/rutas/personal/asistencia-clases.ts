/*
 * Serves the staff desk for the day's lessons: it reads views of the store, exports the report as
 * a spreadsheet, closes lessons that have ended, marks absences and changes the settings. Reading
 * routes hand the store to a view function and wrap the result, while the bulk actions go through
 * the list of given lessons paired with their timetable entries. The routes share one permission
 * and one store, so a change made by one is what the next one reads.
 */
import { formatearFecha } from '../../../src/runtime/formato/fecha';
import { escribirHoja } from '../../../src/runtime/hoja-escrita';
import type { Area } from '../../area';
import { fechaDe } from '../../reloj';
import { datos, TIPO_HOJA } from '../../respuestas';
import { cerrarClase, guardarMarcas } from '../../tienda/asistencia/clases';
import { faltaronSinMarca } from '../../tienda/asistencia/marcas-en-clase';
import {
  vistaClasesEnCurso,
  vistaEstadisticas,
  vistaIncidencias,
  vistaReporte,
} from '../../vistas/personal/asistencia-clases';
import { exigir } from '../leer';

/**
 * Lowest and highest value of each setting, both allowed. The keys are also the field names
 * expected in the request and written to the stored settings, so a key added here becomes a
 * required field.
 */
const LIMITES = {
  toleranciaEntrada: [0, 30],
  maximoAusencia: [5, 60],
  porcentajeMinimo: [50, 100],
  autoRefresh: [30, 300],
} as const;

/** The desk from which staff follow the day's classes. */
export const asistenciaClases: Area = ({ ruta, tienda }) => {
  const PERMISO = 'personal:asistencia_clases';
  // Pairs each given lesson with its timetable entry on that date and drops those without one, so
  // callers need no null check. Closed lessons are in the list too, which is why closing filters
  // them out itself.
  const abiertasAqui = () =>
    [...tienda.leccionesDadas.values()].flatMap((dada) => {
      const horario = tienda.horarioEn(dada.Id_Horario_Clase, dada.fecha);
      return horario ? [{ dada, horario }] : [];
    });

  ruta('GET', '/api/asistencia-clases/clases-en-curso', PERMISO, () => datos(vistaClasesEnCurso(tienda)));
  ruta('GET', '/api/asistencia-clases/incidencias', PERMISO, () => datos(vistaIncidencias(tienda)));
  // Anything but 'mes', also a missing period, gives the week.
  ruta('GET', '/api/asistencia-clases/estadisticas', PERMISO, ({ consulta }) =>
    datos(vistaEstadisticas(tienda, consulta.periodo === 'mes' ? 'mes' : 'semana')),
  );
  ruta('GET', '/api/asistencia-clases/reporte-completo', PERMISO, () => datos(vistaReporte(tienda)));

  ruta('POST', '/api/asistencia-clases/export-excel', PERMISO, async ({ respuesta }) => {
    const { resumen, clases } = vistaReporte(tienda);
    const filas = [
      [`Reporte de asistencia a clases, ${formatearFecha(tienda.reloj.hoy())}`],
      ['Total de Clases', 'Asistencias', 'Inasistencias'],
      [resumen.totalClases, resumen.totalAsistencias, resumen.totalInasistencias],
      [],
      ['Horario', 'Materia', 'Grupo', 'Profesor', 'Estudiantes', '% Asistencia', 'Estado'],
      ...clases.map((una) => [
        una.horario,
        una.materia,
        una.grupo,
        una.profesor,
        una.totalEstudiantes,
        una.porcentajeAsistencia,
        una.estado,
      ]),
    ];
    // The 5 points to the fifth row, the one that begins with 'Horario', so a row added above it
    // must raise the number. The seven widths match the seven columns.
    const hoja = { nombre: 'Asistencia a clases', filas, encabezado: 5, anchos: [16, 14, 14, 14, 12, 14, 12] };
    return respuesta.type(TIPO_HOJA).send(Buffer.from(await escribirHoja(hoja)));
  });

  ruta('POST', '/api/asistencia-clases/cerrar-finalizadas', PERMISO, () => {
    const ahora = tienda.reloj.ahora();
    // A lesson that ends at 10:00 counts as over at 10:00 sharp. The list is complete before the
    // first lesson is closed, so its length is the number closed.
    const finalizadas = abiertasAqui().filter(
      ({ dada, horario }) => !dada.clase_cerrada && fechaDe(dada.fecha, horario.Hora_Fin) <= ahora,
    );
    for (const { dada, horario } of finalizadas) cerrarClase(tienda, horario, dada);
    return datos({ clasesCerradas: finalizadas.length });
  });

  /** Marks as absent who was missing in the lessons that are over, and has no mark yet. */
  ruta('POST', '/api/asistencia-clases/procesar-pendientes', PERMISO, () => {
    let registrosProcesados = 0;
    for (const { dada, horario } of abiertasAqui()) {
      const pendientes = faltaronSinMarca(tienda, horario, dada.fecha);
      if (!pendientes.length) continue;
      const marcas = pendientes.map((alumno) => ({
        alumno,
        estado: 'AUSENTE' as const,
        metodo: 'AUTOMATICO',
        cede: true,
      }));
      guardarMarcas(tienda, horario, dada.fecha, marcas);
      // Counts marks, not students: one who is pending in two lessons adds 2.
      registrosProcesados += pendientes.length;
    }
    return datos({ registrosProcesados });
  });

  ruta('GET', '/api/asistencia-clases/configuracion', PERMISO, () => datos(tienda.configuracionClases));
  ruta('POST', '/api/asistencia-clases/configuracion', PERMISO, ({ cuerpo }) => {
    // Checks the whole set before anything is stored, so one bad value leaves the settings as they
    // were. A number sent as text fails, as does a missing field; for toleranciaEntrada 30 passes
    // and 31 does not.
    const nueva = Object.entries(LIMITES).map(([campo, [minimo, maximo]]) => {
      const valor = cuerpo[campo];
      exigir(
        Number.isInteger(valor) && Number(valor) >= minimo && Number(valor) <= maximo,
        `El valor de ${campo} debe estar entre ${minimo} y ${maximo}.`,
      );
      return [campo, valor];
    });
    // Changes the shared settings object in place and answers with it. Fields of the request that
    // LIMITES does not name are ignored.
    return datos(Object.assign(tienda.configuracionClases, Object.fromEntries(nueva)));
  });
};
