import { html } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { conEspera } from '../../../runtime/controles';
import { botonPorId } from '../../../runtime/elementos';
import { esperarRezagadas, pedirCierre, type Totales } from '../../comun/datos/pase-lista';
import { enviarLoPendiente, leFaltanMarcas } from '../../comun/lo-pendiente';
import { dejarSesion } from '../dejar-clase';
import { anotarEnTarjeta } from '../dia/tarjetas';
import { estadoDe, state } from '../estado';
import { contarAlumnos } from '../filas/estadisticas';
import { guardarTodo } from '../marcas/guardado';
import { momentos } from '../momentos';
import { type Sesion, sesionAbierta, sigueAbierta } from '../sesion';
import { darPorCerrada, textoSinMarca } from './cierre';

/** Counts the marks on the screen, as the server does those that it has. */
function totalesDeLaLista(): Totales {
  const { PRESENTE, JUSTIFICADO, RETARDO, AUSENTE } = contarAlumnos();
  return {
    totalAsistencias: PRESENTE + JUSTIFICADO,
    totalAsistenciasParciales: state.alumnos.filter((alumno) => estadoDe(alumno) === 'EN_PAUSA').length,
    totalRetardos: RETARDO,
    totalInasistencias: AUSENTE,
  };
}

function mostrarTotales({ totalAsistencias, totalAsistenciasParciales, totalRetardos, totalInasistencias }: Totales) {
  const totales = [
    ['Asistencias:', totalAsistencias],
    ['Asistencias parciales:', totalAsistenciasParciales],
    ['Retardos:', totalRetardos],
    ['Inasistencias:', totalInasistencias],
  ];
  void abrirDialogo({
    icono: 'success',
    titulo: 'Clase finalizada exitosamente',
    contenido: html`<dl class="divide-y divide-line">${totales.map(
      ([nombre, total]) =>
        html`<div class="flex justify-between py-2"><dt>${nombre}</dt><dd class="font-bold">${total ?? 0}</dd></div>`,
    )}</dl>`,
  });
}

/** Closes the open class when the teacher confirms it, and shows its totals. */
export async function cerrarClaseAbierta(): Promise<void> {
  const sesion = sesionAbierta();
  const seCierra =
    sesion &&
    (await confirmar({
      icono: 'question',
      titulo: '¿Finalizar sesión de clase?',
      texto: `Se dará por concluida la clase, se calcularán las estadísticas finales y se cerrará la toma de asistencia.${textoSinMarca()}`,
      confirmar: 'Sí, finalizar clase',
    }));
  if (seCierra) await conEspera(botonPorId('btn-cerrar-clase'), 'Cerrando...', () => cerrar(sesion));
}

async function cerrar(sesion: Sesion): Promise<void> {
  // Read now: while the marks are being saved the teacher may open another class.
  const idDelServidor = state.estadoActivacion?.id_clase ?? sesion.idClase;
  // The totals are to count the last marks: so the server must have them first.
  if (!(await guardarTodo()) && !(await dejarSesion())) return;
  await esperarRezagadas();
  await enviarLoPendiente(); // also that the class was opened
  const faltanMarcas = await leFaltanMarcas(sesion);
  try {
    const { aceptada, mensaje, datos } = await pedirCierre(sesion, idDelServidor);
    if (!aceptada) return mostrarNotificacion(mensaje || 'Error al finalizar clase', 'error');
    anotarEnTarjeta(sesion, 'Concluida');
    if (!sigueAbierta(sesion)) return;
    momentos.seCierraLaClase.ocurre();
    mostrarTotales(faltanMarcas ? totalesDeLaLista() : datos);
    await darPorCerrada(sesion, false);
  } catch (error) {
    console.warn('[Pase de lista] Cierre sin respuesta del servidor:', error);
    mostrarNotificacion('Error de red al cerrar la clase', 'error', {
      texto: 'Sigue abierta, y las marcas guardadas no se pierden. Ciérrala cuando haya conexión.',
    });
  }
}
