// Shows whether the school's notices can reach this device, and turns them on.
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { conEspera } from '../../runtime/controles';
import { botonPorId, campoPorId, escribir, mostrar, porId } from '../../runtime/elementos';
import { enTelefono, push } from '../../runtime/plataforma/telefono';
import { tienePermiso } from '../../runtime/push/permiso';

interface Estado {
  texto: string;
  tono: 'is-ok' | 'is-bad' | 'is-warn' | '';
  /** True while the guardian has yet to allow or refuse them. */
  porActivar?: boolean;
}

const EN_TELEFONO: Record<string, Estado> = {
  granted: { texto: 'Notificaciones nativas activadas en este dispositivo.', tono: 'is-ok' },
  denied: {
    texto: 'Notificaciones bloqueadas en el dispositivo. Habilítalas en los Ajustes del sistema.',
    tono: 'is-bad',
  },
};
const SIN_ACTIVAR_EN_TELEFONO: Estado = {
  texto: 'Las notificaciones móviles aún no están activadas.',
  tono: '',
  porActivar: true,
};

const EN_NAVEGADOR: Record<NotificationPermission, Estado> = {
  granted: { texto: 'Notificaciones activadas correctamente.', tono: 'is-ok' },
  denied: {
    texto: 'Notificaciones bloqueadas. Por favor, habilítelas en la configuración del sitio.',
    tono: 'is-bad',
  },
  default: { texto: 'Las notificaciones aún no están activadas.', tono: '', porActivar: true },
};

const NO_COMPATIBLE = 'Las notificaciones no son compatibles con este navegador.';
/** iPhones let a page notify once it is on the home screen. */
const DESDE_INICIO = `${NO_COMPATIBLE} En iPhone: Compartir, «Agregar a inicio», y ábrela desde ahí.`;

const telefono = () => (enTelefono() ? push() : undefined);

async function estadoActual(): Promise<Estado> {
  try {
    const permiso = await telefono()?.checkPermissions();
    if (permiso) return EN_TELEFONO[permiso.receive] ?? SIN_ACTIVAR_EN_TELEFONO;
  } catch (error) {
    console.warn('[Preferencias] El teléfono no dice si admite avisos:', error);
  }
  return 'Notification' in window
    ? EN_NAVEGADOR[Notification.permission]
    : { texto: navigator.standalone === false ? DESDE_INICIO : NO_COMPATIBLE, tono: 'is-warn' };
}

async function mostrarEstado(): Promise<void> {
  const { texto, tono, porActivar = false } = await estadoActual();
  escribir('permission-text', texto);
  porId('push-permission-status').className = `tesmor-notice mt-3 ${tono}`;
  mostrar(porActivar, 'enable-push-btn');
}

async function activarTelefono(): Promise<void> {
  const permiso = await telefono()?.requestPermissions();
  if (permiso?.receive !== 'granted') {
    mostrarNotificacion('No se otorgaron permisos de notificación en el dispositivo.', 'error');
    return;
  }
  if (!(await window.notificationsManager?.registerNativePush())) throw new Error('El plantel no registró el teléfono');
  mostrarNotificacion('¡Notificaciones nativas activadas con éxito!', 'success');
}

async function activarNavegador(): Promise<void> {
  if (!(await tienePermiso())) return;
  if (!(await window.notificationsManager?.subscribeToWebPush())) throw new Error('El navegador no quedó suscrito');
  mostrarNotificacion('Notificaciones activadas con éxito.', 'success');
}

const activar = () =>
  conEspera(botonPorId('enable-push-btn'), 'Activando...', async () => {
    try {
      await (telefono() ? activarTelefono() : activarNavegador());
      await mostrarEstado();
    } catch (error) {
      console.warn('[Preferencias] Sin mensajes push:', error);
      mostrarNotificacion('Error al activar notificaciones push.', 'error');
    }
  });

export function prepararPush(): void {
  void mostrarEstado();
  // The page asks for permission by itself; the guardian may answer that, or go to the phone's settings.
  addEventListener('focus', mostrarEstado);
  navigator.permissions
    ?.query({ name: 'notifications' })
    .then((permiso) => permiso.addEventListener('change', mostrarEstado))
    .catch((error) => console.debug('[Preferencias] El navegador no avisa de sus permisos:', error));
  botonPorId('enable-push-btn').addEventListener('click', activar);
  const recibir = campoPorId('webPushActivo');
  recibir.addEventListener('change', () => {
    if (recibir.checked && 'Notification' in window && Notification.permission === 'default') void activar();
  });
}
