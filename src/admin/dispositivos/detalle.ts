import { html, render } from 'lit-html';
import { dato } from '../../runtime/dato';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import type { DispositivoPush } from '../comun/datos/dispositivos';
import { escribirFecha } from './actividad';
import { estadoDe, iconoDe, tipoDe } from './nombres';

const contenido = (uno: DispositivoPush) => html`
  <div class="flex items-center gap-3 pb-4 [--icono:32px]">
    ${icono(iconoDe(uno))}
    <div>
      <h3 class="text-lg wrap-anywhere">${uno.modelo || 'Dispositivo'}</h3>
      <p class="text-sm text-ink-2">${[uno.plataforma.toUpperCase(), uno.version && `v${uno.version}`].filter(Boolean).join(' • ')}</p>
    </div>
  </div>
  <dl class="grid grid-cols-2 gap-4">
    ${dato('Usuario', uno.usuario || '—', 'col-span-2')}
    ${dato('Tipo', tipoDe(uno) || '—')}
    ${dato('ID Usuario', uno.idUsuario || '—')}
    ${dato('Estado', estadoDe(uno.estado))}
    ${uno.motivoBloqueo ? dato('Motivo de Bloqueo', uno.motivoBloqueo, 'text-bad-ink') : ''}
    ${dato('Registrado', escribirFecha(uno.registrado))}
    ${dato('Última Actividad', escribirFecha(uno.ultimaActividad))}
    ${dato('Push Token', uno.token || '—', 'col-span-2')}
  </dl>`;

export function verDetalle(dispositivo: DispositivoPush): void {
  render(contenido(dispositivo), porId('detalle-datos'));
  prepararPanel('detalle').abrir();
}
