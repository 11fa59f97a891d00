// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { pedirCifrasDeAcceso, pedirEntradas } from '../src/admin/comun/datos/accesos-en-vivo';
import { pedirBuzon, pedirBuzonPropio, pedirDiscrepancias } from '../src/admin/comun/datos/alertas-personal';
import { buscarEnElPadron, pedirExpedientes } from '../src/admin/comun/datos/alumnos';
import { pedirAlumnosEnRiesgo } from '../src/admin/comun/datos/alumnos-en-riesgo';
import { pedirAsignaciones } from '../src/admin/comun/datos/asignaciones';
import { pedirDias } from '../src/admin/comun/datos/asistencia-diaria';
import { pedirCiclos } from '../src/admin/comun/datos/ciclos';
import { pedirAdeudosVencidos, pedirDeudores } from '../src/admin/comun/datos/cobranza/adeudos';
import {
  pedirCifras as pedirCifrasDeTesoreria,
  pedirCortes,
  pedirReporteDeCaja,
} from '../src/admin/comun/datos/cobranza/caja';
import { pedirCargos } from '../src/admin/comun/datos/cobranza/cargos';
import { pedirCobranza, pedirInforme } from '../src/admin/comun/datos/cobranza/ingresos';
import { pedirPagosRecientes } from '../src/admin/comun/datos/cobranza/pagos';
import { pedirDocumentos as pedirConocimiento } from '../src/admin/comun/datos/conocimiento';
import { pedirDiagnostico } from '../src/admin/comun/datos/diagnostico-ia';
import { pedirDispositivos } from '../src/admin/comun/datos/dispositivos';
import { pedirOpciones } from '../src/admin/comun/datos/estructura';
import { pedirHorariosClases } from '../src/admin/comun/datos/horarios-clases';
import { pedirHorariosPlantel } from '../src/admin/comun/datos/horarios-plantel';
import { pedirMaterias, pedirMateriasDelHorario } from '../src/admin/comun/datos/materias';
import { pedirMonitoreo } from '../src/admin/comun/datos/monitoreo';
import { pedirAjustes } from '../src/admin/comun/datos/motor-de-riesgo';
import { pedirPeriodosDe } from '../src/admin/comun/datos/periodos';
import { pedirProfesores } from '../src/admin/comun/datos/profesores';
import { pedirAlumnosConRiesgo, pedirSeguimiento, pedirTablero } from '../src/admin/comun/datos/riesgo';
import { pedirEstado as pedirRobot } from '../src/admin/comun/datos/robot-faltas';
import { pedirUsuarios } from '../src/admin/comun/datos/usuarios';
import { pedirEnvios } from '../src/admin/comun/datos/whatsapp';
import { pedirEstadoHoy } from '../src/alumno/comun/datos/asistencias';
import { pedirAvisos } from '../src/alumno/comun/datos/avisos';
import { pedirEstadoClase } from '../src/alumno/comun/datos/clase';
import { pedirHorario as pedirHorarioDelAlumno, pedirSemana } from '../src/alumno/comun/datos/horario';
import { pedirIncidencias } from '../src/alumno/comun/datos/incidencias';
import { pedirFaltas, pedirHistorial } from '../src/alumno/comun/datos/justificaciones';
import { leerPerfil, pedirNombre } from '../src/alumno/comun/datos/perfil';
import { pedirMaterias as pedirMateriasAsistidas, pedirResumen } from '../src/alumno/comun/datos/resumen';
import { pedirRiesgo } from '../src/alumno/comun/datos/riesgo';
import { pedirCuenta } from '../src/alumno/configuracion/datos';
import { pedirDatos } from '../src/alumno/credencial-qr/datos';
import { traerFilas } from '../src/profesor/captura-calificaciones/actividades/cajon/notas';
import { pedirAgenda } from '../src/profesor/comun/datos/agenda';
import { pedirAlumnos } from '../src/profesor/comun/datos/calificaciones/alumnos';
import { pedirCifras } from '../src/profesor/comun/datos/cifras';
import { pedirClases, pedirClasesActivas } from '../src/profesor/comun/datos/clases';
import { pedirClasesDeHoy } from '../src/profesor/comun/datos/clases-de-hoy';
import { leerAlumnoDelGrupo, leerGrupos, pedirAlumnosDelGrupo, pedirGrupos } from '../src/profesor/comun/datos/grupos';
import { pedirHorario } from '../src/profesor/comun/datos/horario';
import { pedirLista } from '../src/profesor/comun/datos/listas';
import { pedirContactos } from '../src/profesor/comun/datos/mensajes';
import { pedirPerfil as pedirPerfilDocente } from '../src/profesor/comun/datos/perfil';
import { type GrupoTutorado, pedirMetricas, pedirMisGrupos } from '../src/profesor/comun/datos/tutorados';
import { claseActiva, claseDelDia } from '../src/profesor/pantalla-qr/clase';
import { pedirAlertas } from '../src/runtime/datos/alertas-docente';
import { pedirEstadoDeCuenta } from '../src/runtime/datos/estado-cuenta';
import { pedirUsuario } from '../src/runtime/datos/usuario';
import { idDePersona, nombreDePersona, rolDePersona } from '../src/runtime/sesion/persona';
import { pedirAvisos as pedirAvisosDelHijo } from '../src/tutor/comun/datos/avisos';
import { pedirClases as pedirClasesDelHijo } from '../src/tutor/comun/datos/clases';
import { pedirContactos as pedirProfesoresDelHijo } from '../src/tutor/comun/datos/mensajes';
import { pedirPanel } from '../src/tutor/comun/datos/panel';
import { abrirPrueba } from './servidor-de-prueba';

