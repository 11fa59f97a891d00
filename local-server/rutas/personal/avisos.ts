/*
 * Lets staff send notices and run the cut that reports students who have not arrived. A request is
 * first checked and turned into a notice; the role then decides which recipients are read and
 * which store function sends it. That function returns how many were addressed, and the answer
 * adds who among them will not hear it. Recipients are worked out when the notice is sent, from
 * the store and its clock.
 */
import { pluralizar } from '../../../src/runtime/formato/texto';
import type { Area } from '../../area';
import { PRIORIDADES } from '../../modelo/avisos';
import { esRol } from '../../modelo/permisos';
import { type Alumno, dejoLaEscuela, type Profesor } from '../../modelo/tipos';
import { esTipoDeAviso } from '../../modelo/tipos-de-aviso';
import { hora } from '../../reloj';
import { datos, exito } from '../../respuestas';
import { leccionDada } from '../../tienda/asistencia/asistencia';
import { cortarTolerancia } from '../../tienda/asistencia/corte-tolerancia';
import {
  type Comunicado,
  comunicarAAlumnos,
  comunicarADepartamento,
  comunicarADocentes,
  comunicarATutores,
  nadieLoOye,
  quienesNoOyen,
  quienesNoTienenTutor,
} from '../../tienda/avisos/comunicados';
import { PLANTILLAS } from '../../tienda/avisos/plantillas';
import { exigir, leerAlumnos, leerProfesor, textoDe } from '../leer';

const PERMISO = 'personal:caja_notificaciones';
/**
 * Any of these desks may send a notice; the templates and the cut ask for the first permission.
 */
const AVISAN = [PERMISO, 'personal:finanzas_hub', 'personal:jefe_docentes', 'personal:monitoreo'] as const;

