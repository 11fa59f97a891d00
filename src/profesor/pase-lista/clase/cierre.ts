import { html } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { conEspera } from '../../../runtime/controles';
import { boton } from '../../../runtime/elementos';
import { pedirCierre, type Totales } from '../../comun/datos/pase-lista';
import { GRACIA, yaSeCerro } from '../../comun/horas';
import { esperarRezagadas } from '../../comun/marcas';
import { anotarEnTarjeta } from '../dia/tarjetas';
import { state } from '../estado';
import { guardarTodo } from '../marcas/guardado';
import { momentos } from '../momentos';
import { dejarSesion } from '../salida';
import { esDeHoy, type Sesion, sesionAbierta, sigueAbierta } from '../sesion';
import { actualizarBannerActivacion } from './banner';
import { cargarAlumnos } from './lista';

const REVISION_MS = 15_000;

async function darPorCerrada(sesion: Sesion, porSiSola: boolean): Promise<void> {
  // The teacher may have gone on marking until the server answered.
  await guardarTodo();
  if (!sigueAbierta(sesion)) return;
  state.claseActiva = false;
  if (state.estadoActivacion)
    Object.assign(state.estadoActivacion, {
      clase_activa: false,
      clase_cerrada: true,
      es_cierre_automatico: porSiSola,
      motivo_bloqueo: porSiSola ? 'CERRADA_AUTO' : 'CERRADA',
    });
  actualizarBannerActivacion();
  anotarEnTarjeta(sesion.idClase, 'Concluida');
  await cargarAlumnos({ sigueComoEsta: true });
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

/** Closes the open class and shows its totals. */
export async function cerrarClaseHandler(): Promise<void> {
  const sesion = sesionAbierta();
  const seCierra =
    sesion &&
    (await confirmar({
      icono: 'question',
      titulo: '¿Finalizar sesión de clase?',
      texto:
        'Se dará por concluida la clase, se calcularán las estadísticas finales y se cerrará la toma de asistencia.',
      confirmar: 'Sí, finalizar clase',
    }));
  if (seCierra) await conEspera(boton('btn-cerrar-clase'), 'Cerrando...', () => cerrar(sesion));
}

async function cerrar(sesion: Sesion): Promise<void> {
  // The totals count the last marks: the server's answer to them is worth the wait.
  if (!(await guardarTodo()) && !(await dejarSesion())) return;
  await esperarRezagadas();
  try {
    const idDelServidor = state.estadoActivacion?.id_clase ?? sesion.idClase;
    const { aceptada, mensaje, datos } = await pedirCierre(sesion, idDelServidor);
    if (!sigueAbierta(sesion)) return;
    if (!aceptada) return mostrarNotificacion(mensaje || 'Error al finalizar clase', 'error');
    momentos.seCierraLaClase.ocurre();
    mostrarTotales(datos);
    await darPorCerrada(sesion, false);
  } catch (error) {
    console.warn('[Pase de lista] Cierre sin respuesta del servidor:', error);
    mostrarNotificacion('Error de red al cerrar la clase', 'error');
  }
}

/** Whether nobody has closed a class that is over. One that was opened after its end stays open. */
export const debeCerrarseSola = ({ clase }: Sesion): boolean =>
  yaSeCerro(clase.Hora_Fin, new Date()) && !yaSeCerro(clase.Hora_Fin, state.estadoActivacion?.hora_activacion);

async function cerrarPorSiSola(sesion: Sesion): Promise<void> {
  const guardado = await guardarTodo();
  if (!sigueAbierta(sesion)) return;
  if (!guardado) {
    mostrarNotificacion('La clase sigue abierta', 'error', { texto: 'Hay marcas que no se pudieron guardar.' });
    return;
  }
  await pedirCierre(sesion).catch((error) => console.warn('[Pase de lista] Cierre automático sin respuesta:', error));
  if (!sigueAbierta(sesion)) return;
  mostrarNotificacion('Clase finalizada automáticamente', 'info', {
    texto: `Han transcurrido ${GRACIA} minutos desde el término de la clase (${sesion.clase.Hora_Fin}). Las asistencias fueron consolidadas.`,
  });
  await darPorCerrada(sesion, true);
}

/** Closes today's class five minutes after its end, once. */
export function iniciarMonitorAutoCierreClase(): void {
  const cerradas = new WeakSet<Sesion>();
  setInterval(() => {
    const sesion = sesionAbierta();
    if (!sesion || !state.claseActiva || !esDeHoy(sesion) || cerradas.has(sesion) || !debeCerrarseSola(sesion)) return;
    cerradas.add(sesion);
    void cerrarPorSiSola(sesion);
  }, REVISION_MS);
}
