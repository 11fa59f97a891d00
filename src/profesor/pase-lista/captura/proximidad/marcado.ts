import type { Icono } from '../../../../estilos/iconos';
import { html } from '../../../../pages/html';
import { icono } from '../../../../pages/icono';

interface Receptor {
  panel: string;
  dibujo: Icono;
  titulo: string;
  contador: string;
  feed: string;
  detener: string;
}

const panelDeReceptor = ({ panel, dibujo, titulo, contador, feed, detener }: Receptor) => html`
<section id="${panel}" class="tesmor-notice hidden" aria-label="${titulo}">${icono(dibujo)}<strong id="${contador}"></strong><div id="${feed}" class="hilo"></div><button type="button" id="${detener}" class="tesmor-btn">Detener</button></section>`;

/** The panels of radar and NFC receiver, which show while they listen. */
export const receptores = html`
${panelDeReceptor({ panel: 'panel-radar-ble', dibujo: 'bluetooth', titulo: 'Radar BLE', contador: 'radar-ble-counter-badge', feed: 'radar-ble-live-feed', detener: 'btn-detener-radar-ble' })}
${panelDeReceptor({ panel: 'panel-receptor-nfc', dibujo: 'nfc', titulo: 'Receptor NFC', contador: 'nfc-counter-badge', feed: 'nfc-live-feed', detener: 'btn-detener-receptor-nfc' })}`;
