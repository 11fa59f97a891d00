import type { BrowserContext } from '@playwright/test';

/** Puts a `<font>` in the place of each text, also of those that come later, as browsers do that translate a page. */
function traducir() {
  const INTACTOS = 'script, style, textarea, font, [translate="no"]';
  const traducirTodo = () => {
    const textos = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT, ({ textContent, parentElement }) =>
      textContent?.trim() && !parentElement?.closest(INTACTOS) ? NodeFilter.FILTER_ACCEPT : NodeFilter.FILTER_REJECT,
    );
    const hallados: Text[] = [];
    while (textos.nextNode()) hallados.push(textos.currentNode as Text);
    for (const texto of hallados) {
      const traduccion = document.createElement('font');
      traduccion.append(document.createElement('font'));
      traduccion.firstElementChild?.append(texto.data);
      texto.replaceWith(traduccion);
    }
  };
  addEventListener('DOMContentLoaded', () => {
    traducirTodo();
    new MutationObserver(traducirTodo).observe(document, { childList: true, characterData: true, subtree: true });
  });
}

/** Has this browser translate all pages that it opens from now on. */
export const traducirSiempre = (context: BrowserContext) => context.addInitScript(traducir);
