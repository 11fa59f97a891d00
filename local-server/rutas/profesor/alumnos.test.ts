/*
 * Follows what teachers record about students, such as messages home, reports and behaviour
 * entries, to those who read it: guardians, students, colleagues and staff. The tests write
 * through the routes and then look both at answers and at the notices in the store, where the
 * newest comes first. Many compare a state taken before with one taken after a deletion, to show
 * that nothing of the entry is left behind. Each test opens its own server, so entries and changed
 * accounts don't carry over.
 */
import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';
import { avisosDe, idPersona, marcarLeidos } from '../../tienda/avisos/avisos';

test('a teacher’s groups and students are those of the roll call', async () => {
  const docente = (await abrirPrueba()).como('docente.nuevo', 'profesor');
  const { data: grupos } = await docente.pedir('GET', '/api/profesor-asistencia/grupos');
  // Picks by the key of grade, group and shift. One class can give several entries, as the next
  // line shows, so the totals below read the first.
  const de = (clase: string) => grupos.filter(({ Id_Grupo }: { Id_Grupo: string }) => Id_Grupo === clase);
  expect(de('3-A-MAT')).toHaveLength(2);
  // A class without students is still listed, with a total of 0.
  expect(de('2-B-MAT')).toMatchObject([{ Total_Alumnos: 0 }]);
  // Group A exists in more than one grade, so the grade goes in the query to tell them apart.
  const alumnos = async (idGrado: string) =>
    (await docente.pedir('GET', `/api/profesor-asistencia/alumnos-grupo/A?idGrado=${idGrado}`)).data;
  const [deTres, deUno] = [await alumnos('3'), await alumnos('1')];
  expect([deTres.length, deUno.length]).toEqual([de('3-A-MAT')[0].Total_Alumnos, de('1-A-MAT')[0].Total_Alumnos]);

  // Takes a student who has absences, so that the two pages aren't found equal just because both
  // say 0.
  const conFaltas = deTres.find((uno: { total_faltas_materia: number }) => uno.total_faltas_materia > 0);
  const detalle = await docente.pedir('GET', `/api/profesor-asistencia/alumno-detalle/${conFaltas.Id_Alumnado}`);
  const expediente = await docente.pedir('GET', `/api/profesor-asistencia/expediente-360/${conFaltas.Id_Alumnado}`);
  expect(detalle.data.estadisticas.faltas).toBe(expediente.data.asistencia_sep.Faltas_Injustificadas);
});

test('what a teacher writes home and reports reaches the guardian and the student, until the report is deleted', async () => {
  const servidor = await abrirPrueba();
  const docente = servidor.como('docente', 'profesor');
  const direccion = servidor.como('direccion', 'personal').cuenta;
  const [alumno, tutor] = [servidor.como('alumno', 'alumno').cuenta, servidor.como('tutor', 'tutor').cuenta];
  // Narrows the type of both accounts for the lines below, and stops the test with a clear reason
  // if the sample data change.
  if (alumno.portal !== 'alumno' || tutor.portal !== 'tutor') throw new Error('not the family');
  const { Id_Alumnado } = alumno.persona;
  const { data: tutores } = await docente.pedir('GET', `/api/profesor-asistencia/tutores/${Id_Alumnado}`);
  expect(tutores).toMatchObject([{ id_tutor: tutor.persona.Id, es_principal: true }]);
  const escribir = (id_tutor: number) =>
    docente.pedir('POST', '/api/profesor-asistencia/enviar-mensaje-tutor', {
      id_tutor,
      id_alumnado: String(Id_Alumnado),
      asunto: 'Tareas',
      mensaje: 'Falta una',
    });
  // The next id isn't a guardian of this student, so the message must be refused. The list of
  // stored messages is checked for exactly one entry, which proves that this one left no trace.
  expect(await escribir(tutor.persona.Id + 1)).toMatchObject({ success: false, estado: 400 });
  expect(await escribir(tutor.persona.Id)).toMatchObject({ success: true });
  expect(docente.tienda.mensajes).toMatchObject([{ Id_Tutor: tutor.persona.Id, Id_Alumnado, Remitente: 'Profesor' }]);
  expect(avisosDe(docente.tienda, tutor)[0]).toMatchObject({ Titulo: 'Tareas', Mensaje: 'Falta una' });

  // Goes through the other route for messages and has no subject, so the notice gets a title made
  // from the teacher's name.
  const sinAsunto = { id_tutor: tutor.persona.Id, id_alumnado: Id_Alumnado, mensaje: 'Ya la entregó' };
  await docente.pedir('POST', '/api/profesor-mensajes', sinAsunto);
  const Titulo = `Mensaje de ${docente.tienda.profesores.get(idPersona(docente.cuenta) as string)?.Nombre_Completo}`;
  expect(avisosDe(docente.tienda, tutor)[0]).toMatchObject({ Titulo, Mensaje: 'Ya la entregó' });

  const reporte = {
    id_alumnado: String(Id_Alumnado),
    tipo_incidencia: 'Uniforme',
    severidad: 'Alta',
    descripcion: 'x',
  };
  // Reads the notices of the student and of the management together, to compare both before and
  // after the report.
  const loQueLeen = () => [alumno, direccion].map((quien) => avisosDe(docente.tienda, quien));
  const antes = loQueLeen();
  await docente.pedir('POST', '/api/profesor-asistencia/incidencia', reporte);
  const { data } = await docente.pedir('GET', `/api/profesor-asistencia/incidencias/${Id_Alumnado}`);
  expect(data[0]).toMatchObject({ tipo: 'Uniforme', severidad: 'Alta', profesor: expect.any(String) });
  // Looks at the newest notice of each reader, which must be the report.
  for (const [suyo] of loQueLeen()) expect(suyo).toMatchObject({ Tipo: 'INCIDENCIA_DISCIPLINARIA' });

  // A report made through the attendance route is listed in the behaviour log too, and is deleted
  // from there.
  const [{ Id_Bitacora }] = (await docente.pedir('GET', '/api/profesor-bitacora')).data;
  await docente.pedir('DELETE', `/api/profesor-bitacora/${Id_Bitacora}`);
  // Compares the complete lists, so a notice that stayed or a new one about the deletion would
  // fail here.
  expect(loQueLeen()).toEqual(antes);
});

