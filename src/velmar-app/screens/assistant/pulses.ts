// Receives what the assistant says without being asked.
import { useEffect, useRef } from 'preact/hooks';
import { escucharEventos } from '../../../runtime/eventos';
import { readStoredToken } from '../../data/token';

export interface Pulse {
  titulo?: string;
  mensaje: string;
}

export function usePulses(onPulse: (pulse: Pulse) => void): void {
  const latest = useRef(onPulse);
  latest.current = onPulse;
  const token = readStoredToken() ?? undefined; // changes after an expired session
  useEffect(
    () =>
      escucharEventos(
        {
          quellin_proactive_pulse: ({ titulo, mensaje } = {}) => {
            if (mensaje) latest.current({ titulo, mensaje });
          },
        },
        { token, tambienEnApps: true },
      ),
    [token],
  );
}
