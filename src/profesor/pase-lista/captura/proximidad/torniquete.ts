import { aLoSumo } from '../../../../runtime/a-lo-sumo';
import { mostrarNotificacion } from '../../../../runtime/avisos/notificacion';
import { primerNombre } from '../../../../runtime/formato/palabras';
import type { MetodoCaptura } from '../../../../runtime/tipos/asistencia';
import type { Alumno } from '../../../comun/datos/alumnos';
import { cargarPresenciaPlantel } from '../../clase/lista';
import { faltaEnPlantel } from '../../estado';
import type { Hilo } from './hilo';
import { anotarReconocido } from './marca-inmediata';

/** A student at the door waits no longer than this for the gate's answer. */
const PACIENCIA_MS = 1500;

const QUIEN: Record<MetodoCaptura, string> = {
  BLE_PROXIMITY: 'Dispositivo detectado',
  NFC_CONTACT: 'Dispositivo o credencial',
};

let consulta: Promise<unknown> | undefined;

/**
 * Tells whether a student has not come through the school's gate. The gate is asked again first: he may have come after the
 * class was opened.
 */
export async function estaSinTorniquete(alumno: Alumno): Promise<boolean> {
  if (!faltaEnPlantel(alumno)) return false;
  consulta ??= cargarPresenciaPlantel().finally(() => {
    consulta = undefined;
  });
  await aLoSumo(PACIENCIA_MS, consulta);
  return faltaEnPlantel(alumno);
}

/** Warns the teacher: the student's phone is here, and its owner perhaps not. */
export function alertarSinTorniquete({ id, nombre }: Alumno, metodo: MetodoCaptura, hilo: Hilo) {
  window.TesmorBridge?.haptic('warning');
  window.TesmorBridge?.playBeep('warning');
  mostrarNotificacion(`Alerta de seguridad: ${primerNombre(nombre)}`, 'warning', {
    texto: `${QUIEN[metodo]} sin registro de entrada en torniquetes del plantel. Verifique presencia física.`,
  });
  hilo.agregar({ nombre, texto: '¡Sin torniquete!', tono: 'is-warn', luz: 'destella' });
  anotarReconocido(id, metodo, false);
}
