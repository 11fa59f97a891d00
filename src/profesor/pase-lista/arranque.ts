import { escribir } from '../../runtime/elementos';
import { reposo } from '../../runtime/inicio/reposo';
import { CLAVE } from '../../runtime/sesion/claves';
import { guardarLocal } from '../../runtime/sesion/local';
import { getCachedProfesor } from '../../runtime/sesion/profesor-actual';
import { sinConexion } from '../comun/dispositivo';
import { prepararLectorDeCredenciales } from '../comun/lector-credenciales';
import { inicializarAjustesProximidadBleYNfc } from './captura/proximidad/ajustes';
import { empezarConLaClase } from './captura/proximidad/arranque-automatico';
import { inicializarModuloReceptorNfc } from './captura/proximidad/nfc';
import { inicializarModuloRadarBle } from './captura/proximidad/radar';
import { iniciarMonitorAutoCierreClase } from './clase/cierre';
import { conectarControles } from './controles';
import { type Profesor, verificarSesionDocente } from './datos';
import { cambiarClases } from './dia/clases';
import { inicializarFecha } from './dia/semana';
import { state } from './estado';
import { seguirMarcasAjenas } from './marcas/ajenas';
import { recordarModoCompacto } from './modo-compacto';
import { ponerseAlDiaTrasLaDesconexion } from './recarga';
import { cuidarMarcas } from './salida';

function mostrarProfesor({ nombre, Nombre_Completo, Nombre }: Profesor) {
  state.profesorNombre = nombre || Nombre_Completo || Nombre || 'Profesor';
  escribir('user-fullname', state.profesorNombre);
}

/** Learns who is signed in. The roll goes on whatever the answer is. */
async function verificarSesion(): Promise<void> {
  if (sinConexion() && state.profesorNombre) return;
  try {
    const profesor = await verificarSesionDocente();
    if (!profesor) return;
    guardarLocal(CLAVE.profesor, JSON.stringify(profesor));
    mostrarProfesor(profesor);
  } catch (error) {
    console.warn('[Pase de lista] Sesión sin verificar:', error);
  }
}

/** The list needs the width, and a phone held sideways has no room for an open menu. */
function hacerSitio() {
  if (matchMedia('(min-width: 901px)').matches) window.TesmorLayout?.collapseSidebar();
  matchMedia('(orientation: landscape)').addEventListener('change', ({ matches }) => {
    if (matches) window.TesmorLayout?.closeSidebarMobile();
  });
}

/** Shows the teacher's name and classes from the device first, then asks the server. */
export async function arrancar(): Promise<void> {
  hacerSitio();
  recordarModoCompacto();
  conectarControles();
  inicializarModuloRadarBle();
  inicializarModuloReceptorNfc();
  inicializarAjustesProximidadBleYNfc();
  empezarConLaClase();
  cuidarMarcas();
  ponerseAlDiaTrasLaDesconexion();
  seguirMarcasAjenas();
  iniciarMonitorAutoCierreClase();
  inicializarFecha();
  const guardado: Profesor | null = getCachedProfesor();
  if (guardado) mostrarProfesor(guardado);
  await Promise.all([verificarSesion(), cambiarClases()]);
  await reposo();
  await prepararLectorDeCredenciales();
}
