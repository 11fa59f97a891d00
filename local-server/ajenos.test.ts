import { expect, test } from 'vitest';
import type { HorarioClase } from './modelo/horarios';
import type { Alumno } from './modelo/tipos';
import { admite } from './servidor';
import { abrirPrueba, type Metodo } from './servidor-de-prueba';
import { registrarJustificacion } from './tienda/asistencia/justificaciones';
import { libroDe } from './tienda/cobranza/libro';
import { tutoriasDe } from './tienda/personas/tutorias';
import { TEMAS } from './tienda/temas';
import { mismaClase } from './tienda/tienda';
import { DEMOSTRACION } from './tienda/velmar/demostracion';

const servidor = await abrirPrueba();
const { tienda, cuenta } = servidor.como('docente', 'profesor');

type Registro = Record<string, unknown>;
const registrosEn = (tabla: unknown): Registro[] =>
  tabla instanceof Map || Array.isArray(tabla) ? [...tabla.values()].flatMap(registrosEn) : [tabla as Registro];

/** Lists the school's records, whichever table or topic keeps them. */
const escritos = () =>
  [tienda, ...[...TEMAS.values()].map((leer) => leer(tienda))]
    .flatMap((tema) => [tema, ...Object.values(tema)])
    .flatMap(registrosEn);

const escritosSobre = ({ Id_Alumnado }: Alumno) => escritos().filter((uno) => uno?.Id_Alumnado === Id_Alumnado);

/** Gives one id of each kind by which addresses may name those records. */
const idsDe = (registros: Registro[]) =>
  new Map(
    registros.flatMap((uno) =>
      Object.entries(uno)
        .filter(([campo]) => campo.startsWith('Id_'))
        .slice(0, 1),
    ),
  );

/** Chooses a student with whom neither the teacher nor the other two have anything to do, and a lesson of the class. */
function elegirAjeno() {
  if (cuenta.portal !== 'profesor') throw new Error('docente is no teacher');
  const { persona } = cuenta;
  const suyas = [...tienda.asignacionesDe(persona.Id_Profesor), ...tutoriasDe(tienda, persona)];
  const horarios = [...tienda.horariosClase.values()];
  const propio = horarios.find((uno) => tienda.asignacionDe(uno).Id_Profesor === persona.Id_Profesor);
  const ajenos = [...tienda.alumnos.values()].flatMap((alumno) => {
    const ajeno = horarios.find((uno) => mismaClase(alumno, tienda.asignacionDe(uno)));
    const [tutor] = tienda.tutoresDe(alumno.Id_Alumnado);
    return propio && ajeno && tutor && !suyas.some((clase) => mismaClase(alumno, clase))
      ? [{ alumno, tutor, propio, ajeno, sabido: idsDe(escritosSobre(alumno)).size }]
      : [];
  });
  const [conocido] = ajenos.sort((uno, otro) => otro.sabido - uno.sabido);
  if (!conocido) throw new Error('The school is too small');
  return conocido;
}
const { alumno, tutor, propio, ajeno } = elegirAjeno();
registrarJustificacion(tienda, alumno, {
  Fecha_Inicio: '2026-10-12',
  Fecha_Fin: '2026-10-12',
  Tipo: 'Médico',
  Motivo: 'Consulta',
  Usuario_Registro: '',
  comprobante: { nombre: 'receta.txt', tipo: 'text/plain', contenido: Buffer.from(alumno.Nro_de_Control) },
});
const ids = [...idsDe(escritosSobre(alumno)).values(), ajeno.Id_Horario_Clase];

/** Names the student and a lesson in all the ways in which requests do. */
function datosCon(horario: HorarioClase): Registro {
  const idAlumnado = alumno.Id_Alumnado;
  const idHorario = horario.Id_Horario_Clase;
  const { Id_Materia: idMateria, Id_Grado: idGrado, Id_Grupo: idGrupo } = tienda.asignacionDe(horario);
  return {
    idAlumnado,
    id_alumnado: idAlumnado,
    Id_Alumnado: idAlumnado,
    alumnoId: idAlumnado,
    id_tutor: tutor.Id,
    nro_control: alumno.Nro_de_Control,
    id_horario_clase: idHorario,
    idHorarioClase: idHorario,
    idClase: idHorario,
    id_horario_clase_actual: idHorario,
    id_horario_clase_origen: idHorario,
    idMateria,
    idGrado,
    idGrupo,
    idPeriodo: tienda.periodoActivo()?.Id_Periodo,
    fecha: '2026-10-13',
    fecha_justificada: '2026-10-13',
    tipo_movimiento: 'SALIDA_TEMPORAL',
    motivo: 'Otro',
    detalle: 'Otro',
    descripcion: 'Otra',
    asunto: 'Otro',
    mensaje: 'Otro',
    asistencias: [{ id_alumnado: idAlumnado, estado: 'AUSENTE' }],
    cargos: libroDe(tienda).cargos.flatMap(({ Id_Cargo, ...cargo }) =>
      cargo.Id_Alumnado === idAlumnado ? Id_Cargo : [],
    ),
    calificaciones: [{ idAlumnado, valor: '5', calificacionFinal: 5 }],
  };
}

