/*
 * Registers the routes for a teacher's log entries, one-day justifications and agenda, all kept in
 * the shared store. Log and agenda entries are matched against the Id_Profesor of the session, so
 * a colleague's entry is answered like one that does not exist. Creating and updating an agenda
 * entry share leerEntrada, which checks the body; updating and deleting share leerPropia, which
 * finds the entry. Refusals are thrown before the store is changed.
 */
import { esAsistida } from '../../acceso/identidad';
import type { Area } from '../../area';
import type { Anotacion } from '../../modelo/seguimiento';
import type { Alumno } from '../../modelo/tipos';
import { dia } from '../../reloj';
import { datos, exito, Rechazo } from '../../respuestas';
import { registrarJustificacion } from '../../tienda/asistencia/justificaciones';
import { familiaConCuenta } from '../../tienda/avisos/mensajes';
import { anotarConducta, borrarAnotacion, puntosDe } from '../../tienda/riesgo/seguimiento';
import { vistaEntrada } from '../../vistas/profesor/jornada';
import { diaDe, idDe, imposible, leerAlumnoPropio, leerCaptura, leerFecha, textoDe } from '../leer';

/** Notes of teachers besides the roll: behaviour, justified absences, their own calendar. */
export const bitacora: Area = ({ ruta, tienda, sesiones }) => {
  /** Tells whether guardians are to hear of an entry, and none of them has an account. */
  const familiaSinCuenta = ({ NotificarTutor }: Anotacion, alumno?: Alumno): boolean =>
    NotificarTutor && alumno !== undefined && !familiaConCuenta(tienda, alumno);

  ruta('GET', '/api/profesor-bitacora', 'profesor', ({ quien }) =>
    datos(
      tienda.bitacora
        .filter(({ Id_Profesor }) => Id_Profesor === quien.persona.Id_Profesor)
        .map((anotacion) => {
          // If the map has no such student, the name and control number are undefined and
          // familia_sin_cuenta is false, but the note is still listed.
          const alumno = tienda.alumnos.get(anotacion.Id_Alumnado);
          return {
            ...anotacion,
            Alumno_Nombre: alumno?.Nombre_Completo,
            Nro_de_Control: alumno?.Nro_de_Control,
            familia_sin_cuenta: familiaSinCuenta(anotacion, alumno),
          };
        }),
    ),
  );
  ruta('POST', '/api/profesor-bitacora', 'profesor', ({ quien, cuerpo, peticion }) => {
    const Descripcion = textoDe(cuerpo.descripcion);
    if (!Descripcion) throw imposible('La descripción es obligatoria.');
    const { capturada } = leerCaptura({ tienda, sesiones }, { cuerpo, peticion });
    // Teachers type the control number, which may be another student's id.
    const { Id_Alumnado = cuerpo.id_alumnado } = tienda.alumnoConControl(textoDe(cuerpo.id_alumnado)) ?? {};
    // A matching control number wins over an id: if 9901 is the control number of student 12,
    // Id_Alumnado is 12. Without a match the text is tried as an id. The day is that of the
    // capture, which may be earlier than today.
    const alumno = leerAlumnoPropio(tienda, quien, Id_Alumnado, dia(new Date(capturada)));
    const anotacion = anotarConducta(tienda, alumno, quien.persona, {
      Tipo: textoDe(cuerpo.tipo, 'Observacion'),
      Categoria: textoDe(cuerpo.categoria),
      Descripcion,
      severidad: textoDe(cuerpo.severidad, 'LEVE'),
      NotificarTutor: Boolean(cuerpo.notificar_tutor),
      CanalizarOrientacion: Boolean(cuerpo.canalizar_orientacion),
      capturada,
    });
    return {
      ...exito('Registro guardado en la bitácora.'),
      puntos_ews_sumados: puntosDe(anotacion),
      familia_sin_cuenta: familiaSinCuenta(anotacion, alumno),
    };
  });
  ruta('DELETE', '/api/profesor-bitacora/:Id_Bitacora', 'profesor', ({ quien, params, peticion }) => {
    const anotacion = tienda.bitacora.find(
      (una) => una.Id_Bitacora === idDe(params.Id_Bitacora) && una.Id_Profesor === quien.persona.Id_Profesor,
    );
    if (!anotacion) throw new Rechazo('NO_ENCONTRADO', 'El registro ya no existe.');
    // A signed entry can be deleted only in a session for which esAsistida holds; unsigned ones
    // can be deleted by their teacher in any session.
    if (anotacion.firma === 'firmado' && !esAsistida(sesiones, peticion))
      throw new Rechazo(
        'CONFLICTO',
        'El alumno ya firmó este reporte: se queda en su expediente. Si fue un error, un administrador puede eliminarlo desde tu portal.',
      );
    borrarAnotacion(tienda, quien.persona, anotacion);
    return exito('Registro eliminado.');
  });

  ruta('POST', '/api/profesor-asistencia/justificaciones', 'profesor', ({ quien, cuerpo }) => {
    // One date serves three times: as the day for which the student is looked up, and as both ends
    // of the justification, which therefore covers a single day.
    const fecha = leerFecha(tienda, cuerpo.fecha_justificada);
    registrarJustificacion(tienda, leerAlumnoPropio(tienda, quien, cuerpo.id_alumnado, fecha), {
      Fecha_Inicio: fecha,
      Fecha_Fin: fecha,
      Tipo: textoDe(cuerpo.principal_motivo, 'Otro'),
      Motivo: textoDe(cuerpo.detalle),
      comprobante: null,
      Usuario_Registro: quien.persona.Nombre_Completo,
    });
    return exito('Justificación registrada.');
  });

  const leerEntrada = (cuerpo: Record<string, unknown>) => {
    const [Titulo, Fecha_Inicio] = [textoDe(cuerpo.titulo), textoDe(cuerpo.fecha_inicio)];
    if (!Titulo || !Fecha_Inicio) throw imposible('El título y la fecha de inicio son obligatorios.');
    // The result is not used: what is stored is the text as it came. An entry without an end takes
    // its start as Fecha_Fin.
    diaDe(Fecha_Inicio);
    return {
      Titulo,
      Descripcion: textoDe(cuerpo.descripcion),
      Fecha_Inicio,
      Fecha_Fin: textoDe(cuerpo.fecha_fin, Fecha_Inicio),
      Color: textoDe(cuerpo.color, '#2563EB'),
    };
  };
  ruta('GET', '/api/profesor-agenda', 'profesor', ({ quien }) =>
    datos(
      [...tienda.agenda.values()]
        .filter(({ Id_Profesor }) => Id_Profesor === quien.persona.Id_Profesor)
        .map(vistaEntrada),
    ),
  );
  ruta('POST', '/api/profesor-agenda', 'profesor', ({ quien, cuerpo }) => {
    const Id_Evento = tienda.nuevoId();
    // leerEntrada throws before set is called, so a refused body stores nothing. It returns
    // neither Id_Evento nor Id_Profesor, so spreading it last cannot change the owner.
    tienda.agenda.set(Id_Evento, { Id_Evento, Id_Profesor: quien.persona.Id_Profesor, ...leerEntrada(cuerpo) });
    return { ...datos({ Id_Evento }), message: 'Evento agregado a tu agenda.' };
  });
  const leerPropia = (id: string, idProfesor: string) => {
    const entrada = tienda.agenda.get(idDe(id));
    // A missing entry gives undefined here, which differs from every teacher's id, so one test
    // covers both missing and foreign entries.
    if (entrada?.Id_Profesor !== idProfesor) throw new Rechazo('NO_ENCONTRADO', 'El evento ya no existe en tu agenda.');
    return entrada;
  };
  ruta('PUT', '/api/profesor-agenda/:id', 'profesor', ({ quien, params, cuerpo }) => {
    // Ownership is checked before the body, and both before anything is assigned, so a refusal
    // leaves the entry whole. The assignment changes the stored object itself. Fields left out of
    // the body are reset, not kept: without a color the entry goes back to #2563EB.
    Object.assign(leerPropia(params.id, quien.persona.Id_Profesor), leerEntrada(cuerpo));
    return exito('Evento actualizado.');
  });
  ruta('DELETE', '/api/profesor-agenda/:id', 'profesor', ({ quien, params }) => {
    tienda.agenda.delete(leerPropia(params.id, quien.persona.Id_Profesor).Id_Evento);
    return exito('Evento eliminado.');
  });
};
