import { INSTITUCION_PREDETERMINADA, ORIGEN_CENTRAL } from '../../runtime/ajustes';
import { esAppDelTelefono, esEscritorio } from '../../runtime/direcciones/anfitrion';
import { type Cabeceras, comoBearer, unirCabeceras } from '../../runtime/peticiones/cabeceras';
import { barraDeEstado, pantallaDeInicio, sistemaDelTelefono } from '../../runtime/plataforma/telefono';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal, leerPrimera } from '../../runtime/sesion/local';
import { getCachedProfesor } from '../../runtime/sesion/profesor-actual';
import { hapticFeedback, playAudioBeep } from './senales';

const isNativeShell = () => esAppDelTelefono() || esEscritorio();

function sistemaDelNavegador(): string {
  const navegador = navigator.userAgent.toLowerCase();
  if (navegador.includes('android')) return 'android';
  return /iphone|ipad|ipod/.test(navegador) ? 'ios' : 'web';
}

const avisar = (error: unknown) => console.warn('[TesmorOffline] Marco de la app:', error);

async function initNativePlugins(): Promise<void> {
  setTimeout(() => pantallaDeInicio()?.hide({ fadeOutDuration: 300 }).catch(avisar), 350);
  try {
    await barraDeEstado()?.setStyle({ style: 'DARK' });
    await barraDeEstado()?.setBackgroundColor({ color: '#0F172A' });
  } catch (error) {
    avisar(error);
  }
}

const getTenantId = () => leerLocal(CLAVE.institucion) || INSTITUCION_PREDETERMINADA;

const getProfesorToken = () => leerPrimera(CLAVE.tokenProfesor, CLAVE.token, CLAVE.tokenAnterior) || null;

/** Gives the address to ask. Without the bridge only the apps need the service's own host in it. */
function resolveApiUrl(url: string): string {
  if (!url || /^https?:\/\//.test(url)) return url || '';
  if (window.TesmorBridge) return window.TesmorBridge.resolveApiUrl(url);
  if (!isNativeShell()) return url;
  const origen = window.getTesmorApiBaseUrl?.().replace(/\/$/, '') || ORIGEN_CENTRAL;
  return origen + (url.startsWith('/') ? url : `/${url}`);
}

function getAuthHeaders(customHeaders: Cabeceras = {}): Cabeceras {
  if (window.TesmorBridge) return window.TesmorBridge.getAuthHeaders(customHeaders);
  return unirCabeceras({ 'Content-Type': 'application/json' }, customHeaders, {
    Authorization: comoBearer(getProfesorToken() ?? ''),
    'X-Tenant-ID': getTenantId(),
  });
}

/** The device and the session around a teacher's page. */
export const Env = {
  isNativeShell,
  getPlatform: () => sistemaDelTelefono() ?? sistemaDelNavegador(),
  initNativePlugins,
  isOnline: () => navigator.onLine,
  getTenantId,
  getProfesorToken,
  resolveApiUrl,
  getAuthHeaders,
  getCachedProfesor,
  hapticFeedback,
  playAudioBeep,
};
