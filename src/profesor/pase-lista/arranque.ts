import { cederElPaso } from '../../runtime/inicio/documento';
import { reposo } from '../../runtime/inicio/reposo';
import { recibirDeVuelta } from '../comun/vuelta';
import { prepararReceptores } from './captura/proximidad/receptores';
import { activarLaPedida, esperarSuHora } from './clase/activacion';
import { iniciarMonitorAutoCierreClase } from './clase/cierre';
import { conectarControles } from './controles';
import { cuidarMarcas } from './dejar-clase';
import { empezarElDia, inicializarFecha } from './dia/semana';
import { seguirLaHora } from './dia/tarjetas';
import { dibujar } from './dibujo';
import { alCambiar } from './estado';
import { guardarHerramientas } from './herramientas/traer';
import { seguirMarcasAjenas } from './marcas/ajenas';
import { seguirOtrasPestanas } from './marcas/guardado';
import { ponerseAlDiaTrasLaDesconexion } from './recarga';

/** Closes the menu when a phone is turned sideways: there is no room for it. */
function cerrarMenuAlGirar() {
  matchMedia('(orientation: landscape)').addEventListener('change', ({ matches }) => {
    if (matches) window.TesmorLayout?.closeSidebarMobile();
  });
}

/** Starts the screen: controls first, then the day's classes, then what runs beside the list. */
export async function arrancar(): Promise<void> {
  alCambiar(dibujar);
  inicializarFecha();
  cerrarMenuAlGirar();
  conectarControles();
  recibirDeVuelta();
  activarLaPedida();
  await cederElPaso();
  const clases = empezarElDia();
  await cederElPaso();
  prepararReceptores();
  cuidarMarcas();
  ponerseAlDiaTrasLaDesconexion();
  seguirMarcasAjenas();
  seguirOtrasPestanas();
  iniciarMonitorAutoCierreClase();
  esperarSuHora();
  seguirLaHora();
  await clases;
  await reposo();
  await guardarHerramientas();
}
