/*
 * Registers the teacher's HTTP routes for taking roll, moving students in and out of class, and
 * reporting those who never entered the school. Each handler first resolves the lesson or student
 * through the `leer` helpers, then calls the store functions and answers with a view or a short
 * message. The longest path is the batch save, where the lesson and day are settled first, the
 * entries are read against them, and the session is opened before the marks are stored. The module
 * holds no state of its own: the handlers share `tienda` and its clock, and `sesiones` serves only
 * to read captures.
 */
import { escribirDiaYMes } from '../../../src/runtime/formato/fecha';
import { pluralizar } from '../../../src/runtime/formato/texto';
import type { Area } from '../../area';
import type { EstadoMarca } from '../../modelo/asistencia';
import type { HorarioClase } from '../../modelo/horarios';
import type { Alumno, Dia } from '../../modelo/tipos';
import { dia, minutosDe, momento } from '../../reloj';
import { datos, exito, Rechazo } from '../../respuestas';
import { registrarAcceso } from '../../tienda/asistencia/accesos';
import { ultimaFecha } from '../../tienda/asistencia/activacion';
import { accesoDe } from '../../tienda/asistencia/asistencia';
import { anotarCambio } from '../../tienda/asistencia/avisos-de-clase';
import type { Captura } from '../../tienda/asistencia/capturas';
import { abrirPorCaptura, avisarRetardo, type MarcaNueva, pasarLista } from '../../tienda/asistencia/clases';
import { idClase } from '../../tienda/asistencia/id-de-clase';
import { estaJustificado } from '../../tienda/asistencia/justificaciones';
import { registrarPresencia, salirDelAula, volverAlAula } from '../../tienda/asistencia/movimientos';
import { canalizar } from '../../tienda/riesgo/intervenciones';
import { avisarSinEntrada, marcarHuerfano } from '../../tienda/riesgo/seguimiento';
import type { Tienda } from '../../tienda/tienda';
import { vistaClaseDelDia } from '../../vistas/lecciones';
import { vistaExpediente } from '../../vistas/profesor/expediente';
import { vistaEvasiones, vistaLista, vistaPaseLista, vistaPresenciaPlantel } from '../../vistas/profesor/lista';
import {
  exigirRegla,
  filasDe,
  idDe,
  imposible,
  leerAlumnoPropio,
  leerCaptura,
  leerFecha,
  leerHorario,
  textoDe,
} from '../leer';

/**
 * Maps the state names a client may send to the stored ones. TEMPORAL is a second name for
 * EN_PAUSA, and a name that is not listed yields undefined, which leerMarca turns into a
 * rejection.
 */
const ESTADOS: Record<string, EstadoMarca> = {
  PRESENTE: 'PRESENTE',
  AUSENTE: 'AUSENTE',
  RETARDO: 'RETARDO',
  JUSTIFICADO: 'JUSTIFICADO',
  EN_PAUSA: 'EN_PAUSA',
  TEMPORAL: 'EN_PAUSA',
};

/**
 * Words for the messages shown to the teacher. The key type is the full EstadoMarca union, so a
 * new state does not compile until it has a word here.
 */
const PALABRAS: Record<EstadoMarca, string> = {
  PRESENTE: 'Presente',
  AUSENTE: 'Falta',
  RETARDO: 'Retardo',
  JUSTIFICADO: 'Justificado',
  EN_PAUSA: 'Fuera del aula',
};

/**
 * Taken from what pasarLista returns, so the two formatters below follow its shape without a
 * second declaration.
 */
type Vigente = ReturnType<typeof pasarLista>[number];

const vistaMarca = ({ Id_Alumnado, Estado_Asistencia }: Vigente) => ({
  id_alumnado: Id_Alumnado,
  estado: Estado_Asistencia,
});

const enPalabras = ({ alumno, Estado_Asistencia, hora }: Vigente) =>
  `${alumno.Nombre_Completo}, ${PALABRAS[Estado_Asistencia]} (${hora})`;

/** Ways in which a mark was taken, by its remark. */
const METODOS: Record<string, string> = {
  'Bluetooth Low Energy': 'BLE_PROXIMITY',
  'Contacto NFC': 'NFC_CONTACT',
  'Escaneo QR Dinámico Docente': 'QR',
};

/** Finds a student on the list that the lesson had on that day. */
function leerEnLista(
  tienda: Tienda,
  horario: HorarioClase,
  fecha: Dia,
  { id_alumnado }: Record<string, unknown>,
): Alumno {
  const alumno = tienda.alumnos.get(idDe(id_alumnado));
  if (!alumno) throw imposible('Un alumno de la lista no existe en el plantel.');
  // Membership is asked for `fecha`, not for today, so a past roll is checked against the list of
  // its own day.
  if (!tienda.estaEnLista(horario, fecha, alumno))
    throw imposible(`${alumno.Nombre_Completo} no pertenece a este grupo.`);
  return alumno;
}

