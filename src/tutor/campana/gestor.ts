import { escribirMembrete } from '../../runtime/impresion';
import { documentoAnalizado } from '../../runtime/inicio/documento';
import { enTelefono } from '../../runtime/plataforma/telefono';
import { registrarEnCalma } from '../../runtime/push/en-calma';
import type { Registro } from '../../runtime/registro';
import { sesionLista } from '../../runtime/sesion/hidratacion';
import { leerAvisoDeTutor, marcarLeido, marcarTodosLeidos, pedirSinLeer } from '../comun/datos/avisos';
import { nombrarHijos } from '../comun/hijo-del-aviso';
import { alContarSinLeer, hayNovedades, recontarSinLeer } from '../comun/sin-leer';
import { prepararCampana } from './campana';
import { anunciar } from './letrero';
import { novedades } from './novedades';
import { crearRegistroNativo, subscribeToWebPush, suscribirSiQuiere } from './push-del-tutor';

const TITULO = 'Tesmor - Panel de tutores';

/** Id of the newest notice that this page has told of; 0 while it knows none. */
let conocido = 0;

/** Forgets the newest notice: news begin after what the frame counts next. */
const olvidar = () => {
  conocido = 0;
};

const registerNativePush = crearRegistroNativo(() => {
  olvidar(); // the phone has just shown it
  void recontarSinLeer();
});

/** Shows notices that are new. Without an answer the next count finds them again. */
async function anunciarNovedades(ultimo: number): Promise<void> {
  if (!hayNovedades(conocido, ultimo)) {
    conocido = Math.max(conocido, ultimo);
    return;
  }
  const { avisos } = await pedirSinLeer();
  if (!conocido) return; // forgotten meanwhile: older notices would pass for news
  const nuevos = novedades(avisos, conocido);
  conocido = Math.max(conocido, ultimo, ...nuevos.map(({ id }) => Number(id)));
  nuevos.forEach(anunciar);
}

/** Counts unread notices in the tab's title. Paper, and a file that is printed to, bear the page's own. */
function contarEnElTitulo(): (sinLeer: number) => void {
  const propio = document.title;
  let contado = propio;
  let seImprime = false;
  const titular = (cuenta: string) => {
    contado = cuenta;
    if (!seImprime) document.title = cuenta;
  };
  addEventListener('beforeprint', () => {
    seImprime = true;
    if (document.title !== contado) return;
    document.title = propio;
    escribirMembrete();
  });
  addEventListener('afterprint', () => {
    seImprime = false;
    titular(contado);
  });
  return (sinLeer) => titular(sinLeer ? `(${sinLeer}) ${TITULO}` : TITULO);
}

const laCampana = () => document.getElementById('notifications-btn');

async function arrancar(): Promise<void> {
  await documentoAnalizado();
  const campana = laCampana();
  const ponerAlDia = campana && prepararCampana(campana);
  const titular = contarEnElTitulo();
  alContarSinLeer(({ unreadCount, lastId }) => {
    titular(unreadCount);
    anunciarNovedades(lastId).catch((error) => console.debug('[Avisos] Sin novedades:', error));
    if (lastId) ponerAlDia?.();
  });
  // Notices that came while nobody looked are counted, not shown: the push messages have done that.
  document.addEventListener('visibilitychange', olvidar);
  await sesionLista();
  registrarEnCalma(enTelefono() ? registerNativePush : suscribirSiQuiere).catch((error) =>
    console.warn('[Avisos] Sin mensajes push:', error),
  );
}

const publicado = {
  registerNativePush,
  subscribeToWebPush,
  fetchUnreadCount: recontarSinLeer,
  /** Shows a notice that is still as the server writes it. */
  showToast: async (aviso: Registro) => (await nombrarHijos([leerAvisoDeTutor(aviso)])).forEach(anunciar),
  togglePanel: () => laCampana()?.click(),
  markAsRead: (id: string | number) => marcarLeido(String(id)).then(recontarSinLeer),
  markAllAsRead: () => marcarTodosLeidos().then(recontarSinLeer),
};

/** Functions that the guardians' notices offer to other scripts of the page. */
export type GestorDeAvisos = typeof publicado;

export function arrancarGestor(): void {
  if (window.notificationsManager) return;
  window.notificationsManager = publicado;
  void arrancar();
}
