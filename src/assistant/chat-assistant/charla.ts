// Keeps the conversation of the drawer: every change of it is drawn, and stored for the next page.
import { ofrecerDeshacer } from '../../runtime/avisos/notificacion';
import { borrarHistorial, pedirHistorial } from '../../runtime/datos/asistente';
import { sesionAsistida } from '../../runtime/sesion/asistencia';
import { type Espera, espera } from '../comun/espera';
import { opciones, saludo } from './bienvenida';
import { consejosDe } from './consejos';
import { type Conversacion, contestada, delAsistente, loDicho, loQueSigue, type Mensaje } from './conversacion';
import { alCambiarEnOtraPagina, guardar, recordar } from './memoria';
import { rol } from './rol';

const RECIEN_EMPEZADA = [delAsistente('Hola! Soy el asistente de **Tesmor**. ¿En qué puedo ayudarte hoy?')];

let actual: Conversacion = [];
/** The conversation that was cleared a moment ago: answers that it still waits for come there. */
let borrada: Conversacion = [];
let abierto = false;
let dibujar: (conversacion: Conversacion) => void = () => {};

export const conversacion = (): Conversacion => actual;

const conservar = (conversacion = actual) => guardar({ abierto, mensajes: loDicho(conversacion) });

export function cambiar(nueva: Conversacion): void {
  actual = nueva;
  dibujar(actual);
  conservar();
}

export const decir = (...mensajes: Mensaje[]): void => cambiar([...actual, ...mensajes]);

/** Puts an answer where it was asked, also if the person has begun afresh meanwhile. */
export function responder(marca: Espera, ...mensajes: Mensaje[]): void {
  borrada = contestada(borrada, marca, ...mensajes);
  if (actual.includes(marca)) cambiar(contestada(actual, marca, ...mensajes));
}

export function recordarAbierto(estaAbierto: boolean): void {
  abierto = estaAbierto;
  conservar();
}

const olvidarEnServidor = () =>
  borrarHistorial().catch((error) => console.warn('[chat-assistant] El historial no se borró:', error));

/** Brings the earlier conversation from the server. What was asked meanwhile comes after it. */
async function traerDelServidor(): Promise<void> {
  try {
    const historial = await pedirHistorial();
    const mensajes = historial.flatMap(({ pregunta, respuesta }): Mensaje[] => [
      ...(pregunta ? [{ de: 'user' as const, texto: pregunta }] : []),
      ...(respuesta ? [delAsistente(respuesta)] : []),
    ]);
    cambiar([...mensajes, ...actual]);
  } catch (error) {
    console.warn('[chat-assistant] Sin historial:', error);
  }
}

/** Goes on where the person was. For people whom an administrator helps nothing is read, kept or deleted. */
export async function retomar(mostrar: typeof dibujar): Promise<void> {
  dibujar = mostrar;
  const memoria = recordar();
  actual = memoria?.mensajes ?? [];
  dibujar(actual);
  alCambiarEnOtraPagina(() => {
    if (actual.some(espera)) return;
    actual = recordar()?.mensajes ?? [];
    dibujar(actual);
  });
  addEventListener('pagehide', () => {
    if (actual.some((mensaje) => espera(mensaje) && mensaje.alSalir)) conservar(loQueSigue(actual));
  });
  if (actual.length) return;
  if (!sesionAsistida()) {
    if (memoria) await traerDelServidor();
    else void olvidarEnServidor();
  }
  if (actual.length) return;
  const recorrido = 'Recorrido guiado de esta pantalla (1 min)';
  decir(delAsistente(saludo(rol(), location.pathname), { recorrido, opciones: opciones(rol(), location) }));
}

/** Gives one tip for this page to who comes from another one with the drawer open. A reload brings none. */
export function aconsejar(pagina = ''): void {
  const consejos = consejosDe(location);
  const consejo = consejos[Math.floor(Math.random() * consejos.length)];
  if (!pagina || pagina === location.pathname || !consejo) return;
  const { texto, pregunta } = consejo;
  decir({ ...delAsistente(''), opciones: [{ marca: '*', rotulo: texto, pregunta }] });
}

export function empezarDeNuevo(): void {
  if (actual === RECIEN_EMPEZADA) return; // a second tap would leave nothing to bring back
  borrada = actual;
  cambiar(RECIEN_EMPEZADA);
  if (!sesionAsistida()) void olvidarEnServidor();
  ofrecerDeshacer('Conversación nueva', () => cambiar([...borrada, ...actual.slice(1)]));
}
