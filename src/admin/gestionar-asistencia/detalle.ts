import { html, nothing, render } from 'lit-html';
import { dato } from '../../runtime/dato';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { porId } from '../../runtime/elementos';
import { formatearFechaCorta } from '../../runtime/formato/fecha';
import { formatearHora } from '../../runtime/formato/hora';
import { insignia } from '../../runtime/insignia';
import type { DiaDeAlumno } from '../comun/datos/asistencia-diaria';
import { leerEstado, leerMetodo } from './vocabulario';

/** "7:05 AM" */
export const enDoceHoras = (hora: string) => (hora ? formatearHora(hora, { hour12: true }) : '--');

const renglon = (nombre: string, contenido: unknown, clase = '') => dato(nombre, contenido, `py-2 ${clase}`);

const minutos = (cuantos: number, clase: string) =>
  cuantos > 0 ? html`<span class=${clase}>${cuantos}</span>` : cuantos;

export function verDetalle(dia: DiaDeAlumno): void {
  const { estado, id } = dia;
  const datos = html`
    <dl class="grid grid-cols-2 gap-x-4">
      ${renglon('Nombre completo', dia.nombre || 'N/A', 'col-span-2')}
      ${renglon('Matrícula', html`<span class="num">${dia.control || 'N/A'}</span>`, 'col-span-2')}
      ${renglon('Fecha de asistencia', formatearFechaCorta(dia.fecha), 'col-span-2')}
      ${renglon('Hora de entrada', enDoceHoras(dia.entrada))}
      ${renglon('Hora de salida', enDoceHoras(dia.salida))}
      ${renglon('Retrasos (min)', minutos(dia.retrasos, 'text-warn-ink'))}
      ${renglon('Adelantos (min)', minutos(dia.adelantos, 'text-ok-ink'))}
      ${renglon('Horas de estudio', `${dia.horas.toFixed(2)} hrs`, 'col-span-2')}
      ${renglon('Estado de asistencia', insignia(estado.trim() || 'N/A', leerEstado(estado).fondo), 'col-span-2')}
      ${renglon('Método de verificación', leerMetodo(dia.metodo).detalle, 'col-span-2')}
      ${id ? renglon('ID de registro', id, 'col-span-2') : nothing}
    </dl>`;
  render(datos, porId('detalle-datos'));
  prepararPanel('detalle').abrir();
}
