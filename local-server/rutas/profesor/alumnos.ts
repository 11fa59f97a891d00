/*
 * Registers the routes with which a teacher reads about a student, reports an incident and writes
 * to a guardian. A handler that is given a student's id turns it into a record through
 * leerAlumnoPropio, along with who is asking, and only then calls a view or changes the shared
 * store. Reads answer with datos around what a view builds; writes check their text with exigir
 * before they store it, and answer with exito.
 */
import type { Area } from '../../area';
import { dia } from '../../reloj';
import { datos, exito } from '../../respuestas';
import { destinatariosDe, escribirMensaje } from '../../tienda/avisos/mensajes';
import { reportar } from '../../tienda/riesgo/reportes';
import {
  leerSeveridad,
  vistaDetalle,
  vistaGrupos,
  vistaIncidencias,
  vistaTutores,
} from '../../vistas/profesor/alumnos';
import { exigir, idDe, leerAlumnoPropio, leerCaptura, textoDe } from '../leer';

export const alumnosDocente: Area = ({ ruta, tienda, sesiones }) => {
  ruta('GET', '/api/profesor-asistencia/grupos', 'profesor', ({ quien }) => datos(vistaGrupos(tienda, quien.persona)));

  ruta('GET', '/api/profesor-asistencia/alumno-detalle/:id', 'profesor', ({ quien, params }) =>
    datos(vistaDetalle(tienda, leerAlumnoPropio(tienda, quien, params.id), quien.persona)),
  );

  ruta('GET', '/api/profesor-asistencia/incidencias/:id', 'profesor', ({ quien, params }) =>
    datos(vistaIncidencias(tienda, leerAlumnoPropio(tienda, quien, params.id), quien.persona)),
  );

  ruta('POST', '/api/profesor-asistencia/incidencia', 'profesor', ({ quien, cuerpo, peticion }) => {
    const Descripcion = textoDe(cuerpo.descripcion);
    exigir(Descripcion, 'Describe la incidencia.');
    const { capturada } = leerCaptura({ tienda, sesiones }, { cuerpo, peticion });
    // The student is looked up for the day on which the incident was captured, not the day the
    // request arrives, so leerCaptura has to run first.
    const alumno = leerAlumnoPropio(tienda, quien, cuerpo.id_alumnado, dia(new Date(capturada)));
    reportar(tienda, alumno, quien.persona, {
      Categoria: textoDe(cuerpo.tipo_incidencia, 'Otro'),
      Severidad: leerSeveridad(textoDe(cuerpo.severidad)),
      Descripcion,
      capturada,
    });
    return exito('Incidencia registrada');
  });

  ruta('GET', '/api/profesor-asistencia/tutores/:id', 'profesor', ({ quien, params }) =>
    datos(vistaTutores(tienda, leerAlumnoPropio(tienda, quien, params.id))),
  );

  ruta('POST', '/api/profesor-asistencia/enviar-mensaje-tutor', 'profesor', ({ quien, cuerpo }) => {
    const alumno = leerAlumnoPropio(tienda, quien, cuerpo.id_alumnado);
    const Id_Tutor = idDe(cuerpo.id_tutor);
    // The id from the body counts only if it is among this student's recipients; idDe converts it
    // first because the comparison is strict.
    const leLlega = destinatariosDe(tienda, alumno).some(({ Id }) => Id === Id_Tutor);
    exigir(leLlega, 'Esta persona no es tutor del alumno.');
    const [Asunto, Mensaje] = [textoDe(cuerpo.asunto), textoDe(cuerpo.mensaje)];
    exigir(Asunto && Mensaje, 'Escribe el asunto y el mensaje.');
    escribirMensaje(tienda, {
      Id_Tutor,
      Id_Profesor: quien.persona.Id_Profesor,
      Id_Alumnado: alumno.Id_Alumnado,
      Remitente: 'Profesor',
      Asunto,
      Mensaje,
    });
    return exito('Mensaje enviado');
  });
};
