import { seguirRespuestas } from '../../runtime/conversacion/seguir-respuestas';
import { campo, escribir, porId } from '../../runtime/elementos';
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

/** On a phone the open conversation covers the teachers. */
const cubreLaLista = () => porId('lista-hilos').offsetParent === null;

/** Who has several children reads about which of them they write. */
async function nombrarHijo(): Promise<void> {
  const hijo = await conocerHijo();
  if (hijo && (await conocerHijos()).length > 1) escribir('chat-hijo', `Sobre ${hijo.nombre}`);
}

/** The teacher in the address. Whoever has chosen another one meanwhile goes on with that one. */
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
  campo('input-buscar-profesor').addEventListener('input', filtrarHilos);
  seguirRespuestas(CADA_MS, refrescarConversacion);
  alContarSinLeer(refrescarHilos);
  alLlegarLoPendiente(colaDeCartas, () => Promise.all([refrescarConversacion(), refrescarHilos()]));
  void nombrarHijo();
  const conocidos = cargarHilosYProfesores(seleccionarProfesor, ofrecerProfesores);
  abrirPedido(); // the device may know the teacher
  await conocidos;
  abrirPedido();
});
