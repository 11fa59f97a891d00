import { seguirRespuestas } from '../../runtime/conversacion/seguir-respuestas';
import { botonPorId, campoPorId, porId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { atenderPasosAtras } from '../../shell/atras/pasos';
import { cargarNotificacionesBandeja, marcarTodasNotificacionesLeidas } from './avisos';
import {
  abrirConversacion,
  prepararConversacion,
  presentarAbierta,
  refrescarConversacion,
  volverAListaMovil,
} from './conversacion';
import { bandeja } from './estado';
import { publicarFunciones } from './funciones';
import { cargarHilos, filtrarHilos, refrescarHilos } from './hilos';
import { cargarDirectorio, prepararNuevoMensaje } from './nuevo-mensaje';

const CADA_MS = 12_000;

/** Tells whether the open conversation covers the list, as it does on a phone. */
const cubreLaLista = () => porId('panel-chat').offsetParent !== null && porId('panel-hilos').offsetParent === null;

async function refrescar() {
  if (!bandeja.abierta) return;
  await refrescarConversacion();
  await refrescarHilos();
}

iniciarPantalla(async () => {
  const { abrirConversacion: abrirPorIds, cambiarTabModulo } = publicarFunciones();
  prepararConversacion();
  prepararNuevoMensaje(abrirConversacion);
  atenderPasosAtras({
    dialogos: ['modal-nuevo'],
    despues: () => (cubreLaLista() ? volverAListaMovil : undefined),
  });
  campoPorId('buscador-hilos').addEventListener('input', filtrarHilos);
  botonPorId('tab-notificaciones').addEventListener('click', cargarNotificacionesBandeja);
  botonPorId('marcar-avisos').addEventListener('click', marcarTodasNotificacionesLeidas);
  seguirRespuestas(CADA_MS, refrescar);
  void cargarNotificacionesBandeja();
  const conocidos = Promise.all([cargarHilos(abrirConversacion), cargarDirectorio()]);
  const pedido = new URLSearchParams(location.search);
  if (pedido.get('tab') === 'notificaciones') cambiarTabModulo('notificaciones');
  const idTutor = pedido.get('tutorId');
  if (idTutor) void abrirPorIds(idTutor, pedido.get('alumnoId'));
  await conocidos;
  presentarAbierta();
});