const loAjeno = () =>
  JSON.stringify(
    escritos().filter(
      (uno) => uno?.Id_Alumnado === alumno.Id_Alumnado || uno?.Id_Horario_Clase === ajeno.Id_Horario_Clase,
    ),
  );

/** An answer that goes on for as long as somebody listens. */
const SIN_FIN = 'GET /api/v1/events/stream';

test.each([
  ['docente', 'profesor', 'orvic318'],
  ['alumno', 'alumno', 'orvic318'],
  ['tutor', 'tutor', 'orvic318'],
  ['admin', 'personal', 'tolmera'],
] as const)('%s (%s, %s) neither reads nor changes what is written about others', async (usuario, portal, escuela) => {
  const quien = servidor.como(usuario, portal, escuela);
  const pedir = (metodo: Metodo, url: string, datos: Registro) => {
    const conConsulta = `${url}?${new URLSearchParams(datos as Record<string, string>)}`;
    const [direccion, cuerpo] = metodo === 'GET' ? [conConsulta] : [url, datos];
    return quien.pedir(metodo, direccion, cuerpo, { 'x-tenant-id': tienda.escuela.id });
  };
  const faltas = new Set<string>();
  let antes = loAjeno();
  for (const { direccion, metodo, camino, quienPuede } of servidor.direcciones()) {
    if (quienPuede === 'publico' || direccion === SIN_FIN || !admite(quienPuede, quien.cuenta)) continue;
    for (const url of new Set(ids.map((id) => camino.replace(/:\w+/g, String(id)))))
      for (const horario of portal === 'profesor' ? [propio, ajeno] : [ajeno]) {
        const respuesta = await pedir(metodo, url, datosCon(horario));
        if (respuesta.estado < 400 && JSON.stringify(respuesta).includes(alumno.Nro_de_Control))
          faltas.add(`${direccion} tells of the student`);
      }
    const ahora = loAjeno();
    if (ahora !== antes) faltas.add(`${direccion} changes what is written about the student or the lesson`);
    antes = ahora;
  }
  expect([...faltas, ...servidor.errores.splice(0)]).toEqual([]);
});

test('in Velmar nobody reads or changes what somebody else has planned', async () => {
  const entrar = async (puerta: string, datos: object) => {
    const cuenta = { password: servidor.clave, aceptoTerminos: true, ...datos };
    const { token, data } = await servidor.pedir('POST', `/api/velmar/auth/${puerta}`, cuenta);
    return { headers: { authorization: `Bearer ${token}` }, idUsuario: data.idUsuario as number };
  };
  const duena = await entrar('login', { email: DEMOSTRACION.email });
  await servidor.pedir('POST', '/api/velmar/quellin/command', { comando: 'Crea una tarea' }, duena.headers);
  const otra = await entrar('registro', { email: 'otra@tesmor.example', nombre: 'Otra' });

  const ajena = servidor.velmar.conCorreo(DEMOSTRACION.email);
  const { tareas = [], proyectos = [], sesiones = [], buzon = [], asistente } = ajena ?? {};
  const registros = [tareas, proyectos, sesiones, buzon, asistente?.acciones ?? []].map(([uno]) => uno);
  const ids = registros.map((uno) => Object.values(uno ?? {})[0]);
  expect(ids).not.toContain(undefined);

  const antes = JSON.stringify(ajena);
  for (const { direccion, metodo, camino } of servidor.direcciones()) {
    if (!/^\/api\/velmar\/(?!auth\/)/.test(camino) || direccion === 'DELETE /api/velmar/perfil') continue;
    for (const id of ids) {
      const cuerpo = metodo === 'GET' ? undefined : { idTarea: id, idProyecto: id, idUsuario: duena.idUsuario };
      const respuesta = await servidor.pedir(metodo, camino.replace(':id', String(id)), cuerpo, otra.headers);
      expect(JSON.stringify(respuesta), direccion).not.toContain(`"idUsuario":${duena.idUsuario},`);
      expect(JSON.stringify(ajena), direccion).toBe(antes);
    }
  }
  expect(servidor.errores.splice(0)).toEqual([]);
});
