/*
 * Lists, sums up and corrects students' daily attendance at the gate. The list and the analysis
 * start from the same rows, one for each chosen student and day on which the school expects that
 * student, so their figures rest on the same basis. Corrections, single or in a batch, go through
 * `corregirAcceso`, while a deletion first finds the record again from the student and date held
 * in its id.
 */
import { coincide } from '../../src/runtime/formato/busqueda';
import { contar } from '../../src/runtime/formato/texto';
import type { Alumno, Dia } from '../modelo/tipos';
import { diaSemana, minutosDe, sumarDias } from '../reloj';
import { datos, exito, Rechazo } from '../respuestas';
import type { Area } from '../servidor';
import { accesoDe } from '../tienda/asistencia';
import { borrarAcceso, corregirAcceso } from '../tienda/correcciones';
import { partesDeId } from '../tienda/historia';
import type { Tienda } from '../tienda/tienda';
import { bajo } from '../vistas/nombres';
import { exigir, idDe, leerAlumno, leerAlumnos, leerFecha } from './leer';

type Consulta = Record<string, string | undefined>;

const MAXIMO_DIAS = 92;

/**
 * Gives the days from first to last, both included; a start after the end gives an empty list.
 */
function diasDe(tienda: Tienda, consulta: Consulta): Dia[] {
  const desde = leerFecha(tienda, consulta.fechaInicio);
  const hasta = leerFecha(tienda, consulta.fechaFin);
  const dias: Dia[] = [];
  for (let fecha = desde; fecha <= hasta; fecha = sumarDias(fecha, 1)) {
    // Checked before each day is added, so 92 days pass and a 93rd is refused without walking the
    // rest of a long range.
    exigir(dias.length < MAXIMO_DIAS, `El rango no puede pasar de ${MAXIMO_DIAS} días.`);
    dias.push(fecha);
  }
  return dias;
}

/**
 * The filter makes a new array, so sorting doesn't reorder what `leerAlumnos` returned. Names
 * follow Spanish collation.
 */
const alumnosDe = (tienda: Tienda, consulta: Consulta) =>
  leerAlumnos(tienda, consulta)
    .filter(({ Nombre_Completo, Nro_de_Control }) => coincide(consulta.busqueda ?? '', Nombre_Completo, Nro_de_Control))
    .sort((uno, otro) => uno.Nombre_Completo.localeCompare(otro.Nombre_Completo, 'es'));

function vistaDia(tienda: Tienda, alumno: Alumno, fecha: Dia) {
  const { Id_Alumnado, Nro_de_Control, Nombre_Completo } = alumno;
  // Without a record this is undefined, and the row keeps just the student, the date and zero
  // hours.
  const acceso = accesoDe(tienda, alumno, fecha);
  const { Hora_ingreso, Hora_salida } = acceso ?? {};
  // Both times are needed: 07:00 to 13:30 gives 390 minutes, shown as 6.5 hours. An exit before
  // the entry is held at 0 below.
  const minutos = Hora_ingreso && Hora_salida ? minutosDe(Hora_salida) - minutosDe(Hora_ingreso) : 0;
  return {
    Id_Alumnado,
    Nro_de_Control,
    Nombre_Completo,
    Fech_Asis: fecha,
    ...acceso,
    ...bajo(acceso?.Metodo_Verificacion, 'Metodo_Verificacion', 'Identificador'),
    Total_Hrs_trabajadas: Math.max(0, minutos / 60),
  };
}

