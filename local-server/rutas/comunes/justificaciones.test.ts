/*
 * Follows justifications from request to decision and deletion, and checks what they do to
 * attendance, notices and documents. The tests call abrir for a fresh server without
 * justifications, then act through the routes as student, office, teacher or guardian. Where a
 * route would not show the effect, they read the store directly with accesoDe, leerLista or
 * avisosDe. The newest justification stands first, in the store as in the listing, and many steps
 * rely on that when they take index 0.
 */
import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';
import { accesoDe, leerLista } from '../../tienda/asistencia/asistencia';
import { guardarMarcas } from '../../tienda/asistencia/clases';
import { corregirAcceso } from '../../tienda/asistencia/correcciones';
import { avisosDe } from '../../tienda/avisos/avisos';
import { mismaClase } from '../../tienda/tienda';

/**
 * A Tuesday, on which the test of missed lessons depends when it looks for a lesson on "Martes".
 */
const HOY = '2026-10-13';
/**
 * The first bytes of a PNG are enough to pass for one. With latin1 the \x89 stays one byte; as
 * UTF-8 it would become two and the signature would be broken.
 */
const PNG = `data:image/png;base64,${Buffer.from('\x89PNG\r\n', 'latin1').toString('base64')}`;
/**
 * A valid request that tests vary field by field. The file name has an "ñ", so names beyond ASCII
 * are used as well.
 */
const SOLICITUD = {
  fecha: HOY,
  motivo: 'Médico',
  detalle: 'Fiebre',
  comprobanteBase64: PNG,
  comprobanteNombre: 'niño.png',
};

async function abrir() {
  const servidor = await abrirPrueba();
  const alumno = servidor.como('alumno', 'alumno');
  if (alumno.cuenta.portal !== 'alumno') throw new Error('no such student');
  const control = servidor.como('control', 'personal');
  const { tienda } = control;
  // Empties the array in place, so that index 0 is what the test itself has created. Whoever holds
  // this array sees it empty too.
  tienda.justificaciones.length = 0;
  return { servidor, alumno, control, tienda, persona: alumno.cuenta.persona };
}

test('who is excused is neither missed at home by his teacher, nor warned of his attendance', async () => {
  const { servidor, alumno, control, persona } = await abrir();
  const { Id_Alumnado, Nro_de_Control: nro_control } = persona;
  // Monday to Friday of the week before, five absences, which are enough for the warning to
  // appear.
  for (const fecha of ['2026-10-05', '2026-10-06', '2026-10-07', '2026-10-08', '2026-10-09'])
    await control.pedir('POST', '/api/asistencia-plantel/marcar-falta', { idAlumno: Id_Alumnado, fecha });
  const seLeAdvierte = async () =>
    (await alumno.pedir('GET', '/api/asistencia-movil/ews-status')).alertaAsistenciaPlantel;
  expect(await seLeAdvierte()).toBe(true);

  // Covers the five absences and today as well: the first silences the warning, the second makes
  // the teacher's notice to the family fail with 409.
  const reposo = { nro_control, tipo: 'Médica', motivo: 'Reposo', fecha_inicio: '2026-10-05', fecha_fin: HOY };
  await control.pedir('POST', '/api/justificaciones', reposo);
  const [{ Id_Justificacion: id }] = (await control.pedir('GET', '/api/justificaciones')).data;
  await control.pedir('PUT', `/api/justificaciones/${id}/aprobada`, {});
  expect(await seLeAdvierte()).toBe(false);
  const aviso = { id_alumnado: Id_Alumnado };
  expect(
    await servidor
      .como('docente', 'profesor')
      .pedir('POST', '/api/profesor-asistencia/notificar-inasistencia-plantel', aviso),
  ).toMatchObject({ estado: 409, message: 'Su inasistencia de hoy está justificada.' });
});

