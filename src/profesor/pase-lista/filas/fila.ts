import { html } from 'lit-html';
import { classMap } from 'lit-html/directives/class-map.js';
import type { Icono } from '../../../estilos/iconos';
import { icono } from '../../../runtime/icono';
import type { EstadoAsistencia } from '../../../runtime/tipos/asistencia';
import type { Alumno } from '../../comun/datos/alumnos';
import { estadoDe, sePuedeMarcar } from '../estado';
import { textoDeBusqueda } from './busqueda';
import { DISTINTIVOS } from './distintivos';
import { estaFuera } from './orden';

const MARCAS: [estado: EstadoAsistencia, clase: string, dibujo: Icono, palabra: string, ayuda: string][] = [
  ['PRESENTE', 'btn-presente', 'check', 'Presente', 'Presente'],
  ['AUSENTE', 'btn-ausente', 'close', 'Falta', 'Ausente / Falta'],
  ['RETARDO', 'btn-retardo', 'schedule', 'Retardo', 'Retardo'],
];

/** A student's row. `lugar`: his number if the list has none for him. `seVa`: the row is about to leave its place. */
export function fila(alumno: Alumno, lugar: number, seVa: boolean) {
  const { id, control, nombre } = alumno;
  const numero = alumno.numeroDeLista || lugar;
  const estado = estadoDe(alumno);
  const fuera = estaFuera(alumno);
  const requiere = sePuedeMarcar() ? '' : ' (Requiere activar clase o modo edición)';
  const clase = fuera ? 'en-pausa' : estado ? 'marcado' : 'sin-marcar';
  return html`
    <div class="alumno-row ${classMap({ [clase]: true, 'se-va': seVa })}" data-id=${id} data-nombre=${nombre}
      data-search=${textoDeBusqueda(alumno, numero)}>
      <span class="key">${numero}</span>
      <div class="alumno">
        <span class="alumno-nombre" title="Ver expediente 360°">${nombre}</span>
        <button type="button" class="abrir" title="Ver expediente 360°" aria-label="Ver expediente 360° de ${nombre}">360°</button>
        <div class="badges-presencia-container"><span class="id">${control || id}</span>${DISTINTIVOS.map((distintivo) => distintivo(alumno))}</div>
      </div>
      <div class="tesmor-marks asist-grid" role="group" aria-label=${nombre}>
        ${MARCAS.map(
          ([marca, suClase, dibujo, palabra, ayuda]) => html`
            <button type="button" class="asist-btn ${suClase} ${marca === estado ? 'active' : ''}" data-estado=${marca}
              aria-pressed=${marca === estado} title=${ayuda + requiere}>${icono(dibujo)}<span>${palabra}</span></button>`,
        )}
        <button type="button" class="asist-btn btn-banio ${fuera ? 'active' : ''}" data-accion="banio" aria-pressed=${fuera}
          title=${(fuera ? 'Marcar reingreso del aula' : 'Salida temporal al baño') + requiere}>${icono(fuera ? 'login' : 'logout')}</button>
        <label class="asist-btn tesmor-pick" tabindex="-1" title="Ajustes de ${nombre}">${icono('settings')}<select
          class="select-opciones-alumno" data-actua data-id=${id} data-nombre=${nombre} aria-label="Ajustes de ${nombre}"></select></label>
        <button type="button" class="asist-btn btn-bio-capture" data-id=${id} data-nombre=${nombre}
          title="Escanear huella biométrica (DigitalPersona)">${icono('fingerprint')}</button>
      </div>
    </div>`;
}