const fecha = '2026-10-13';
vi.useFakeTimers({ toFake: ['Date'] }); // both readings fall into the same minute
const servidor = await abrirPrueba();
const docente = servidor.como('docente', 'profesor');
const alumno = servidor.como('alumno', 'alumno');
const direccion = servidor.como('direccion', 'personal');
const finanzas = servidor.como('finanzas', 'personal');
const admin = servidor.como('admin', 'personal');
const tutor = servidor.como('tutor', 'tutor');
const { data: clases } = await docente.pedir('GET', '/api/profesor-asistencia/clases-del-dia');
const idHorarioClase = String(clases[1].Id_Horario_Clase);
await docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase });
await alumno.pedir('POST', '/api/alumno/justificaciones/solicitar', { fecha, motivo: 'Médico', detalle: 'Fiebre' });
await docente.pedir('POST', '/api/profesor-agenda', { titulo: 'Junta', fecha_inicio: `${fecha}T17:30:00` });

const enLibreta = {
  idPeriodo: String(docente.tienda.periodoActivo()?.Id_Periodo),
  idMateria: String(clases[1].Id_Materia),
  idGrado: '3',
  idGrupo: 'A',
};

const DE_ENTRADA = { turno: 'TODOS', idGrupo: 'TODOS', idPeriodo: 'TODOS', rango: 'hoy', rolVista: '3' };

const leerPersona = ({ user }: { user: object }) =>
  [idDePersona, nombreDePersona, rolDePersona].map((leer) => leer(user));

const pedirPrimerGrupo = async () => {
  const [grupo] = leerGrupos(await pedirGrupos());
  return grupo && (await pedirAlumnosDelGrupo(grupo)).map(leerAlumnoDelGrupo);
};

