import { html, render } from 'lit-html';
import { leerAntesDeContestar } from '../../runtime/avisos/leer-antes';
import { icono } from '../../runtime/icono';

/** Asks the frame's own question. Escape and a click beside the panel press "Cancelar", as in every dialog. */
export function showConfirmDialog(mensaje: string): Promise<boolean> {
  return new Promise((resolver) => {
    const origen = document.activeElement;
    const capa = document.createElement('div');
    capa.className = 'tesmor-sidepanel-overlay';
    function responder(respuesta: boolean) {
      capa.remove();
      if (origen instanceof HTMLElement) origen.focus();
      resolver(respuesta);
    }
    render(
      html`
        <section class="tesmor-sidepanel-drawer is-question tesmor-confirm" role="alertdialog" aria-modal="true" tabindex="-1"
          aria-labelledby="confirm-title" aria-describedby="confirm-message">
          <header>
            <span class="tesmor-confirm-icon">${icono('warning')}</span>
            <div>
              <h2 id="confirm-title">Confirmación requerida</h2>
              <p class="text-sm text-ink-2">Verifica antes de continuar</p>
            </div>
          </header>
          <p id="confirm-message" class="body">${mensaje}</p>
          <footer>
            <button type="button" id="confirm-cancel" class="tesmor-btn" @click=${() => responder(false)}>Cancelar</button>
            <button type="button" id="confirm-ok" class="tesmor-btn is-primary" @click=${() => responder(true)}>Confirmar</button>
          </footer>
        </section>`,
      capa,
    );
    document.body.append(capa);
    const confirmar = capa.querySelector<HTMLElement>('#confirm-ok');
    leerAntesDeContestar(confirmar);
    confirmar?.focus();
  });
}