test('an approval justifies the absences of its days, and of no other day or student', async () => {
  const { servidor, alumno, control, tienda, persona } = await abrir();
  // A classmate with an absence on one of the justified days shows that the approval stays with
  // its own student.
  const companero = [...tienda.alumnos.values()].find((uno) => uno !== persona && uno.Id_Grupo === persona.Id_Grupo);
  if (!companero) throw new Error('nobody else in class');
  const dia = (fecha: string, quien = persona) => accesoDe(tienda, quien, fecha)?.Edo_de_asistencia;
  // The 8th is left out on purpose: it lies within the justified days but the student was there,
  // so it must remain ASISTENCIA. The 6th lies just before them.
  for (const fecha of ['2026-10-06', '2026-10-07', '2026-10-09']) corregirAcceso(tienda, persona, fecha, 'FALTA');
  corregirAcceso(tienda, companero, '2026-10-07', 'FALTA');

  // The spaces around the control number must not keep the student from being found.
  const cuerpo = { nro_control: ` ${persona.Nro_de_Control} `, tipo: 'Médica', motivo: 'Reposo' };
  const dias = { fecha_inicio: '2026-10-07', fecha_fin: '2026-10-09' };
  expect(await control.pedir('POST', '/api/justificaciones', { ...cuerpo, ...dias })).toMatchObject({ success: true });
  const [{ Id_Justificacion: id }] = (await control.pedir('GET', '/api/justificaciones')).data;
  // Registering alone changes nothing; the absence turns into JUSTIFICADO with the approval.
  expect(dia('2026-10-07')).toBe('FALTA');
  // Looks at the days from the 6th until before today, so other absences in the test data do not
  // disturb the comparison.
  const porJustificar = async () => {
    const { faltas } = await alumno.pedir('GET', '/api/alumno/faltas-injustificadas');
    return faltas
      .map(({ Fecha }: { Fecha: string }) => Fecha)
      .filter((fecha: string) => fecha >= '2026-10-06' && fecha < HOY);
  };
  expect(await porJustificar()).toEqual(['2026-10-09', '2026-10-07', '2026-10-06']);
  expect(await control.pedir('PUT', `/api/justificaciones/${id}/aprobada`, {})).toMatchObject({ success: true });
  // Of the four days, the 7th and 9th were absences within the range and change. The 6th is
  // outside it, and the 8th was attended.
  expect(['2026-10-06', '2026-10-07', '2026-10-08', '2026-10-09'].map((fecha) => dia(fecha))).toEqual([
    'FALTA',
    'JUSTIFICADO',
    'ASISTENCIA',
    'JUSTIFICADO',
  ]);
  expect(dia('2026-10-07', companero)).toBe('FALTA');
  expect(await porJustificar()).toEqual(['2026-10-06']);
  const avisados = [alumno, servidor.como('tutor', 'tutor'), servidor.como('docente', 'profesor')];
  // The first notice is the newest, so this reads what student, guardian and teacher heard last.
  const ultimos = () => avisados.map(({ cuenta }) => avisosDe(tienda, cuenta)[0]);
  const conTitulo = (Titulo: string) =>
    avisados.map(() =>
      expect.objectContaining({ Titulo, Mensaje: expect.stringContaining('7 oct al 9 oct: Médica.') }),
    );
  expect(ultimos()).toEqual(conTitulo('Justificación aprobada'));

  // A second member of staff comes too late: a decided justification is refused with 409 and keeps
  // its first decision.
  const otro = servidor.como('direccion', 'personal');
  const tarde = await otro.pedir('PUT', `/api/justificaciones/${id}/rechazada`, { motivo_rechazo: 'No' });
  expect(tarde).toMatchObject({ estado: 409, message: expect.stringContaining('ya resolvió') });
  await control.pedir('DELETE', `/api/justificaciones/${id}`);
  // Deleting the approval takes its effect back, so the day is an absence again and the three hear
  // of it.
  expect(dia('2026-10-07')).toBe('FALTA');
  expect(ultimos()).toEqual(conTitulo('Justificación eliminada'));
});

