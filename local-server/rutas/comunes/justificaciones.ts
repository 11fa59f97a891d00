/*
 * Takes in justifications of absences, lets the office decide on them and hands out their
 * documents. The office registers one for a range of days, while a student asks for a single day
 * and waits for a decision. The handlers read and check the input, find the stored entry with
 * leerJustificacion, and leave changes of state to the functions of the store. Dates are compared
 * as text, which works because they are written year first.
 */
import { escribirDiaYMes } from '../../../src/runtime/formato/fecha';
import { leerComprobante } from '../../archivos-recibidos/comprobante';
import type { Area } from '../../area';
import { datos, exito, Rechazo } from '../../respuestas';
import { faltasSinJustificar } from '../../tienda/asistencia/faltas';
import {
  eliminarJustificacion,
  registrarJustificacion,
  resolverJustificacion,
  solicitarJustificacion,
} from '../../tienda/asistencia/justificaciones';
import { avisarDocentes } from '../../tienda/avisos/avisos';
import { vistaFalta, vistaJustificacion, vistaSolicitud } from '../../vistas/justificaciones';
import { exigir, idDe, leerFecha, textoDe } from '../leer';

/** Students, guardians and teachers explain absences; the staff decide. */
export const justificaciones: Area = ({ ruta, tienda }) => {
  // Gives the stored entry itself or throws, so the routes that decide or delete stop before the
  // store is asked to change anything.
  const leerJustificacion = (id: string) => {
    const una = tienda.justificaciones.find(({ Id_Justificacion }) => Id_Justificacion === idDe(id));
    if (!una) throw new Rechazo('NO_ENCONTRADO', 'Esta justificación ya no existe.');
    return una;
  };

  /** A range of days finds the justifications that overlap it. */
  ruta('GET', '/api/justificaciones', 'personal:justificaciones', ({ consulta }) => {
    // The defaults leave a side open: the empty text sorts before each date and "9999" after those
    // of ordinary years. An entry from the 7th to the 9th is found when asking from the 9th on,
    // since one shared day is enough.
    const { fecha_inicio = '', fecha_fin = '9999' } = consulta;
    return datos(
      tienda.justificaciones
        .filter(({ Fecha_Inicio, Fecha_Fin }) => Fecha_Fin >= fecha_inicio && Fecha_Inicio <= fecha_fin)
        .map((una) => vistaJustificacion(tienda, una)),
    );
  });

  ruta('POST', '/api/justificaciones', 'personal:justificaciones', ({ quien, cuerpo }) => {
    const control = textoDe(cuerpo.nro_control);
    const alumno = tienda.alumnoConControl(control);
    exigir(alumno, `No hay ningún alumno con el número de control ${control}.`);
    const [Tipo, Motivo] = [textoDe(cuerpo.tipo), textoDe(cuerpo.motivo)];
    // Missing fields are caught here, before leerFecha reads the dates, so the office is told that
    // data is missing.
    exigir(cuerpo.fecha_inicio && cuerpo.fecha_fin && Tipo && Motivo, 'Faltan datos de la justificación.');
    const [Fecha_Inicio, Fecha_Fin] = [leerFecha(tienda, cuerpo.fecha_inicio), leerFecha(tienda, cuerpo.fecha_fin)];
    exigir(Fecha_Inicio <= Fecha_Fin, 'La fecha de fin no puede ser anterior a la fecha de inicio');
    // Read before anything is registered, so a document that is refused leaves no justification
    // behind.
    const comprobante = leerComprobante(cuerpo);
    const Usuario_Registro = quien.persona.Nombre_Completo;
    registrarJustificacion(tienda, alumno, { Fecha_Inicio, Fecha_Fin, Tipo, Motivo, comprobante, Usuario_Registro });
    return exito('Justificación registrada');
  });

  ruta('PUT', '/api/justificaciones/:Id_Justificacion/aprobada', 'personal:justificaciones', ({ quien, params }) => {
    resolverJustificacion(tienda, leerJustificacion(params.Id_Justificacion), 'Aprobada', quien.persona);
    return exito('Justificación aprobada');
  });
  ruta(
    'PUT',
    '/api/justificaciones/:Id_Justificacion/rechazada',
    'personal:justificaciones',
    ({ quien, params, cuerpo }) => {
      const motivo = textoDe(cuerpo.motivo_rechazo);
      // A rejection needs a reason, and this is checked before the entry is looked up; an approval
      // goes without one.
      exigir(motivo, 'Indica el motivo del rechazo.');
      resolverJustificacion(tienda, leerJustificacion(params.Id_Justificacion), 'Rechazada', quien.persona, motivo);
      return exito('Justificación rechazada');
    },
  );

  ruta('DELETE', '/api/justificaciones/:Id_Justificacion', 'personal:justificaciones', ({ params }) => {
    eliminarJustificacion(tienda, leerJustificacion(params.Id_Justificacion));
    return exito('Justificación eliminada');
  });

  ruta(
    'GET',
    '/api/justificaciones/:Id_Justificacion/documento',
    ['personal:justificaciones', 'alumno'],
    ({ quien, params, respuesta }) => {
      const { comprobante, Id_Alumnado } = leerJustificacion(params.Id_Justificacion);
      // Staff open the document of whichever student; a student is held to his own. Somebody
      // else's gets the same answer as a missing one, so he does not learn that it exists.
      const esAjena = quien.portal === 'alumno' && quien.persona.Id_Alumnado !== Id_Alumnado;
      if (!comprobante || esAjena) throw new Rechazo('NO_ENCONTRADO', 'Este documento no existe.');
      // The name is percent-encoded as UTF-8, since a header cannot carry it as it is: "niño.png"
      // becomes "ni%C3%B1o.png". With nosniff the browser keeps to the stated type instead of
      // guessing one from the content.
      respuesta.headers({
        'Content-Type': comprobante.tipo,
        'Content-Disposition': `inline; filename*=UTF-8''${encodeURIComponent(comprobante.nombre)}`,
        'X-Content-Type-Options': 'nosniff',
      });
      return comprobante.contenido;
    },
  );

  // Filters by the id from the session, not by one in the request, so a student gets his own
  // history.
  const propias = (idAlumnado: number) =>
    tienda.justificaciones.filter(({ Id_Alumnado }) => Id_Alumnado === idAlumnado);

  ruta('GET', '/api/alumno/faltas-injustificadas', 'alumno', ({ quien }) => ({
    success: true,
    faltas: faltasSinJustificar(tienda, quien.persona).map(vistaFalta),
  }));

  ruta('GET', '/api/alumno/justificaciones/historial', 'alumno', ({ quien }) => ({
    success: true,
    historial: propias(quien.persona.Id_Alumnado).map(vistaSolicitud),
  }));

  ruta('POST', '/api/alumno/justificaciones/solicitar', 'alumno', ({ quien, cuerpo }) => {
    const { persona } = quien;
    // The names shift here: the form's motivo becomes Tipo, and its detalle becomes Motivo.
    const [Tipo, Motivo] = [textoDe(cuerpo.motivo), textoDe(cuerpo.detalle)];
    exigir(cuerpo.fecha && Tipo && Motivo, 'Indica la fecha, el motivo y el detalle.');
    const fecha = leerFecha(tienda, cuerpo.fecha);
    // A request covers one day, so both ends are the same date. The result tells whether it is a
    // new request or one sent again.
    const esNueva = solicitarJustificacion(tienda, persona, {
      Fecha_Inicio: fecha,
      Fecha_Fin: fecha,
      Tipo,
      Motivo,
      comprobante: leerComprobante(cuerpo),
      Usuario_Registro: persona.Nombre_Completo,
    });
    // Teachers hear of a new request alone; sending it again does not notify them twice, though
    // the student gets the same answer. The message gives the reason but leaves out the detail
    // that he wrote.
    if (esNueva)
      avisarDocentes(tienda, persona, {
        Tipo: 'JUSTIFICANTE_ALUMNO',
        Titulo: 'Justificante en revisión',
        Mensaje: `${persona.Nombre_Completo}, ${escribirDiaYMes(fecha)}: ${Tipo}.`,
        Origen_Rol: 'ALUMNO',
      });
    return exito('Tu justificante ha sido registrado y está en revisión.');
  });
};
