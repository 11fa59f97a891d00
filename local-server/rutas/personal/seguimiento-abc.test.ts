/*
 * Checks the early-warning routes from outside, signed in as staff, teacher, student or guardian,
 * and looks into the store for what the answers do not show. Each test opens its own server, so
 * interventions, notices and clock start afresh. The interventions are read newest first: index 0
 * is the one made last. Where a test moves the clock by days, it signs staff in again for their
 * requests, since the earlier session would have run out.
 */
import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';
import { avisosDe, idPersona } from '../../tienda/avisos/avisos';
import { trasladar } from '../../tienda/personas/padron';
import { pedirApoyo } from '../../tienda/riesgo/intervenciones';

/**
 * The debt carries the whole weight, so the sum is the required 100 and the total score must come
 * out equal to the debt score. Raising one of the zeros breaks the sum.
 */
const PESOS = { pesoAsisPlantel: 0, pesoAsisClases: 0, pesoCal: 0, pesoMatRep: 0, pesoDeuda: 100, pesoInc: 0 };
const UMBRALES = { diasAnalisis: 30, faltasConsecUmbral: 3, montoDeudaUmbral: 5000, diasAusenteUmbral: 5 };

test('settings count from the next run on, which everybody’s history keeps', async () => {
  const direccion = (await abrirPrueba()).como('direccion', 'personal');
  const { data: antes } = await direccion.pedir('GET', '/api/ews/dashboard');
  // If no student among these has a Score_Pilar_C of 0, find gives undefined and the test stops
  // here, before any setting is touched.
  const { Id_Alumnado } = antes.topCriticos.find((uno: { Score_Pilar_C: number }) => uno.Score_Pilar_C === 0);
  const perfil = async () => (await direccion.pedir('GET', `/api/ews/alumno/${Id_Alumnado}/perfil`)).data;
  const { historial, perfil: previo } = await perfil();

  const guardar = (cambios: object) => direccion.pedir('PUT', '/api/ews/config', { ...PESOS, ...UMBRALES, ...cambios });
  // One point more on pesoCal makes 101. The next request keeps the sum at 100 but asks for 500
  // days, where 180 is the most.
  expect(await guardar({ pesoCal: 1 })).toMatchObject({ estado: 400, message: 'Los pesos deben sumar 100%.' });
  expect(await guardar({ diasAnalisis: 500 })).toMatchObject({ estado: 400 });
  expect(await guardar({})).toMatchObject({ success: true });
  // Saving alone must not move a score. The new weights wait for the run below.
  expect((await perfil()).perfil.Score_Total).toBe(previo.Score_Total);

  const { data } = await direccion.pedir('POST', '/api/ews/motor/ejecutar', { ciclo: null });
  // The run has to go through as many students as the dashboard counted as active before it.
  expect(data.resumen.alumnos_procesados).toBe(antes.kpis.Total_Activos);
  const despues = await perfil();
  // With 100 on debt and 0 on the rest, nothing else can add to the total. The run also leaves
  // exactly one more entry in the history.
  expect(despues.perfil.Score_Total).toBe(despues.perfil.Score_Deuda);
  expect(despues.historial).toHaveLength(historial.length + 1);
});

test('what is done for a student reaches him and his family, and his own requests stand among it', async () => {
  const servidor = await abrirPrueba();
  const [direccion, alumno] = [servidor.como('direccion', 'personal'), servidor.como('alumno.riesgo', 'alumno')];
  // Narrows the account to a student's, without which persona.Id_Alumnado would not type-check.
  if (alumno.cuenta.portal !== 'alumno') throw new Error('not a student');
  const idAlumnado = String(alumno.cuenta.persona.Id_Alumnado);
  const estado = () => alumno.pedir('GET', '/api/asistencia-movil/ews-status');
  expect(await estado()).toMatchObject({ nivelRiesgo: 'CRITICO', tieneIntervencionActiva: false });

  await direccion.pedir('POST', '/api/ews/intervencion', { idAlumnado, motivoIntervencion: 'Faltas' });
  expect(await estado()).toMatchObject({ tieneIntervencionActiva: true });
  // The notice of what staff have just opened must stand first in his list.
  expect(avisosDe(alumno.tienda, alumno.cuenta)[0]).toMatchObject({ Tipo: 'EWS_INTERVENCION' });

  await alumno.pedir('POST', '/api/alumno/ews/solicitar-intervencion', { motivo: 'Asesoría en matemáticas' });
  const suyas = async () =>
    (await direccion.pedir('GET', `/api/ews/alumno/${idAlumnado}/perfil`)).data.intervenciones.map(
      ({ Motivo_Intervencion, Estado }: Record<string, string>) => [Motivo_Intervencion, Estado],
    );
  // His own request came second and is listed first. The loop below relies on that order when it
  // picks interventions by position.
  expect(await suyas()).toEqual([
    ['Asesoría en matemáticas', 'ABIERTA'],
    ['Faltas', 'ABIERTA'],
  ]);
  // Position 0 is his own request and gets DESERTO; position 1 is the one by staff and gets
  // TRANSFERIDO. Closing must not reorder them, or the second turn would hit the wrong one.
  for (const [lugar, resultadoFinal] of ['DESERTO', 'TRANSFERIDO'].entries())
    await direccion.pedir('PUT', `/api/ews/intervencion/${alumno.tienda.intervenciones[lugar]?.Id}/cerrar`, {
      resultadoFinal,
    });
  // The final result decides the state: DESERTO gives ABANDONADA and TRANSFERIDO gives
  // CERRADA_SIN_EXITO. With both closed, the student no longer has an active intervention.
  expect((await suyas()).map(([, como]: string[]) => como)).toEqual(['ABANDONADA', 'CERRADA_SIN_EXITO']);
  expect(await estado()).toMatchObject({ tieneIntervencionActiva: false });
});

