/*
 * Lists campus attendance by student and day, sums it up by weekday and lets staff correct it. A
 * query is turned into days and then students, and each pair of them into a record, also when
 * nothing was written for it. Corrections read the student and date from the request and leave the
 * change to the store, which turns one down by throwing a Rechazo. A record's id is made from
 * student and date and taken apart again on deletion, so both directions must keep the same
 * format.
 */
import { agrupar } from '../../../src/runtime/agrupar';
import { coincide } from '../../../src/runtime/formato/busqueda';
import { pluralizar } from '../../../src/runtime/formato/texto';
import type { Area } from '../../area';
import type { Alumno, Dia } from '../../modelo/tipos';
import { diaSemana, minutosDe, sumarDias } from '../../reloj';
import { datos, exito, Rechazo } from '../../respuestas';
import { borrarAcceso, corregirAcceso, quitarAsistencia } from '../../tienda/asistencia/correcciones';
import { idClase, partesDeId } from '../../tienda/asistencia/id-de-clase';
import { diasEnPuerta, type JornadaConRegistro, jornadaDe, leerJornadas } from '../../tienda/asistencia/jornada';
import { enOrdenDeLista, type Tienda } from '../../tienda/tienda';
import { bajo } from '../../vistas/nombres';
import { resumenDePlantel } from '../../vistas/personal/reportes-plantel';
import { minutosTarde } from '../../vistas/recuentos';
import { deLaClasePedida, exigir, filasDe, idDe, leerAlumno, leerAlumnos, leerFecha } from '../leer';

type Consulta = Record<string, string | undefined>;

const MAXIMO_DIAS = 92;

/**
 * The action arrives unchecked from the request, hence the unknown key. A word that is not listed
 * gives undefined, which the batch route refuses.
 */
const ACCIONES = new Map<unknown, 'ASISTENCIA' | 'FALTA'>([
  ['marcar', 'ASISTENCIA'],
  ['falta', 'FALTA'],
]);

/**
 * Includes both ends. Days are compared as text, which works because they are written year first.
 * An end before the start gives an empty list.
 */
function diasDe(tienda: Tienda, consulta: Consulta): Dia[] {
  const desde = leerFecha(tienda, consulta.fechaInicio);
  const hasta = leerFecha(tienda, consulta.fechaFin);
  const dias: Dia[] = [];
  for (let fecha = desde; fecha <= hasta; fecha = sumarDias(fecha, 1)) {
    // Checked before each day is added: 92 days pass and the 93rd is refused. Being inside the
    // loop, it also stops a range of many years early.
    exigir(dias.length < MAXIMO_DIAS, `El rango no puede pasar de ${MAXIMO_DIAS} días.`);
    dias.push(fecha);
  }
  return dias;
}

const alumnosDe = (tienda: Tienda, consulta: Consulta, dias: Dia[]) =>
  enOrdenDeLista(
    leerAlumnos(tienda, consulta, dias).filter(({ Nombre_Completo, Nro_de_Control }) =>
      coincide(consulta.busqueda ?? '', Nombre_Completo, Nro_de_Control),
    ),
  );

/** Gives a student's school day. Who did not come has one too, though the gate wrote none. */
function vistaDia(tienda: Tienda, alumno: Alumno, fecha: Dia, jornada?: JornadaConRegistro) {
  // Gives a list of one or none, so callers can flatten it and days that are not the student's
  // school days disappear.
  const { Id_Alumnado, Nro_de_Control, Nombre_Completo } = alumno;
  if (!jornada && !tienda.plantelDeLaManana(alumno, fecha)) return [];
  const { estado = 'PENDIENTE', acceso } = jornada ?? {};
  const { Hora_ingreso, Hora_salida } = acceso ?? {};
  // Needs both times, otherwise it stays 0. In at 07:00 and out at 13:30 makes 390 minutes, shown
  // as 6.5 hours; a negative span is cut to 0 below.
  const minutos = Hora_ingreso && Hora_salida ? minutosDe(Hora_salida) - minutosDe(Hora_ingreso) : 0;
  // Order matters here: fields after the spread of acceso replace its fields of the same name. An
  // open day gets neither id nor state, so a client can tell it has nothing to delete.
  return {
    Id_Alumnado,
    Nro_de_Control,
    Nombre_Completo,
    Fech_Asis: fecha,
    ...acceso,
    Retrasos: jornada ? minutosTarde(jornada) : 0,
    ...(estado !== 'PENDIENTE' && { Id_Asistencia: idClase(Id_Alumnado, fecha), Edo_de_asistencia: estado }),
    ...bajo(acceso?.Metodo_Verificacion, 'Metodo_Verificacion', 'Identificador'),
    Total_Hrs_trabajadas: Math.max(0, minutos / 60),
  };
}

