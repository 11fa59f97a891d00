import { html } from 'lit-html';
import type { Icono } from '../../../../estilos/iconos';
import { icono } from '../../../../runtime/icono';
import type { MetodoCaptura } from '../../../../runtime/tipos/asistencia';
import type { Alumno } from '../../../comun/datos/alumnos';
import { state } from '../../estado';

const LECTORES: Record<MetodoCaptura, [clase: string, texto: string, dibujo: Icono]> = {
  BLE_PROXIMITY: ['ble', 'BLE', 'bluetooth'],
  NFC_CONTACT: ['nfc', 'NFC', 'mobile'],
};

/** Badges of a student's row: by which receiver he was recognised, or turned away. */
export const insigniasDeCaptura = ({ id }: Alumno) =>
  Object.entries(state.reconocidos[id] ?? {}).map(([metodo, entro]) => {
    const [clase, texto, dibujo] = LECTORES[metodo as MetodoCaptura];
    return entro
      ? html`<span class="tesmor-badge is-info ${clase}-detected-badge">${icono(dibujo)}${texto}</span>`
      : html`<span class="tesmor-badge is-warn ${clase}-alert-badge">${icono('warning')}${texto} sin torniquete</span>`;
  });
