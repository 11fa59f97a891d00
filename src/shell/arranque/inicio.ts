import { conModulo } from '../../runtime/con-modulo';
import { escribirMembrete } from '../../runtime/impresion';
import { cederElPaso, trasLaPantalla } from '../../runtime/inicio/documento';
import { SIN_SESION } from '../../runtime/peticiones/contestacion';
import { portalDeLaPagina } from '../../runtime/portal';
import { prepararAvisosPush } from '../../runtime/push/al-abrir';
import { type SesionAsistida, sesionAsistida } from '../../runtime/sesion/asistencia';
import { CLAVE } from '../../runtime/sesion/claves';
import { entradaDelEquipo } from '../../runtime/sesion/entrar-de-nuevo';
import { idDelProfesor } from '../../runtime/sesion/profesor-actual';
import { cargarAsistente } from '../asistente/cargar';
import { atenderBotonAtras } from '../atras/atras';
import { esEstrecha } from '../disposicion';
import { escucharLaPagina } from '../escuchas/escuchas';
import { escucharBotonesDelMenu } from '../escuchas/menu';
import { marcarPaginaActual } from '../menu/activo';
import { decorateSidebarNavigation } from '../menu/decorar';
import { faltaMenu, ponerMenu } from '../menu/fragmento';
import { recuperarPlegado } from '../menu/rail-y-cajon';
import { atenderEncabezado } from '../panel-superior/atender-encabezado';
import { applySidebarPermissions } from '../permisos/aplicar';
import { vigilarRegreso } from '../sesion/al-volver';
import { cerrarSesion } from '../sesion/salir';
import { mostrarQuienEs } from '../sesion/verificar';
import { permitirCapturas } from './capturas';
import { inyectarModulos } from './inyeccion';
import { ponerBotonFlotante } from './piezas';

const tieneScript = (nombre: string) => document.querySelector(`script[src*="${nombre}"]`) !== null;

/** Whether a student or guardian page carries its own frame, which owns the menu and the session check. */
const esPaginaGestionada = () =>
  ['alumno', 'tutor'].some((portal) => portal === portalDeLaPagina() && tieneScript(`${portal}-layout`));

/** Tells whoever helps another person inside that person's portal that they do, with the way back. */
const ponerBandaDeAsistencia = conModulo(
  () => import('../asistida/asistida'),
  ({ renderizarBannerAsistencia, quitarBannerAsistencia }, asistida?: SesionAsistida) =>
    asistida ? renderizarBannerAsistencia(asistida) : quitarBannerAsistencia(),
);

/** Whether this page says that the session has ended. */
const seDijo = () => document.body.classList.contains('sin-sesion');

/** Whether this page says that somebody is being helped. */
let hayBanda = false;

/** Asks anew whenever the page is seen again: the help may have begun or ended in another tab. */
function revisarAsistencia(): void {
  const asistida = sesionAsistida();
  if (asistida || hayBanda) void ponerBandaDeAsistencia(asistida);
  hayBanda = asistida !== undefined;
}

/** Runs once the document is parsed. The top panel stands before the first wait. */
export async function iniciarMarco(): Promise<void> {
  permitirCapturas();
  addEventListener('beforeprint', escribirMembrete);
  const gestionada = esPaginaGestionada();
  if (!gestionada) escucharBotonesDelMenu(cerrarSesion);
  atenderEncabezado();
  const barra = document.getElementById('sidebar');
  if (!gestionada && barra && faltaMenu(barra)) await ponerMenu(barra);
  decorateSidebarNavigation();
  ponerBotonFlotante(esEstrecha());
  if (!gestionada) recuperarPlegado();
  await cederElPaso();
  escucharLaPagina(gestionada);
  await trasLaPantalla();
  inyectarModulos();
  if (!gestionada) {
    marcarPaginaActual();
    void mostrarQuienEs();
    vigilarRegreso({
      entrada: entradaDelEquipo(),
      idDeQuienEsta: idDelProfesor,
      alVolver: () => void mostrarQuienEs(),
    });
    // Another tab has signed in somebody of the office: a teacher's session may be over, and the name another one.
    addEventListener('storage', ({ key, newValue }) => {
      if (key === CLAVE.tokenPersonal && newValue) void mostrarQuienEs();
    });
    // Staff would be led away from what they are writing.
    if (portalDeLaPagina() === 'profesor') addEventListener(SIN_SESION, () => seDijo() || void mostrarQuienEs());
  }
  await applySidebarPermissions();
  cargarAsistente();
  prepararAvisosPush();
  if (!document.querySelector('.tesmor-header')) document.querySelector('.tesmor-main')?.classList.add('no-header');
  atenderBotonAtras();
  revisarAsistencia();
  document.addEventListener('visibilitychange', revisarAsistencia);
}