/**
 * Twelve hours in milliseconds: 43,200,000. Smaller clock differences never move a roll to another
 * day.
 */
const MEDIO_DIA = 12 * 3_600_000;

/**
 * Gives the lesson and the day of a roll. A phone with a wrong date calls another day today, and shows its lessons: the
 * roll is of the same class on the day on which it was taken.
 */
function leerSesion(tienda: Tienda, nombrada: HorarioClase, fecha: Dia, { capturada, desfase = 0 }: Captura) {
  // Subtracting `desfase` from the corrected time gives back what the phone's clock showed. With
  // capturada on Monday at 10:00 and a desfase of -24 h, the phone read Tuesday at 10:00, so
  // enElTelefono is Tuesday and hecha is Monday.
  const [enElTelefono, hecha] = [capturada - desfase, capturada].map((momento) => dia(new Date(momento)));
  // The roll is moved only if the named day is the one the phone believed was today. A teacher who
  // picked some other day on purpose keeps that day, even with a badly set clock.
  if (Math.abs(desfase) < MEDIO_DIA || fecha !== enElTelefono || !hecha) return { horario: nombrada, fecha };
  const lejania = ({ Hora_Inicio }: HorarioClase) => Math.abs(minutosDe(Hora_Inicio) - minutosDe(nombrada.Hora_Inicio));
  // Candidates share the assignment and were on the timetable on the real day. If there are
  // several, the closest start wins: for a named lesson at 10:00, one at 11:00 (60 minutes away)
  // beats one at 8:00 (120 minutes).
  const [horario] = [...tienda.horariosClase.values()]
    .filter((una) => una.Id_Asignacion === nombrada.Id_Asignacion && tienda.estabaEnHorario(una, hecha))
    .toSorted((una, otra) => lejania(una) - lejania(otra));
  // With no such lesson on the real day, the named lesson and day go back unchanged, and the
  // caller's own date checks decide.
  return horario ? { horario, fecha: hecha } : { horario: nombrada, fecha };
}

/** Reads one entry of a batch. Fails where it can never be stored. */
function leerMarca(tienda: Tienda, horario: HorarioClase, fecha: Dia, entrada: Record<string, unknown>): MarcaNueva {
  const alumno = leerEnLista(tienda, horario, fecha, entrada);
  const estado = ESTADOS[textoDe(entrada.estado).toUpperCase()];
  if (!estado) throw imposible(`El estado de asistencia de ${alumno.Nombre_Completo} no es válido.`);
  const observaciones = textoDe(entrada.observaciones) || null;
  // The method is derived from the exact text of the remark: 'Contacto NFC' gives NFC_CONTACT,
  // while a missing remark or any other wording counts as MANUAL. Changing those texts in a client
  // changes the stored method.
  const metodo = METODOS[observaciones ?? ''] ?? 'MANUAL';
  return { alumno, estado, observaciones, metodo, cede: entrada.solo_sin_marca === true };
}

