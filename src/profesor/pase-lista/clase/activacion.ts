import { abrirDialogo, type OpcionesDialogo } from '../../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { formatearHoraCorta, minutosDelDia } from '../../../runtime/formato/hora';
import { seguirReloj } from '../../../runtime/reloj-pagina';
import { CLAVE } from '../../../runtime/sesion/claves';
import { pedirApertura, type Respuesta } from '../../comun/apertura';
import type { ClaseActivada } from '../../comun/datos/clases';
import { seAcabaLaPaciencia } from '../../comun/marcas';
import { anotarEnTarjeta } from '../dia/tarjetas';
import { cambiar, ponerActivacion, state } from '../estado';
import { acomodarAlumnos } from '../filas/lista';
import { herramienta } from '../herramientas/traer';
import { momentos } from '../momentos';
import { cambiarActivacion, esDeHoy, olvidarClase, type Sesion, sesionAbierta, sigueAbierta } from '../sesion';
import { llevarALaLista } from './a-la-vista';
import { cargarAlumnos } from './lista';
import { activacionEnDispositivo } from './sin-servidor';

/** Asks whether a class that was too early may be activated by now. Without an answer it may from its time on, by this device's clock. */
async function revisarSiYaPuede(): Promise<void> {
  const sesion = sesionAbierta();
  const esAntes = () => state.estadoActivacion?.motivo_bloqueo === 'ANTICIPADO';
  if (!sesion || !esAntes() || (await cargarAlumnos({ sigueComoEsta: true }))) return;
  const desde = state.estadoActivacion?.ventana_inicio || sesion.clase.inicio;
  if (!sigueAbierta(sesion) || !esAntes() || minutosDelDia(enLaEscuela()) < minutosDelDia(desde)) return;
  ponerActivacion({ puede_activar: true });
}

/** Has a class that the teacher opened before its time wait for it. */
export const esperarSuHora = () => seguirReloj(revisarSiYaPuede);

const explicarNegativa = herramienta('explicarNegativa');
const preguntarSiAbre = herramienta('preguntarSiAbre');

/** Tells the teacher how the class was activated, and then goes to its students. */
async function comenzar(dialogo: Pick<OpcionesDialogo, 'icono' | 'titulo' | 'texto'>): Promise<void> {
  await abrirDialogo({ ...dialogo, confirmar: 'Comenzar pase de lista', sigueEnOtroSitio: true });
  llevarALaLista();
}

function resultado(
  hora: string,
  { esRetardoDocente, esAnticipado, minutosDesfase = 0, toleranciaMinutos }: ClaseActivada,
) {
  const activada = `Clase activada a las ${hora}.`;
  if (esRetardoDocente)
    return {
      icono: 'warning',
      titulo: 'Clase activada con aviso de retardo',
      texto: `${activada} Se registró un aviso de puntualidad (${minutosDesfase} min de retardo respecto a la tolerancia institucional de ${toleranciaMinutos ?? 10} min), visible en métricas para la dirección. La clase está activa en tiempo real.`,
    } as const;
  return {
    icono: 'success',
    titulo: '¡Clase activada exitosamente!',
    texto: esAnticipado
      ? `${activada} Activación anticipada registrada exitosamente (${Math.abs(minutosDesfase)} min antes). La clase está activa en tiempo real.`
      : `${activada} La sesión está activa en tiempo real. Ahora puedes pasar lista, escanear códigos QR y registrar asistencias.`,
  } as const;
}

function activarSinServidor(sesion: Sesion) {
  cambiarActivacion(sesion, activacionEnDispositivo(sesion));
  if (!state.claseActiva) return explicarNegativa();
  anotarEnTarjeta(sesion, 'En curso');
  acomodarAlumnos();
  window.TesmorOffline?.Sync.playAudioBeep('success');
  window.TesmorOffline?.Sync.hapticFeedback('medium');
  void comenzar({
    icono: 'success',
    titulo: 'Clase activada (Modo offline)',
    texto: `Sesión iniciada a las ${state.estadoActivacion?.hora_activacion}. Puedes registrar asistencia y escanear QR; todo se sincronizará automáticamente al volver la conexión.`,
  });
  momentos.seAbreLaClase.ocurre({ enSilencio: false });
}