/** Notices that staff send to teachers, students, guardians and other departments. */
export const avisosPersonal: Area = ({ ruta, tienda }) => {
  // Only a blank title or message is refused. An unknown type becomes a general circular and an
  // unknown priority becomes normal. WhatsApp needs a real true: the text 'true' does not turn it
  // on.
  const leerComunicado = (cuerpo: Record<string, unknown>): Comunicado => {
    const Titulo = textoDe(cuerpo.titulo);
    const Mensaje = textoDe(cuerpo.mensaje);
    const tipo = textoDe(cuerpo.tipo);
    exigir(Titulo && Mensaje, 'Escribe el título y el mensaje del aviso.');
    return {
      Tipo: esTipoDeAviso(tipo) ? tipo : 'DIRECTIVO_CIRCULAR',
      Titulo,
      Mensaje,
      Prioridad: PRIORIDADES.find((una) => una === cuerpo.prioridad) ?? 'normal',
      Url: textoDe(cuerpo.url) || null,
      porWhatsApp: cuerpo.enviarWhatsApp === true,
    };
  };

  /** Tells whether a teacher has a lesson at this hour, opened or not, or the roll of an earlier one is still open. */
  const conClaseAhora = ({ Id_Profesor }: Profesor) => {
    const [hoy, ahora] = [tienda.reloj.hoy(), hora(tienda.reloj.ahora())];
    return tienda.horariosDelDia(Id_Profesor, hoy).some((horario) => {
      // Times are compared as text of equal form. A lesson from 10:00 to 11:00 covers 10:00 but no
      // longer 11:00, so back-to-back lessons do not overlap.
      const leToca = tienda.esLectivo(horario, hoy) && horario.Hora_Inicio <= ahora && ahora < horario.Hora_Fin;
      // Compares with false on purpose: a lesson never opened gives undefined and must not count
      // as an open roll.
      return leToca || leccionDada(tienda, horario, hoy)?.clase_cerrada === false;
    });
  };

  function leerProfesores(id: string): Profesor[] {
    const todos = [...tienda.profesores.values()].filter(({ Estado_Prof }) => Estado_Prof === 'Activo');
    if (!id) return todos;
    return id === 'TODOS' ? todos.filter(conClaseAhora) : [leerProfesor(tienda, id)];
  }

  /** Finds the students who are told, or whose guardians are: one, by his number, or everybody. */
  function leerDestinatarios(control: string): Alumno[] {
    // Those who have left the school are skipped when everybody is meant.
    if (!control) return [...tienda.alumnos.values()].filter((uno) => !dejoLaEscuela(uno));
    const alumno = tienda.alumnoConControl(control);
    exigir(alumno, `Ningún alumno tiene la matrícula ${control}.`);
    return [alumno];
  }

  ruta('POST', '/api/caja-notificaciones/despachar-alerta', AVISAN, ({ cuerpo }) => {
    const comunicado = leerComunicado(cuerpo);
    const rol = textoDe(cuerpo.rolDestino);
    const id = textoDe(cuerpo.idDestino);
    // Teachers, guardians and students have senders of their own, so their names are tested first.
    // What remains must be a known staff role, or the request is refused.
    const enviar = () => {
      if (rol === 'PROFESOR') return comunicarADocentes(tienda, leerProfesores(id), comunicado);
      if (rol === 'TUTOR') return comunicarATutores(tienda, leerDestinatarios(id), comunicado);
      if (rol === 'ALUMNO') return comunicarAAlumnos(tienda, leerDestinatarios(id), comunicado);
      exigir(esRol(rol), 'Elige a quién va dirigido el aviso.');
      return comunicarADepartamento(tienda, rol, comunicado);
    };
    const cuantos = enviar();
    // A count of 0 is answered as a refusal, so the sender does not read a success that reached
    // nobody.
    exigir(cuantos, 'Nadie puede recibir este aviso en este momento.');
    const enviado = cuantos === 1 ? 'Aviso enviado a 1 destinatario.' : `Aviso enviado a ${cuantos} destinatarios.`;
    // Students without a guardian are not part of the count, which covers only those addressed, so
    // they are reported in a sentence of their own.
    const sinTutor = rol === 'TUTOR' ? quienesNoTienenTutor(tienda, leerDestinatarios(id)) : '';
    return {
      ...exito(`${enviado}${quienesNoOyen(tienda, cuantos, comunicado)}${sinTutor}`),
      nadie_lo_oye: nadieLoOye(tienda, cuantos, comunicado),
    };
  });

  // A role without templates gives an empty list, not an error.
  ruta('GET', '/api/caja-notificaciones/plantillas', PERMISO, ({ consulta }) =>
    datos(PLANTILLAS[textoDe(consulta.rolDestino)] ?? []),
  );

  ruta('POST', '/api/caja-notificaciones/ejecutar-corte-tolerancia', PERMISO, ({ cuerpo }) => {
    const porWhatsApp = cuerpo.enviarWhatsApp === true;
    // Runs the cut first; the sentences below only describe its counts, and one whose count is 0
    // is left out.
    const { alumnos, tutores, clasesSinPuerta, porLlegar } = cortarTolerancia(tienda, leerAlumnos(tienda), porWhatsApp);
    const sinPuerta = clasesSinPuerta
      ? ` En ${pluralizar(clasesSinPuerta, 'grupo', 'grupos')} no hay registro de la mayoría, como cuando la puerta no tiene red: de quien falte se avisará al terminar la clase que le ponga falta.`
      : '';
    const despues = porLlegar
      ? ` ${pluralizar(porLlegar, 'alumno aún puede', 'alumnos aún pueden')} llegar o estar en su primera clase: de quien falte se avisa sin repetir el corte.`
      : '';
    // Either count is enough for the report. The hint about unheard notices looks at the guardians
    // only, and takes into account whether WhatsApp was asked for.
    const hecho =
      alumnos || tutores
        ? `Alumnos sin entrada reportados: ${alumnos}. Tutores avisados: ${tutores}.${quienesNoOyen(tienda, tutores, { porWhatsApp })}`
        : 'No hay más alumnos sin entrada que reportar.';
    // The text goes out as mensaje, while the dispatch route answers with message; clients of this
    // route read that name.
    return { success: true, mensaje: `${hecho}${sinPuerta}${despues}` };
  });
};
