import { escribirMembrete } from '../../runtime/impresion';
import { cederElPaso } from '../../runtime/inicio/documento';
import { enTelefono } from '../../runtime/plataforma/telefono';
import { registrarEnCalma } from '../../runtime/push/en-calma';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerPrimera } from '../../runtime/sesion/local';
import { permitirCapturas } from '../../shell/arranque/capturas';
import { inyectarModulos } from '../../shell/arranque/inyeccion';
import { escucharBotonDelAsistente, openTesmorChatDrawer } from '../../shell/asistente/abrir';
import { cargarSoloAsistente } from '../../shell/asistente/cargar';
import { atenderBotonAtras } from '../../shell/atras/atras';
import { vigilarConexion } from '../../shell/conexion/pastilla';
import { escucharBotonesDelMenu, escucharEntradasDelMenu } from '../../shell/escuchas/menu';
import { escucharTeclado } from '../../shell/escuchas/teclado';
import { escucharVentana } from '../../shell/escuchas/ventana';
import { ponerBarraLateral } from '../../shell/familia/barra-lateral';
import { standardizeSectionHeroHeader } from '../../shell/panel-superior/encabezado';
import { atenderMenuUsuario } from '../../shell/panel-superior/menu-usuario';
import { resolveModuleHeroTheme } from '../../shell/panel-superior/tema';
import { ponerTema } from '../../shell/panel-superior/tema-oscuro';
import { vigilarRegreso } from '../../shell/sesion/al-volver';
import { perfilGuardado } from '../comun/datos/perfil';
import { olvidarCurpAjena } from '../comun/datos-propios';
import { preguntarAlEntrar } from '../comun/telefono-propio';
import { actualizarBadgeNotificaciones, repetirConteo } from './avisos';
import { cerrarSesion } from './cerrar-sesion';
import { hydrateAlumnoHeroUser } from './nombre';
import { enviarPendientes } from './pendientes';
import { initNativePushNotifications } from './push-del-alumno';

const BARRA = {
  lugar: 'sidebar-container',
  direccion: '/components/alumno-sidebar.html',
  copia: CLAVE.menuAlumno,
  alPoner: actualizarBadgeNotificaciones,
};

function aplicarTemaGuardado(): void {
  if (leerPrimera(CLAVE.tema, CLAVE.temaAnterior) === 'dark') ponerTema(true);
}

/** Starts the students' frame. The top panel stands before the screen's script runs; the menu waits for the network. */
async function bootstrapAlumnoLayout(): Promise<void> {
  if (window._tesmorAlumnoLayoutInitialized || window._tesmorAlumnoLayoutLoaded) return;
  window._tesmorAlumnoLayoutInitialized = true;
  window._tesmorAlumnoLayoutLoaded = true;

  addEventListener('beforeprint', escribirMembrete);
  escucharBotonesDelMenu(cerrarSesion);
  aplicarTemaGuardado();
  standardizeSectionHeroHeader();
  void hydrateAlumnoHeroUser();
  await cederElPaso();
  // The credential decides by itself when the phone may take pictures of it.
  if (!location.pathname.includes('credencial-qr')) permitirCapturas();
  if (enTelefono()) void registrarEnCalma(initNativePushNotifications);
  initConnectionMonitor();
  cargarSoloAsistente();
  window.openTesmorChatDrawer ??= openTesmorChatDrawer;
  escucharBotonDelAsistente();

  escucharEntradasDelMenu();
  escucharTeclado(false);
  escucharVentana([140]);
  atenderBotonAtras();
  enviarPendientes();
  void preguntarAlEntrar();
  olvidarCurpAjena();
  vigilarRegreso({
    entrada: '/alumnos/login.html',
    idDeQuienEsta: () => perfilGuardado()?.id,
    alVolver: () => void actualizarBadgeNotificaciones(),
  });
  await ponerBarraLateral(BARRA);
  if (!document.getElementById('sidebar')) void actualizarBadgeNotificaciones();
  repetirConteo();
}

const initConnectionMonitor = () => vigilarConexion('tesmor-connection-pill');

const FUNCIONES = {
  bootstrapAlumnoLayout,
  /** Address of an API path for the host that shows the page. */
  resolveUrl: (ruta: string) => window.TesmorBridge?.resolveApiUrl(ruta) ?? ruta,
  standardizeAlumnoSectionHeroHeader: standardizeSectionHeroHeader,
  resolveAlumnoHeroTheme: resolveModuleHeroTheme,
  hydrateAlumnoHeroUser,
  bindAlumnoUserDropdown: atenderMenuUsuario,
  initNativePushNotifications,
  initConnectionMonitor,
};

/** Functions that the students' frame publishes, and the marks that it runs. */
export type VentanaDelAlumno = Partial<typeof FUNCIONES> & {
  _tesmorAlumnoLayoutInitialized?: boolean;
  _tesmorAlumnoLayoutLoaded?: boolean;
};

export function arrancarMarcoAlumno(): void {
  inyectarModulos(['_tesmorUtilsLoaded', '_tesmorBridgeLoaded', '_tesmorUpdaterLoaded']);
  Object.assign(window, FUNCIONES);
  if (document.readyState !== 'loading') void bootstrapAlumnoLayout();
  else document.addEventListener('DOMContentLoaded', () => void bootstrapAlumnoLayout(), { once: true });
}