async function darPorActivada(sesion: Sesion, datos: ClaseActivada) {
  const hora = datos.horaActivacion || formatearHoraCorta(enLaEscuela());
  cambiarActivacion(sesion, {
    ...state.estadoActivacion,
    clase_activa: true,
    puede_activar: false,
    id_clase: datos.idClase,
    hora_activacion: hora,
  });
  void comenzar(resultado(hora, datos)); // the list takes marks already: later it would cover the first one
  await Promise.race([cargarAlumnos({ sigueComoEsta: true }), seAcabaLaPaciencia()]);
  if (!sigueAbierta(sesion)) return;
  momentos.seAbreLaClase.ocurre({ enSilencio: false });
}

/** Tells whether the class is on the screen, also where the teacher has left it meanwhile and opened it again. */
function estaALaVista({ idClase, fecha }: Sesion): boolean {
  const actual = sesionAbierta();
  return actual?.idClase === idClase && actual.fecha === fecha;
}

/** Takes in an answer for which the teacher has not waited. */
async function atenderTardia(sesion: Sesion, respuesta: Respuesta | undefined): Promise<void> {
  if (!respuesta) return;
  const { aceptada, mensaje } = respuesta;
  if (aceptada) anotarEnTarjeta(sesion, 'En curso');
  if (!estaALaVista(sesion)) return;
  if (!aceptada) explicarNegativa(mensaje);
  await cargarAlumnos({ sigueComoEsta: aceptada });
}

/** Has the server activate the class. On a line that hardly works the roll begins on the device meanwhile. */
async function activarEnServidor(sesion: Sesion): Promise<void> {
  const { respuesta, tardia } = await pedirApertura(sesion);
  if (!sigueAbierta(sesion)) return atenderTardia(sesion, await tardia);
  if (!respuesta) {
    activarSinServidor(sesion);
    void tardia.then((decidida) => atenderTardia(sesion, decidida));
  } else if (respuesta.aceptada) {
    anotarEnTarjeta(sesion, 'En curso');
    await darPorActivada(sesion, respuesta.datos);
  } else explicarNegativa(respuesta.mensaje);
}

/** Tells whether the class can't be activated at this hour, as far as the device knows. */
function estaBloqueada(sesion: Sesion): boolean {
  const { clase_cerrada, motivo_bloqueo = '', puede_activar } = state.estadoActivacion ?? {};
  const bloqueada = clase_cerrada || ['CERRADA', 'FECHA_DISTINTA', 'ANTICIPADO'].includes(motivo_bloqueo);
  // A device whose clock is wrong may be in another day than the school.
  return bloqueada || !(esDeHoy(sesion) || puede_activar);
}

/** Activates the open class: from then on it takes marks. */
export async function activarClaseAbierta(): Promise<void> {
  const sesion = sesionAbierta();
  if (state.activandoClase) return;
  if (!sesion) return mostrarNotificacion('Selecciona una clase primero', 'warning');
  if (state.claseActiva) return mostrarNotificacion('Esta clase ya se encuentra activa');
  if (estaBloqueada(sesion)) return explicarNegativa();
  if (state.estadoActivacion?.es_extemporaneo) return preguntarSiAbre(activar, sesion);
  return activar(sesion);
}

async function activar(sesion: Sesion): Promise<void> {
  if (!sigueAbierta(sesion) || state.activandoClase) return;
  cambiar().activandoClase = true;
  try {
    await activarEnServidor(sesion);
  } finally {
    if (sigueAbierta(sesion)) cambiar().activandoClase = false;
  }
}

/** Activates the class for which the teacher has pressed so on another page, once the server has told how it stands. */
export function activarLaPedida(): void {
  let pedida = sessionStorage.getItem(CLAVE.porActivar);
  sessionStorage.removeItem(CLAVE.porActivar);
  if (pedida) olvidarClase(); // the browser keeps it where the address is the same as before
  momentos.llegaLaLista.escuchar(() => {
    if (!pedida || sesionAbierta()?.idClase !== pedida || state.estadoActivacion?.es_offline) return;
    pedida = null;
    if (!state.claseActiva) void activarClaseAbierta();
  });
}
