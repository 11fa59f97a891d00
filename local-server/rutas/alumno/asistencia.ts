import type { FastifyRequest } from 'fastify';
import { pluralizar } from '../../../src/runtime/formato/texto';
import { ocultar } from '../../acceso/codigos';
import { idDelEquipo, recordarEquipo } from '../../acceso/identidad';
import type { Area } from '../../area';
import type { Telefono } from '../../modelo/telefonos';
import type { Alumno, Cuenta } from '../../modelo/tipos';
import { dia, momento } from '../../reloj';
import { exito, Rechazo } from '../../respuestas';
import { avisarDocente } from '../../tienda/asistencia/aviso-aula';
import { captura } from '../../tienda/asistencia/capturas';
import { estadoDeHoy, registrarEnClase, registrarEnPlantel } from '../../tienda/asistencia/registros';
import { leerCodigo } from '../../tienda/codigos-qr/codigos';
import {
  autorizarTelefono,
  comprobarTelefono,
  type DatosTelefono,
  telefonoAutorizado,
} from '../../tienda/personas/telefonos';
import { mismaClase } from '../../tienda/tienda';
import { vistaEstadoClase, vistaHorario, vistaHorarioPlantel, vistaMaterias, vistaResumen } from '../../vistas/alumno';
import { sinClasesHoy } from '../../vistas/calendario';
import { bajo } from '../../vistas/nombres';
import { exigir, idDe, textoDe } from '../leer';

type CuentaAlumno = Extract<Cuenta, { portal: 'alumno' }>;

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

/** A line that holds a check-in back makes its scan look later than it was, by up to this much, and the code run out. */
const LINEA_LENTA_MS = 30_000;

