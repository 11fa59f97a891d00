import { leerDireccion } from '../direcciones/leer';
import { navegadorDelSistema, seguridadDePantalla } from '../plataforma/telefono';
import { LA_APP } from './version';

type Medio = (direccion: string, archivo: string) => Promise<boolean> | boolean;

function seguirEnlace(direccion: string, archivo: string): boolean {
  const enlace = document.createElement('a');
  enlace.href = direccion;
  enlace.download = archivo;
  enlace.target = '_blank';
  enlace.rel = 'noopener noreferrer';
  document.body.append(enlace);
  enlace.click();
  setTimeout(() => enlace.remove(), 400);
  return true;
}

/** Ways to hand an address to the phone's downloads, the surest first. Each tells whether it worked. */
const MEDIOS: Medio[] = [
  async (url) => (await seguridadDePantalla()?.openExternalUrl?.({ url }))?.opened === true,
  async (url) => {
    const navegador = navegadorDelSistema();
    await navegador?.open({ url });
    return navegador !== undefined;
  },
  (direccion) => window.open(direccion, '_system') !== null,
  (direccion) => {
    window.location.assign(direccion);
    return true;
  },
  seguirEnlace,
];

const esDireccionWeb = (direccion: string): boolean => /^https?:$/.test(leerDireccion(direccion)?.protocol ?? '');

export async function triggerDirectDownload(url?: string, fileName?: string): Promise<boolean> {
  const direccion = url || LA_APP.instalador;
  console.info('[Updater] Descarga de', direccion);
  if (!esDireccionWeb(direccion)) {
    console.error('[Updater] No es una dirección de descarga:', direccion);
    return false;
  }
  for (const abrir of MEDIOS) {
    try {
      if (await abrir(direccion, fileName || LA_APP.archivo)) return true;
    } catch (error) {
      console.warn('[Updater]', error);
    }
  }
  console.error('[Updater] No se pudo iniciar la descarga');
  return false;
}
