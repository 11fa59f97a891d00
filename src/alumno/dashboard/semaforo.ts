// Shows the early warning as a light beside the greeting, with advice where it isn't green.
import { html, render } from 'lit-html';
import { porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import type { Tono } from '../../runtime/insignia';
import type { NivelDeRiesgo } from '../comun/datos/riesgo';
import { ASISTENCIA_MINIMA, type Tablero } from './estado';

const LUCES: Record<NivelDeRiesgo, [tono: Tono, texto: string, apoyo?: string]> = {
  urgente: [
    'bad',
    'Requiere atención',
    'Tu evaluación integral de permanencia requiere atención inmediata. Consulta técnicas de estudio y apóyate en tus tutores escolares.',
  ],
  preventivo: [
    'warn',
    'Oportunidad de mejora',
    'Estás en zona de oportunidad. Mantén tu asistencia constante para consolidar tu ciclo aprobatorio.',
  ],
  optimo: ['ok', 'Óptimo'],
};

/** Gives the light for the school's level, else for the attendance. It isn't green until the school has answered. */
export function luzDe({ nivel, asistencia }: Pick<Tablero, 'nivel' | 'asistencia'>): [Tono?, string?, string?] {
  if (nivel) return LUCES[nivel];
  if (asistencia === undefined) return [];
  if (asistencia >= 85) return nivel === null ? LUCES.optimo : [];
  return asistencia >= ASISTENCIA_MINIMA ? ['warn', 'Preventivo'] : ['bad', 'En riesgo (<80%)'];
}

export function mostrarSemaforo(tablero: Tablero): void {
  const [tono, texto = '—', apoyo] = luzDe(tablero);
  render(
    html`<span class="text-xs text-ink-2 narrow:sr-only">Diagnóstico EWS</span>
      <span class="tesmor-badge ${tono ? `is-${tono}` : ''}"><span class="tesmor-dot"></span>${texto}</span>`,
    porId('semaforo-container'),
  );
  const aviso = html`<div class="tesmor-notice is-${tono}" role="status">${icono('support_agent')}
    <p class="grow"><strong>Acción y apoyo recomendado</strong><br>${apoyo}</p></div>`;
  render(apoyo ? aviso : '', porId('apoyo-recomendado'));
}
