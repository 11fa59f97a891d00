import { cederElPaso } from '../../runtime/inicio/documento';
import { reposo } from '../../runtime/inicio/reposo';
import { prepararLectorDeCredenciales } from '../comun/lector-credenciales';
import { inicializarAjustesProximidadBleYNfc } from './captura/proximidad/ajustes';
import { empezarConLaClase } from './captura/proximidad/arranque-automatico';
import { inicializarModuloReceptorNfc } from './captura/proximidad/nfc';
import { inicializarModuloRadarBle } from './captura/proximidad/radar';
import { iniciarMonitorAutoCierreClase } from './clase/cierre';
import { conectarControles } from './controles';
import { cambiarClases } from './dia/clases';
import { inicializarFecha } from './dia/semana';
import { seguirMarcasAjenas } from './marcas/ajenas';
import { recordarModoCompacto } from './modo-compacto';
import { ponerseAlDiaTrasLaDesconexion } from './recarga';
import { cuidarMarcas } from './salida';

/** The list needs the width, and a phone held sideways has no room for an open menu. */
function hacerSitio() {
  if (matchMedia('(min-width: 901px)').matches) window.TesmorLayout?.collapseSidebar();
  matchMedia('(orientation: landscape)').addEventListener('change', ({ matches }) => {
    if (matches) window.TesmorLayout?.closeSidebarMobile();
  });
}

/** Shows the day's classes from the device first, then asks the server. */
export async function arrancar(): Promise<void> {
  hacerSitio();
  recordarModoCompacto();
  conectarControles();
  await cederElPaso();
  inicializarModuloRadarBle();
  inicializarModuloReceptorNfc();
  inicializarAjustesProximidadBleYNfc();
  empezarConLaClase();
  cuidarMarcas();
  ponerseAlDiaTrasLaDesconexion();
  seguirMarcasAjenas();
  iniciarMonitorAutoCierreClase();
  await cederElPaso();
  inicializarFecha();
  await cambiarClases();
  await reposo();
  await prepararLectorDeCredenciales();
}