// Each row holds the end of the test's title, the kinds of intervention in the order in which
// staff open them, the student's own request (empty for none) and whether his guardian is told.
test.each([
  ['a visit at home', ['VISITA_DOMICILIO'], '', true],
  ['nothing of a talk with the student alone', ['ENTREVISTA'], '', false],
  ['nothing of what may follow from such a talk', ['ENTREVISTA', 'VISITA_DOMICILIO'], '', false],
  ['nothing where he has asked for help', ['VISITA_DOMICILIO'], 'Me pegan en casa', false],
])('of what staff do for a student his guardians hear of %s', async (_, tipos, motivo, seEnteran) => {
  const servidor = await abrirPrueba();
  const [direccion, alumno] = [servidor.como('direccion', 'personal'), servidor.como('alumno', 'alumno')];
  const idAlumnado = String(idPersona(alumno.cuenta));
  // The request has to come before what staff do, because it is the open request that keeps the
  // later visit from the guardian.
  if (motivo) await alumno.pedir('POST', '/api/alumno/ews/solicitar-intervencion', { motivo });
  // Opened one after the other: in the third row the interview must already be there when the
  // visit is recorded.
  for (const tipoIntervencion of tipos)
    await direccion.pedir('POST', '/api/ews/intervencion', {
      idAlumnado,
      tipoIntervencion,
      motivoIntervencion: 'Violencia',
    });
  const seEntera = ({ cuenta, tienda }: typeof alumno) =>
    avisosDe(tienda, cuenta).some(({ Tipo }) => Tipo === 'EWS_INTERVENCION');
  // The student himself is told in each of the four cases; only the guardian's answer changes with
  // the row.
  expect([alumno, servidor.como('tutor', 'tutor')].map(seEntera)).toEqual([true, seEnteran]);
});

