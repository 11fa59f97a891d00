import { salidaDe } from '../../../../runtime/avisos/fallo';
import { mostrarNotificacion } from '../../../../runtime/avisos/notificacion';
import { pluralizar } from '../../../../runtime/formato/texto';
import type { Registro } from '../../../../runtime/registro';
import { filasDeActividad, pedirFilas } from '../../../comun/datos/calificaciones/alumnos';
import { completar, enviarNotas, fechar } from '../../../comun/datos/calificaciones/enviadas';
import { copias, encolar, sinConexion } from '../../../comun/dispositivo';
import { esNegativa } from '../../../comun/enviar-o-dejar';
import { anotarEnClase, cargarDatosDeGrupo } from '../../clases/carga';
import type { ClaseCargada } from '../../clases/clase-cargada';
import { tieneFinal } from '../../sin-guardar/borrador';
import { ofrecerEntrada } from '../../sin-guardar/entrada';
import {
  anotarAceptada,
  calificadosDe,
  conLoEnviado,
  contarLoQueEspera,
  type EnCola,
  tocaEsperar,
} from '../../sin-guardar/pendientes';
import type { NotaEscrita } from './notas';

/**
 * Shows marks in the class at once: the next press may copy them into the final grades, and on a bad line the server's rows
 * don't come.
 */
const anotarNotas = (clase: ClaseCargada, guardado: EnCola) =>
  anotarEnClase(clase, ({ alumnos }) => ({ alumnos: conLoEnviado(alumnos, clase, [guardado]) }));

/** Reminds of the final grades where one stands already for somebody whose points have changed. */
const sobreElParcial = (clase: ClaseCargada, notas: NotaEscrita[]): string =>
  notas.some(({ idAlumnado, valor }) => valor !== undefined && tieneFinal(clase, idAlumnado))
    ? 'La calificación del parcial no cambia sola. Si hace falta, corrígela en "Calificación rápida de parcial".'
    : '';

/** Gives the marks as the device's queue takes them. */
function paraLaCola(clase: ClaseCargada, idActividad: string, notas: NotaEscrita[]) {
  const actividad = clase.actividades.find(({ id }) => id === idActividad)?.nombre ?? '';
  const de = calificadosDe(clase, actividad, filasDeActividad(idActividad));
  return [idActividad, notas.map((una) => ({ ...una })), null, de] as const;
}

/** Has the next page send the marks, as this one ends. Gives nothing if the device could not store them. */
export const dejarAlSalir = (clase: ClaseCargada, idActividad: string, notas: NotaEscrita[]) =>
  encolar(async () =>
    copias()?.encolarCalificacionesActividadAlSalir(...paraLaCola(clase, idActividad, fechar(notas))),
  );

/** Puts the marks into the device's queue, and shows them in the class as if they were saved. */
async function dejarEnDispositivo(clase: ClaseCargada, idActividad: string, notas: NotaEscrita[]) {
  if (!(await encolar(() => copias()?.encolarCalificacionesActividad(...paraLaCola(clase, idActividad, notas))))) {
    mostrarNotificacion('Error de conexión con el servidor', 'error');
    return false;
  }
  contarLoQueEspera();
  anotarNotas(clase, { tipo: 'ACTIVIDAD', payload: { idActividad, calificaciones: notas } });
  const cuantas = pluralizar(notas.length, 'nota', 'notas');
  mostrarNotificacion(`Guardado offline (${cuantas}). Se subirán al reconectar.`, 'info', {
    texto: sobreElParcial(clase, notas),
  });
  return true;
}

/**
 * Saves an activity's marks on the server, else on the device, and tells the teacher where. False if neither took them, or
 * if `hayOtras` finds among the server's rows what the teacher has to know first.
 */
export async function guardarNotas(
  clase: ClaseCargada,
  idActividad: string,
  notas: NotaEscrita[],
  hayOtras: (filas: Registro[]) => boolean,
): Promise<boolean> {
  const escritas = fechar(notas);
  if (sinConexion() || (await tocaEsperar({ idActividad, calificaciones: escritas })))
    return dejarEnDispositivo(clase, idActividad, escritas);
  try {
    const filas = await pedirFilas(filasDeActividad(idActividad));
    if (hayOtras(filas)) return false;
    const calificaciones = completar('ACTIVIDAD', escritas, filas);
    await enviarNotas(idActividad, calificaciones);
    const guardado: EnCola = { tipo: 'ACTIVIDAD', payload: { idActividad, calificaciones } };
    anotarAceptada(guardado);
    anotarNotas(clase, guardado);
    mostrarNotificacion(`Se guardaron ${calificaciones.length} calificaciones con éxito`, 'success', {
      texto: sobreElParcial(clase, notas),
    });
    void cargarDatosDeGrupo({ enSilencio: true });
    return true;
  } catch (error) {
    const salida = salidaDe(error);
    if (salida) {
      void ofrecerEntrada(salida, 'esta actividad');
      return false;
    }
    if (esNegativa(error)) {
      mostrarNotificacion(error.message || 'Error al guardar calificaciones', 'error');
      return false;
    }
    console.warn('[Calificaciones] Notas sin respuesta del servidor:', error);
    return dejarEnDispositivo(clase, idActividad, escritas);
  }
}