test('the points of the behaviour log count in a student’s risk', async () => {
  const servidor = await abrirPrueba();
  const docente = servidor.como('docente', 'profesor');
  const alumno = servidor.como('alumno', 'alumno').cuenta;
  if (alumno.portal !== 'alumno') throw new Error('not a student');
  const { Id_Alumnado: id_alumnado } = alumno.persona;
  // The score is read from the student's file each time, so it shows what the entries do to it and
  // not just what the answer to a post claims.
  const puntos = async () =>
    (await docente.pedir('GET', `/api/profesor-asistencia/expediente-360/${id_alumnado}`)).data.ews_riesgo.EWS_Score;
  const antes = await puntos();
  const anotacion = { id_alumnado, tipo: 'Demerito', severidad: 'GRAVE', descripcion: 'x' };
  // The answer names the points added, and the file must rise by the same 10.
  expect(await docente.pedir('POST', '/api/profesor-bitacora', anotacion)).toMatchObject({ puntos_ews_sumados: 10 });
  expect(await puntos()).toBe(antes + 10);
  // Keeps the severity GRAVE and changes the type alone, which shows that a merit adds nothing
  // however severe it is marked.
  const merito = { ...anotacion, tipo: 'Merito' };
  expect(await docente.pedir('POST', '/api/profesor-bitacora', merito)).toMatchObject({ puntos_ews_sumados: 0 });
  expect(await puntos()).toBe(antes + 10);
});

test('an entry is about whom its control number names, though it is the id of a classmate', async () => {
  const { pedir, tienda } = (await abrirPrueba()).como('docente', 'profesor');
  const [uno, otro] = tienda.alumnosDe({ Id_Grado: '3', Id_Grupo: 'A', Id_Turno: 'MAT' });
  if (!uno || !otro) throw new Error('the class is empty');
  // Makes one number mean two students: the control number of the first and the id of the second.
  // The entry must go to the first.
  uno.Nro_de_Control = String(otro.Id_Alumnado);
  await pedir('POST', '/api/profesor-bitacora', { id_alumnado: uno.Nro_de_Control, descripcion: 'x' });
  const [{ Alumno_Nombre }] = (await pedir('GET', '/api/profesor-bitacora')).data;
  expect(Alumno_Nombre).toBe(uno.Nombre_Completo);
});

