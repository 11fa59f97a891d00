import { documentoAnalizado, trasLaPantalla } from '../../runtime/inicio/documento';
import { OfflineDB } from './almacen/offline-db';
import { actualizarInsignias, injectBottomTabBar } from './barra/pestanas';
import { actualizarPildora, ponerPildora } from './barra/pildora';
import { QRDecoder } from './credencial';
import type { OpcionesDelPaquete, ResultadoDelPaquete } from './descargas/paquete-semanal';
import type { AlAvanzar } from './descargas/progreso';
import { Env } from './entorno';
import { entreEnvios, SyncManager } from './envio/sync-manager';
import { hapticFeedback, playAudioBeep } from './senales';

const PRIMER_ENVIO_MS = 1800;
const PRIMER_PAQUETE_MS = 2500;
const PAQUETE_AL_VOLVER_MS = 1000;

/** Builds the offline engine of a teacher's page, opens its database, and starts the rest after the screen. */
export function crearMotor() {
  const DB = new OfflineDB();
  const actualizarBadgesTabbar = async () => {
    await Promise.all([actualizarInsignias(DB), Sync.isSyncing || actualizarPildora(DB)]);
  };
  const Sync = new SyncManager(DB, actualizarBadgesTabbar);

  const motor = {
    Env,
    DB,
    QRDecoder,
    Sync,
    playAudioBeep,
    hapticFeedback,
    descargarCacheModoOffline: async (onProgress?: AlAvanzar) =>
      (await import('./dialogos')).descargarCacheModoOffline(DB, onProgress),
    /** Downloads the teacher's week. Never fails: the result says why it didn't come. */
    async autoDescargarPaqueteSemanal(opciones?: OpcionesDelPaquete): Promise<ResultadoDelPaquete> {
      if (!navigator.onLine) return { success: false, reason: 'offline' };
      const modulo = await import('./descargas/paquete-semanal').catch(() => undefined);
      return (
        (await modulo?.autoDescargarPaqueteSemanal(DB, actualizarBadgesTabbar, opciones)) ?? {
          success: false,
          reason: 'offline',
        }
      );
    },
    actualizarBadgesTabbar,
    injectBottomTabBar: () => injectBottomTabBar(DB),
    sincronizar: () => Sync.sincronizarTodo(),
    entreEnvios,
  };
  void documentoAnalizado()
    .then(trasLaPantalla)
    .then(() => iniciar(motor));
  return motor;
}

export type TesmorOffline = ReturnType<typeof crearMotor>;

/** Starts what every teacher's page has from the engine: bars, sending, and the week's download. */
function iniciar({ DB, Sync, injectBottomTabBar, autoDescargarPaqueteSemanal }: TesmorOffline): void {
  if (Env.isNativeShell()) document.body.classList.add('is-native-shell');
  void Env.initNativePlugins();
  ponerPildora(DB, Sync);
  injectBottomTabBar();
  if (navigator.onLine) {
    setTimeout(() => void Sync.sincronizarTodo(), PRIMER_ENVIO_MS);
    setTimeout(() => void autoDescargarPaqueteSemanal({ silencioso: true }), PRIMER_PAQUETE_MS);
  }
  window.addEventListener('online', () =>
    setTimeout(() => void autoDescargarPaqueteSemanal({ forzar: true, silencioso: true }), PAQUETE_AL_VOLVER_MS),
  );
}
