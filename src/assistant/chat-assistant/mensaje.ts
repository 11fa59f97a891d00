import { html, type TemplateResult } from 'lit-html';
import type { Archivo } from '../../runtime/datos/asistente';
import { enlace, leerEnlace } from '../comun/enlaces';
import { type Espera, espera } from '../comun/espera';
import { verTrozos } from '../comun/trozos';
import type { Opcion } from './bienvenida';
import { confirmChatAction } from './confirmar';
import type { DelAsistente, Mensaje } from './conversacion';
import { areaDeGrafica } from './grafica';
import { consultarAsistente } from './preguntar';
import { botonDeRecorrido } from './recorrido';
import { leerTexto } from './texto';

function descarga({ direccion, nombre }: Archivo) {
  const destino = leerEnlace(direccion);
  return destino && html`<p>${enlace(destino, `📥 Descargar: ${nombre}`, 'tesmor-btn')}</p>`;
}

const caja = (accion: string) => html`
  <div id="confirm-box-${accion}" class="chat-buttons" role="group" aria-label="¿Lo hago?">
    <button type="button" class="tesmor-btn is-primary" @click=${() => confirmChatAction(accion, true)}>✅ Confirmar</button>
    <button type="button" class="tesmor-btn" @click=${() => confirmChatAction(accion, false)}>❌ Cancelar</button>
  </div>`;

const opcion = ({ marca, rotulo, pregunta }: Opcion) => html`
  <button type="button" class="chat-category-btn tesmor-btn" @click=${() => consultarAsistente(pregunta)}>
    <span aria-hidden="true">${marca}</span> ${rotulo}
  </button>`;

const delAsistente = ({ texto, archivo, accion, recorrido, grafica, opciones }: DelAsistente) => html`
  <div class="chat-message bot burbuja">
    <span class="sr-only">Asistente: </span>
    ${texto && html`<div class="message-content">${verTrozos(leerTexto(texto), 'chat-action-nav-link')}</div>`}
    ${archivo && descarga(archivo)} ${accion && caja(accion)}
    ${recorrido && botonDeRecorrido(recorrido)} ${grafica && areaDeGrafica(grafica)}
    ${opciones && html`<div class="chat-welcome-categories chat-buttons">${opciones.map(opcion)}</div>`}
  </div>`;

export function burbuja(mensaje: Mensaje | Espera): TemplateResult {
  if (espera(mensaje))
    return html`<p class="chat-typing burbuja">${mensaje.dice ?? html`<i></i><i></i><i></i><span class="sr-only">Buscando la respuesta…</span>`}</p>`;
  if (mensaje.de === 'bot') return delAsistente(mensaje);
  return html`<div class="chat-message user burbuja is-mia"><span class="sr-only">Tú: </span><div class="message-content">${mensaje.texto}</div></div>`;
}
