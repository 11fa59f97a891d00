import { html, type TemplateResult } from 'lit-html';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { vacio } from '../../runtime/avisos/vacio';
import { mensajeDe } from '../../runtime/controles';
import { boton, escribir, mostrar, porId } from '../../runtime/elementos';
import { formatearHoraDelDia } from '../../runtime/formato/fecha';
import { icono } from '../../runtime/icono';
import { insignias } from '../../runtime/insignia';
import { cargarEn, recargar, redibujar } from '../../runtime/listas/cargar-en';
import { SinRespuesta } from '../../runtime/peticiones/contestacion';
import { type Conversacion, enviarMensaje, type Mensaje, pedirMensajes } from '../comun/datos/mensajes';
import { bandeja, claveDe, contactoDe, esLaAbierta } from './estado';
import { filtrarHilos, inicialDe, refrescarHilos } from './hilos';
import { textoDePlantilla } from './plantillas';

const area = () => porId('chat-mensajes-area');
const caja = () => porId('chat-input-texto', HTMLTextAreaElement);

const tipo = insignias({
  CITATORIO: ['Citatorio', 'warn'],
  FELICITACION: ['Reconocimiento', 'ok'],
  REPORTE_CONDUCTA: ['Reporte de conducta', 'bad'],
  AVISO_GENERAL: ['Aviso general', 'info'],
});

const SIN_ASUNTO = 'Mensaje del Profesor';

const acuse = (leido: boolean) => (leido ? html`<span title="Leído">✓✓</span>` : html`<span title="Enviado">✓</span>`);

const burbuja = (mensaje: Mensaje): TemplateResult => html`
  <div class="burbuja ${mensaje.esMio ? 'is-mia' : ''}">
    ${mensaje.tipo === 'DIRECTO' ? '' : tipo(mensaje.tipo)}
    ${mensaje.asunto && mensaje.asunto !== SIN_ASUNTO ? html`<strong class="block">${mensaje.asunto}</strong>` : ''}
    <p class="whitespace-pre-line">${mensaje.texto}</p>
    <p class="text-end text-xs">${formatearHoraDelDia(mensaje.fecha)} ${mensaje.esMio ? acuse(mensaje.leido) : ''}</p>
  </div>`;

const nombreDelAlumno = () => porId('chat-alumno-nombre').textContent?.trim() ?? '';

const sinMensajes = () =>
  vacio({
    icon: icono('forum'),
    title: 'Inicio de la conversación',
    description: `Envía un mensaje para comenzar la comunicación con el tutor de ${nombreDelAlumno() || 'Alumno'}.`,
  });

async function preguntar(una: Conversacion): Promise<Mensaje[]> {
  try {
    return await pedirMensajes(una);
  } catch (error) {
    console.debug('[profesor-mensajes] Conversación sin respuesta:', error);
    throw new Error('Error al cargar mensajes.');
  }
}

const alFinal = () => area().scrollTo(0, area().scrollHeight);

/** Whether the newest message was in sight when the messages were last drawn. */
let estabaAlFinal = true;

function dibujar(mensajes: Mensaje[]) {
  const { scrollHeight, scrollTop, clientHeight } = area();
  estabaAlFinal = scrollHeight - scrollTop - clientHeight < 40;
  return mensajes.length ? mensajes.map(burbuja) : sinMensajes();
}

/** Brings the open conversation up to date. Who reads older messages stays there. */
export async function refrescarConversacion(): Promise<void> {
  if (!bandeja.abierta) return;
  await recargar(area());
  if (estabaAlFinal) alFinal();
}

function presentar(una: Conversacion) {
  const { tutor, parentesco, alumno, grado, grupo, turno } = contactoDe(una);
  escribir('chat-avatar', inicialDe(tutor));
  escribir('chat-tutor-nombre', tutor);
  escribir('chat-parentesco', parentesco);
  escribir('chat-alumno-nombre', alumno);
  escribir('chat-alumno-grupo', grado ? [grado, grupo, turno].join(' ').trim() : 'Alumno Tesmor');
}

