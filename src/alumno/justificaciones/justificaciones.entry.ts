import { porId } from '../../runtime/elementos';
import { escucharEventos } from '../../runtime/eventos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { redibujar } from '../../runtime/listas/cargar-en';
import { alLlegarLoPendiente } from '../../runtime/pendientes/al-llegar';
import { colaDeJustificantes } from '../comun/datos/justificaciones';
import { reconocerAlumno } from '../comun/sesion';
import { publicarFunciones } from './funciones';
import { cargarHistorial, recargarHistorial } from './historial';
import { cargarFaltas, prepararSolicitud } from './solicitud';

const recargarTodo = () => Promise.all([cargarFaltas(), recargarHistorial()]);

iniciarPantalla(async () => {
  publicarFunciones();
  prepararSolicitud((desenlace) => (desenlace === 'enviado' ? recargarTodo() : redibujar(porId('historial'))));
  alLlegarLoPendiente(colaDeJustificantes, recargarTodo);
  escucharEventos({ notificaciones_updated: recargarTodo }, { alVolver: recargarTodo }); // the office has decided
  await cargarHistorial();
}, reconocerAlumno);
