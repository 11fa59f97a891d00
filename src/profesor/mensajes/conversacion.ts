import { html, render } from 'lit-html';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { vacio } from '../../runtime/avisos/vacio';
import { mensajeDe } from '../../runtime/controles';
import { irAlUltimo, seguirAlUltimo } from '../../runtime/conversacion/al-ultimo';
import { burbuja, burbujasEnCamino } from '../../runtime/conversacion/burbuja';
import { prepararCaja } from '../../runtime/conversacion/caja';
import { cubrirLista, descubrirLista } from '../../runtime/conversacion/en-telefono';
import type { Mensaje } from '../../runtime/datos/mensajes';
import { botonPorId, escribir, mostrar, porId } from '../../runtime/elementos';
import { nombrarGrupoYTurno } from '../../runtime/formato/grado';
import { icono } from '../../runtime/icono';
import { sinIrse } from '../../runtime/inicio/sin-irse';
import { cargarEn, recargar, redibujar } from '../../runtime/listas/cargar-en';
import { PeticionRechazada, SinRespuesta } from '../../runtime/peticiones/contestacion';
import { type Conversacion, claveDe, type Escrito, pedirMensajes } from '../comun/datos/mensajes';
import { enviarMensajeUnaVez } from '../comun/enviar-mensaje';
import { bandeja, contactoDe, contarLlegados, esLaAbierta, haLlegado, puedeEscribir } from './estado';
import { filtrarHilos, inicialDe, refrescarHilos } from './hilos';
import { elegirHueco, textoDePlantilla } from './plantillas';

const pantalla = () => porId('mensajeria');
const area = () => porId('chat-mensajes-area');
const mensajes = () => porId('chat-mensajes');

let caja: ReturnType<typeof prepararCaja>;

const acuse = (leido: boolean) => (leido ? html`<span title="Leído">✓✓</span>` : html`<span title="Enviado">✓</span>`);

const nombreDelAlumno = () => porId('chat-alumno-nombre').textContent?.trim() ?? '';

const sinMensajes = () =>
  vacio({
    icon: icono('forum'),
    title: 'Inicio de la conversación',
    description: `Envía un mensaje para comenzar la comunicación con el tutor de ${nombreDelAlumno() || 'Alumno'}.`,
  });

async function preguntar(una: Conversacion): Promise<Mensaje[]> {
  try {
    const escritos = await pedirMensajes(una);
    caja.retomar(claveDe(una), (recado) => haLlegado(recado, escritos));
    return escritos;
  } catch (error) {
    console.debug('[profesor-mensajes] Conversación sin respuesta:', error);
    caja.desistir(claveDe(una));
    if (error instanceof PeticionRechazada && error.message) throw error;
    throw new Error('Error al cargar mensajes.');
  }
}

function dibujar(escritos: Mensaje[]) {
  bandeja.escritos = escritos;
  return escritos.length ? escritos.map((uno) => burbuja(uno, { acuse: acuse(uno.leido) })) : sinMensajes();
}

/** Loads the open conversation again, but not while something covers it: loading counts as reading. */
export async function refrescarConversacion(): Promise<void> {
  if (area().offsetParent !== null) await recargar(mensajes());
}

function presentar(una: Conversacion) {
  const { tutor, sinCuenta, parentesco, alumno, grado, grupo, turno } = contactoDe(una);
  escribir('chat-avatar', inicialDe(tutor));
  escribir('chat-tutor-nombre', tutor);
  escribir('chat-parentesco', parentesco);
  escribir('chat-alumno-nombre', alumno);
  escribir('chat-alumno-grupo', grado ? nombrarGrupoYTurno({ grado, grupo, turno }) : 'Alumno Tesmor');
  const sigue = puedeEscribir(una);
  mostrar(sigue, 'chat-templates-bar', 'form-chat-envio');
  mostrar(!sigue, 'chat-terminado');
  mostrar(sigue && sinCuenta, 'chat-sin-cuenta');
  mostrar(sigue && Boolean(una.idAlumnado), 'ver-historial');
}