test('who wants a family to hear of an entry reads when nobody there uses an account yet', async () => {
  const servidor = await abrirPrueba();
  const docente = servidor.como('docente', 'profesor');
  const { cuenta: madre } = servidor.como('tutor', 'tutor');
  const { cuenta: alumno } = servidor.como('alumno', 'alumno');
  // The answer says whether the family lacks an account in use, which the page can tell the
  // teacher at once.
  const anotar = async (notificar_tutor: boolean) => {
    const anotacion = { id_alumnado: idPersona(alumno), descripcion: 'x', notificar_tutor };
    return (await docente.pedir('POST', '/api/profesor-bitacora', anotacion)).familia_sin_cuenta;
  };
  expect(await anotar(true)).toBe(false);
  // Changes the account in the store directly, as if the guardian had never signed in for the
  // first time.
  madre.activada = false;
  expect(await anotar(true)).toBe(true);
  // Nobody there uses an account now either, but the teacher didn't ask for a notice, so there is
  // nothing to warn of.
  expect(await anotar(false)).toBe(false);
  const enSuBitacora = async () =>
    (await docente.pedir('GET', '/api/profesor-bitacora')).data
      .slice(0, 3)
      .map((una: Record<string, boolean>) => una.familia_sin_cuenta);
  // Newest first: the entry without a notice, then the two with one. The oldest was answered with
  // false when it was written and reads true now, so the flag follows the account's present state
  // and isn't stored with the entry.
  expect(await enSuBitacora()).toEqual([false, true, true]);
  madre.activada = true; // she finds the notices in her inbox
  expect(await enSuBitacora()).toEqual([false, false, false]);
});

test('two grave entries are no low risk, for the tutor and for the student alike', async () => {
  const servidor = await abrirPrueba();
  const docente = servidor.como('docente', 'profesor');
  const alumno = servidor.como('alumno.encuesta', 'alumno');
  if (alumno.cuenta.portal !== 'alumno') throw new Error('not a student');
  const { Id_Alumnado: id_alumnado } = alumno.cuenta.persona;
  // Reads the level once as the tutor sees it in the class metrics and once as the student sees
  // it, since the two come from different routes and must agree.
  const niveles = async () => {
    const { alumnos } = (await docente.pedir('GET', '/api/tutorados/metricas?idGrado=3&idGrupo=A&idTurno=MAT')).data;
    const suyo = alumnos.find((uno: { Id_Alumnado: number }) => uno.Id_Alumnado === id_alumnado);
    return [suyo.EWS_Nivel, (await alumno.pedir('GET', '/api/asistencia-movil/ews-status')).nivelRiesgo];
  };
  const anotacion = { id_alumnado, tipo: 'Demerito', severidad: 'GRAVE', descripcion: 'x' };
  const anotar = () => docente.pedir('POST', '/api/profesor-bitacora', anotacion);
  expect(await niveles()).toEqual(['SIN_RIESGO', 'SIN_RIESGO']);
  await anotar();
  // One grave demerit raises the level by one step and the second by another; checking after each
  // shows where the steps lie.
  expect(await niveles()).toEqual(['BAJO', 'BAJO']);
  await anotar();
  expect(await niveles()).toEqual(['MEDIO', 'MEDIO']);
});

