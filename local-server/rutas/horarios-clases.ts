/*
 * Shows staff which lessons a student has today and whether each is going on at this moment. The
 * student's class picks the lessons out of the whole timetable.
 */
import { dia, diaSemana, hora } from '../reloj';
import { datos } from '../respuestas';
import type { Area } from '../servidor';
import { mismaClase } from '../tienda/tienda';
import { vistaHorario } from '../vistas/lecciones';
import { leerAlumno } from './leer';

/** The school's timetable, as the staff see it. */
export const horariosClases: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/horarios-clases/diagnostico/:Id_Alumnado', 'personal:alumnos', ({ params }) => {
    const alumno = leerAlumno(tienda, params.Id_Alumnado);
    // Read once for both day and hour, so the two can't fall on different sides of midnight.
    const momento = tienda.reloj.ahora();
    const [hoy, ahora] = [dia(momento), hora(momento)];
    const suyos = [...tienda.horariosClase.values()].filter(
      (horario) => mismaClase(alumno, tienda.asignacionDe(horario)) && tienda.esLectivo(horario, hoy),
    );
    // The start is inside the range and the end outside: a lesson from 08:00 to 08:50 is over at
    // 08:50. Times compare as text, which needs two-digit hours.
    return datos({
      infoGeneral: { DiaSemana: diaSemana(hoy), HoraActual: ahora },
      horariosHoy: suyos
        .sort((uno, otro) => uno.Hora_Inicio.localeCompare(otro.Hora_Inicio))
        .map((horario) => ({
          ...vistaHorario(tienda, horario),
          Rango_Horario:
            horario.Hora_Inicio <= ahora && ahora < horario.Hora_Fin ? 'DENTRO DE RANGO' : 'FUERA DE RANGO',
        })),
    });
  });
};
