// The teacher's offline engine, as far as the roll call uses it. A page without it keeps nothing on the device.
import type { OfflineDB } from '../offline/almacen/offline-db';

interface Motor {
  DB: OfflineDB;
  Env: { isOnline(): boolean };
  Sync: {
    playAudioBeep(tipo?: 'success' | 'pause' | 'error'): void;
    hapticFeedback(tipo?: 'success' | 'warning' | 'light' | 'medium' | 'heavy'): void;
  };
  sincronizar(): Promise<void>;
  actualizarBadgesTabbar(): Promise<void>;
}

export const motor = () => (window as { TesmorOffline?: Motor }).TesmorOffline;

export const copias = () => motor()?.DB;

export const sinConexion = (): boolean => motor()?.Env.isOnline() === false;
