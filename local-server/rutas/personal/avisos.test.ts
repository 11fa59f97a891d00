/*
 * Checks who receives the notices that staff send and what the sender is told about those who will
 * not hear of them. A shared helper opens the demo school and sends as the administrator,
 * returning the recipients; the tests then alter the store or the clock and send again. Changes
 * add up within a test, so its steps depend on their order.
 */
import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';
import { activarClase, cerrarClase } from '../../tienda/asistencia/clases';
import { marcarHuerfano } from '../../tienda/riesgo/seguimiento';
import { registrarTutor } from '../../tienda/tutores/padron';
import { vincular } from '../../tienda/tutores/por-quien-responde';
import { vistaAdeudosVencidos } from '../../vistas/personal/finanzas';

/** The demo school, and who gets what its staff send. */
async function abrir(ahora?: string) {
  const servidor = await abrirPrueba(ahora);
  const admin = servidor.como('admin', 'personal');
  const { tienda } = admin;
  // Returns the recipients of the notices just created, relying on new ones being put at the
  // front: 12 before and 15 after means the first three. A refused request adds none and gives an
  // empty list. Fields in aviso replace the default title and message.
  const enviar = async (aviso: object) => {
    const antes = tienda.avisos.length;
    const cuerpo = { titulo: 'Aviso', mensaje: 'Léelo.', ...aviso };
    await admin.pedir('POST', '/api/caja-notificaciones/despachar-alerta', cuerpo);
    return tienda.avisos.slice(0, tienda.avisos.length - antes).map(({ destinatario }) => destinatario);
  };
  return { servidor, tienda, enviar };
}

test('who has a lesson at this hour is reminded of its roll, also who has not opened it', async () => {
  const { servidor, tienda, enviar } = await abrir('2026-10-13T10:30:00');
  const { persona } = servidor.como('docente', 'profesor').cuenta;
  const { Id_Profesor } = persona as { Id_Profesor: string };
  const recordar = () => enviar({ rolDestino: 'PROFESOR', idDestino: 'TODOS' });
  // A lesson that starts at 10:30 counts and one that ends then does not, the same rule the route
  // applies.
  const leccionDe = (idProfesor: string) =>
    tienda
      .horariosDelDia(idProfesor, '2026-10-13')
      .find(({ Hora_Inicio, Hora_Fin }) => Hora_Inicio <= '10:30' && '10:30' < Hora_Fin);
  const conClase = [...tienda.profesores.values()].filter((uno) => leccionDe(uno.Id_Profesor));
  // Guards the comparison below: with a single teacher at work it would prove little about
  // reaching all of them.
  expect(conClase.length).toBeGreaterThan(1);
  expect((await recordar()).sort()).toEqual(conClase.map((uno) => uno.Id_Profesor).sort());

  // The demo teacher has no lesson at this hour, so from here on only an open roll can make him a
  // recipient.
  servidor.reloj.poner('2026-10-13T16:00:00');
  expect(await recordar()).not.toContain(Id_Profesor);
  // Still finds his 10:30 lesson, since that hour is fixed in the helper. Opening it late, at
  // 16:00, is enough for a reminder, and closing it ends that.
  const leccion = leccionDe(Id_Profesor);
  if (!leccion) throw new Error('no lesson of his own');
  const sesion = activarClase(tienda, leccion);
  expect(await recordar()).toContain(Id_Profesor);
  cerrarClase(tienda, leccion, sesion);
  expect(await recordar()).not.toContain(Id_Profesor);
});

test('all guardians are those whose child still comes, also while he waits for his new class', async () => {
  const { servidor, tienda, enviar } = await abrir();
  const { persona: alumno } = servidor.como('alumno', 'alumno').cuenta;
  const { persona: docente } = servidor.como('docente', 'profesor').cuenta;
  // The account's person may be of several kinds; this narrows both types and stops the test if
  // the demo accounts change.
  if (!('Nro_de_Control' in alumno) || !('Nro_Empleado' in docente)) throw new Error('not a student and his teacher');
  const suyos = tienda.tutoresDe(alumno.Id_Alumnado).map(({ Id }) => Id);
  // Leaves only this student's links to guardians, so anyone else in the result would be a
  // mistake. The array is emptied and refilled in place, so the store keeps the same one.
  tienda.vinculos.splice(0, Infinity, ...tienda.vinculos.filter((uno) => uno.Id_Alumnado === alumno.Id_Alumnado));
  marcarHuerfano(tienda, alumno, docente, 'Otro grupo');
  expect(await enviar({ rolDestino: 'TUTOR' })).toEqual(suyos);
  // Once he is inactive nobody is left to tell. The route refuses the notice, which the helper
  // shows as an empty list.
  alumno.Estado_Alu = 'Inactivo';
  expect(await enviar({ rolDestino: 'TUTOR' })).toEqual([]);
});

