import { expect, test } from 'vitest';
import { abrirEscuela } from './servidor';
import { abrirPrueba } from './servidor-de-prueba';
import { libroDe } from './tienda/cobranza/libro';
import { tutoriasDe } from './tienda/personas/tutorias';
import { mismaClase } from './tienda/tienda';

const servidor = await abrirPrueba();
const { tienda, cuenta } = servidor.como('docente', 'profesor');

/** A student with whom neither the teacher nor the other two have anything to do, and a lesson of that class. */
function elegirAjeno() {
  if (cuenta.portal !== 'profesor') throw new Error('docente is no teacher');
  const { persona } = cuenta;
  const suyas = [...tienda.asignacionesDe(persona.Id_Profesor), ...tutoriasDe(tienda, persona)];
  const horarios = [...tienda.horariosClase.values()];
  const propio = horarios.find((uno) => tienda.asignacionDe(uno).Id_Profesor === persona.Id_Profesor);
  for (const alumno of tienda.alumnos.values()) {
    const ajeno = horarios.find((uno) => mismaClase(alumno, tienda.asignacionDe(uno)));
    const [tutor] = tienda.tutoresDe(alumno.Id_Alumnado);
    if (propio && ajeno && tutor && !suyas.some((clase) => mismaClase(alumno, clase)))
      return { alumno, tutor, propio, ajeno };
  }
  throw new Error('The school is too small');
}
const { alumno, tutor, propio, ajeno } = elegirAjeno();

const loEscrito = () =>
  JSON.stringify(
    [...Object.values(tienda), ...Object.values(libroDe(tienda))]
      .flatMap((tabla) => (tabla instanceof Map || Array.isArray(tabla) ? [...tabla.values()] : []))
      .filter((registro) => registro?.Id_Alumnado === alumno.Id_Alumnado),
  );

/** Names the student and a lesson in all the ways in which requests do. */
function datosCon(idHorario: number): Record<string, unknown> {
  const idAlumnado = alumno.Id_Alumnado;
  const { Id_Materia: idMateria, Id_Grado: idGrado, Id_Grupo: idGrupo } = tienda.asignacionDe(propio);
  return {
    ...{ idAlumnado, id_alumnado: idAlumnado, Id_Alumnado: idAlumnado, alumnoId: idAlumnado, id_tutor: tutor.Id },
    ...{ id_horario_clase: idHorario, idHorarioClase: idHorario, idClase: idHorario },
    ...{ id_horario_clase_actual: idHorario, id_horario_clase_origen: idHorario },
    ...{ idMateria, idGrado, idGrupo, idPeriodo: tienda.periodoActivo()?.Id_Periodo },
    ...{ fecha: '2026-10-13', fecha_justificada: '2026-10-13', tipo_movimiento: 'SALIDA_TEMPORAL' },
    ...{ motivo: 'Otro', detalle: 'Otro', descripcion: 'Otra', asunto: 'Otro', mensaje: 'Otro' },
    asistencias: [{ id_alumnado: idAlumnado, estado: 'AUSENTE' }],
    cargos: libroDe(tienda).cargos.flatMap(({ Id_Cargo, ...cargo }) =>
      cargo.Id_Alumnado === idAlumnado ? Id_Cargo : [],
    ),
    calificaciones: [{ idAlumnado, valor: '5', calificacionFinal: 5 }],
  };
}

test.each([
  ['docente', 'profesor'],
  ['alumno', 'alumno'],
  ['tutor', 'tutor'],
] as const)('%s neither reads nor changes what is written about the student of others', async (usuario, portal) => {
  const { pedir } = servidor.como(usuario, portal);
  const faltas = new Set<string>();
  for (const [direccion, { acceso }] of abrirEscuela(servidor, tienda)) {
    if (![acceso].flat().includes(portal)) continue;
    const [metodo = '', camino = ''] = direccion.split(' ');
    for (const id of [alumno.Id_Alumnado, ajeno.Id_Horario_Clase])
      for (const horario of [propio, ajeno]) {
        const antes = loEscrito();
        const datos = datosCon(horario.Id_Horario_Clase);
        const url = camino.replace(/:\w+/g, String(id));
        const respuesta =
          metodo === 'GET'
            ? await pedir(metodo, `${url}?${new URLSearchParams(datos as Record<string, string>)}`)
            : await pedir(metodo as 'POST', url, datos);
        if (JSON.stringify(respuesta).includes(alumno.Nro_de_Control)) faltas.add(`${direccion} tells of the student`);
        if (loEscrito() !== antes) faltas.add(`${direccion} changes what is written about the student`);
      }
  }
  expect([...faltas]).toEqual([]);
});
