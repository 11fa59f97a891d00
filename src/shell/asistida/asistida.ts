import { html, render } from 'lit-html';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { icono } from '../../runtime/icono';
import type { SesionAsistida } from '../../runtime/sesion/asistencia';
import { restaurarSesionPropia, terminarEnServidor } from '../../runtime/sesion/sesion-propia';

const BANDA = 'banner-sesion-asistida';

function irAConfiguracion(): void {
  const abridor: Window | null = window.opener;
  if (abridor && !abridor.closed) window.close();
  else location.href = '/admin/configuracion-sistema.html';
}

async function volver(boton: HTMLButtonElement): Promise<void> {
  const texto = boton.textContent;
  boton.disabled = true;
  boton.textContent = 'Restaurando sesión...';
  if (await terminarEnServidor()) {
    restaurarSesionPropia();
    irAConfiguracion();
    return;
  }
  boton.disabled = false;
  boton.textContent = texto;
  mostrarNotificacion('El servidor no respondió. La sesión asistida sigue abierta: intenta de nuevo.', 'error');
}

const contenido = ({ nombre, rol }: SesionAsistida) => html`
  ${icono('info')}
  <p>Modo de asistencia: navegando como <strong>${nombre}</strong> <span>(${rol})</span></p>
  <button
    type="button"
    id="btn-volver-admin-general"
    class="tesmor-btn"
    title="Restaurar sesión de administrador general"
    @click=${(evento: MouseEvent) => volver(evento.currentTarget as HTMLButtonElement)}
  >Volver a administrador general</button>`;

function ponerBanda(): HTMLElement {
  const banda = document.createElement('aside');
  banda.id = BANDA;
  banda.ariaLabel = 'Sesión asistida';
  document.body.prepend(banda);
  document.body.classList.add('con-asistida');
  // A long name or large text takes more lines.
  new ResizeObserver(() => document.body.style.setProperty('--asistida-h', `${banda.offsetHeight}px`)).observe(banda);
  return banda;
}

export const renderizarBannerAsistencia = (asistida: SesionAsistida) =>
  render(contenido(asistida), document.getElementById(BANDA) ?? ponerBanda());

/** Takes the band away: the help was ended in another tab. */
export function quitarBannerAsistencia(): void {
  document.getElementById(BANDA)?.remove();
  document.body.classList.remove('con-asistida');
}