test('a reminder of a debt goes to the guardian who has an account, or else to the main one, other notices to both', async () => {
  const { tienda, enviar } = await abrir();
  // A function, not a value, so that the debt view is computed again after each change of
  // accounts.
  const deudor = () => vistaAdeudosVencidos(tienda)[0];
  const alumno = tienda.alumnos.get(deudor()?.Id_Alumnado ?? 0);
  const [principal] = tienda.tutoresDe(alumno?.Id_Alumnado ?? 0).map(({ Id }) => Id);
  if (!alumno || !principal) throw new Error('nobody owes anything');
  const datos = { Nombre: 'Rosa', ApPaterno: 'Luna', ApMaterno: '', CURP: '', Email: '', Telefono: '5512345678' };
  const rosa = registrarTutor(tienda, datos);
  vincular(tienda, rosa, alumno);
  const otro = rosa.Id;
  const aviso = { rolDestino: 'TUTOR', idDestino: alumno.Nro_de_Control };
  // With both accounts in use the main guardian is told, with only the other's it is the other,
  // and with none it is the main one again.
  for (const { conCuenta, oye } of [
    { conCuenta: [principal, otro], oye: principal },
    { conCuenta: [otro], oye: otro },
    { conCuenta: [], oye: principal },
  ]) {
    for (const id of [principal, otro])
      Object.assign(tienda.cuentaPorId(`tutor-${id}`) ?? {}, { activada: conCuenta.includes(id) });
    expect(await enviar({ ...aviso, tipo: 'FINANZAS_RECORDATORIO_PAGO' })).toEqual([oye]);
    // The debt list must show the phone of the same guardian who gets the reminder.
    expect(deudor()?.TelefonoTutor).toBe(tienda.tutores.get(oye)?.Telefono);
  }
  // Neither has an account in use after the last round, yet an ordinary notice still goes to both.
  expect((await enviar(aviso)).sort()).toEqual([principal, otro].sort());
});

test('whoever sends a notice reads how many of those whom it is for nobody tells, by account or WhatsApp', async () => {
  const { servidor, tienda } = await abrir();
  const { persona: alumno } = servidor.como('alumno', 'alumno').cuenta;
  if (!('Nro_de_Control' in alumno)) throw new Error('not a student');
  const aviso = { rolDestino: 'TUTOR', idDestino: alumno.Nro_de_Control, titulo: 'Junta', mensaje: 'El viernes.' };
  // Unlike the shared helper, this gives the route's answer, because the wording is what is tested
  // here.
  const enviar = (como = {}) =>
    servidor
      .como('admin', 'personal')
      .pedir('POST', '/api/caja-notificaciones/despachar-alerta', { ...aviso, ...como });
  const enviado = 'Aviso enviado a 1 destinatario.';
  expect(await enviar()).toMatchObject({ message: enviado, nadie_lo_oye: false });
  const [tutor] = tienda.tutoresDe(alumno.Id_Alumnado);
  // The student's only recipient now has no account in use, so one of one does not hear the
  // notice. WhatsApp makes up for it until his phone number is removed as well.
  Object.assign(tienda.cuentaPorId(`tutor-${tutor?.Id}`) ?? {}, { activada: false });
  const message = `${enviado} 1 aún no usa su cuenta: avisa por otro medio.`;
  expect(await enviar()).toMatchObject({ message, nadie_lo_oye: true });
  expect(await enviar({ enviarWhatsApp: true })).toMatchObject({ message: enviado, nadie_lo_oye: false });
  Object.assign(tutor ?? {}, { Telefono: '' });
  expect(await enviar({ enviarWhatsApp: true })).toMatchObject({ message, nadie_lo_oye: true });
  // Sent to the guardians of everybody, the notice is heard by some, so the flag stays false
  // although this guardian still misses it.
  expect(await enviar({ idDestino: null })).toMatchObject({ nadie_lo_oye: false });
  servidor.como('alumno', 'alumno').cuenta.activada = false;
  expect(await enviar({ rolDestino: 'ALUMNO' })).toMatchObject({ message, nadie_lo_oye: true });
  const porTelefono = await enviar({ rolDestino: 'ALUMNO', enviarWhatsApp: true });
  expect(porTelefono).toMatchObject({ message: enviado, nadie_lo_oye: false });

  const direccion = servidor.como('direccion', 'personal');
  const alGrupo = { tipoAccion: 'ALERTA_TUTORES', idGrupo: '3-A-MAT', mensaje: 'Mañana no hay clases.' };
  const avisarAlGrupo = async () =>
    (await direccion.pedir('POST', '/api/monitoreo/acciones/directiva', alGrupo)).message;
  const sinTutor = ' 1 alumno no tiene tutor asignado: avisa por otro medio.';
  // The one not reached is the guardian who lost both account and phone above. The student without
  // a guardian is counted apart, since no notice exists for him.
  expect(await avisarAlGrupo()).toContain(`Matutino. 1 aún no usa su cuenta: avisa por otro medio.${sinTutor}`);
  // With the WhatsApp gateway off, those who depended on it are no longer reached, and the count
  // rises from 1 to 2.
  Object.assign(tienda.pasarela ?? {}, { Enabled: false });
  expect(await avisarAlGrupo()).toContain(`en pausa. 2 aún no usan su cuenta: avisa por otro medio.${sinTutor}`);
  expect((await enviar({ idDestino: null })).message).toMatch(
    / 10 alumnos no tienen tutor asignado: avisa por otro medio\.$/,
  );
  // With every guardian's account out of use and the gateway off, all who are told are also
  // unheard. The \1 in the pattern demands the same number in both places.
  for (const cuenta of tienda.cuentas) if (cuenta.portal === 'tutor') cuenta.activada = false;
  const corte = await direccion.pedir('POST', '/api/caja-notificaciones/ejecutar-corte-tolerancia', {});
  expect(corte.mensaje).toMatch(/Tutores avisados: (\d+)\. \1 aún no usan su cuenta/);
});
