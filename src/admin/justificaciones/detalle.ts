import { html, render } from 'lit-html';
import { dato } from '../../runtime/dato';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { dosLineas } from '../../runtime/dos-lineas';
import { botonPorId, mostrar, porId } from '../../runtime/elementos';
import { escribirDia } from '../../runtime/formato/fecha';
import type { Justificacion } from '../comun/datos/justificaciones';
import { enlaceAlComprobante } from './comprobante';
import { aprobar, rechazar } from './dictamen';
import { escribirDias } from './fechas';
import { insigniaDeEstado, PENDIENTE } from './insignia';

const TONOS: Record<string, string> = {
  Aprobada: 'bg-ok-soft text-ok-ink',
  Rechazada: 'bg-bad-soft text-bad-ink',
};

const ENTERO = 'col-span-2';

const paso = (que: string, quien: string) => html`<p>${que}<br />${quien}</p>`;

function historia(una: Justificacion) {
  const { estado, registrada, registradaPor, aprobada, aprobadaPor, rechazadaPor, motivoRechazo } = una;
  return html`
    <footer class="grid grid-cols-2 gap-4 border-t border-line pt-4 text-sm text-ink-2 wrap-anywhere">
      ${paso(`Registrado: ${escribirDia(registrada)}`, `Por: ${registradaPor}`)}
      ${estado === 'Aprobada' ? paso(`Aprobado: ${escribirDia(aprobada)}`, `Por: ${aprobadaPor}`) : ''}
      ${estado === 'Rechazada' ? html`<div class="text-bad-ink">${paso(`Rechazado por: ${rechazadaPor}`, motivoRechazo)}</div>` : ''}
    </footer>`;
}

const contenido = (una: Justificacion) => html`
  <div class="grid gap-5">
    <dl class="grid grid-cols-2 gap-4">
      ${dato('Alumno', dosLineas(una.alumno, una.control))}${dato('Estado', insigniaDeEstado(una.estado))}
      ${dato('Fecha(s)', escribirDias(una))}${dato('Tipo', una.tipo)}
      ${dato('Motivo', una.motivo, ENTERO)}
      ${una.documento ? dato('Documento', enlaceAlComprobante(una, 'Ver documento adjunto'), ENTERO) : ''}
    </dl>
    ${historia(una)}
  </div>`;

let abierta: Justificacion | undefined;

/** Shows all that is known about a justification, and decides it while it is pending. */
export function verDetalle(una: Justificacion): void {
  abierta = una;
  render(contenido(una), porId('detalle-datos'));
  const cabeza = porId('detalle').querySelector('header');
  if (cabeza) cabeza.className = TONOS[una.estado] ?? 'bg-warn-soft text-warn-ink';
  mostrar(una.estado === PENDIENTE, 'rechazar', 'aprobar');
  prepararPanel('detalle').abrir();
}

export function prepararDetalle(): void {
  botonPorId('aprobar').addEventListener('click', () => abierta && aprobar(abierta));
  botonPorId('rechazar').addEventListener('click', () => abierta && rechazar(abierta));
}
