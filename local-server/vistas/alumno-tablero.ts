// The parts of a student's home besides the week: grades, what happened lately, what the calendar has ahead.
import { nivelSep } from '../../src/profesor/captura-calificaciones/notas/nivel-sep';
import { esInhabil } from '../../src/runtime/datos/dia-sin-clases';
import { paraFamilias } from '../modelo/asistencia';
import type { Evento, Materia, Periodo } from '../modelo/horarios';
import type { Alumno, Dia, Situacion } from '../modelo/tipos';
import { marcaDe, retrasoEnClase } from '../tienda/asistencia/asistencia';
import { diasEnPuerta } from '../tienda/asistencia/jornada';
import { boletaDe } from '../tienda/calificaciones';
import { mismaClase, type Tienda } from '../tienda/tienda';
import { MES } from './personal/tablero';
import { minutosTarde } from './recuentos';

/** Names who taught a subject to a class when the period ended; where nobody did in that cycle, who does now. */
const docenteDe = (tienda: Tienda, clase: Situacion, { Id_Materia }: Materia, { Id_Ciclo, Fecha_Fin }: Periodo) => {
  const suyas = [...tienda.asignaciones.values()].filter(
    (una) => una.Id_Materia === Id_Materia && mismaClase(clase, una),
  );
  const delCiclo = suyas.filter(({ Periodo_Escolar }) => Periodo_Escolar === Id_Ciclo);
  const posibles = delCiclo.length ? delCiclo : suyas;
  const suya = posibles.find(({ Activo }) => Activo) ?? posibles[0];
  return suya ? tienda.docenteEn(suya, Fecha_Fin) : null;
};

export const vistaBoleta = (tienda: Tienda, alumno: Alumno) =>
  boletaDe(tienda, alumno).map(({ materia, periodo, clase, calificacion, observaciones }) => ({
    Materia: materia.Nombre_Materia,
    Profesor: docenteDe(tienda, clase, materia, periodo),
    Periodo: periodo.Nombre,
    Calificacion_Final: calificacion,
    Calificacion_Simbolo: nivelSep(calificacion).siglas,
    Observaciones: observaciones,
  }));

const enAulas = (tienda: Tienda, alumno: Alumno, fechas: Dia[]) => {
  const lecciones = [...tienda.horariosClase.values()];
  return fechas.flatMap((fecha) =>
    lecciones.flatMap((leccion) => {
      const suya = mismaClase(tienda.situacionEn(alumno, fecha, leccion.Hora_Inicio), tienda.asignacionDe(leccion));
      const marca = suya && tienda.estabaEnHorario(leccion, fecha) && marcaDe(tienda, leccion, fecha, alumno);
      if (!marca) return [];
      return {
        Tipo: 'AULA',
        Estado: paraFamilias(marca.Estado_Asistencia),
        RetrasoMinutos: retrasoEnClase(tienda, leccion, fecha, marca),
        Concepto: tienda.materiaDe(tienda.asignacionDe(leccion).Id_Materia),
        Detalle: tienda.quienLaDio(leccion, fecha),
        Hora: marca.hora,
        Fecha: fecha,
      };
    }),
  );
};

const enPlantel = (tienda: Tienda, alumno: Alumno, fechas: Dia[]) =>
  diasEnPuerta(tienda, [alumno], fechas).map(({ fecha, estado, acceso }) => ({
    Tipo: 'PLANTEL',
    Estado: estado,
    RetrasoMinutos: minutosTarde({ estado, acceso }),
    Concepto: 'Entrada al plantel',
    Detalle: acceso?.Hora_salida ? `Salida a las ${acceso.Hora_salida} hrs` : null,
    Hora: acceso?.Hora_ingreso ?? null,
    Fecha: fecha,
  }));

/** Lists a month at the gate and in class, the latest first. */
export function vistaHistorial(tienda: Tienda, alumno: Alumno) {
  const fechas = tienda.reloj.ultimosDias(MES);
  const cuando = ({ Fecha, Hora }: { Fecha: Dia; Hora: string | null }) => `${Fecha} ${Hora ?? ''}`;
  return [...enPlantel(tienda, alumno, fechas), ...enAulas(tienda, alumno, fechas)].sort((uno, otro) =>
    cuando(otro).localeCompare(cuando(uno)),
  );
}

const leToca = ({ Id_Grado, Id_Turno }: Evento, alumno: Alumno) =>
  (!Id_Grado || Id_Grado === alumno.Id_Grado) && (!Id_Turno || Id_Turno === alumno.Id_Turno);

/** Lists what the calendar has for this student from today on. */
export const vistaAvisos = (tienda: Tienda, alumno: Alumno) =>
  tienda.eventosCalendario
    .filter((evento) => evento.Fecha_Fin >= tienda.reloj.hoy() && leToca(evento, alumno))
    .sort((uno, otro) => uno.Fecha_Inicio.localeCompare(otro.Fecha_Inicio))
    .map((evento) => ({
      Titulo: evento.Titulo,
      Descripcion: evento.Descripcion,
      Tipo_Evento: evento.Tipo_Evento,
      Es_Inhabil: esInhabil(evento),
      FechaInicio: evento.Fecha_Inicio,
      FechaFin: evento.Fecha_Fin,
    }));
