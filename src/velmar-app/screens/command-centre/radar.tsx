/*
 * Asks for the school's attendance figures and shows them once they have arrived. Query, result
 * and busy state all belong to the command centre.
 */
import { PLANTEL_DEL_RADAR } from '../../../runtime/ajustes';
import { Figures } from '../comun/figures';
import type { CommandCentre } from './use-command-centre';

const { nombre } = PLANTEL_DEL_RADAR;

/**
 * Both buttons make the same call and differ only in the flag, which is true for the one that also
 * schedules a follow-up block. Each is disabled while anything in the command centre is busy.
 */
export function Radar({ centre }: { centre: CommandCentre }) {
  const { radar, busy, askRadar } = centre;
  // Stays empty until there is an answer, so no figures are drawn before that; an answer full of
  // zeros is still shown.
  const figures = radar && [
    { caption: 'Alumnos activos', figure: radar.totalAlumnosActivos },
    { caption: 'Asistencias hoy', figure: radar.asistenciasHoy },
    { caption: 'Faltas hoy', figure: radar.faltasHoy },
    { caption: 'Retardos hoy', figure: radar.retardosHoy },
  ];
  return (
    <section class="tesmor-card space-y-3 p-4">
      <header>
        <h2 class="text-lg">Puente Ejecutivo Cross-App: Tesmor Escolar ({nombre})</h2>
        <p class="text-sm text-ink-2">
          Consulta de solo lectura en tiempo real sobre asistencia y operación del plantel
        </p>
      </header>
      <div class="flex flex-wrap gap-2">
        <button type="button" class="tesmor-btn" disabled={busy !== null} onClick={() => askRadar(false)}>
          {busy === 'radar' ? 'Consultando...' : `Consultar radar ${nombre}`}
        </button>
        <button type="button" class="tesmor-btn" disabled={busy !== null} onClick={() => askRadar(true)}>
          Agendar bloque de seguimiento
        </button>
      </div>
      {figures && <Figures of={figures} />}
    </section>
  );
}