// The rows give the end dates of two approvals that start on 7 October; the first is deleted. With
// ends on the 9th and 8th, just the 9th loses its cover and is announced. With equal ends nothing
// does. With the 11th and 10th it is a Sunday, of which nobody needs to hear.
test.each([
  [
    'which had a day too many',
    ['2026-10-09', '2026-10-08'],
    ['9 oct: Médica. Las faltas que cubría ya no están justificadas.'],
  ],
  ['which they had twice', ['2026-10-08', '2026-10-08'], []],
  ['which ended on the Sunday', ['2026-10-11', '2026-10-10'], []],
])(
  'where the office deletes an approval %s, families and teachers hear of the days that no other one covers',
  async (_, fines, oyen) => {
    const { servidor, alumno, control, tienda, persona } = await abrir();
    const aprobada = {
      nro_control: persona.Nro_de_Control,
      tipo: 'Médica',
      motivo: 'Reposo',
      fecha_inicio: '2026-10-07',
    };
    for (const fecha_fin of fines) {
      await control.pedir('POST', '/api/justificaciones', { ...aprobada, fecha_fin });
      // Index 0 is the one just registered, as the newest stands first.
      await control.pedir('PUT', `/api/justificaciones/${tienda.justificaciones[0]?.Id_Justificacion}/aprobada`);
    }
    // With two of them, index 1 is the older one, made with the first end date of the row.
    await control.pedir('DELETE', `/api/justificaciones/${tienda.justificaciones[1]?.Id_Justificacion}`);
    for (const { cuenta } of [alumno, servidor.como('tutor', 'tutor'), servidor.como('docente', 'profesor')]) {
      // The approvals have left notices too, so these are filtered by title before the texts are
      // compared.
      const eliminadas = avisosDe(tienda, cuenta).filter(({ Titulo }) => Titulo === 'Justificación eliminada');
      expect(eliminadas.map(({ Mensaje }) => Mensaje)).toEqual(
        oyen.map((texto) => `${persona.Nombre_Completo}, ${texto}`),
      );
    }
  },
);

test('an approval also justifies the lessons that were missed, and the day of which the gate knows nothing', async () => {
  const { alumno, control, tienda, persona } = await abrir();
  // A lesson on HOY's weekday that belongs to the student's own class, so that he can be marked
  // absent in it.
  const leccion = [...tienda.horariosClase.values()].find(
    (horario) => horario.Dia_Semana === 'Martes' && mismaClase(persona, tienda.asignacionDe(horario)),
  );
  if (!leccion) throw new Error('no lesson today');
  guardarMarcas(tienda, leccion, HOY, [{ alumno: persona, estado: 'AUSENTE' }]);
  // Makes sure that the gate has no record for today; otherwise the check after the approval would
  // not show that one is created.
  expect(accesoDe(tienda, persona, HOY)).toBeNull();
  await alumno.pedir('POST', '/api/alumno/justificaciones/solicitar', SOLICITUD);
  await control.pedir('PUT', `/api/justificaciones/${tienda.justificaciones[0]?.Id_Justificacion}/aprobada`, {});
  expect(accesoDe(tienda, persona, HOY)?.Edo_de_asistencia).toBe('JUSTIFICADO');
  // The teacher's own list must change too, not just the record of the gate.
  expect(leerLista(tienda, leccion, HOY)(persona)).toBe('JUSTIFICADO');
});

