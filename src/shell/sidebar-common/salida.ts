import { html, nothing, render } from 'lit-html';
import { icono } from '../../runtime/icono';
import { entradaDelEquipo } from '../../runtime/sesion/entrar-de-nuevo';
import { salirHacia } from '../sesion/salir';

function crearCajon(): HTMLElement {
  const cajon = document.createElement('div');
  cajon.id = 'custom-confirm-modal';
  cajon.className = 'tesmor-sidepanel-overlay hidden';
  document.body.append(cajon);
  return cajon;
}

/** Asks in a drawer that the page keeps. A question that comes before the last one is answered takes its place. */
export function showCustomConfirm(mensaje: string, onConfirm: () => void): void {
  const cajon = document.getElementById('custom-confirm-modal') ?? crearCajon();
  const cerrar = () => {
    cajon.classList.add('hidden');
    render(nothing, cajon);
  };
  const confirmar = () => {
    onConfirm();
    cerrar();
  };
  cajon.onclick = ({ target }) => {
    if (target === cajon) cerrar();
  };
  render(
    html`
      <section class="tesmor-sidepanel-drawer is-question tesmor-confirm" role="alertdialog" aria-modal="true" aria-labelledby="custom-confirm-message">
        <header><span class="tesmor-confirm-icon">${icono('warning')}</span><p id="custom-confirm-message">${mensaje}</p></header>
        <div class="body"></div>
        <footer>
          <button type="button" id="cancel-button" class="tesmor-btn" @click=${cerrar}>Cancelar</button>
          <button type="button" id="confirm-button" class="tesmor-btn is-primary" @click=${confirmar}>Confirmar</button>
        </footer>
      </section>`,
    cajon,
  );
  cajon.classList.remove('hidden');
}

export function initializeLogout(): void {
  document.getElementById('logout-button')?.addEventListener('click', (evento) => {
    evento.preventDefault();
    showCustomConfirm('¿Estás seguro de que deseas cerrar sesión?', () => void salirHacia(entradaDelEquipo()));
  });
}
