/*
 * Checks monitoring through its routes: which view each role gets, how filters narrow the figures,
 * and who may send notices to whom. Most tests share one server, so they compare with what was
 * there before instead of expecting fixed totals. The last one opens its own, because it moves the
 * clock and hands a class to another teacher.
 */
import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';
import { cambiarAsignacion } from '../../tienda/horarios/otro-anio';

const servidor = await abrirPrueba();
const como = (usuario: string) => servidor.como(usuario, 'personal');
const ver = async (usuario: string, consulta = '') =>
  como(usuario).pedir('GET', `/api/monitoreo/adaptativo?${consulta}`);
const dirigir = (usuario: string, cuerpo: object) =>
  como(usuario).pedir('POST', '/api/monitoreo/acciones/directiva', cuerpo);

// The third column is the role whose view comes back. Management asks for 8 and still gets 3: a
// role that may not choose is given its own view, not an error.
test.each([
  ['admin', '8', '8', 'balance'],
  ['admin', '12', '12', 'saludInstitucional'],
  ['administrativo', '5', '5', 'ultimosAccesos'],
  ['direccion', '8', '3', 'saludInstitucional'],
  ['jefatura', '3', '7', 'clases'],
  ['servicio', '', '9', 'registrosRecientes'],
])('%s asks for the view of role %s and gets that of %s', async (usuario, rolVista, rolEfectivo, bloque) => {
  const respuesta = await ver(usuario, `rolVista=${rolVista}`);
  expect(respuesta).toMatchObject({ success: true, rolEfectivo });
  expect(respuesta.data).toHaveProperty(bloque);
});

test('a shift is counted by itself', async () => {
  const { data } = await ver('direccion', 'turno=MAT&idGrupo=TODOS&rango=hoy');
  const { data: puerta } = await como('direccion').pedir('GET', '/api/asistencia-plantel/kpi?turno=MAT');
  // The gate's own figures for the same shift serve as the measure: on time plus late must equal
  // the accesses that monitoring counts.
  expect(data.estudiantes.totalAccesosPuerta).toBe(puerta.Puntuales + puerta.ConRetraso);
  expect(data.matricula).toMatchObject({ totalFiltrada: data.matricula.matutino, vespertino: 0 });
});

test('another classroom can be chosen from the one that is shown', async () => {
  const { data } = await ver('direccion', 'idGrupo=3-A-MAT');
  expect(data.matricula.totalFiltrada).toBeLessThan(40);
  // The chosen group narrows the enrolment and the lessons, but the list of groups stays whole
  // enough to pick another.
  expect(data.gruposSemaforo.length).toBeGreaterThan(1);
  // The set folds the many lessons of one group into a single name, so a lesson of any other group
  // would show.
  expect(new Set(data.docentes.clases.map((una: Record<string, string>) => `${una.NomGrado} ${una.Grupo}`))).toEqual(
    new Set(['Tercer Semestre A']),
  );
});

// In order: no group, a code that is no class's full key, a blank message, an unknown teacher, and
// a role that may not send. The empty message of the fourth isn't what fails, since a summons has
// a default text.
test.each([
  ['direccion', { tipoAccion: 'ALERTA_TUTORES', idGrupo: '', mensaje: 'Junta' }, 400],
  ['direccion', { tipoAccion: 'ALERTA_TUTORES', idGrupo: 'A', mensaje: 'Junta' }, 400],
  ['direccion', { tipoAccion: 'ALERTA_TUTORES', idGrupo: '3-A-MAT', mensaje: ' ' }, 400],
  ['direccion', { tipoAccion: 'CITATORIO_DOCENTE', idProfesor: 'P9', mensaje: '' }, 400],
  ['finanzas', { tipoAccion: 'ALERTA_TUTORES', idGrupo: '3-A-MAT', mensaje: 'Junta' }, 403],
])('%s cannot send %o', async (usuario, cuerpo, estado) => {
  const antes = como(usuario).tienda.avisos.length;
  expect(await dirigir(usuario, cuerpo)).toMatchObject({
    success: false,
    estado,
    message: expect.stringMatching(/\w/),
  });
  // A refusal must come before anything is sent, so the count stays the same.
  expect(como(usuario).tienda.avisos).toHaveLength(antes);
});

test('a notice about one student reaches his guardians, also by WhatsApp, and nobody else', async () => {
  const { tienda, pedir } = como('direccion');
  const alumno = servidor.como('alumno', 'alumno').cuenta.persona as { Id_Alumnado: number; Nro_de_Control: string };
  const antes = tienda.avisos.length;
  // Earlier tests may have left messages in the shared outbox, which would spoil the count of
  // WhatsApp messages below.
  servidor.bandeja.vaciar();
  await pedir('POST', '/api/caja-notificaciones/despachar-alerta', {
    rolDestino: 'TUTOR',
    idDestino: alumno.Nro_de_Control,
    titulo: 'Aviso',
    mensaje: 'Acuda a la escuela',
    enviarWhatsApp: true,
  });
  const tutores = tienda.tutoresDe(alumno.Id_Alumnado);
  // New notices stand at the front: with 5 before and 7 now, the first 2 are new.
  const nuevos = tienda.avisos.slice(0, tienda.avisos.length - antes);
  // Comparing the whole sorted lists also proves that nobody else got one.
  expect(nuevos.map(({ destinatario }) => destinatario).sort()).toEqual(tutores.map(({ Id }) => Id).sort());
  expect(servidor.bandeja.mensajes.filter(({ medio }) => medio === 'whatsapp')).toHaveLength(tutores.length);
});

test.each([
  ['10:25', 'the colleague’s', 'PENDIENTE_AHORA'],
  ['11:20', 'still the first teacher’s', 'NO_IMPARTIDA'],
])('a class passes to a colleague at %s: the lesson of 10:20 is %s to give', async (hora, _, estado) => {
  // A server of its own, whose names hide the shared ones above.
  const { como, reloj } = await abrirPrueba();
  reloj.poner(`2026-10-13T${hora}:00`);
  const { tienda, pedir } = como('jefatura', 'personal');
  const sinDar = async () => {
    const { data } = await pedir('GET', '/api/monitoreo/adaptativo?rolVista=7');
    return data.clases.find((una: { Estado_Clase: string }) => una.Estado_Clase === estado);
  };
  // Kept as it was before the change, to compare the whole row afterwards.
  const antes = await sinDar();
  const leccion = tienda.horariosClase.get(antes.Id_Horario_Clase) ?? expect.fail();
  const suya = tienda.asignacionDe(leccion);
  const colega = [...tienda.profesores.values()].find((uno) => uno.Id_Profesor !== suya.Id_Profesor) ?? expect.fail();
  const { Id_Profesor, Nombre_Completo } = colega;
  // Changes the teacher only, and names the assignment's own group so that it stays where it is.
  cambiarAsignacion(tienda, suya, { ...suya, Id_Profesor }, [suya.Id_Grupo]);
  const sigue = estado === 'PENDIENTE_AHORA';
  // At 10:25 the lesson is still running and only its teacher may differ. At 11:20 it already
  // counts as not given, and it stays with whoever failed to give it.
  expect(await sinDar()).toEqual(sigue ? { ...antes, Id_Profesor, Profesor: Nombre_Completo } : antes);
});
