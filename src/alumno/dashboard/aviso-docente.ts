// Lets students who wait in the room call their teacher.
import { html } from 'lit-html';
import { confirmar } from '../../runtime/avisos/confirmacion';
import { abrirDialogo, type OpcionesDialogo } from '../../runtime/avisos/dialogo';
import { icono } from '../../runtime/icono';
import { avisarAlDocente } from '../comun/datos/clase';
import { aprender, claseActiva } from './dibujo';
import type { Clase } from './estado';

const ESPERA_S = 120;

let reloj: ReturnType<typeof setInterval> | undefined;

/** Locks every notice button for some seconds. They go by the clock, which runs on while the phone sleeps. */
function hacerEsperar(segundos: number): void {
  const fin = Date.now() + segundos * 1000;
  clearInterval(reloj);
  aprender({ aviso: {} });
  reloj = setInterval(() => {
    const faltan = Math.ceil((fin - Date.now()) / 1000);
    if (faltan <= 0) clearInterval(reloj);
    aprender({ aviso: faltan > 0 ? { faltan } : undefined });
  }, 1000);
}

const preguntar = ({ profesor, materia }: Clase) =>
  confirmar({
    icono: 'question',
    titulo: 'Avisar al docente',
    contenido: html`
      <p>¿Deseas enviar una notificación a <b>${profesor || 'Docente asignado'}</b> para recordarle que el grupo está en el aula listo para iniciar <b>${materia || 'tu clase'}</b>?</p>
      <p class="tesmor-notice is-warn mt-4 text-left">${icono('notifications')}<span class="grow">El docente recibirá una notificación push y un aviso prioritario en su portal.</span></p>`,
    confirmar: 'Sí, avisar ahora',
  });

/** Sends the notice, and gives the message for the student. */
async function enviar(id: string): Promise<OpcionesDialogo> {
  const { aceptada, mensaje, datos } = await avisarAlDocente(id);
  if (aceptada) {
    window.TesmorBridge?.haptic('success');
    hacerEsperar(ESPERA_S);
    const texto = mensaje || 'Se ha notificado al profesor para que inicie la clase.';
    return { icono: 'success', titulo: 'Aviso enviado', texto, cierraEn: 3500 };
  }
  if (datos.espera) {
    hacerEsperar(datos.espera);
    const texto =
      mensaje || 'Un alumno ya envió un aviso recientemente. Por favor espera a que el docente active la clase.';
    return { icono: 'info', titulo: 'Aviso ya emitido', texto };
  }
  aprender({ aviso: undefined });
  const texto = mensaje || 'No fue posible enviar el aviso en este momento.';
  return { icono: 'warning', titulo: 'Aviso no enviado', texto };
}

export async function ejecutarAvisoDocente(clase: Clase): Promise<void> {
  if (!(await preguntar(clase))) return;
  aprender({ aviso: { enviando: clase.id } });
  const dicho = await enviar(clase.id).catch((error): OpcionesDialogo => {
    console.warn('[Dashboard] El aviso al docente no salió:', error);
    aprender({ aviso: undefined });
    const texto = 'Ocurrió un error al contactar al servidor. Por favor intenta nuevamente.';
    return { icono: 'error', titulo: 'Error de conexión', texto };
  });
  await abrirDialogo(dicho);
}

export function avisarDeLaClaseActiva(): unknown {
  const clase = claseActiva();
  return clase && ejecutarAvisoDocente(clase);
}
