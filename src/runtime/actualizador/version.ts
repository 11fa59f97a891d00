// Which version of the Android app is installed, and whether the published one is newer.
import { INSTALADOR_PREDETERMINADO } from '../ajustes';
import { aplicacion, enTelefono, seguridadDePantalla, sistemaDelTelefono } from '../plataforma/telefono';

export interface VersionPublicada {
  success?: boolean;
  latestVersionCode?: number | string;
  latestVersionName?: string;
  downloadUrl?: string;
  fileName?: string;
  fileSize?: string;
  releaseNotes?: unknown;
}

/** The app as this script knows it. The start corrects name and code of the version. */
export const LA_APP = {
  version: '1.0.23',
  compilacion: 31,
  nombre: 'TESMOR Móvil',
  instalador: INSTALADOR_PREDETERMINADO,
  archivo: 'tesmor-v1.0.23.apk',
};

const CLAVE_DESCARGADA = 'tesmor_apk_downloaded_version';
const CLAVE_HORA_DE_DESCARGA = 'tesmor_apk_downloaded_at';
const MEDIA_HORA_MS = 30 * 60_000;

export const isNativeAndroidApp = (): boolean => enTelefono() && sistemaDelTelefono() === 'android';

export const getInstalledVersion = () => ({
  versionName: LA_APP.version,
  versionCode: LA_APP.compilacion,
  appName: LA_APP.nombre,
  isNative: isNativeAndroidApp(),
});

/** Takes the "v" from a version's name, which some have in front. */
export const limpiarVersion = (nombre: unknown): string =>
  String(nombre ?? '')
    .replace(/^v/i, '')
    .trim();

const aEntero = (valor: unknown): number => Number.parseInt(String(valor), 10) || 0;

function compararVersiones(a: string, b: string): number {
  const [partesA, partesB] = [a, b].map((nombre) => nombre.split('.').map(aEntero)) as [number[], number[]];
  const lugares = Array.from({ length: Math.max(partesA.length, partesB.length) }, (_, i) => i);
  return Math.sign(lugares.map((i) => (partesA[i] ?? 0) - (partesB[i] ?? 0)).find(Boolean) ?? 0);
}

/** Whether a version's installer was fetched a moment ago: then it is being installed, and not offered again. */
const seEstaInstalando = (nombre: string) =>
  limpiarVersion(localStorage.getItem(CLAVE_DESCARGADA)) === nombre &&
  Date.now() - Number(localStorage.getItem(CLAVE_HORA_DE_DESCARGA)) < MEDIA_HORA_MS;

export function anotarDescarga(nombre: string): void {
  try {
    localStorage.setItem(CLAVE_DESCARGADA, nombre);
    localStorage.setItem(CLAVE_HORA_DE_DESCARGA, String(Date.now()));
  } catch (error) {
    console.debug('[TesmorUpdater] No se guardó la descarga:', error);
  }
}

export function esMasNueva(publicada: VersionPublicada | null): boolean {
  if (!publicada?.success) return false;
  const nombre = limpiarVersion(publicada.latestVersionName);
  return (
    aEntero(publicada.latestVersionCode) > LA_APP.compilacion &&
    compararVersiones(limpiarVersion(LA_APP.version), nombre) < 0 &&
    !seEstaInstalando(nombre)
  );
}

/** Takes the version from one source. The build number only rises: another source may know a newer one. */
function tomarVersion(codigo: unknown, nombre: unknown): void {
  LA_APP.compilacion = Math.max(LA_APP.compilacion, aEntero(codigo));
  if (nombre) LA_APP.version = limpiarVersion(nombre);
}

async function leerVersionEmpacada() {
  const respuesta = await fetch('/version.json', { cache: 'no-store' });
  if (!respuesta.ok) return;
  const { versionCode, versionName } = await respuesta.json();
  tomarVersion(versionCode, versionName);
}

async function leerVersionDelTelefono() {
  const version = await seguridadDePantalla()?.getAppVersion?.();
  if (version && aEntero(version.versionCode) > 0) tomarVersion(version.versionCode, version.versionName);
}

async function leerVersionDeLaAplicacion() {
  const version = await aplicacion()?.getInfo?.();
  if (version && aEntero(version.build) > 0) tomarVersion(version.build, version.version);
}

/** Asks the packaged files first and the phone last, whose answer is the surest. */
export async function averiguarVersion(): Promise<void> {
  await leerVersionEmpacada().catch((error) => console.debug('[TesmorUpdater]', error));
  await leerVersionDelTelefono().catch((error) => console.warn('[AppUpdater]', error));
  await leerVersionDeLaAplicacion().catch((error) => console.warn('[AppUpdater]', error));
  const { version, compilacion } = LA_APP;
  console.info(`[TESMOR] Versión instalada en Android detectada: v${version} (Build ${compilacion})`);
}
