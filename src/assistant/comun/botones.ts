/** The top panel's buttons look pressed while an assistant's drawer is open. */
export function marcarBotones(abierto: boolean): void {
  for (const uno of document.querySelectorAll('#header-chat-btn, .tesmor-hero-chat-btn'))
    uno.classList.toggle('active', abierto);
}
