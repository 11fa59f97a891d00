/*
 * Lets a student see which phone is authorised for check-in, move that authorisation to another
 * phone, and register or use passkeys. The three phone routes read the device in one common way,
 * and the status answer, the transfer answer and the refusal are all built from the same state. A
 * transfer takes two requests: the first opens a procedure of kind 'telefono' and mails a code,
 * the second checks that code before it authorises anything. The passkey routes hand their work to
 * `llavero`.
 */
import type { FastifyRequest } from 'fastify';
import { ocultar } from '../../acceso/codigos';
import { idDelEquipo, recordarEquipo } from '../../acceso/identidad';
import type { Area } from '../../area';
import type { Alumno } from '../../modelo/tipos';
import { momento } from '../../reloj';
import { exito, Rechazo } from '../../respuestas';
import {
  autorizarTelefono,
  comprobarTelefono,
  type DatosTelefono,
  telefonoAutorizado,
} from '../../tienda/personas/telefonos';
import type { Tienda } from '../../tienda/tienda';
import { exigir, textoDe } from '../leer';

/**
 * The id can come from the request itself or from what the client sent, so both go to
 * `idDelEquipo`; without an id nothing further is read.
 */
const leerTelefono = (peticion: FastifyRequest, datos: Record<string, unknown>): DatosTelefono => {
  const deviceId = idDelEquipo(peticion, datos.deviceId);
  exigir(deviceId, 'El dispositivo no se pudo identificar.');
  return {
    deviceId,
    deviceName: textoDe(datos.deviceName, 'Dispositivo'),
    modelo: textoDe(datos.modeloDispositivo),
    plataforma: textoDe(datos.plataforma, 'WEB'),
  };
};

function estadoTelefono(tienda: Tienda, alumno: Alumno, deviceId: string) {
  const activo = telefonoAutorizado(tienda, alumno);
  // The setting is text, and only '1' switches the rule on.
  const seExige = tienda.configuracionQr.VALIDAR_DISPOSITIVO_VINCULADO === '1';
  // With the rule on and phone A active, phone B is refused; with no active phone yet, B passes.
  return {
    esAutorizado: !seExige || !activo || activo.deviceId === deviceId,
    deviceId,
    dispositivoActivo: activo && { deviceId: activo.deviceId, deviceName: activo.deviceName, modelo: activo.modelo },
    correoMascara: ocultar(alumno.Correo_Alu),
  };
}

/** Refuses a phone other than the student's own, where the school wants that he checks in with one. */
export function exigirTelefono(tienda: Tienda, alumno: Alumno, deviceId: string): void {
  const estado = estadoTelefono(tienda, alumno, deviceId);
  if (estado.esAutorizado) return;
  const codigo = 'DISPOSITIVO_NO_AUTORIZADO';
  // The state goes along with the refusal, so the client can show the active phone and the masked
  // address.
  throw new Rechazo(codigo, 'Este dispositivo no está autorizado para registrar tu asistencia.', { codigo, ...estado });
}

/** The phone with which a student checks in, and its passkeys. */
export const telefonoDelAlumno: Area = ({ ruta, tienda, codigos, llavero }) => {
  ruta('GET', '/api/asistencia-movil/dispositivo-estado', 'alumno', ({ quien, consulta, peticion, respuesta }) => {
    const telefono = leerTelefono(peticion, consulta);
    // Unless the query says 'true', this GET also runs the check of the phone, before the state is
    // worked out.
    if (consulta.soloConsulta !== 'true') comprobarTelefono(tienda, quien.persona, telefono);
    recordarEquipo(respuesta, telefono.deviceId);
    return { success: true, ...estadoTelefono(tienda, quien.persona, telefono.deviceId) };
  });

  ruta('POST', '/api/asistencia-movil/solicitar-transferencia-otp', 'alumno', ({ quien, cuerpo, peticion }) => {
    const { Correo_Alu } = quien.persona;
    codigos.enviar(codigos.abrir('telefono', quien, { ...leerTelefono(peticion, cuerpo) }), Correo_Alu);
    const correoMascara = ocultar(Correo_Alu);
    return { ...exito(`Enviamos un código de verificación a ${correoMascara}.`), correoMascara };
  });

  ruta('POST', '/api/asistencia-movil/confirmar-transferencia', 'alumno', ({ quien, cuerpo, peticion }) => {
    // The result isn't used, so only an exception from here keeps the lines below from authorising
    // the phone.
    codigos.comprobar(codigos.tramiteDe('telefono', quien), cuerpo.otp);
    const telefono = leerTelefono(peticion, cuerpo);
    autorizarTelefono(tienda, quien.persona, telefono).relevo = momento(tienda.reloj.ahora());
    // Worked out after the change, so that the answer already shows the new phone.
    return { ...exito('Dispositivo autorizado.'), ...estadoTelefono(tienda, quien.persona, telefono.deviceId) };
  });

  ruta('GET', '/api/asistencia-movil/webauthn/estado', 'alumno', ({ quien }) => ({
    success: true,
    registrado: llavero.de(quien).length > 0,
  }));
  ruta('POST', '/api/asistencia-movil/webauthn/registro/opciones', 'alumno', async ({ quien, peticion }) => ({
    success: true,
    options: await llavero.pedirRegistro(quien, peticion),
  }));
  ruta('POST', '/api/asistencia-movil/webauthn/registro/verificar', 'alumno', async ({ quien, cuerpo, peticion }) => {
    await llavero.registrar(quien, cuerpo.response, peticion);
    return exito('Tu dispositivo quedó vinculado.');
  });
  ruta('POST', '/api/asistencia-movil/webauthn/autenticar/opciones', 'alumno', async ({ quien, peticion }) => ({
    success: true,
    options: await llavero.pedirFirma([quien], peticion),
  }));
  ruta(
    'POST',
    '/api/asistencia-movil/webauthn/autenticar/verificar',
    'alumno',
    async ({ quien, cuerpo, peticion }) => ({
      ...exito('Identidad verificada.'),
      credentialId: (await llavero.comprobarFirma([quien], cuerpo.response, peticion)).id,
    }),
  );
};
