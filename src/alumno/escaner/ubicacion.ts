import { seguridadDePantalla } from '../../runtime/plataforma/telefono';

export interface Ubicacion {
  latitud: number;
  longitud: number;
  /** Metres. */
  precisionGPS: number;
}

const PLAZO_MS = 3000;

async function delTelefono(): Promise<Ubicacion | undefined> {
  const { success, latitude, longitude, accuracy } = (await seguridadDePantalla()?.getCurrentPosition?.()) ?? {};
  return success && latitude && longitude
    ? { latitud: latitude, longitud: longitude, precisionGPS: accuracy ?? 10 }
    : undefined;
}

const delNavegador = () =>
  new Promise<Ubicacion | undefined>((listo, fallar) => {
    setTimeout(listo, PLAZO_MS);
    navigator.geolocation.getCurrentPosition(
      ({ coords: { latitude, longitude, accuracy } }) =>
        listo({ latitud: latitude, longitud: longitude, precisionGPS: accuracy }),
      fallar,
      { enableHighAccuracy: false, timeout: 2500, maximumAge: 120_000 },
    );
  });

/** Gives the phone's position, if it can be had in a moment. Never fails. */
export async function obtenerUbicacion(): Promise<Ubicacion | undefined> {
  try {
    if (seguridadDePantalla()?.getCurrentPosition) return await delTelefono();
    return navigator.geolocation ? await delNavegador() : undefined;
  } catch (error) {
    console.warn('[Escáner] Sin ubicación:', error);
    return undefined;
  }
}