/** Readers of the server's answers, each with somebody who may ask. */
const LECTURAS: [que: string, quien: typeof docente | typeof alumno, leer: () => Promise<unknown>][] = [
  ["the roll call's classes", docente, () => pedirClases(fecha)],
  ["the roll call's students", docente, () => pedirLista({ idClase: idHorarioClase, fecha })],
  ["the register's students", direccion, () => buscarEnElPadron('ana')],
  ['the groups to choose from', direccion, () => pedirOpciones('grupos')],
  ["the school's hours", direccion, pedirHorariosPlantel],
  ["the school's classes of the week", direccion, pedirHorariosClases],
  ['the subjects that they can be of', direccion, pedirMateriasDelHorario],
  ["an activity's marks", docente, () => traerFilas(String([...docente.tienda.actividades.keys()][0]))],
  ["students' records", direccion, () => pedirExpedientes({ buscar: 'ana' })],
  ["a student's account with the school", direccion, () => pedirEstadoDeCuenta('1068')],
  ["the gradebook's students", docente, () => pedirAlumnos(enLibreta)],
  ["the teacher's week", docente, pedirHorario],
  ["the home's classes", docente, pedirClasesDeHoy],
  ["the home's figures", docente, async () => (await pedirCifras())?.cifras],
  ["a group's students", docente, pedirPrimerGrupo],
  ["the QR centre's classes", docente, async () => (await pedirClases(fecha)).map(claseDelDia)],
  ["the QR centre's open classes", docente, async () => (await pedirClasesActivas()).map(claseActiva)],
  ["the teacher's home: today's classes", docente, pedirClasesDeHoy],
  ["a teacher's agenda", docente, pedirAgenda],
  ['a teacher', docente, async () => leerPersona(await docente.pedir('GET', '/api/auth-profesor/verify'))],
  ["a teacher's profile", docente, pedirPerfilDocente],
  ['a tutored group', docente, async () => pedirMetricas((await pedirMisGrupos())[0] as GrupoTutorado)],
  ["a teacher's alerts", docente, () => pedirAlertas({ limit: 5 })],
  ['the guardians whom a teacher may write to', docente, pedirContactos],
  ['a colleague', direccion, async () => leerPersona(await direccion.pedir('GET', '/api/user'))],
  ['the teaching load', direccion, pedirAsignaciones],
  ["the school's teachers", direccion, pedirProfesores],
  ["the school's subjects", direccion, pedirMaterias],
  ['the school cycles', direccion, pedirCiclos],
  ["a cycle's periods", direccion, () => pedirPeriodosDe(direccion.tienda.cicloActivo()?.Id_Ciclo ?? '')],
  ["the school's risk", direccion, () => pedirTablero('')],
  ["the month's income", finanzas, pedirCobranza],
  ['what students are charged', finanzas, () => pedirCargos({ estado: 'PARCIAL' })],
  ['cuts of the cash desk', finanzas, pedirCortes],
  ["a cut's payments", finanzas, () => pedirReporteDeCaja('30')],
  ['income by concept', finanzas, () => pedirInforme('CONCEPTO', '2026-06-01', fecha)],
  ['overdue debts', finanzas, pedirAdeudosVencidos],
  ['students at risk', direccion, () => pedirAlumnosConRiesgo({}, 1, 25)],
  ["a student's risk", direccion, () => pedirSeguimiento(String([...direccion.tienda.alumnos.keys()][0]))],
  ['how risk is weighed', direccion, pedirAjustes],
  ['the AI diagnosis', direccion, () => pedirDiagnostico()],
  ["a department's alerts", direccion, () => pedirBuzon(8)],
  ["the staff's own alerts", direccion, () => pedirBuzonPropio({})],
  ["the day's events at the gate", direccion, () => pedirEntradas({}, 0)],
  ["the gate's figures", direccion, pedirCifrasDeAcceso],
  ['who is at school and not in class', direccion, pedirDiscrepancias],
  ["the treasury's figures", direccion, pedirCifrasDeTesoreria],
  ['payments of the day', direccion, pedirPagosRecientes],
  ['who owes most', direccion, pedirDeudores],
  ['students at risk', direccion, () => pedirAlumnosEnRiesgo(30)],
  ["a colleague's role", direccion, async () => (await pedirUsuario()).idRol],
  ["colleagues' accounts", admin, pedirUsuarios],
  ['what the assistant knows', admin, pedirConocimiento],
  ['how the absence robot is set', admin, pedirRobot],
  ['what monitoring shows', direccion, () => pedirMonitoreo(DE_ENTRADA)],
  ['daily attendance', direccion, () => pedirDias({ fechaInicio: fecha, fechaFin: fecha, grupo: 'A' })],
  ['devices that get pushes', admin, pedirDispositivos],
  ['WhatsApp messages', admin, pedirEnvios],
  ["a student's account", alumno, pedirCuenta],
  ["a student's credential", alumno, pedirDatos],
  ['a credential without its record', alumno, async () => leerPerfil(await alumno.pedir('GET', '/api/user'))],
  ["a student's name", alumno, pedirNombre],
  ["a student's check-ins of today", alumno, pedirEstadoHoy],
  ["a student's hours at school", alumno, () => pedirSemana(1000)],
  ["a student's absences", alumno, pedirFaltas],
  ["a student's justifications", alumno, pedirHistorial],
  ["a student's week", alumno, pedirHorarioDelAlumno],
  ["a student's attendance", alumno, pedirResumen],
  ["a student's subjects", alumno, pedirMateriasAsistidas],
  ["a student's conduct", alumno, () => pedirIncidencias()],
  ["a student's notices", alumno, () => pedirAvisos({ limit: 5 })],
  ["a child's notices", tutor, () => pedirAvisosDelHijo({ limit: 5 })],
  ["a student's own risk", alumno, () => pedirRiesgo()],
  ["a student's lesson", alumno, () => pedirEstadoClase(idHorarioClase)],
  ["a child's days, as its guardians see them", tutor, () => pedirPanel('')],
  ["a child's classes and teachers", tutor, () => pedirClasesDelHijo('')],
  ['the teachers whom guardians may write to', tutor, () => pedirProfesoresDelHijo('')],
  ['whoever is signed in', direccion, pedirUsuario],
];

test.each(LECTURAS)('%s: one name for each value will do, whichever it is', async (_, quien, leer) => {
  vi.spyOn(console, 'log').mockReturnValue();
  vi.stubGlobal('fetch', async (direccion: string) => {
    const { estado: status, galletas: _, ...datos } = await quien.pedir('GET', direccion);
    return Response.json(datos, { status });
  });
  servidor.escritura.conTodos();
  const conTodos = await leer();
  expect(conTodos).toBeTruthy();
  for (const turno of [0, 1, 2, 3, 4, 5]) {
    servidor.escritura.conUnNombre(turno);
    expect.soft(conTodos, `turn ${turno}`).toMatchObject((await leer()) as object);
  }
});
