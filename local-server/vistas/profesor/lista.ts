import type { Asignacion, HorarioClase } from '../../modelo/horarios';
import type { Alumno, Dia } from '../../modelo/tipos';
import { hora, minutosDe } from '../../reloj';
import { estadoActivacion, ventana } from '../../tienda/asistencia/activacion';
import { leccionDada, leerLista } from '../../tienda/asistencia/asistencia';
import { estaEvadido } from '../../tienda/asistencia/evasion';
import { pasoPorLaPuerta } from '../../tienda/asistencia/hechos';
import { idClase } from '../../tienda/asistencia/id-de-clase';
import { leerAccesos, servioLaPuerta } from '../../tienda/asistencia/jornada';
import { salidaTemporalAbierta } from '../../tienda/asistencia/movimientos';
import { leerResumenes, porcentajeDe, type Resumen, sumarResumenes } from '../../tienda/asistencia/por-materia';
import { evaluarRiesgos } from '../../tienda/riesgo/riesgo';
import type { Tienda } from '../../tienda/tienda';
import { vistaClasePrevia } from '../lecciones';
import { bajo } from '../nombres';
import { margenEnVarias } from '../recuentos';

/** The part of a student's record that every list of students shows. */
const vistaAlumnoBreve = (alumno: Alumno) => ({
  ...bajo(alumno.Id_Alumnado, 'Id_Alumnado', 'id_alumnado'),
  ...bajo(alumno.Nombre_Completo, 'Nombre_Completo', 'nombre_completo'),
  ...bajo(alumno.Nombre, 'Nombre', 'nombre'),
  ...bajo(alumno.Apellido_Paterno, 'Apellido_Paterno', 'apellido_paterno'),
  ...bajo(alumno.Apellido_Materno, 'Apellido_Materno', 'apellido_materno'),
  ...bajo(alumno.Nro_de_Control, 'Nro_de_Control', 'nro_control', 'Matricula', 'matricula'),
  ...bajo(alumno.CURP, 'CURP', 'Curp', 'curp'),
  ...bajo(alumno.Foto, 'Foto', 'foto'),
});

const minutosEntre = (desde: string, hasta: string) => Math.max(0, minutosDe(hasta) - minutosDe(desde));

/** Tells how a student has attended these subjects together, and how many absences are left. */
function vistaAcreditacion(materias: Resumen[]) {
  const total = sumarResumenes(materias);
  const { restantes, enRiesgo } = margenEnVarias(materias);
  return {
    asistencias: total.asistencias,
    total_faltas_materia: total.faltas,
    porcentaje_asistencia: porcentajeDe(total),
    faltas_restantes_sep80: restantes ?? 0,
    riesgo_sep80: enRiesgo,
    faltas_consecutivas: Math.max(...materias.map(({ seguidas }) => seguidas)),
  };
}

/**
 * Gathers what a teacher should know of each of these students in what he gives their class; unless they are named, of
 * those whom it has now.
 */
export function antecedentes(
  tienda: Tienda,
  asignaciones: [Asignacion, ...Asignacion[]],
  alumnos = tienda.alumnosDe(asignaciones[0]),
) {
  const materias = asignaciones.map((una) => leerResumenes(tienda, una, alumnos));
  return evaluarRiesgos(tienda, alumnos).map(({ alumno, nivel, score }, lugar) => {
    const vista = {
      ...vistaAlumnoBreve(alumno),
      ...bajo(lugar + 1, 'Numero_Lista', 'numero_lista'),
      ...vistaAcreditacion(materias.map((leerResumen) => leerResumen(alumno))),
      nivel_riesgo_ews: nivel,
      ews_score: score,
    };
    return { alumno, vista };
  });
}

