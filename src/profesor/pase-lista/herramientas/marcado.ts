import type { Icono } from '../../../estilos/iconos';
import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { panelLateral } from '../../../pages/panel';

const herramienta = (id: string, dibujo: Icono, texto: string) => html`
<button type="button" id="${id}" class="tesmor-btn justify-start! py-2 leading-tight text-start">${icono(dibujo)}${texto}</button>`;

/** The button of a receiver for students' phones. Its dot tells whether it listens. */
const receptor = (id: string, dibujo: Icono, texto: string, luces: [pulso: string, punto: string]) => html`
<button type="button" id="${id}" class="receptor tesmor-btn justify-start!" aria-pressed="false">${icono(dibujo)}<span class="grow text-start">${texto}</span><span class="relative"><span id="${luces[0]}" class="tesmor-dot absolute inset-0 hidden animate-ping"></span><span id="${luces[1]}" class="tesmor-dot block"></span></span></button>`;

const ajuste = (nombre: string, titulo: string, ayuda: string) => html`
<button type="button" id="btn-ajustes-${nombre}" class="flex min-h-(--tap) w-full items-center gap-3 py-2 text-start"><span class="flex-1"><b class="block text-sm">${titulo}</b><span class="text-sm text-ink-2">${ayuda}</span></span><span id="badge-estado-${nombre}" class="tesmor-badge"></span></button>`;

const casilla = (id: string, titulo: string, ayuda: string, atributos = '') => html`
<label class="flex min-h-(--tap) items-center gap-3 py-2"><span class="flex-1"><b class="block text-sm">${titulo}</b><span class="text-sm text-ink-2">${ayuda}</span></span><input type="checkbox" id="${id}" class="tesmor-check"${{ markup: atributos }}></label>`;

export const herramientas = panelLateral({
  id: 'modal-ajustes-pase-lista',
  titulo: 'Ajustes y herramientas',
  idCierre: 'btn-cerrar-modal-ajustes',
  atiendeLaPantalla: true,
  contenido: html`
<h3 class="mb-2">Tomar lista</h3>
<div class="grid grid-cols-[repeat(auto-fit,minmax(9rem,1fr))] gap-2">
${herramienta('btn-escanear-qr', 'qr_code_scanner', 'Escanear credenciales')}
${herramienta('btn-proyectar-qr-ajustes', 'qr_code_2', 'Proyectar QR')}
${herramienta('btn-pase-voz', 'mic', 'Pase por voz')}
${herramienta('btn-copiloto-ia', 'wand_stars', 'Resumen del grupo')}
${receptor('btn-radar-ble', 'bluetooth', 'Radar BLE', ['radar-ble-ping', 'radar-ble-dot'])}
${receptor('btn-receptor-nfc', 'nfc', 'Receptor NFC', ['nfc-pulse-ping', 'nfc-dot'])}
${herramienta('btn-smart-delta', 'fact_check', 'Cotejar con torniquetes')}
${herramienta('btn-todos-ausentes', 'close', 'Todos ausentes')}
<button type="button" id="btn-ver-radar-evasion" class="tesmor-btn hidden justify-start! py-2 leading-tight text-start">${icono('warning')}<span class="grow">Radar de evasión</span><span id="radar-evasion-count" class="tesmor-badge is-warn">0</span></button>
</div>
<h3 class="mb-2 mt-6">Llevarse la lista</h3>
<div class="grid grid-cols-[repeat(auto-fit,minmax(9rem,1fr))] gap-2">
${herramienta('btn-export-excel', 'table', 'Descargar Excel')}
${herramienta('btn-export-pdf', 'print', 'Imprimir acta')}
</div>
<h3 class="mt-6">Ajustes</h3>
<div class="divide-y divide-line">
${casilla('toggle-notificar-faltas', 'Avisar a los tutores', 'Empieza apagado: no se enteran de las faltas. Encendido, al terminar la clase llegan a su buzón las que hayas guardado con conexión.')}
${casilla('autoguardado', 'Guardado automático', 'Siempre activo: nada de lo que marcas se pierde.', ' checked disabled')}
${casilla('btn-modo', 'Filas compactas', 'Caben más alumnos en la pantalla.')}
${ajuste('ble-radar', 'Radar BLE automático', 'Empieza con la clase y reconoce los teléfonos de los alumnos.')}
${ajuste('ble-bano', 'Salidas por Bluetooth', 'Da un pase de salida a quien se aleja del aula.')}
${ajuste('nfc', 'Receptor NFC automático', 'Empieza con la clase y lee los teléfonos que se le acercan.')}
</div>`,
  pie: html`<button type="button" id="btn-cerrar-modal-ajustes-footer" class="tesmor-btn" data-close-modal>Cerrar</button>`,
});
