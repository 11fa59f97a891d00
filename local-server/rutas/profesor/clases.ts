/*
 * Registers the routes with which a teacher opens a lesson, closes it, and copies the marks of an
 * earlier lesson into it. Each first resolves the timetable entry for the teacher who asks, then
 * leaves the change of state to the attendance functions of the tienda. The answers join the data
 * with a message for the screen.
 */
import type { Area } from '../../area';
import { datos } from '../../respuestas';
import { APERTURA_A_TIEMPO, debeCerrarse, ultimaFecha } from '../../tienda/asistencia/activacion';
import { leccionDada } from '../../tienda/asistencia/asistencia';
import { activarClase, cerrarClase, copiarLista, desfaseDe, seAbrioTarde } from '../../tienda/asistencia/clases';
import { idClase } from '../../tienda/asistencia/id-de-clase';
import { contarMarcas } from '../../vistas/lecciones';
import { exigirRegla, leerCaptura, leerFecha, leerHorario } from '../leer';

export const clases: Area = ({ ruta, tienda, sesiones }) => {
  ruta('POST', '/api/profesor-clases/activar', 'profesor', ({ quien, cuerpo, peticion }) => {
    const { capturada } = leerCaptura({ tienda, sesiones }, { cuerpo, peticion });
    const horario = leerHorario(tienda, quien, cuerpo.idHorarioClase);
    // The lesson opens at the moment of the capture, so a request that arrives late does not by
    // itself make the teacher late.
    const dada = activarClase(tienda, horario, new Date(capturada));
    // Negative when the lesson was opened ahead of time: -5 sets esAnticipado, while 0 does not.
    const desfase = desfaseDe(dada);
    return {
      ...datos({
        idClase: dada.id_clase,
        horaActivacion: dada.hora_activacion,
        esRetardoDocente: seAbrioTarde(dada),
        esAnticipado: desfase < 0,
        minutosDesfase: desfase,
        toleranciaMinutos: APERTURA_A_TIEMPO,
      }),
      message: 'Clase activada.',
    };
  });

  ruta('POST', '/api/profesor-clases/cerrar', 'profesor', ({ quien, cuerpo }) => {
    const horario = leerHorario(tienda, quien, cuerpo.idHorarioClase);
    const fecha = ultimaFecha(tienda, horario);
    const dada = leccionDada(tienda, horario, fecha);
    // Only the close button names the session. Else an open page asks: each does so when the lesson's time is over.
    const porSiSola = !cuerpo.idClase;
    // Nothing happens if no lesson was given. A request that names the session closes it at once;
    // one that does not closes it only when debeCerrarse agrees.
    if (dada && (!porSiSola || debeCerrarse(tienda, horario, dada))) cerrarClase(tienda, horario, dada, porSiSola);
    const { presentes, justificados, enPausa, retardos, ausentes } = contarMarcas(tienda, horario, fecha);
    // The totals are answered whether or not this request closed anything. Excused students count
    // as attending: 20 present and 2 excused give 22.
    return {
      ...datos({
        totalAsistencias: presentes + justificados,
        totalAsistenciasParciales: enPausa,
        totalRetardos: retardos,
        totalInasistencias: ausentes,
      }),
      message: 'Clase finalizada.',
    };
  });

  ruta('POST', '/api/profesor-asistencia/sincronizar-clase-anterior', 'profesor', ({ quien, cuerpo, peticion }) => {
    const fecha = leerFecha(tienda, cuerpo.fecha);
    const actual = leerHorario(tienda, quien, cuerpo.id_horario_clase_actual, { fecha });
    const origen = leerHorario(tienda, quien, cuerpo.id_horario_clase_origen, { fecha });
    // Both entries were read for the same date, so comparing start times is enough. Being strict,
    // it also refuses a lesson as its own source.
    exigirRegla(origen.Hora_Inicio < actual.Hora_Inicio, 'Solo se copian las marcas de una clase anterior.');
    const { capturada } = leerCaptura({ tienda, sesiones }, { cuerpo, peticion });
    // Marks are copied into a lesson that has been opened, so it is activated first unless that
    // date already has one.
    if (!tienda.leccionesDadas.has(idClase(actual.Id_Horario_Clase, fecha))) activarClase(tienda, actual);
    return {
      ...datos({ total_sincronizados: copiarLista(tienda, actual, fecha, origen, capturada) }),
      message: 'Asistencias sincronizadas.',
    };
  });
};
