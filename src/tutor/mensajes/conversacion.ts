import { html, render } from 'lit-html';
import { decirError } from '../../runtime/avisos/decir-error';
import { abrirDialogoEnSuTurno } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { vacio } from '../../runtime/avisos/vacio';
import { mensajeDe } from '../../runtime/controles';
import { irAlUltimo, seguirAlUltimo } from '../../runtime/conversacion/al-ultimo';
import { burbuja, burbujasEnCamino } from '../../runtime/conversacion/burbuja';
import { prepararCaja } from '../../runtime/conversacion/caja';
import { cubrirLista, descubrirLista } from '../../runtime/conversacion/en-telefono';
import type { Mensaje } from '../../runtime/datos/mensajes';
import { botonPorId, escribir, mostrar, porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import { cargarEn, recargar, redibujar } from '../../runtime/listas/cargar-en';
import { avisoDe } from '../../runtime/pendientes/aviso';
import { siguenEscribiendo } from '../../runtime/quien-trabaja';
import {
  type Carta,
  type Contacto,
  claveDe,
  colaDeCartas,
  enviarCarta,
  escribirCarta,
  pedirMensajes,
} from '../comun/datos/mensajes';
import { copiaDelHijo, delHijo, idDelHijo } from '../comun/hijo';
import { retrato } from '../comun/retrato';
import { bandeja, esElAbierto, ocupacionDe } from './estado';
import { filtrarHilos, refrescarHilos } from './profesores';

const area = () => porId('chat-messages');
const recibidos = () => porId('mensajes-recibidos');

const conversacionCon = ({ id }: Contacto) => ({ idProfesor: id, idAlumnado: idDelHijo() });

/** Letters that have just left the box, by id, until the conversation shows what became of them. */
const recientes = new Map<string, Carta>();

const esDeLaAbierta = (carta: Carta): boolean =>
  bandeja.abierto !== undefined && claveDe(carta) === claveDe(conversacionCon(bandeja.abierto));

/** Gives the letters of the open conversation that wait on the device, and those that have just left the box. */
const porEnviar = () => ({
  enEspera: colaDeCartas.propias().filter((una) => esDeLaAbierta(una) && !recientes.has(una.id) && !una.negativa),
  enCamino: [...recientes.values()].filter(esDeLaAbierta),
});

const comoMensaje = ({ mensaje, Fecha_Envio }: Carta): Mensaje => ({
  esMio: true,
  fecha: Fecha_Envio,
  tipo: 'DIRECTO',
  asunto: '',
  texto: mensaje,
  leido: false,
  profesor: '',
});

const acuse = (leido: boolean) =>
  leido ? html`<span title="Leído por el profesor">✓✓</span>` : html`<span title="Enviado">✓</span>`;
const SIN_SALIR = html`<span title="Pendiente de sincronizar">⏳ offline</span>`;

const YO = 'Tú (Tutor)';
const quienEscribe = ({ esMio, profesor }: Mensaje) => (esMio ? YO : profesor || 'Profesor');

const sinMensajes = () =>
  vacio({
    icon: icono('forum'),
    title: 'No hay mensajes previos con este profesor',
    description: 'Escribe tu primer mensaje abajo para iniciar la conversación.',
  });

function renderMensajesConversacion(mensajes: Mensaje[]) {
  if (!mensajes.length) return Object.values(porEnviar()).flat().length ? '' : sinMensajes();
  return mensajes.map((uno) => burbuja(uno, { quien: quienEscribe(uno), acuse: acuse(uno.leido) }));
}

function dibujarPorEnviar(): void {
  const { enEspera, enCamino } = porEnviar();
  const textos = enCamino.map(({ mensaje }) => mensaje);
  render(
    [
      ...enEspera.map((una) => burbuja(comoMensaje(una), { quien: YO, acuse: SIN_SALIR })),
      ...burbujasEnCamino(textos, true, YO),
    ],
    porId('mensajes-por-enviar'),
  );
}

function mostrarPorEnviar(): void {
  redibujar(recibidos());
  dibujarPorEnviar();
  irAlUltimo(area());
}

/** Updates the open conversation, unless the teachers cover it on a phone: what nobody sees has not been read. */
export async function refrescarConversacion(): Promise<void> {
  if (!bandeja.abierto || area().offsetParent === null) return;
  await recargar(recibidos());
  dibujarPorEnviar();
}

async function cargarConversacion(profesor: Contacto): Promise<void> {
  const llegada = cargarEn(
    recibidos(),
    () => delHijo(pedirMensajes(conversacionCon(profesor))),
    renderMensajesConversacion,
    () => copiaDelHijo(`chat_${profesor.id}`),
    { seGuarda: ({ length }) => length > 0 },
  );
  dibujarPorEnviar();
  irAlUltimo(area());
  await llegada;
}

let caja: ReturnType<typeof prepararCaja>;

export async function seleccionarProfesor(profesor: Contacto): Promise<void> {
  bandeja.abierto = profesor;
  cubrirLista(porId('mensajeria'), porId('lista-hilos'));
  mostrar(false, 'sin-conversacion');
  mostrar(true, 'chat-cabeza', 'chat-messages');
  mostrar(!profesor.esAnterior, 'textos-listos', 'form-chat');
  mostrar(Boolean(profesor.esAnterior), 'chat-terminado');
  render(retrato(profesor), porId('chat-profesor-avatar'));
  escribir('chat-profesor-nombre', profesor.nombre);
  escribir('chat-profesor-subtitulo', [ocupacionDe(profesor), profesor.correo].filter(Boolean).join(' • '));
  const una = conversacionCon(profesor);
  caja.abrir(claveDe(una), async (texto) => {
    void mandar(profesor, escribirCarta(profesor, una.idAlumnado, texto));
    return true;
  });
  filtrarHilos();
  await cargarConversacion(profesor);
  if (esElAbierto(profesor)) await refrescarHilos(); // its new messages have been read
}

export async function seleccionarProfesorPorId(id: string): Promise<void> {
  const profesor = bandeja.contactos.find((uno) => uno.id === id);
  if (profesor) await seleccionarProfesor(profesor);
}

const AVISOS = {
  'sin conexión': {
    titulo: 'Mensaje guardado en el dispositivo',
    texto: 'Se enviará de forma automática al restablecerse la conexión a internet.',
  },
  'sin respuesta': {
    titulo: 'Guardado localmente',
    texto: 'Fallo de red: el mensaje se enviará cuando regrese la conexión.',
  },
};

/** Hands a letter over, and tells whether the school or the device has it. */
async function entregar(carta: Carta): Promise<boolean> {
  const envio = enviarCarta(carta);
  const escriben = siguenEscribiendo(envio.catch(() => {}));
  try {
    const desenlace = await envio;
    if (desenlace === 'enviado') return true;
    const { titulo, texto } = avisoDe(AVISOS, desenlace);
    mostrarNotificacion(titulo, 'info', { texto });
    return true;
  } catch (error) {
    void decirError(mensajeDe(error), (await escriben) ? abrirDialogoEnSuTurno : undefined);
    return false;
  }
}

async function mandar(profesor: Contacto, carta: Carta): Promise<void> {
  recientes.set(carta.id, carta);
  mostrarPorEnviar();
  try {
    if (!(await entregar(carta))) return caja.devolver(claveDe(carta), carta.mensaje);
    void refrescarHilos();
    if (esElAbierto(profesor)) await refrescarConversacion();
  } finally {
    recientes.delete(carta.id);
    mostrarPorEnviar();
  }
}

/** Shows the teachers again, which the open conversation covers on a phone. */
export const volverAProfesores = () => descubrirLista(porId('mensajeria'));

export function prepararConversacion(): void {
  caja = prepararCaja('input-mensaje');
  seguirAlUltimo(area());
  for (const plantilla of document.querySelectorAll<HTMLElement>('.btn-plantilla'))
    plantilla.addEventListener('click', () => caja.insertar(plantilla.dataset.text ?? ''));
  botonPorId('volver-a-profesores').addEventListener('click', volverAProfesores);
}