/** Says with whom the open conversation is, once that is known. */
export function presentarAbierta(): void {
  if (!bandeja.abierta) return;
  presentar(bandeja.abierta);
  redibujar(area());
}

/** What was begun for each conversation and not sent. */
const borradores = new Map<string, string>();
const enviandose = new Set<string>();

function redactar(una: Conversacion, texto: string) {
  borradores.set(claveDe(una), texto);
  if (esLaAbierta(una) && caja().value !== texto) caja().value = texto;
}

const ponerBoton = () => {
  boton('btn-enviar-chat').disabled = bandeja.abierta !== undefined && enviandose.has(claveDe(bandeja.abierta));
};

export async function abrirConversacion({ idTutor, idAlumnado }: Conversacion): Promise<void> {
  const una = { idTutor, idAlumnado };
  bandeja.abierta = una;
  porId('view-chat').classList.add('en-chat');
  mostrar(false, 'chat-empty-state');
  mostrar(true, 'chat-header', 'chat-mensajes-area', 'chat-templates-bar', 'form-chat-envio');
  mostrar(Boolean(idAlumnado), 'ver-historial');
  presentar(una);
  caja().value = borradores.get(claveDe(una)) ?? '';
  ponerBoton();
  filtrarHilos();
  await cargarEn(area(), () => preguntar(una), dibujar);
  if (!esLaAbierta(una)) return;
  alFinal();
  await refrescarHilos();
}

/** On a phone the conversations take the place of the open one. */
export const volverAListaMovil = () => porId('view-chat').classList.remove('en-chat');

export async function enviarMensajeChat(): Promise<void> {
  const una = bandeja.abierta;
  const texto = caja().value.trim();
  if (!una || !texto || enviandose.has(claveDe(una))) return;
  enviandose.add(claveDe(una));
  ponerBoton();
  try {
    await enviarMensaje({ ...una, texto });
    if (borradores.get(claveDe(una))?.trim() === texto) redactar(una, '');
    if (esLaAbierta(una)) void recargar(area()).then(() => esLaAbierta(una) && alFinal());
    void refrescarHilos();
  } catch (error) {
    const motivo = error instanceof SinRespuesta ? 'Error de conexión al enviar mensaje' : mensajeDe(error);
    mostrarNotificacion(motivo, 'error');
  } finally {
    enviandose.delete(claveDe(una));
    ponerBoton();
    if (esLaAbierta(una)) caja().focus();
  }
}

/** Puts a ready-made text in place of what stands in the box. */
export function insertarPlantilla(nombre: string): void {
  const texto = textoDePlantilla(nombre, nombreDelAlumno() || 'el alumno');
  if (texto && bandeja.abierta) redactar(bandeja.abierta, texto);
  caja().focus();
}

export function verHistorialAlumno(): void {
  const id = bandeja.abierta?.idAlumnado;
  if (id) location.href = `/profesor/alumnos.html?id=${encodeURIComponent(id)}`;
}

export function prepararConversacion(): void {
  const formulario = porId('form-chat-envio', HTMLFormElement);
  formulario.addEventListener('submit', (evento) => {
    evento.preventDefault();
    void enviarMensajeChat();
  });
  caja().addEventListener('input', () => bandeja.abierta && redactar(bandeja.abierta, caja().value));
  caja().addEventListener('keydown', (evento) => {
    if (evento.key !== 'Enter' || evento.shiftKey || evento.isComposing) return;
    evento.preventDefault();
    formulario.requestSubmit();
  });
  for (const plantilla of porId('chat-templates-bar').querySelectorAll('button'))
    plantilla.addEventListener('click', () => insertarPlantilla(plantilla.dataset.plantilla ?? ''));
  boton('volver-a-hilos').addEventListener('click', volverAListaMovil);
  boton('ver-historial').addEventListener('click', verHistorialAlumno);
}