test('what families read of a day in the evening is what they read on the next one, also once it is justified', async () => {
  const { servidor, tienda } = await abrir();
  const alumno = servidor.como('alumno.riesgo', 'alumno');
  if (alumno.cuenta.portal !== 'alumno') throw new Error('no such student');
  // The guardian is found from the student, and then his account by the same person object, as the
  // test needs a user name to sign in with.
  const [familia] = tienda.tutoresDe(alumno.cuenta.persona.Id_Alumnado);
  const { usuario } = tienda.cuentas.find(({ persona }) => persona === familia) ?? {};
  const leer = async () => {
    const { pedir } = servidor.como(`${usuario}`, 'tutor');
    const { ultimosMovimientos } = await pedir('GET', '/api/tutor/dashboard');
    return ultimosMovimientos.find(({ Fecha }: { Fecha: string }) => Fecha === HOY);
  };
  // In the evening the day already reads as an absence for the family.
  servidor.reloj.poner(`${HOY}T20:00:00`);
  const faltaron = await leer();
  expect(faltaron).toMatchObject({ Estado: 'FALTA' });
  await alumno.pedir('POST', '/api/alumno/justificaciones/solicitar', SOLICITUD);
  servidor.reloj.poner('2026-10-14T07:00:00');
  // The whole row must be equal, not just its state: neither the change of day nor a request still
  // undecided may alter what the family reads.
  expect(await leer()).toEqual(faltaron);
  const control = servidor.como('control', 'personal');
  await control.pedir('PUT', `/api/justificaciones/${tienda.justificaciones[0]?.Id_Justificacion}/aprobada`, {});
  expect(await leer()).toMatchObject({ Estado: 'JUSTIFICADO' });
});

test("a student's request arrives once, and only the staff and that student open its document", async () => {
  const { servidor, alumno, control } = await abrir();
  const solicitar = (cambios = {}) =>
    alumno.pedir('POST', '/api/alumno/justificaciones/solicitar', { ...SOLICITUD, ...cambios });
  // Declared as a PNG but holding markup, so the 400 below shows that the content is checked and
  // not just the declared type.
  const html = Buffer.from('<script>').toString('base64');
  expect(await solicitar({ comprobanteBase64: `data:image/png;base64,${html}` })).toMatchObject({ estado: 400 });
  expect(await solicitar()).toMatchObject({ success: true });
  // The repeated request is also answered with success, yet the history below has a single entry.
  expect(await solicitar()).toMatchObject({ success: true });
  const { historial } = await alumno.pedir('GET', '/api/alumno/justificaciones/historial');
  expect(historial).toMatchObject([{ Fecha: HOY, Estado: 'Pendiente' }]);

  const { data } = await control.pedir('GET', `/api/justificaciones?fecha_inicio=${HOY}&fecha_fin=${HOY}`);
  expect(data).toMatchObject([{ Tipo: 'Médico', Estado: 'Pendiente' }]);
  // A range that starts the day after the request must not find it.
  expect((await control.pedir('GET', '/api/justificaciones?fecha_inicio=2026-10-14')).data).toEqual([]);
  const abrirDocumento = (quien: typeof control) => quien.pedir('GET', data[0].Documento_URL);
  // Another student gets 404, as if there were no document, while staff without the permission get
  // 403 from the route.
  expect(await abrirDocumento(servidor.como('alumno.riesgo', 'alumno'))).toMatchObject({ estado: 404 });
  expect(await abrirDocumento(servidor.como('finanzas', 'personal'))).toMatchObject({ estado: 403 });
});

test('teachers read in a file why the office excuses a student, and not what he has written himself', async () => {
  const { servidor, alumno, control, persona } = await abrir();
  await alumno.pedir('POST', '/api/alumno/justificaciones/solicitar', SOLICITUD);
  // The request was stored under the old name. Telling his own requests from the office's by
  // comparing names would now fail, and his words would reach the teacher.
  persona.Nombre_Completo = 'Juan Peña'; // the office corrects it meanwhile
  const reposo = { nro_control: persona.Nro_de_Control, tipo: 'Médica', motivo: 'Sin deporte' };
  await control.pedir('POST', '/api/justificaciones', { ...reposo, fecha_inicio: HOY, fecha_fin: HOY });
  const docente = servidor.como('docente', 'profesor');
  const { data } = await docente.pedir('GET', `/api/profesor-asistencia/alumno-detalle/${persona.Id_Alumnado}`);
  // Newest first: the office's slip shows its detail, while the student's request shows its reason
  // with the detail left empty.
  expect(data.justificaciones).toMatchObject([
    { Principal_Motivo: 'Médica', Detalle_Justificacion: 'Sin deporte' },
    { Principal_Motivo: 'Médico', Detalle_Justificacion: '' },
  ]);
});

