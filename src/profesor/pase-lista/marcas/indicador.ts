import { html, render } from 'lit-html';
import type { Icono } from '../../../estilos/iconos';
import { escribir, mostrar, porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { hayMarcasSinGuardar } from '../estado';

const A_LA_VISTA_MS = 2200;
const AL_IRSE_MS = 500;

const ASPECTOS: Record<'guardando' | 'exito' | 'error', [tono: string, dibujo: Icono]> = {
  guardando: ['is-info', 'sync'],
  exito: ['is-ok', 'check'],
  error: ['is-warn', 'warning'],
};

let siguiente: ReturnType<typeof setTimeout> | undefined;

/** Shows the save button while marks are unsaved. */
export const mostrarBotonGuardar = (): void => mostrar(hayMarcasSinGuardar(), 'fab-guardar');

/** Shows how saving goes. A success disappears by itself, a failure with the next save. */
export function mostrarGuardado(tipo: keyof typeof ASPECTOS, texto: string): void {
  clearTimeout(siguiente);
  const indicador = porId('indicador-guardado-silencioso');
  const [tono, dibujo] = ASPECTOS[tipo];
  indicador.className = `tesmor-badge ${tono}`;
  render(html`${icono(dibujo)}${texto}`, indicador);
  const guardando = tipo === 'guardando';
  porId('fab-guardar', HTMLButtonElement).disabled = guardando;
  escribir('fab-text', guardando ? 'Guardando...' : 'Guardar cambios');
  if (tipo !== 'exito') return;
  siguiente = setTimeout(() => {
    indicador.classList.add('se-va');
    siguiente = setTimeout(() => {
      indicador.className = 'tesmor-badge hidden';
    }, AL_IRSE_MS);
  }, A_LA_VISTA_MS);
}