// Each row has the test's name, the type of entry, whether it is referred to counselling, the
// notice that colleagues get, and the one that the guardian gets. Undefined means that colleagues
// get no notice at all.
test.each([
  [
    'a secret is read by its author, and by who may open the case',
    'Observacion',
    true,
    undefined,
    'Lo atiende orientación educativa.',
  ],
  ['so is one that was filed as a merit', 'Merito', true, undefined, 'Lo atiende orientación educativa.'],
  [
    'of a demerit for counselling colleagues hear that there is one',
    'Demerito',
    true,
    'Lo atiende orientación educativa.',
    'Su padrastro',
  ],
  ['what is no secret is for all', 'Observacion', false, 'Su padrastro', 'Su padrastro'],
])('of grave entries in the log %s', async (_, tipo, canalizar_orientacion, colegas, tutores) => {
  const servidor = await abrirPrueba();
  const docente = servidor.como('docente', 'profesor');
  const colega = servidor.como('docente.nuevo', 'profesor');
  const [alumno, tutor] = [servidor.como('alumno', 'alumno').cuenta, servidor.como('tutor', 'tutor').cuenta];
  if (alumno.portal !== 'alumno') throw new Error('not a student');
  const { Id_Alumnado: id_alumnado } = alumno.persona;
  // Gathers all that a teacher can read of the student: the notices, the list of incidents and the
  // behaviour part of the file. Searching the whole of it finds a leak in whichever place it
  // occurs.
  const loQueLee = async ({ pedir, cuenta, tienda }: typeof docente) => {
    const { data: suyas } = await pedir('GET', `/api/profesor-asistencia/incidencias/${id_alumnado}`);
    const { data } = await pedir('GET', `/api/profesor-asistencia/expediente-360/${id_alumnado}`);
    return {
      avisos: avisosDe(tienda, cuenta).map(({ Mensaje }) => Mensaje),
      fichas: [suyas, data.bitacora_conductual],
    };
  };
  const antes = await loQueLee(colega);

  const descripcion = 'Su padrastro';
  // Counts the open cases beforehand, because the sample data may have some already.
  const [casilla, casos] = [{ notificar_tutor: true, canalizar_orientacion }, docente.tienda.intervenciones.length];
  const anotacion = { id_alumnado, tipo, severidad: 'CRITICA', categoria: 'Abuso', descripcion, ...casilla };
  await docente.pedir('POST', '/api/profesor-bitacora', anotacion);
  const despues = await loQueLee(colega);
  expect(avisosDe(docente.tienda, tutor)[0]?.Mensaje).toBe(tutores);
  // Number turns the flag into 1 or 0, so a referral must open exactly one case and an entry
  // without it none.
  expect(docente.tienda.intervenciones.length - casos).toBe(Number(canalizar_orientacion));
  // The words of the entry and its category are tested apart, as the category alone would give the
  // secret away.
  expect(JSON.stringify(despues).includes('padrastro')).toBe(!canalizar_orientacion);
  expect(JSON.stringify(despues).includes('Abuso')).toBe(!canalizar_orientacion);
  // The new notice, if there is one, stands before the old ones, and the old ones are unchanged.
  expect(despues.avisos).toEqual([...(colegas ? [colegas] : []), ...antes.avisos]);
  // The author still reads the full text. The index 1 is the behaviour part of the file and 0 its
  // newest entry.
  expect((await loQueLee(docente)).fichas[1][0].Descripcion).toBe(descripcion);
  const direccion = servidor.como('direccion', 'personal').cuenta;
  // Management reads the full text in every row of the table, and in one notice, not two.
  expect(avisosDe(docente.tienda, direccion).filter(({ Mensaje }) => Mensaje.includes(descripcion))).toHaveLength(1);

  const [{ Id_Bitacora }] = (await docente.pedir('GET', '/api/profesor-bitacora')).data;
  await docente.pedir('DELETE', `/api/profesor-bitacora/${Id_Bitacora}`);
  // The colleague hasn't marked the notice as read, so after the deletion all looks as it did
  // before the entry.
  expect(await loQueLee(colega)).toEqual(antes);
  // The guardian is told that the entry is gone, though nothing was marked as read here, and the
  // earlier notice must no longer be among the rest.
  const [retirado, ...otros] = avisosDe(docente.tienda, tutor).map(({ Mensaje }) => Mensaje);
  expect(retirado).toBe('El registro de conducta de Juan Carlos del 13 oct ya no está en su expediente.');
  expect(otros).not.toContain(tutores);
});

test('a report that its student has signed stays, unless an administrator in the teacher’s place takes it back', async () => {
  const servidor = await abrirPrueba();
  const [docente, alumno] = [servidor.como('docente', 'profesor'), servidor.como('alumno', 'alumno')];
  const reporte = { id_alumnado: idPersona(alumno.cuenta), tipo_incidencia: 'Conducta', descripcion: 'Fue su hermano' };
  await docente.pedir('POST', '/api/profesor-asistencia/incidencia', reporte);
  const [{ Id_Incidencia: id_incidencia }] = (await alumno.pedir('GET', '/api/alumno/incidencias')).incidencias;
  await alumno.pedir('POST', '/api/alumno/incidencias/firmar', { id_incidencia });
  const borrar = (cabeceras?: Record<string, string>) =>
    docente.pedir('DELETE', `/api/profesor-bitacora/${id_incidencia}`, undefined, cabeceras);
  // After the signature the teacher alone can't delete the report. The message has to say who can.
  expect(await borrar()).toMatchObject({ estado: 409, message: expect.stringContaining('un administrador puede') });

  // The route for working in another's place takes the teacher's own id, the same one that the
  // account's person has.
  const colega = idPersona(docente.cuenta);
  const { token } = await servidor
    .como('admin', 'personal')
    .pedir('POST', `/api/config/usuarios/${colega}/ir-a-portal`);
  // Sends the same deletion with the administrator's token for the teacher's place. It passes, and
  // the text must then be gone from the student's list as well.
  expect(await borrar({ authorization: `Bearer ${token}` })).toMatchObject({ success: true });
  expect(JSON.stringify(await alumno.pedir('GET', '/api/alumno/incidencias'))).not.toContain('Fue su hermano');
});

