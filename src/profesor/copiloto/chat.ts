import { html, render } from 'lit-html';
import { enlace, leerEnlace } from '../../assistant/comun/enlaces';
import { espera, yaSePregunta } from '../../assistant/comun/espera';
import { verTrozos } from '../../assistant/comun/trozos';
import { ofrecerDeshacer } from '../../runtime/avisos/notificacion';
import { mensajeDe } from '../../runtime/controles';
import { irAlUltimo, leerDesde, seguirAlUltimo } from '../../runtime/conversacion/al-ultimo';
import { prepararCaja } from '../../runtime/conversacion/caja';
import { botonPorId, porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import { preguntar } from '../comun/datos/copiloto';
import {
  type Conversacion,
  contestada,
  deNuevo,
  empezar,
  historialDe,
  type Mensaje,
  preguntando,
  recuperar,
} from './conversacion';
import { prepararDictado } from './dictado';
import { cargarHistorialGuardado, guardarHistorial } from './memoria';
import { leerTexto } from './texto';

interface Pildora {
  rotulo: string;
  pregunta: string;
}

const PRIMERAS: Pildora[] = [
  { rotulo: '¿Quién faltó hoy?', pregunta: '¿Quién faltó hoy a mis clases?' },
  { rotulo: 'Alumnos en riesgo', pregunta: 'Alumnos con alertas de riesgo y >3 faltas' },
  { rotulo: 'Redactar citatorio', pregunta: 'Redactar citatorio para tutor por inasistencias' },
  { rotulo: 'Generar rúbrica', pregunta: 'Generar rúbrica de evaluación de proyecto' },
];

let conversacion: Conversacion;
/** The conversation that was just cleared. Until the undo is gone, late answers still reach it. */
let borrada: Conversacion | undefined;
let pildoras = PRIMERAS;
let caja: ReturnType<typeof prepararCaja>;

const area = () => porId('copiloto-messages');
const burbujas = () => area().firstElementChild as HTMLElement;

const botones = (acciones: (Mensaje & { de: 'copiloto' })['acciones']) => {
  const seguras = acciones.flatMap(({ direccion, rotulo }) => {
    const destino = leerEnlace(direccion);
    return destino ? enlace(destino, html`${rotulo}${icono('arrow_forward')}`, 'tesmor-btn') : [];
  });
  return seguras.length ? html`<div class="mt-3 flex flex-wrap gap-2 border-t border-line pt-3">${seguras}</div>` : '';
};

function burbuja(mensaje: Conversacion['mensajes'][number]) {
  if (espera(mensaje)) return html`<p class="burbuja animate-pulse">Analizando datos...</p>`;
  if (mensaje.de === 'docente')
    return html`<p class="burbuja is-mia whitespace-pre-line"><span class="sr-only">Tú: </span>${mensaje.texto}</p>`;
  return html`<div class="burbuja"><div class="whitespace-pre-line"><span class="sr-only">Copiloto: </span>${verTrozos(leerTexto(mensaje.texto))}</div>${
    mensaje.de === 'copiloto' ? botones(mensaje.acciones) : ''
  }</div>`;
}

function dibujar(): void {
  render(conversacion.mensajes.map(burbuja), burbujas());
  render(
    pildoras.map(
      ({ rotulo, pregunta }) =>
        html`<button type="button" class="tesmor-chip copiloto-pill" data-query=${pregunta} @click=${() => enviarMensaje(pregunta)}>${rotulo}</button>`,
    ),
    porId('copiloto-pills-container'),
  );
}

async function enviarMensaje(texto: string): Promise<void> {
  if (yaSePregunta(conversacion.mensajes, texto)) return;
  const pregunta = preguntando(conversacion, texto);
  /** Puts a message in the place of its waiting mark. Tells whether that is in the conversation shown. */
  const llega = (mensaje: Mensaje): boolean => {
    const seEspera = conversacion.mensajes.includes(pregunta.marca);
    conversacion = contestada(conversacion, pregunta.marca, mensaje);
    borrada &&= contestada(borrada, pregunta.marca, mensaje);
    return seEspera;
  };
  conversacion = pregunta.conversacion;
  dibujar();
  irAlUltimo(area());
  const lugar = conversacion.mensajes.length - 2;
  try {
    const { sugerencias, ...respuesta } = await preguntar(texto, historialDe(conversacion));
    if (!llega({ de: 'copiloto', ...respuesta })) return;
    if (sugerencias.length) pildoras = sugerencias.map((una) => ({ rotulo: una, pregunta: una }));
    guardarHistorial(historialDe(conversacion));
  } catch (error) {
    console.error('[Copiloto Docente] Sin respuesta:', error);
    if (!llega({ de: 'pantalla', texto: mensajeDe(error) })) return;
    if (!porId('copiloto-input', HTMLTextAreaElement).value.trim()) caja.insertar(texto);
  }
  dibujar();
  leerDesde(area(), burbujas().children[lugar] as Element);
}

function cambiar(nueva: Conversacion): void {
  conversacion = nueva;
  guardarHistorial(historialDe(nueva));
  dibujar();
}

function reiniciar(): void {
  const nadaSePierde = !historialDe(conversacion).length;
  if (!nadaSePierde) borrada = conversacion;
  cambiar(deNuevo());
  if (nadaSePierde) return;
  ofrecerDeshacer('Conversación reiniciada', () => borrada && cambiar(recuperar(borrada, conversacion)));
}

/** Prepares the chat, and gives the function that stops its dictation. */
export function prepararChat(): () => void {
  conversacion = empezar(cargarHistorialGuardado());
  dibujar();
  seguirAlUltimo(area());
  caja = prepararCaja('copiloto-input');
  caja.abrir('copiloto', async (texto) => {
    void enviarMensaje(texto);
    return true;
  });
  botonPorId('btn-copiloto-limpiar').addEventListener('click', reiniciar);
  return prepararDictado(enviarMensaje);
}
