import { html } from 'lit-html';
import type { StatusType } from './clasificar';

function tonoDe(statusType: StatusType, porcentaje: number): string {
  if (statusType === 'completed') return 'is-ok';
  if (statusType === 'inactive') return '';
  if (statusType === 'critical' || porcentaje < 60) return 'is-bad';
  return porcentaje >= 80 ? 'is-ok' : 'is-info';
}

/** A ring that is filled as far as the class has come. */
export function medidor(porcentaje: number, statusType: StatusType) {
  const lleno = Math.min(100, Math.max(0, porcentaje));
  return html`
    <p class="medidor ${tonoDe(statusType, lleno)}" style="--lleno:${lleno}"><strong>${lleno}%</strong><span>Asist.</span></p>`;
}