export function vistaLista(
  tienda: Tienda,
  horario: HorarioClase,
  fecha: Dia,
  conocidos = antecedentes(tienda, [tienda.asignacionDe(horario)], tienda.alumnosEnClase(horario, fecha)),
) {
  const leer = leerLista(tienda, horario, fecha);
  const leerAcceso = leerAccesos(tienda, fecha);
  const ahora = hora(tienda.reloj.ahora());
  const sinEntrada = servioLaPuerta(tienda, tienda.asignacionDe(horario), fecha) ? 'SIN_REGISTRO' : null;
  return conocidos.map(({ alumno, vista }) => {
    const estado = leer(alumno);
    const salida = estado === 'EN_PAUSA' ? salidaTemporalAbierta(tienda, horario, fecha, alumno) : undefined;
    const entrada = leerAcceso(alumno)?.Hora_ingreso ?? null;
    return {
      ...vista,
      ...bajo(estado, 'estado_actual', 'estado_asistencia', 'Estado_Asistencia'),
      en_salida_temporal: estado === 'EN_PAUSA',
      hora_salida_temporal: salida?.momento.slice(11, 16) ?? null,
      minutos_en_banio: salida ? minutosEntre(salida.momento.slice(11, 16), ahora) : 0,
      ...bajo(salida?.estado_restaurar ?? null, 'estado_previo_banio', 'estado_previo'),
      estatus_plantel: entrada ? 'PRESENTE_EN_PLANTEL' : sinEntrada,
      hora_acceso_plantel: entrada,
      alerta_evasion: estaEvadido(tienda, horario, fecha, alumno),
      minutos_desde_entrada: entrada ? minutosEntre(entrada, ahora) : 0,
    };
  });
}

/** Tells whether the lesson is open for marks, and what can be done about it. */
function vistaActivacion(tienda: Tienda, horario: HorarioClase, fecha: Dia) {
  const dada = leccionDada(tienda, horario, fecha);
  const [ventana_inicio, ventana_fin] = ventana(horario);
  const estado = estadoActivacion(tienda, horario, fecha);
  return {
    ...estado,
    id_clase: idClase(horario.Id_Horario_Clase, fecha),
    clase_activa: Boolean(dada && !dada.clase_cerrada),
    clase_cerrada: estado.motivo_bloqueo === 'CERRADA' || estado.motivo_bloqueo === 'CERRADA_AUTO',
    es_cierre_automatico: estado.motivo_bloqueo === 'CERRADA_AUTO',
    hora_activacion: dada?.hora_activacion ?? null,
    hora_inicio: horario.Hora_Inicio,
    hora_fin: horario.Hora_Fin,
    ventana_inicio,
    ventana_fin,
  };
}

/** Gives all that the roll call needs to open a lesson. */
export function vistaPaseLista(tienda: Tienda, horario: HorarioClase, fecha: Dia) {
  const alumnos = vistaLista(tienda, horario, fecha);
  return {
    success: true,
    data: {
      alumnos,
      estado_activacion: vistaActivacion(tienda, horario, fecha),
      clase: {
        evasiones_detectadas: alumnos.filter(({ alerta_evasion }) => alerta_evasion).length,
        clase_previa_consecutiva: vistaClasePrevia(tienda, horario, fecha),
      },
    },
    alumnos,
  };
}

/** Lists who has entered the school, by student. Without a gate nobody has: pages would take all others for missing. */
export function vistaPresenciaPlantel(tienda: Tienda, horario: HorarioClase, fecha: Dia) {
  const sirvio = servioLaPuerta(tienda, tienda.asignacionDe(horario), fecha);
  const leer = leerAccesos(tienda, fecha);
  return Object.fromEntries(
    tienda.alumnosEnClase(horario, fecha).flatMap((alumno) => {
      const acceso = leer(alumno);
      if (!acceso?.Hora_ingreso || !(sirvio || pasoPorLaPuerta(acceso))) return [];
      const { Hora_ingreso: hora_ingreso, Hora_salida: hora_salida, Edo_de_asistencia: edo_asistencia } = acceso;
      return [[alumno.Id_Alumnado, { presencia_plantel: 'EN_PLANTEL', hora_ingreso, hora_salida, edo_asistencia }]];
    }),
  );
}

/** Lists who is at school and not in the room, and whom to call. */
export function vistaEvasiones(tienda: Tienda, horario: HorarioClase, fecha: Dia) {
  const leerAcceso = leerAccesos(tienda, fecha);
  const ahora = hora(tienda.reloj.ahora());
  return tienda
    .alumnosEnClase(horario, fecha)
    .filter((alumno) => estaEvadido(tienda, horario, fecha, alumno))
    .map((alumno) => {
      const entrada = leerAcceso(alumno)?.Hora_ingreso ?? null;
      return {
        id_alumnado: alumno.Id_Alumnado,
        nombre_completo: alumno.Nombre_Completo,
        nro_control: alumno.Nro_de_Control,
        foto: alumno.Foto,
        aula: horario.Aula,
        minutos_vagando: entrada ? minutosEntre(entrada, ahora) : 0,
        hora_acceso_plantel: entrada,
        tutor_telefono: tienda.tutoresDe(alumno.Id_Alumnado)[0]?.Telefono || null,
      };
    });
}
