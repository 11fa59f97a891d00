import { esAppDelTelefono } from '../direcciones/anfitrion';
import { resolveApiUrl } from '../direcciones/resolver';
import { sesionLista } from '../sesion/hidratacion';
import { agregarIdentidad, institucionGuardada, vaAlServicio } from './cabeceras';
import { leerPeticion } from './peticion';

function enElTelefono(direccion: string): string {
  const propia = `${location.origin}/api/`;
  if (direccion.startsWith(propia)) return resolveApiUrl(direccion.slice(location.origin.length));
  return /^\/?api\//.test(direccion) ? resolveApiUrl(direccion) : direccion;
}

/** Completes the page's API requests where the bridge is on the page. Installs itself once. */
export function installFetchInterceptor(): void {
  if (window._tesmorBridgeFetchInstalled || !window.fetch) return;
  const enviar = window.fetch.bind(window);
  window.fetch = async (entrada, opcionesPropias) => {
    await sesionLista();
    const { direccion: pedida, opciones } = await leerPeticion(entrada, opcionesPropias);
    const direccion = esAppDelTelefono() ? enElTelefono(pedida) : pedida;
    if (!direccion.includes('/api/') || !vaAlServicio(direccion)) return enviar(direccion, opciones);
    const headers = new Headers(opciones.headers);
    agregarIdentidad(headers, direccion, institucionGuardada());
    return enviar(direccion, { ...opciones, headers });
  };
  window._tesmorBridgeFetchInstalled = true;
}