/** The campus attendance of single students, day by day, and how staff put it right. */
export const asistenciaDiaria: Area = ({ ruta, tienda }) => {
  const PERMISO = 'personal:asistencia_plantel';

  /** One for each student and school day, also where nothing is recorded. */
  function registrosDe(consulta: Consulta) {
    // The students are read once and reused for every day, so rows come by date and, within a
    // date, by name.
    const alumnos = alumnosDe(tienda, consulta);
    return diasDe(tienda, consulta).flatMap((fecha) =>
      alumnos.filter((alumno) => tienda.plantelDelDia(alumno, fecha)).map((alumno) => vistaDia(tienda, alumno, fecha)),
    );
  }

  ruta('GET', '/api/asistencia-plantel/gestionar', PERMISO, ({ consulta }) => datos(registrosDe(consulta)));

  ruta('GET', '/api/asistencia-plantel/analisis', PERMISO, ({ consulta }) => {
    const dias = new Map<string, { vinieron: number; faltas: number }>();
    let total = 0;
    // Days are grouped by weekday name, so two Mondays in the range share one entry. A row in
    // another state, or in none, counts in the total but in neither column.
    for (const { Fech_Asis, Edo_de_asistencia } of registrosDe(consulta)) {
      const nombre = diaSemana(Fech_Asis);
      const dia = dias.get(nombre) ?? { vinieron: 0, faltas: 0 };
      if (Edo_de_asistencia === 'ASISTENCIA' || Edo_de_asistencia === 'RETARDO') dia.vinieron++;
      if (Edo_de_asistencia === 'FALTA') dia.faltas++;
      dias.set(nombre, dia);
      total++;
    }
    // Leaves before the percentage would divide by zero.
    if (!total) return datos({});
    const sumar = (campo: 'vinieron' | 'faltas') => [...dias.values()].reduce((suma, dia) => suma + dia[campo], 0);
    // The sort is stable, so among weekdays with equal absences the one met first wins. If even
    // that one has none, the answer names no critical day.
    const [peor] = [...dias].sort(([, uno], [, otro]) => otro.faltas - uno.faltas);
    // Keeps one decimal: 43 of 47 is 0.9149, which becomes 915 and then 91.5.
    const PorcentajeAsistencia = Math.round((sumar('vinieron') / total) * 1000) / 10;
    return datos({
      summary: {
        PorcentajeAsistencia,
        TotalFaltas: sumar('faltas'),
        DiaCritico: peor?.[1].faltas ? peor[0] : null,
        Recomendacion:
          PorcentajeAsistencia < 90
            ? 'Contacta a los tutores de quienes acumulan faltas.'
            : 'La asistencia es buena; mantén el seguimiento.',
      },
      dailyBreakdown: [...dias].map(([DiaSemana, { vinieron: Asistencias }]) => ({ DiaSemana, Asistencias })),
    });
  });

  // Two of the three addresses write the same state: taking an attendance away records an absence
  // and doesn't delete the record.
  const marcar = (direccion: 'marcar-manual' | 'marcar-falta' | 'quitar-asistencia', estado: 'ASISTENCIA' | 'FALTA') =>
    ruta('POST', `/api/asistencia-plantel/${direccion}`, PERMISO, ({ cuerpo }) => {
      corregirAcceso(tienda, leerAlumno(tienda, cuerpo.idAlumno), leerFecha(tienda, cuerpo.fecha), estado);
      return exito('Asistencia actualizada');
    });
  marcar('marcar-manual', 'ASISTENCIA');
  marcar('marcar-falta', 'FALTA');
  marcar('quitar-asistencia', 'FALTA');

  /** Who can't be marked is left out, and named in the answer by number. */
  ruta('POST', '/api/asistencia-plantel/batch', PERMISO, ({ cuerpo }) => {
    const operaciones: unknown = cuerpo.operations;
    exigir(Array.isArray(operaciones) && operaciones.length, 'No hay alumnos que marcar.');
    let omitidos = 0;
    for (const { action, idAlumno, fecha } of operaciones) {
      const estado = action === 'marcar' ? 'ASISTENCIA' : action === 'falta' ? 'FALTA' : undefined;
      // Stands outside the try, so an unknown action ends the whole request instead of being
      // counted as left out.
      exigir(estado, 'La acción no es válida.');
      try {
        corregirAcceso(tienda, leerAlumno(tienda, idAlumno), leerFecha(tienda, fecha), estado);
      } catch (error) {
        // Only a refusal skips its row; any other error is passed on, so a real failure doesn't
        // show up as a student who couldn't be marked.
        if (!(error instanceof Rechazo)) throw error;
        omitidos++;
      }
    }
    // With five operations and two refused, the answer speaks of three updated and two left as
    // they were.
    const hechos = contar(operaciones.length - omitidos, 'registro actualizado', 'registros actualizados');
    return exito(omitidos ? `${hechos}; ${contar(omitidos, 'quedó como estaba', 'quedaron como estaban')}` : hechos);
  });

  ruta('DELETE', '/api/asistencia-plantel/:Id_Asistencia', PERMISO, ({ params }) => {
    const { de, fecha } = partesDeId(idDe(params.Id_Asistencia));
    const alumno = tienda.alumnos.get(de);
    const acceso = alumno && accesoDe(tienda, alumno, fecha);
    // An unknown student and a day without a record get the same answer.
    if (!acceso) throw new Rechazo('NO_ENCONTRADO', 'Este registro ya no existe.');
    borrarAcceso(tienda, alumno, acceso);
    return exito('Registro eliminado');
  });
};