/** Campus attendance of single students, day by day, and its corrections. */
export const asistenciaDiaria: Area = ({ ruta, tienda }) => {
  const PERMISO = 'personal:asistencia_plantel';

  /** Lists a record for each student and school day, also where nothing was written. */
  function registrosDe(consulta: Consulta) {
    const dias = diasDe(tienda, consulta);
    const alumnos = alumnosDe(tienda, consulta, dias);
    // Applied to the student's situation on each date, not today's: one who changed class shows up
    // under the old class for the days he spent there.
    const esPedida = deLaClasePedida(consulta);
    return dias.flatMap((fecha) => {
      // Read once for each date and then asked for each student.
      const leer = leerJornadas(tienda, fecha);
      return alumnos
        .filter((alumno) => esPedida(tienda.situacionEn(alumno, fecha)))
        .flatMap((alumno) => vistaDia(tienda, alumno, fecha, leer(alumno)));
    });
  }

  ruta('GET', '/api/asistencia-plantel/gestionar', PERMISO, ({ consulta }) => datos(registrosDe(consulta)));

  ruta('GET', '/api/asistencia-plantel/analisis', PERMISO, ({ consulta }) => {
    const fechas = diasDe(tienda, consulta);
    const esPedida = deLaClasePedida(consulta);
    const dias = diasEnPuerta(tienda, alumnosDe(tienda, consulta, fechas), fechas).filter(({ alumno, fecha }) =>
      esPedida(tienda.situacionEn(alumno, fecha)),
    );
    // Without days there is nothing to average or rank, so the answer is an empty object.
    if (!dias.length) return datos({});
    const { PorcentajeAsistencia, Faltas } = resumenDePlantel(dias);
    const semana = agrupar(dias, ({ fecha }) => diaSemana(fecha)).map(([DiaSemana, suyos]) => ({
      DiaSemana,
      ...resumenDePlantel(suyos),
    }));
    // Sorts a copy, because the order of semana is still needed for the daily breakdown. With 4
    // absences on Monday and 7 on Friday, Friday comes first; on a tie the earlier entry of semana
    // wins.
    const [peor] = [...semana].sort((uno, otro) => otro.Faltas - uno.Faltas);
    // With no absences at all there is a worst entry but no critical day, so null is sent. Exactly
    // 90 percent already gets the favourable advice.
    return datos({
      summary: {
        PorcentajeAsistencia,
        TotalFaltas: Faltas,
        DiaCritico: peor?.Faltas ? peor.DiaSemana : null,
        Recomendacion:
          PorcentajeAsistencia < 90
            ? 'Contacta a los tutores de quienes acumulan faltas.'
            : 'La asistencia es buena; mantén el seguimiento.',
      },
      dailyBreakdown: semana.map(({ DiaSemana, Puntuales, ConRetraso }) => ({
        DiaSemana,
        Asistencias: Puntuales + ConRetraso,
      })),
    });
  });

  // Registers a route that differs from its siblings only in the correction it makes. A refusal
  // thrown by the correction skips the success message.
  const marcar = (camino: string, corregir: (alumno: Alumno, fecha: Dia) => void) =>
    ruta('POST', camino, PERMISO, ({ cuerpo }) => {
      corregir(leerAlumno(tienda, cuerpo.idAlumno), leerFecha(tienda, cuerpo.fecha));
      return exito('Asistencia actualizada');
    });
  marcar('/api/asistencia-plantel/marcar-manual', (alumno, fecha) =>
    corregirAcceso(tienda, alumno, fecha, 'ASISTENCIA'),
  );
  marcar('/api/asistencia-plantel/marcar-falta', (alumno, fecha) => corregirAcceso(tienda, alumno, fecha, 'FALTA'));
  marcar('/api/asistencia-plantel/quitar-asistencia', (alumno, fecha) => quitarAsistencia(tienda, alumno, fecha));

  /** Marks several students. Those who can't be marked are left out, and named in the answer by number. */
  ruta('POST', '/api/asistencia-plantel/batch', PERMISO, ({ cuerpo }) => {
    // Translates the whole list before any student is touched, so one invalid action refuses the
    // entire batch with nothing changed.
    const operaciones = filasDe(cuerpo.operations).map(({ action, idAlumno, fecha }) => {
      const estado = ACCIONES.get(action);
      exigir(estado, 'La acción no es válida.');
      return { estado, idAlumno, fecha };
    });
    exigir(operaciones.length, 'No hay alumnos que marcar.');
    let omitidos = 0;
    for (const { estado, idAlumno, fecha } of operaciones) {
      // Each operation stands alone: those already done stay done when a later one is refused.
      try {
        corregirAcceso(tienda, leerAlumno(tienda, idAlumno), leerFecha(tienda, fecha), estado);
      } catch (error) {
        // Only refusals count as left out. Any other error is passed on, so a failure of the
        // program is not reported as a student who stayed as he was.
        if (!(error instanceof Rechazo)) throw error;
        omitidos++;
      }
    }
    // Of two operations with one refused, this reads '1 registro actualizado' and the answer adds
    // '1 quedó como estaba'.
    const hechos = pluralizar(operaciones.length - omitidos, 'registro actualizado', 'registros actualizados');
    return exito(
      omitidos ? `${hechos}; ${pluralizar(omitidos, 'quedó como estaba', 'quedaron como estaban')}` : hechos,
    );
  });

  ruta('DELETE', '/api/asistencia-plantel/:Id_Asistencia', PERMISO, ({ params }) => {
    const { de, fecha } = partesDeId(idDe(params.Id_Asistencia));
    const alumno = tienda.alumnos.get(de);
    // An unknown student and a day without a record both end up as PENDIENTE, and so get the same
    // not-found answer. The day is looked up only once the student is known to exist.
    const { estado = 'PENDIENTE' } = (alumno && jornadaDe(tienda, alumno, fecha)) ?? {};
    if (!alumno || estado === 'PENDIENTE') throw new Rechazo('NO_ENCONTRADO', 'Este registro ya no existe.');
    borrarAcceso(tienda, alumno, fecha);
    return exito('Registro eliminado');
  });
};