test('who asks for help, or is referred by his teacher, is attended to once staff have followed it up', async () => {
  const servidor = await abrirPrueba();
  const [direccion, docente] = [servidor.como('direccion', 'personal'), servidor.como('docente', 'profesor')];
  const { tienda, cuenta } = docente;
  if (cuenta.portal !== 'profesor') throw new Error('not a teacher');
  // Asks for 500 on a page, since the default of 25 could cut off the student that is needed
  // below.
  const alumnado = (await direccion.pedir('GET', '/api/ews/alumnos?soloSinAtencion=1&registrosPag=500')).data.alumnos;
  // Gathers the students of the classes assigned to this teacher. A set, because one student may
  // sit in several of them.
  const suyos = new Set(
    [...tienda.asignaciones.values()]
      .filter(({ Id_Profesor }) => Id_Profesor === cuenta.persona.Id_Profesor)
      .flatMap((una) => tienda.alumnosDe(una).map(({ Id_Alumnado }) => Id_Alumnado)),
  );
  // Takes someone who is both without attention and taught by this teacher, so that the referral
  // comes from a teacher of his.
  const { Id_Alumnado: idAlumnado } = alumnado.find((uno: { Id_Alumnado: number }) => suyos.has(uno.Id_Alumnado));
  const caso = async () => (await direccion.pedir('GET', `/api/ews/alumno/${idAlumnado}/perfil`)).data;
  const urgentes = async () => (await direccion.pedir('GET', '/api/ews/dashboard')).data.kpis.Urgentes_Sin_Atencion;
  const antes = await urgentes();

  const canalizacion = { idAlumnado, destinatario: 'TRABAJO_SOCIAL', motivo: 'SALUD', observaciones: 'Trae golpes.' };
  // The same referral goes out twice, and the list below must still hold just two entries, this
  // one and the request: toMatchObject also compares the length of an array.
  for (const _ of ['once', 'and again, since the answer got lost'])
    await docente.pedir('POST', '/api/profesor-asistencia/canalizar', canalizacion);
  const alumno = tienda.alumnos.get(idAlumnado);
  if (alumno) pedirApoyo(tienda, alumno, 'Me pegan en casa');
  const { perfil, intervenciones } = await caso();
  // Being referred and asking for help do not yet count as attention, since no staff member has
  // acted. He was already among the urgent ones, so their number stays the same.
  expect(perfil.Tiene_Intervencion_Activa).toBe(false);
  expect(await urgentes()).toBe(antes);
  expect(intervenciones).toMatchObject([
    { Motivo_Intervencion: 'Me pegan en casa', Estado: 'ABIERTA' },
    { Tipo_Intervencion: 'CANALIZACION', Motivo_Intervencion: 'Trabajo social: Salud', Estado: 'ABIERTA' },
  ]);
  // The referral's notice is second because the request for help came after it.
  expect(avisosDe(tienda, direccion.cuenta)[1]).toMatchObject({ Titulo: 'Alumno canalizado a Trabajo social' });

  // The newest comes first, so peticion is his own request and Id is the teacher's referral.
  const [{ Id: peticion }, { Id }] = intervenciones;
  const seguir = (id: number, seguimiento: object) =>
    direccion.pedir('POST', `/api/ews/intervencion/${id}/seguimiento`, seguimiento);
  await seguir(Id, { descripcion: 'Hablamos con él.', avanceObservado: 'MEJORIA', proximaFecha: '2026-10-20' });
  // Only the referral has been followed up. The unanswered request is enough to keep him on the
  // list of those who need somebody.
  expect((await caso()).perfil).toMatchObject({ Requiere_Intervencion: true, Tiene_Intervencion_Activa: false });
  await seguir(peticion, { descripcion: 'Vive con su tía.' });
  await seguir(Id, { descripcion: 'Vino su mamá.' });
  const seguido = await caso();
  // Now both have had a follow-up, and the two flags change places.
  expect(seguido.perfil).toMatchObject({ Requiere_Intervencion: false, Tiene_Intervencion_Activa: true });
  // Follow-ups add lines to the description in order. The line with the next date stays at the
  // very end, although the second follow-up, which gave no date, came after it.
  expect(seguido.intervenciones[1].Descripcion_Accion).toMatch(
    /Trae golpes\.\n.* · Mejoría · Hablamos con él\.\n.* · Vino su mamá\.\nPróximo seguimiento: 20\/10\/2026$/,
  );
  await direccion.pedir('PUT', `/api/ews/intervencion/${peticion}/cerrar`, { resultadoFinal: 'RETENIDO' });
  const cierre = { resultadoFinal: 'RETENIDO', observacionesCierre: 'Vive con su tía.' };
  await direccion.pedir('PUT', `/api/ews/intervencion/${Id}/cerrar`, cierre);
  const cerrado = await caso();
  expect(cerrado.perfil.Tiene_Intervencion_Activa).toBe(false);
  // The closing remark follows straight after the last follow-up, so closing has to take away the
  // line with the next date.
  expect(cerrado.intervenciones[1].Descripcion_Accion).toMatch(/mamá\.\nCierre: Vive con su tía\.$/);
});

test('whoever asks for help heads the list of those without attention, whatever his score, each time that he asks', async () => {
  const servidor = await abrirPrueba();
  const { tienda, cuenta, pedir } = servidor.como('alumno', 'alumno');
  if (cuenta.portal !== 'alumno') throw new Error('not a student');
  const { Id_Alumnado } = cuenta.persona;
  // A function, so that each use signs in anew. The loop moves the clock by eight days, more than
  // one session would last.
  const direccion = () => servidor.como('direccion', 'personal'); // whose session lasts half a day
  const sinAtencion = async () =>
    (await direccion().pedir('GET', '/api/ews/alumnos?soloSinAtencion=1')).data.alumnos.map(
      (uno: { Id_Alumnado: number }) => uno.Id_Alumnado,
    );
  const avisos = () => avisosDe(tienda, direccion().cuenta).filter((uno) => uno.Titulo === 'Un alumno solicita apoyo');
  const solicitar = () => pedir('POST', '/api/alumno/ews/solicitar-intervencion', { motivo: 'Me molestan' });
  expect(await sinAtencion()).not.toContain(Id_Alumnado);

  // Notices add up over the rounds, so the number of the round is also the number of notices
  // expected.
  for (const veces of [1, 2]) {
    await solicitar();
    // Five minutes later the same request counts as a repeat: it must not bring a second notice.
    tienda.reloj.avanzar(5 * 60_000);
    await solicitar(); // the phone has had no answer
    expect(avisos()).toHaveLength(veces);
    // First place is expected from the call for help alone; the test does nothing to his score.
    expect((await sinAtencion())[0]).toBe(Id_Alumnado);
    const seguimiento = { descripcion: 'Lo cambiamos de lugar.' };
    // Index 0 is the request of this round. The follow-up answers it and takes him off the list.
    await direccion().pedir('POST', `/api/ews/intervencion/${tienda.intervenciones[0]?.Id}/seguimiento`, seguimiento);
    expect(await sinAtencion()).not.toContain(Id_Alumnado);
    // Eight days later a request is a new one, even with the same words and the earlier one still
    // open, so the second round must bring its own notice.
    tienda.reloj.avanzar(8 * 24 * 3600_000);
  }
});

