import { porId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { recargar } from '../../runtime/listas/cargar-en';
import { atenderPasosAtras } from '../../shell/atras/pasos';
import { alEnviarse } from '../comun/dispositivo';
import { abrirDetalle, abrirDetalleDe, alPulsarEnDetalle, recargarDetalle } from './expediente/expediente';
import { cargarGrupos } from './grupos';
import { prepararIncidencia } from './incidencia';
import { prepararJustificacion } from './justificar';
import { prepararLista } from './lista';
import { prepararMensaje } from './mensaje-tutor';

iniciarPantalla(() => {
  const justificar = prepararJustificacion(recargarDetalle);
  const reportar = prepararIncidencia(recargarDetalle);
  const escribir = prepararMensaje();
  const mostrarGrupo = prepararLista({ abrir: abrirDetalle, justificar, escribir, reportar });
  alPulsarEnDetalle('expediente-justificar', justificar);
  alPulsarEnDetalle('expediente-tutor', escribir);
  alPulsarEnDetalle('expediente-incidencia', reportar);
  atenderPasosAtras({ dialogos: ['mensaje-tutor', 'incidencia', 'justificar', 'panel-expediente', 'panel-grupos'] });
  addEventListener('online', () => {
    for (const lista of ['lista-grupos', 'lista-alumnos']) void recargar(porId(lista));
    recargarDetalle();
  });
  for (const cola of ['bitacora', 'justificaciones']) alEnviarse(cola, () => recargarDetalle());
  const pedido = new URLSearchParams(location.search).get('id');
  if (pedido) abrirDetalleDe(pedido);
  return cargarGrupos(mostrarGrupo);
});