test('who has read of a grave entry that accused the wrong student reads that it is gone; who has not reads nothing', async () => {
  const servidor = await abrirPrueba();
  const docente = servidor.como('docente', 'profesor');
  const { tienda } = docente;
  const [colega, direccion] = [
    servidor.como('docente.nuevo', 'profesor').cuenta,
    servidor.como('direccion', 'personal').cuenta,
  ];
  const id_alumnado = idPersona(servidor.como('alumno', 'alumno').cuenta);
  // Gives back the id of the newest entry, the one just written, so that each round deletes its
  // own.
  const acusar = async () => {
    const anotacion = { id_alumnado, tipo: 'Demerito', severidad: 'GRAVE', descripcion: 'Robó un celular' };
    await docente.pedir('POST', '/api/profesor-bitacora', anotacion);
    return (await docente.pedir('GET', '/api/profesor-bitacora')).data[0].Id_Bitacora;
  };
  const avisos = () => [colega, direccion].map((quien) => avisosDe(tienda, quien).map(({ Mensaje }) => Mensaje));
  const antes = avisos();
  // Nobody has read of it yet, so the deletion takes the notices away without a word; telling them
  // would only spread the accusation.
  await docente.pedir('DELETE', `/api/profesor-bitacora/${await acusar()}`);
  expect(avisos()).toEqual(antes);

  const Id_Bitacora = await acusar();
  // Marks just the newest notice of each as read, which is the one about this entry.
  for (const quien of [colega, direccion]) marcarLeidos(tienda, quien, avisosDe(tienda, quien).slice(0, 1));
  await docente.pedir('DELETE', `/api/profesor-bitacora/${Id_Bitacora}`);
  const retirado = 'El registro de conducta de Juan Carlos Peña Bautista del 13 oct ya no está en su expediente.';
  // Exactly one line is added to what each had before: the notice of the withdrawal has taken the
  // place of the accusation.
  expect(avisos()).toEqual(antes.map((suyos) => [retirado, ...suyos]));
});

test('a referral whose log entry is deleted still waits for staff, who read that it may be a mistake', async () => {
  const servidor = await abrirPrueba();
  const [docente, direccion] = [servidor.como('docente', 'profesor'), servidor.como('direccion', 'personal')];
  const id_alumnado = idPersona(servidor.como('alumno', 'alumno').cuenta);
  const anotacion = { id_alumnado, tipo: 'Demerito', descripcion: 'Trajo una navaja', canalizar_orientacion: true };
  const anotar = () => docente.pedir('POST', '/api/profesor-bitacora', anotacion);
  // Reads the cases through the page that staff use, and keeps just their descriptions.
  const casos = async () =>
    (await direccion.pedir('GET', `/api/ews/alumno/${id_alumnado}/perfil`)).data.intervenciones.map(
      ({ Descripcion_Accion }: Record<string, string>) => Descripcion_Accion,
    );
  const avisos = () => avisosDe(direccion.tienda, direccion.cuenta).map(({ Mensaje }) => Mensaje);
  await anotar();
  expect(avisos()[0]).toContain('navaja');
  const [{ Id_Bitacora }] = (await docente.pedir('GET', '/api/profesor-bitacora')).data;
  await docente.pedir('DELETE', `/api/profesor-bitacora/${Id_Bitacora}`);
  // The case stays with its first text and gets a new line, which says that the entry was deleted
  // and asks staff to check with the teacher. One element in the list shows that no second case
  // was opened.
  expect(await casos()).toEqual([
    expect.stringMatching(/navaja\n.*eliminó el registro.*Pregúntale si fue un error\.$/),
  ]);
  expect(avisos()[0]).toContain('Pregúntale si fue un error');
  // The case keeps the accusation for those who handle it, but no notice repeats it any more.
  expect(avisos().join()).not.toContain('navaja');

  await anotar(); // written anew at once, with another severity
  // The second entry opens a case of its own, listed first and without the remark, while the first
  // case keeps its remark about the deletion.
  expect(await casos()).toEqual([expect.stringMatching(/navaja$/), expect.stringContaining('eliminó')]);
});