/** Shows the names of guardian and student over the open conversation, once they are known. */
export function presentarAbierta(): void {
  if (!bandeja.abierta) return;
  presentar(bandeja.abierta);
  redibujar(mensajes());
}

export async function abrirConversacion({ idTutor, idAlumnado }: Conversacion): Promise<void> {
  const una = { idTutor, idAlumnado };
  bandeja.abierta = una;
  bandeja.escritos = undefined;
  cubrirLista(pantalla(), porId('panel-hilos'));
  mostrar(false, 'chat-empty-state');
  mostrar(true, 'chat-header', 'chat-mensajes-area');
  presentar(una);
  caja.abrir(claveDe(una), (texto, clave) => mandar({ ...una, texto, clave }));
  filtrarHilos();
  const llegada = cargarEn(mensajes(), () => preguntar(una), dibujar);
  irAlUltimo(area());
  await llegada;
  if (esLaAbierta(una)) await refrescarHilos();
}

/** Goes back to the list of conversations on a phone. */
export const volverAListaMovil = () => descubrirLista(pantalla());

async function mandar(una: Escrito): Promise<boolean> {
  try {
    const antes = esLaAbierta(una) ? bandeja.escritos : undefined;
    await sinIrse(enviarMensajeUnaVez(una, { antes }));
  } catch (error) {
    const motivo = error instanceof SinRespuesta ? 'Error de conexión al enviar mensaje' : mensajeDe(error);
    mostrarNotificacion(motivo, 'error');
    return false;
  }
  void refrescarHilos();
  if (esLaAbierta(una)) {
    bandeja.escritos = undefined; // out of date by the new message
    await refrescarConversacion();
  }
  return true;
}

/** Lets the page be left without a question again: no text waits on it any more. */
let yaSalieron = () => {};

function dibujarPorEnviar(textos: readonly string[], saleElPrimero: boolean): void {
  yaSalieron();
  const salida = new Promise<void>((listo) => {
    yaSalieron = listo;
  });
  const enEspera = textos.length - Number(saleElPrimero);
  if (enEspera > 0) void sinIrse(salida);
  render(burbujasEnCamino(textos, saleElPrimero), porId('chat-por-enviar'));
  irAlUltimo(area());
}

const escrito = () => porId('chat-input-texto', HTMLTextAreaElement);

/** Leads the teacher to what a template still has him fill in, and says so. */
function faltaLlenar(): boolean {
  const hueco = elegirHueco(escrito());
  if (hueco) mostrarNotificacion(`Escribe el dato en lugar de “${hueco}”`, 'warning');
  return hueco !== undefined;
}

export const enviarMensajeChat = async (): Promise<void> => {
  if (!faltaLlenar()) await caja.enviar();
};

/** Puts a template's text into the box, in place of what is there. */
export function insertarPlantilla(nombre: string): void {
  caja.insertar(textoDePlantilla(nombre, nombreDelAlumno() || 'el alumno'));
  elegirHueco(escrito());
}

export function verHistorialAlumno(): void {
  const id = bandeja.abierta?.idAlumnado;
  if (id) location.href = `/profesor/alumnos.html?id=${encodeURIComponent(id)}`;
}

export function prepararConversacion(): void {
  caja = prepararCaja('chat-input-texto', {
    mostrarEnCamino: dibujarPorEnviar,
    contarLlegados: (recado) => contarLlegados(recado, bandeja.escritos),
  });
  // Before the box hears of it.
  porId('form-chat-envio').addEventListener(
    'submit',
    (evento) => {
      if (!faltaLlenar()) return;
      evento.preventDefault();
      evento.stopImmediatePropagation();
    },
    true,
  );
  seguirAlUltimo(area());
  for (const plantilla of porId('chat-templates-bar').querySelectorAll('button'))
    plantilla.addEventListener('click', () => insertarPlantilla(plantilla.dataset.plantilla ?? ''));
  botonPorId('volver-a-hilos').addEventListener('click', volverAListaMovil);
  botonPorId('ver-historial').addEventListener('click', verHistorialAlumno);
}
