import { html, render } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import { porId } from '../../runtime/elementos';
import { formatoDeMomento } from '../../runtime/formato/forma-propia';
import { icono } from '../../runtime/icono';
import { listaDe, type Registro, texto } from '../../runtime/registro';
import { CLAVE } from '../../runtime/sesion/claves';

const CABEN = 10;

interface Generado {
  nombre: string;
  filename: string;
  fecha: string;
}

const leerGenerado = (crudo: Registro): Generado => ({
  nombre: texto(crudo, 'nombre'),
  filename: texto(crudo, 'filename'),
  fecha: texto(crudo, 'fecha'),
});

function leerHistorial(): Generado[] {
  try {
    return listaDe(JSON.parse(localStorage.getItem(CLAVE.documentosHechos) ?? '[]'), leerGenerado);
  } catch (error) {
    console.warn('[Tesmor] Historial de documentos ilegible:', error);
    return [];
  }
}

const cuando = formatoDeMomento('d MMM yyyy, HH:mm');

const renglon = ({ nombre, filename, fecha }: Generado) => html`
  <li class="flex flex-wrap items-center gap-x-3 py-3">
    ${icono('description')}
    <span class="min-w-0 grow wrap-anywhere"><strong class="block">${nombre}</strong><span class="text-sm text-ink-2">${filename}</span></span>
    <time class="text-sm text-ink-2">${cuando(fecha)}</time>
  </li>`;

const NADA = {
  icon: icono('inbox'),
  title: 'Sin documentos recientes',
  description: 'Seleccione un documento del catálogo para comenzar',
};

/** Draws the documents that were made last in this browser. */
export function renderizarHistorial(historial = leerHistorial()): void {
  render(
    historial.length ? html`<ul class="divide-y divide-line">${historial.map(renglon)}</ul>` : vacio(NADA),
    porId('historial'),
  );
}

export function agregarHistorial(generado: Generado): void {
  const historial = [generado, ...leerHistorial()].slice(0, CABEN);
  try {
    localStorage.setItem(CLAVE.documentosHechos, JSON.stringify(historial));
  } catch (error) {
    console.warn('[Tesmor] Historial de documentos sin guardar:', error);
  }
  renderizarHistorial(historial);
}
