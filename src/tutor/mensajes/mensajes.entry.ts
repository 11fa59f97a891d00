import { seguirRespuestas } from '../../runtime/conversacion/seguir-respuestas';
import { campoPorId, escribir, porId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { alLlegarLoPendiente } from '../../runtime/pendientes/al-llegar';
import { atenderPasosAtras } from '../../shell/atras/pasos';
import { colaDeCartas } from '../comun/datos/mensajes';
import { conocerHijo, conocerHijos } from '../comun/hijo';
import { alContarSinLeer } from '../comun/sin-leer';
import {
  prepararConversacion,
  refrescarConversacion,
  seleccionarProfesor,
  seleccionarProfesorPorId,
  volverAProfesores,
} from './conversacion';
import { bandeja } from './estado';
import { publicarFunciones } from './funciones';
import { ofrecerProfesores, prepararNuevoMensaje } from './nuevo-mensaje';
import { cargarHilosYProfesores, filtrarHilos, refrescarHilos } from './profesores';

const CADA_MS = 4000;

/** Tells whether the open conversation covers the teachers, as on a phone. */
const cubreLaLista = () => porId('lista-hilos').offsetParent === null;

/** Names the child whom the letters are about, to guardians with several. */
async function nombrarHijo(): Promise<void> {
  const hijo = await conocerHijo();
  if (!hijo || (await conocerHijos()).length < 2) return;
  escribir('chat-hijo', `Sobre ${hijo.nombre}`);
  escribir('nuevo-mensaje-hijo', `Alumno: ${hijo.nombre}`);
}

/** Opens the conversation with the teacher in the address, unless the guardian has chosen another one meanwhile. */
function abrirPedido(): void {
  const pedido = new URLSearchParams(location.search).get('idProfesor');
  if (pedido && !bandeja.abierto) void seleccionarProfesorPorId(pedido);
}

iniciarPantalla(async () => {
  publicarFunciones();
  prepararConversacion();
  prepararNuevoMensaje(seleccionarProfesor);
  atenderPasosAtras({
    dialogos: ['modal-nuevo-mensaje'],
    despues: () => (cubreLaLista() ? volverAProfesores : undefined),
  });
  campoPorId('input-buscar-profesor').addEventListener('input', filtrarHilos);
  seguirRespuestas(CADA_MS, refrescarConversacion);
  alContarSinLeer(refrescarHilos);
  alLlegarLoPendiente(colaDeCartas, () => Promise.all([refrescarConversacion(), refrescarHilos()]));
  void nombrarHijo();
  const conocidos = cargarHilosYProfesores(seleccionarProfesor, ofrecerProfesores);
  abrirPedido(); // the device may know the teacher already
  await conocidos;
  abrirPedido();
});
