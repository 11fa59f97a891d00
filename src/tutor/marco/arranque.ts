import { cederElPaso, documentoAnalizado } from '../../runtime/inicio/documento';
import { CLAVE } from '../../runtime/sesion/claves';
import { sesionLista } from '../../runtime/sesion/hidratacion';
import { inyectarModulos } from '../../shell/arranque/inyeccion';
import { vigilarConexion } from '../../shell/conexion/pastilla';
import { escucharBotonesDelMenu, escucharEntradasDelMenu } from '../../shell/escuchas/menu';
import { escucharTeclado } from '../../shell/escuchas/teclado';
import { escucharVentana } from '../../shell/escuchas/ventana';
import { ponerBarraLateral } from '../../shell/familia/barra-lateral';
import { vigilarRegreso } from '../../shell/sesion/al-volver';
import { perfilGuardado } from '../comun/perfil-guardado';
import { empezarAContar } from './contador';
import { ofrecerHijos, reactivarPagina } from './hijos';
import { nombrarTutor } from './nombre';
import { enviarPendientes } from './pendientes';
import { cerrarSesionDelTutor } from './salir';
import { publicarTesmor } from './tesmor';

const BARRA = {
  lugar: 'tutor-sidebar-container',
  direccion: '/components/tutor-sidebar.html',
  copia: CLAVE.menuTutor,
};

/** Starts what the staff's frame, which loads first, leaves to the guardians': menu, name, children and way out. */
export async function arrancarMarcoTutor(): Promise<void> {
  if (window._tesmorTutorLayoutLoaded) return;
  window._tesmorTutorLayoutLoaded = true;
  inyectarModulos(['_tesmorUpdaterLoaded']);
  const tesmor = publicarTesmor();
  await documentoAnalizado();
  escucharBotonesDelMenu(cerrarSesionDelTutor);
  escucharEntradasDelMenu();
  escucharTeclado(false);
  escucharVentana([140]);
  vigilarConexion('tesmor-tutor-connection-pill');
  vigilarRegreso({
    entrada: '/index.html?mode=tutor',
    idDeQuienEsta: () => perfilGuardado()?.id,
    alVolver() {
      reactivarPagina();
      void tesmor.refreshTutorUnreadBadge?.();
    },
  });
  await cederElPaso();
  void nombrarTutor();
  enviarPendientes();
  await sesionLista();
  await Promise.all([ponerBarraLateral(BARRA), ofrecerHijos()]);
  empezarAContar(tesmor);
}
