import type { AlumnoPresente, ClasePresente } from '../comun/baliza';
import type { EstadoClase } from '../comun/datos/clase';

export type Modo = 'ble' | 'nfc';

export interface SucesosDePresencia {
  statusChange: {
    mode: Modo;
    status: 'broadcasting' | 'ready' | 'stopped' | 'timeout';
    beaconName?: string;
    clase?: ClasePresente;
    student?: AlumnoPresente;
    biometricVerified?: true;
    message?: string;
  };
  confirmed: {
    mode: Modo | 'HARDWARE';
    estado?: string | null;
    hora?: string | null;
    metodo: string;
    ultimoMovimiento?: string | null;
    retrasoMinutos?: number;
    observaciones?: string | null;
    sesionDocente?: unknown;
    clase?: ClasePresente;
  };
  error: { type: 'DEVICE_UNAUTHORIZED' | 'BIOMETRIC_REJECTED' | 'RADIO_UNAVAILABLE'; message: string };
  sesionDocenteChange: { sesionDocente: EstadoClase['sesionDocente']; clase?: ClasePresente };
}

type Oyentes = { [S in keyof SucesosDePresencia]: ((datos: SucesosDePresencia[S]) => unknown)[] };

export const sinOyentes = (): Oyentes => ({ statusChange: [], confirmed: [], error: [], sesionDocenteChange: [] });