test('who has asked for help and lost his class heads the list, and stays on it while staff see to him', async () => {
  const servidor = await abrirPrueba();
  const { tienda, cuenta, pedir } = servidor.como('alumno', 'alumno');
  if (cuenta.portal !== 'alumno') throw new Error('not a student');
  const direccion = servidor.como('direccion', 'personal');
  const leer = async (ruta: string) => (await direccion.pedir('GET', `/api/ews/${ruta}`)).data;
  // Gives his position in the list, or -1 when he is not on it. The page of 1000 keeps him from
  // being missed merely because he stands further down.
  const enLista = async (filtros: string) =>
    (await leer(`alumnos?registrosPag=1000&${filtros}`)).alumnos.findIndex(
      (uno: { Id_Alumnado: number }) => uno.Id_Alumnado === cuenta.persona.Id_Alumnado,
    );
  const antes = (await leer('dashboard')).kpis.Requieren_Intervencion;
  await pedir('POST', '/api/alumno/ews/solicitar-intervencion', { motivo: 'Me molestan' });
  // He asks first and loses his class afterwards. From here on the open request is what keeps him
  // in the list.
  trasladar(tienda, cuenta.persona, { Estado_Alu: 'Huerfano' });
  expect(await enLista('soloSinAtencion=1')).toBe(0);
  // The dashboard must count him as well, one more than before he asked.
  expect((await leer('dashboard')).kpis.Requieren_Intervencion).toBe(antes + 1);
  const seguimiento = { descripcion: 'Le buscamos grupo.' };
  await direccion.pedir('POST', `/api/ews/intervencion/${tienda.intervenciones[0]?.Id}/seguimiento`, seguimiento);
  // Once followed up he leaves the list of those without attention, yet the full list keeps him
  // while the intervention is open.
  expect(await enLista('soloSinAtencion=1')).toBe(-1);
  expect(await enLista('')).toBeGreaterThanOrEqual(0);
});

test('on the day of the next follow-up a student is on the list of those without attention, until somebody has seen to him', async () => {
  const servidor = await abrirPrueba();
  const { tienda, cuenta } = servidor.como('alumno', 'alumno');
  // Signs in for each request, because the three days that pass below would outlast a single
  // session.
  const pedir = (...peticion: Parameters<ReturnType<typeof servidor.como>['pedir']>) =>
    servidor.como('direccion', 'personal').pedir(...peticion);
  const idAlumnado = idPersona(cuenta);
  const lugar = async () =>
    (await pedir('GET', '/api/ews/alumnos?soloSinAtencion=1')).data.alumnos.findIndex(
      (uno: { Id_Alumnado: number }) => uno.Id_Alumnado === idAlumnado,
    );
  const accion = { idAlumnado: String(idAlumnado), tipoIntervencion: 'ACUERDO', motivoIntervencion: 'Acoso' };
  // The follow-up is set for three days after the day on which the test clock starts.
  await pedir('POST', '/api/ews/intervencion', { ...accion, fechaSeguimientoProg: '2026-10-16' });
  const seguir = () =>
    pedir('POST', `/api/ews/intervencion/${tienda.intervenciones[0]?.Id}/seguimiento`, { descripcion: 'Van bien.' });
  // This follow-up names no new date, so the one set above must remain. Until that day he counts
  // as attended to.
  await seguir();
  expect(await lugar()).toBe(-1);

  tienda.reloj.avanzar(3 * 24 * 3600_000);
  // The day has come, and he is expected ahead of students with a higher score who have no
  // follow-up due.
  expect(await lugar()).toBe(0);
  const { perfil } = (await pedir('GET', `/api/ews/alumno/${idAlumnado}/perfil`)).data;
  // Both flags hold at once: staff are seeing to him, and today somebody has to do so again.
  expect(perfil).toMatchObject({ Requiere_Intervencion: true, Tiene_Intervencion_Activa: true });
  await seguir();
  // A follow-up on the day itself settles it, although it sets no later date.
  expect(await lugar()).toBe(-1);
});
