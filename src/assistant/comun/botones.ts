const botones = () => document.querySelectorAll('#header-chat-btn, .tesmor-hero-chat-btn');

/** Has the top panel's buttons look pressed while an assistant's drawer is open. */
export function marcarBotones(abierto: boolean): void {
  for (const uno of botones()) uno.classList.toggle('active', abierto);
}

/** Has the buttons tell that the assistant has something to say, where its drawer doesn't open by itself. */
export function avisarEnBotones(hayAlgo: boolean): void {
  for (const uno of botones()) {
    uno.classList.toggle('is-aviso', hayAlgo);
    if (hayAlgo) uno.setAttribute('aria-description', 'Tiene algo que decirte');
    else uno.removeAttribute('aria-description');
  }
}
