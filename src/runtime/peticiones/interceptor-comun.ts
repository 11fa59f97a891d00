import { MARCA_TELEFONO } from '../ajustes';
import { esEscritorio, isNativeHost } from '../direcciones/anfitrion';
import { direccionEnLaApp } from '../direcciones/origen';
import { CLAVE } from '../sesion/claves';
import { sesionLista } from '../sesion/hidratacion';
import { aprenderLaHora } from '../sesion/hora-de-la-escuela';
import { leerLocal } from '../sesion/local';
import { agregarCabecera, agregarIdentidad, comoBearer, vaAlServicio } from './cabeceras';
import { claveDeCambio } from './clave';
import { leerPeticion, type Peticion } from './peticion';
import { renovarTras } from './renovacion';

function completar({ direccion, opciones }: Peticion, enApp: boolean): Peticion {
  const headers = new Headers(opciones.headers);
  const alServicio = vaAlServicio(direccion);
  if (alServicio) agregarIdentidad(headers, direccion, leerLocal(CLAVE.institucion));
  agregarCabecera(headers, 'Idempotency-Key', claveDeCambio(direccion, opciones.method));
  if (enApp) agregarCabecera(headers, 'X-Client-Platform', esEscritorio() ? 'desktop' : MARCA_TELEFONO);
  if (direccion.includes('/api/')) agregarCabecera(headers, 'Accept', 'application/json');
  const credentials = opciones.credentials ?? (enApp && alServicio ? 'include' : undefined);
  return { direccion, opciones: { ...opciones, headers, credentials } };
}

const esRenovable = (direccion: string) => vaAlServicio(direccion) && !/\/(auth|login)/.test(direccion);

/** Waits for the renewal no longer than the request itself may take. The renewal goes on for later requests. */
const hastaElCorte = <Dato>(espera: Promise<Dato>, corte?: AbortSignal | null): Promise<Dato> =>
  Promise.race([
    espera,
    new Promise<never>((_, rendirse) => corte?.addEventListener('abort', () => rendirse(corte.reason))),
  ]);

/** Completes every request of the page. In an app it also sends it to the service and renews an expired session. */
export function instalarInterceptorComun(): void {
  const enviar = window.fetch.bind(window);
  window.fetch = async (entrada, opcionesPropias) => {
    await sesionLista();
    const enApp = isNativeHost();
    const pedida = await leerPeticion(entrada, opcionesPropias);
    const destino = enApp ? direccionEnLaApp(pedida.direccion) : pedida.direccion;
    const { direccion, opciones } = completar({ ...pedida, direccion: destino }, enApp);

    const enviada = performance.now();
    const [pedidaA, respuesta] = [Date.now(), await enviar(direccion, opciones)];
    if (direccion.includes('/api/') && vaAlServicio(direccion)) await aprenderLaHora(direccion, respuesta, pedidaA);
    const rechazada = respuesta.status === 401 || respuesta.status === 403;
    if (!rechazada || !enApp || !esRenovable(direccion)) return respuesta;

    const token = await hastaElCorte(renovarTras(enviada), opciones.signal);
    if (!token) return respuesta;
    const headers = new Headers(opciones.headers);
    headers.set('Authorization', comoBearer(token));
    return enviar(direccion, { ...opciones, headers });
  };
}