export const paseLista: Area = ({ ruta, tienda, sesiones }) => {
  // Stops a request about a student who already has an entry hour today. An access record without
  // Hora_ingreso does not count as an entry.
  function exigirSinEntrada(alumno: Alumno) {
    const hecha = accesoDe(tienda, alumno, tienda.reloj.hoy())?.Hora_ingreso;
    if (hecha) throw new Rechazo('CONFLICTO', `El alumno ya tiene registrada su entrada a las ${hecha}.`);
  }

  ruta('GET', '/api/profesor-asistencia/clases-del-dia', 'profesor', ({ quien, consulta }) => {
    const fecha = leerFecha(tienda, consulta.fecha);
    return datos(
      tienda
        .horariosDelDia(quien.persona.Id_Profesor, fecha)
        .map((horario) => vistaClaseDelDia(tienda, horario, fecha)),
    );
  });

  // Both paths share one handler, so their answers cannot drift apart.
  for (const camino of ['/api/profesor-asistencia/smart-delta/:id', '/api/profesor-asistencia/lista/:id'] as const)
    ruta('GET', camino, 'profesor', ({ quien, params, consulta }) => {
      const fecha = leerFecha(tienda, consulta.fecha);
      return vistaPaseLista(tienda, leerHorario(tienda, quien, params.id, { fecha }), fecha);
    });

  ruta('GET', '/api/profesor-asistencia/alumnos/:idHorario', 'profesor', ({ quien, params }) => {
    const horario = leerHorario(tienda, quien, params.idHorario);
    return datos({ alumnos: vistaLista(tienda, horario, tienda.reloj.hoy()) });
  });

  ruta('GET', '/api/profesor-asistencia/presencia-plantel/:id', 'profesor', ({ quien, params, consulta }) => {
    const fecha = leerFecha(tienda, consulta.fecha);
    return datos(vistaPresenciaPlantel(tienda, leerHorario(tienda, quien, params.id, { fecha }), fecha));
  });

  ruta('GET', '/api/profesor-asistencia/radar-evasion/:idHorarioClase', 'profesor', ({ quien, params, consulta }) => {
    const fecha = leerFecha(tienda, consulta.fecha);
    const horario = leerHorario(tienda, quien, params.idHorarioClase, { fecha });
    // `evasiones` sits at the top level of the answer, not inside the `datos` wrapper that the
    // neighbouring routes use.
    return { success: true, evasiones: vistaEvasiones(tienda, horario, fecha) };
  });

  ruta('GET', '/api/profesor-asistencia/expediente-360/:idAlumnado', 'profesor', ({ quien, params, consulta }) =>
    datos(
      vistaExpediente(tienda, leerAlumnoPropio(tienda, quien, params.idAlumnado), quien.persona, consulta.id_materia),
    ),
  );

  ruta('POST', '/api/profesor-asistencia/registrar-masivo', 'profesor', ({ quien, cuerpo, peticion }) => {
    const hecha = leerCaptura({ tienda, sesiones }, { cuerpo, peticion });
    const escrita = leerFecha(tienda, cuerpo.fecha);
    // Set only for rolls kept on the phone and sent later; it holds the corrected moment of
    // capture. Further down, its presence also tells such a roll from a direct save.
    const espero = cuerpo.es_captura_offline ? momento(new Date(hecha.capturada)) : undefined;
    const nombrada = leerHorario(tienda, quien, cuerpo.id_horario_clase, { fecha: escrita, espero });
    const { horario, fecha } = leerSesion(tienda, nombrada, escrita, hecha);
    // Checked after leerSesion, because a phone running a day ahead names tomorrow, and its roll
    // may just have been moved back to today.
    if (fecha > tienda.reloj.hoy()) throw imposible('No es posible registrar asistencia de una fecha futura.');
    // A late roll may belong to a lesson that the timetable has since replaced. It is accepted if
    // it is the very object that horarioAnterior returns for that moment; the comparison is by
    // reference, so a copy would not match.
    const loTuvo = espero && horario === tienda.horarioAnterior(horario.Id_Horario_Clase, fecha, espero);
    if (!loTuvo && !tienda.estabaEnHorario(horario, fecha))
      throw imposible(`Tu horario no tiene esta clase el ${escribirDiaYMes(fecha)}.`);
    if (!Array.isArray(cuerpo.asistencias)) throw imposible('No hay asistencias por guardar.');
    const esDeHoy = fecha === tienda.reloj.hoy();
    const avisarFamilias = Boolean(cuerpo.notificar_tutores);
    // All entries are read before anything is written, so one invalid entry rejects the whole
    // batch and leaves no partial roll. Each mark also carries its own capture, whose fields win
    // over those of leerMarca. `seCuenta` is set only for past days, since today's lesson is told
    // of as a whole below.
    const marcas = filasDe(cuerpo.asistencias).map((entrada) => ({
      ...leerMarca(tienda, horario, fecha, entrada),
      ...leerCaptura({ tienda, sesiones }, { cuerpo, peticion }, entrada),
      seCuenta: avisarFamilias && !esDeHoy,
    }));
    // A late roll without marks records only that the lesson was opened.
    const esApertura = espero && !marcas.length;
    if (espero || marcas.length) {
      // The session starts at the earliest capture known: a batch captured at 10:20 with marks
      // from 10:05 and 10:07 opens at 10:05. With no marks, the batch's own time is used.
      const desde = Math.min(hecha.capturada, ...marcas.map(({ capturada }) => capturada));
      const sesion = abrirPorCaptura(tienda, horario, fecha, desde, !espero && !esDeHoy);
      if (esApertura) avisarRetardo(tienda, sesion);
    }
    // Returns the marks that were already stored and are more recent than the ones sent. They do
    // not fail the request: they go back in marcas_vigentes, and the message names them in place
    // of the count.
    const vigentes = pasarLista(tienda, horario, fecha, marcas);
    // On its own day a lesson is told of as a whole: also of what was saved before.
    if (esDeHoy && !esApertura && (avisarFamilias || !marcas.length))
      anotarCambio(tienda, idClase(horario.Id_Horario_Clase, fecha), avisarFamilias);
    return {
      ...datos({ marcas_vigentes: vigentes.map(vistaMarca) }),
      message: vigentes.length
        ? `Ya había una marca más reciente: ${vigentes.map(enPalabras).join('; ')}.`
        : `Asistencia guardada (${pluralizar(marcas.length, 'alumno', 'alumnos')}).`,
    };
  });

  ruta('POST', '/api/profesor-asistencia/movimiento-alumno', 'profesor', ({ quien, cuerpo, peticion }) => {
    const horario = leerHorario(tienda, quien, cuerpo.id_horario_clase);
    const fecha = ultimaFecha(tienda, horario); // requests that waited on a phone name no day
    const alumno = leerEnLista(tienda, horario, fecha, cuerpo);
    // Optional: an unknown or missing state gives undefined and is passed on as such, where
    // leerMarca would reject it.
    const restaurar = ESTADOS[textoDe(cuerpo.estado_restaurar)];
    const hecha = leerCaptura({ tienda, sesiones }, { cuerpo, peticion });
    // Picks which movement is stored; any other text is rejected before a write. For an exit, a
    // tolerance that is missing, zero or not a number becomes 8, and for a return the duration
    // falls back to 0 in the same cases.
    const tipo = textoDe(cuerpo.tipo_movimiento);
    if (tipo === 'ENTRADA_INICIAL')
      registrarPresencia(tienda, horario, fecha, alumno, textoDe(cuerpo.metodo_verificacion, 'MANUAL'), hecha);
    else if (tipo === 'SALIDA_TEMPORAL')
      salirDelAula(tienda, horario, fecha, alumno, {
        motivo: textoDe(cuerpo.motivo, 'Sanitario'),
        tolerado: Number(cuerpo.tiempo_tolerado) || 8,
        restaurar,
        hecha,
      });
    else if (tipo === 'REINGRESO')
      volverAlAula(tienda, horario, fecha, alumno, {
        segundos: Number(cuerpo.duracion_segundos) || 0,
        restaurar,
        hecha,
      });
    else throw imposible('El tipo de movimiento no es válido.');
    return exito('Movimiento registrado.');
  });

  ruta('POST', '/api/profesor-asistencia/notificar-inasistencia-plantel', 'profesor', ({ quien, cuerpo }) => {
    const alumno = leerAlumnoPropio(tienda, quien, cuerpo.id_alumnado);
    exigirSinEntrada(alumno);
    exigirRegla(!estaJustificado(tienda, alumno, tienda.reloj.hoy()), 'Su inasistencia de hoy está justificada.');
    exigirRegla(tienda.tutoresDe(alumno.Id_Alumnado).length, 'El alumno no tiene tutores registrados.');
    // The notice is sent by this very call, inside the condition, so it has to stay after the
    // other checks. A result that says nobody was reached becomes the rejection shown to the
    // teacher.
    exigirRegla(avisarSinEntrada(tienda, alumno), 'Nadie de su familia tiene cuenta todavía: avisa por otro medio.');
    return exito('Aviso enviado a los tutores.');
  });

  ruta('POST', '/api/profesor-asistencia/marcar-retardo-plantel', 'profesor', ({ quien, cuerpo }) => {
    const alumno = leerAlumnoPropio(tienda, quien, cuerpo.id_alumnado);
    // Checked before the write, so a late entry is not recorded over an hour that is already
    // there.
    exigirSinEntrada(alumno);
    const acceso = registrarAcceso(tienda, alumno, {
      movimiento: 'ENTRADA',
      metodo: 'DOCENTE',
      estado: 'RETARDO',
    });
    return { ...datos({ hora_ingreso: acceso?.Hora_ingreso }), message: 'Entrada registrada con retardo.' };
  });

  ruta('POST', '/api/profesor-asistencia/marcar-huerfano', 'profesor', ({ quien, cuerpo }) => {
    const alumno = leerAlumnoPropio(tienda, quien, cuerpo.id_alumnado);
    marcarHuerfano(tienda, alumno, quien.persona, textoDe(cuerpo.motivo, 'Otro motivo'));
    return exito('El alumno fue enviado a reasignación.');
  });

  ruta('POST', '/api/profesor-asistencia/canalizar', 'profesor', ({ quien, cuerpo }) => {
    // This body names the student `idAlumnado`, while the other POST routes here read
    // `id_alumnado`. Recipient and reason have defaults, so a request with only the student is
    // still recorded.
    canalizar(tienda, leerAlumnoPropio(tienda, quien, cuerpo.idAlumnado), quien.persona, {
      destinatario: textoDe(cuerpo.destinatario, 'ORIENTACION'),
      motivo: textoDe(cuerpo.motivo, 'FALTAS_CONSECUTIVAS'),
      observaciones: textoDe(cuerpo.observaciones),
    });
    return exito('Canalización registrada.');
  });
};
