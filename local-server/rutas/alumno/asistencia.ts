import { pluralizar } from '../../../src/runtime/formato/texto';
import { idDelEquipo } from '../../acceso/identidad';
import type { Area } from '../../area';
import type { Cuenta } from '../../modelo/tipos';
import { dia } from '../../reloj';
import { exito, Rechazo } from '../../respuestas';
import { avisarDocente } from '../../tienda/asistencia/aviso-aula';
import { captura } from '../../tienda/asistencia/capturas';
import { estadoDeHoy, registrarEnClase, registrarEnPlantel } from '../../tienda/asistencia/registros';
import { leerCodigo } from '../../tienda/codigos-qr/codigos';
import { mismaClase } from '../../tienda/tienda';
import { vistaEstadoClase, vistaHorario, vistaHorarioPlantel, vistaMaterias, vistaResumen } from '../../vistas/alumno';
import { sinClasesHoy } from '../../vistas/calendario';
import { bajo } from '../../vistas/nombres';
import { exigir, idDe, textoDe } from '../leer';
import { exigirTelefono } from './telefono';

type CuentaAlumno = Extract<Cuenta, { portal: 'alumno' }>;

/** A line that holds a check-in back makes its scan look later than it was, by up to this much, and the code run out. */
const LINEA_LENTA_MS = 30_000;

/** Students register their attendance by themselves, and follow it. */
export const registroAlumno: Area = ({ ruta, tienda, sesiones }) => {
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
    exigirTelefono(tienda, quien.persona, idDelEquipo(peticion, cuerpo.deviceId));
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
};