/** Students register their attendance by themselves, each with one phone where the school wants that. */
export const registroAlumno: Area = ({ ruta, tienda, sesiones, codigos, llavero }) => {
  const puedeRegistrar = (deviceId: string, activo?: Telefono) =>
    tienda.configuracionQr.VALIDAR_DISPOSITIVO_VINCULADO !== '1' || !activo || activo.deviceId === deviceId;

  const estadoTelefono = (alumno: Alumno, deviceId: string) => {
    const activo = telefonoAutorizado(tienda, alumno);
    return {
      esAutorizado: puedeRegistrar(deviceId, activo),
      deviceId,
      dispositivoActivo: activo && { deviceId: activo.deviceId, deviceName: activo.deviceName, modelo: activo.modelo },
      correoMascara: ocultar(alumno.Correo_Alu),
    };
  };

  ruta('GET', '/api/asistencia-movil/dispositivo-estado', 'alumno', ({ quien, consulta, peticion, respuesta }) => {
    const telefono = leerTelefono(peticion, consulta);
    if (consulta.soloConsulta !== 'true') comprobarTelefono(tienda, quien.persona, telefono);
    recordarEquipo(respuesta, telefono.deviceId);
    return { success: true, ...estadoTelefono(quien.persona, telefono.deviceId) };
  });

  ruta('POST', '/api/asistencia-movil/solicitar-transferencia-otp', 'alumno', ({ quien, cuerpo, peticion }) => {
    const { Correo_Alu } = quien.persona;
    codigos.enviar(codigos.abrir('telefono', quien, { ...leerTelefono(peticion, cuerpo) }), Correo_Alu);
    const correoMascara = ocultar(Correo_Alu);
    return { ...exito(`Enviamos un código de verificación a ${correoMascara}.`), correoMascara };
  });

  ruta('POST', '/api/asistencia-movil/confirmar-transferencia', 'alumno', ({ quien, cuerpo, peticion }) => {
    codigos.comprobar(codigos.tramiteDe('telefono', quien), cuerpo.otp);
    const telefono = leerTelefono(peticion, cuerpo);
    autorizarTelefono(tienda, quien.persona, telefono).relevo = momento(tienda.reloj.ahora());
    return { ...exito('Dispositivo autorizado.'), ...estadoTelefono(quien.persona, telefono.deviceId) };
  });

  ruta('GET', '/api/asistencia-movil/estado-hoy', 'alumno', ({ quien }) => ({
    success: true,
    ...estadoDeHoy(tienda, quien.persona),
  }));

  for (const direccion of ['/api/asistencia-movil/mi-horario', '/api/alumno/dashboard/horario'])
    ruta('GET', direccion, 'alumno', ({ quien }) => ({
      success: true,
      clases: vistaHorario(tienda, quien.persona),
      horarioPlantel: vistaHorarioPlantel(tienda, quien.persona),
      sinClases: sinClasesHoy(tienda, quien.persona),
    }));

  ruta('GET', '/api/alumno/dashboard/resumen-asistencia', 'alumno', ({ quien }) => ({
    success: true,
    ...bajo(vistaResumen(tienda, quien.persona), 'resumen', 'data'),
  }));
  ruta('GET', '/api/alumno/dashboard/asistencia-detallada', 'alumno', ({ quien }) => ({
    success: true,
    ...bajo(vistaMaterias(tienda, quien.persona), 'detalle', 'data'),
  }));

  function exigirTelefono({ persona }: CuentaAlumno, deviceId: string) {
    if (puedeRegistrar(deviceId, telefonoAutorizado(tienda, persona))) return;
    throw new Rechazo(
      'DISPOSITIVO_NO_AUTORIZADO',
      'Este dispositivo no está autorizado para registrar tu asistencia.',
      {
        codigo: 'DISPOSITIVO_NO_AUTORIZADO',
        ...estadoTelefono(persona, deviceId),
      },
    );
  }

  /** Reads when a phone scanned without a network. That counts for as long as the school takes it. */
  function leerEscaneo({ timestampEscaneo, timestamp_envio }: Record<string, unknown>) {
    const { PERMITIR_MODO_OFFLINE, LOTE_OFFLINE_EXPIRACION_HORAS: horas } = tienda.configuracionQr;
    if (PERMITIR_MODO_OFFLINE !== '1')
      throw new Rechazo('CONFLICTO', 'El plantel no acepta asistencias registradas sin conexión.');
    const segunElTelefono = Date.parse(textoDe(timestampEscaneo));
    const { capturada } = captura(tienda, segunElTelefono, Number(timestamp_envio) || undefined);
    if (tienda.reloj.ahora().getTime() - capturada > Number(horas) * 3_600_000)
      throw new Rechazo(
        'CONFLICTO',
        `Pasaron más de ${pluralizar(Number(horas), 'hora', 'horas')} desde que escaneaste el código.`,
      );
    return { escaneado: capturada, loMasPronto: capturada - LINEA_LENTA_MS };
  }

  function leerAhora() {
    const escaneado = tienda.reloj.ahora().getTime();
    return { escaneado, loMasPronto: escaneado };
  }

  ruta('POST', '/api/asistencia-movil/check-in-web', 'alumno', ({ quien, cuerpo, peticion }) => {
    exigirTelefono(quien, idDelEquipo(peticion, cuerpo.deviceId));
    const modo = cuerpo.esSincronizacionOffline ? 'OFFLINE' : 'ONLINE';
    const { escaneado, loMasPronto } = modo === 'OFFLINE' ? leerEscaneo(cuerpo) : leerAhora();
    const codigo = leerCodigo(sesiones.firma, tienda, textoDe(cuerpo.qrData), loMasPronto);
    exigir(codigo, 'El código QR expiró o no pertenece a tu plantel. Escanéalo de nuevo.');
    const leido = new Date(Math.max(escaneado, codigo.t)); // nobody reads a code before it is shown
    const horario = tienda.horarioEn(codigo.idClase ?? 0, dia(leido));
    const movimiento = textoDe(cuerpo.tipoMovimiento) === 'SALIDA' ? 'SALIDA' : 'ENTRADA';
    if (codigo.p === 'ENTRADA_CLASE' && movimiento === 'SALIDA')
      throw new Rechazo('CONFLICTO', 'Este código es para entrar a clase: no registra tu salida.');
    const estadoHorario =
      horario && movimiento === 'ENTRADA'
        ? registrarEnClase(tienda, quien.persona, horario, leido, modo)
        : registrarEnPlantel(tienda, quien.persona, movimiento, leido, modo);
    const message = movimiento === 'ENTRADA' ? 'Entrada registrada' : 'Salida registrada';
    return { ...exito(message), data: { estadoHorario } };
  });

  const leerLeccion = ({ persona }: CuentaAlumno, valor: unknown) => {
    const horario = tienda.horarioEn(idDe(valor), tienda.reloj.hoy());
    if (!horario || !mismaClase(persona, tienda.asignacionDe(horario)))
      throw new Rechazo('NO_ENCONTRADO', 'La clase no está en tu horario.');
    return horario;
  };
  ruta('GET', '/api/alumno/dashboard/estado-clase', 'alumno', ({ quien, consulta }) =>
    vistaEstadoClase(tienda, leerLeccion(quien, consulta.idClase), quien.persona),
  );
  ruta('POST', '/api/alumno/dashboard/avisar-docente', 'alumno', ({ quien, cuerpo }) => {
    avisarDocente(tienda, leerLeccion(quien, cuerpo.idHorarioClase ?? cuerpo.idClase), quien.persona);
    return exito('Se ha notificado al profesor para que inicie la clase.');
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