test('a request that is sent again with the right document has that one; once it is decided, the office gets another', async () => {
  const { alumno, control } = await abrir();
  const solicitar = async (comprobanteNombre: string) => {
    // The file name is written into the content, so the page that comes back tells which of the
    // documents was kept.
    const comprobanteBase64 = `data:application/pdf;base64,${Buffer.from(`%PDF ${comprobanteNombre}`).toString('base64')}`;
    const cuerpo = { ...SOLICITUD, comprobanteBase64, comprobanteNombre };
    expect(await alumno.pedir('POST', '/api/alumno/justificaciones/solicitar', cuerpo)).toMatchObject({
      success: true,
    });
  };
  const enLaOficina = async () => {
    const { data } = await control.pedir('GET', '/api/justificaciones');
    // Opens the documents as the office would, through the address in the listing, and pairs them
    // with their state.
    return Promise.all(
      data.map(async ({ Documento_URL, Estado }: Record<string, string>) => [
        Estado,
        (await control.pedir('GET', Documento_URL ?? '')).pagina,
      ]),
    );
  };
  await solicitar('tarea.pdf');
  await solicitar('receta.pdf');
  await solicitar('receta.pdf');
  // Three requests for the same day leave one entry, and it holds the later document instead of
  // the first.
  expect(await enLaOficina()).toEqual([['Pendiente', '%PDF receta.pdf']]);
  const [{ Id_Justificacion: id }] = (await control.pedir('GET', '/api/justificaciones')).data;
  await control.pedir('PUT', `/api/justificaciones/${id}/aprobada`, {});
  await solicitar('receta.pdf');
  await solicitar('alta.pdf');
  // The approved one keeps the document it was decided on; what arrives afterwards goes into a
  // separate pending request, which ends up with the last document.
  expect(await enLaOficina()).toEqual([
    ['Pendiente', '%PDF alta.pdf'],
    ['Aprobada', '%PDF receta.pdf'],
  ]);
});

// The rows give the notices expected and the requests sent first. In the second row a different
// detail makes two requests for one day; one remains after the deletion, so there is nothing to
// announce. An empty list stands for a slip that the office makes itself.
test.each([
  ["a student's request before it is decided", ['Solicitud eliminada'], [SOLICITUD]],
  ['one of two that he has sent', [], [SOLICITUD, { ...SOLICITUD, detalle: 'Tuve fiebre' }]],
  ['a slip of its own', [], []],
])('where the office deletes %s, he hears %j', async (_, titulos, solicitudes) => {
  const { alumno, control, tienda, persona } = await abrir();
  // Counted beforehand, because the student may have notices from the test data.
  const antes = avisosDe(tienda, alumno.cuenta).length;
  for (const una of solicitudes) await alumno.pedir('POST', '/api/alumno/justificaciones/solicitar', una);
  const deLaOficina = { nro_control: persona.Nro_de_Control, tipo: 'Médica', motivo: 'Reposo' };
  if (!solicitudes.length)
    await control.pedir('POST', '/api/justificaciones', { ...deLaOficina, fecha_inicio: HOY, fecha_fin: HOY });
  const [{ Id_Justificacion }] = (await control.pedir('GET', '/api/justificaciones')).data;
  expect(await control.pedir('DELETE', `/api/justificaciones/${Id_Justificacion}`)).toMatchObject({ success: true });
  const suyos = avisosDe(tienda, alumno.cuenta).map(({ Titulo }) => Titulo);
  // New notices come first, so the difference in length is how many to take: with 4 before and 5
  // now, slice(0, 1) gives the one that the deletion caused.
  expect(suyos.slice(0, suyos.length - antes)).toEqual(titulos);
});
