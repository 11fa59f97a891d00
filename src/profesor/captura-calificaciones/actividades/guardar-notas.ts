import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { copias, sinConexion } from '../../comun/dispositivo';
import { cargarDatosDeGrupo } from '../clases/carga';
import { type ClaseCargada, cambiarClase } from '../clases/clase-cargada';
import { dibujar } from '../dibujo';
import { anotarAceptada, calificadosDe, conLoEnviado, encolar, tocaEsperar } from '../sin-guardar/pendientes';
import { enviarNotas, type NotaEnviada } from './notas';

/** Leaves the marks on the device, and shows them in the class as they will be. */
async function dejarEnDispositivo(clase: ClaseCargada, idActividad: string, calificaciones: NotaEnviada[]) {
  const notas = calificaciones.map((una) => ({ ...una }));
  const actividad = clase.actividades.find(({ Id_Actividad }) => Id_Actividad === idActividad)?.Nombre ?? '';
  const de = calificadosDe(clase, actividad);
  if (!(await encolar(() => copias()?.encolarCalificacionesActividad(idActividad, notas, null, de)))) {
    mostrarNotificacion('Error de conexión con el servidor', 'error');
    return false;
  }
  const guardado = { tipo: 'ACTIVIDAD', payload: { idActividad, calificaciones } } as const;
  cambiarClase(clase, ({ alumnos }) => ({ alumnos: conLoEnviado(alumnos, clase, [guardado]) }));
  dibujar();
  mostrarNotificacion(`Guardado offline (${notas.length} notas). Se subirán al reconectar.`, 'info');
  return true;
}

/** Brings an activity's marks to safety and says where they are. False when they are nowhere but in the drawer. */
export async function guardarNotas(
  clase: ClaseCargada,
  idActividad: string,
  calificaciones: NotaEnviada[],
): Promise<boolean> {
  const payload = { idActividad, calificaciones };
  if (sinConexion() || (await tocaEsperar(payload))) return dejarEnDispositivo(clase, idActividad, calificaciones);
  try {
    const { aceptada, mensaje } = await enviarNotas(idActividad, calificaciones);
    if (aceptada) {
      anotarAceptada({ tipo: 'ACTIVIDAD', payload });
      mostrarNotificacion(`Se guardaron ${calificaciones.length} calificaciones con éxito`, 'success');
      void cargarDatosDeGrupo({ enSilencio: true });
    } else mostrarNotificacion(mensaje || 'Error al guardar calificaciones', 'error');
    return aceptada;
  } catch (error) {
    console.warn('[Calificaciones] Notas sin respuesta del servidor:', error);
    return dejarEnDispositivo(clase, idActividad, calificaciones);
  }
}
