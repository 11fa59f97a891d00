/**
 * Leaves in the field only what `leer` finds in it. A `maxlength` would cut "+52 55 1234 5678" before anybody has read
 * it. What changes nothing, such as one digit too many, reaches no later listener.
 */
export function leerAlEscribir(lugar: HTMLInputElement, leer: (escrito: string) => string): void {
  let antes: string | undefined;

  /** Gives what stays of the text, and where the cursor stands in it. */
  function queda(): [texto: string, cursor: number] {
    const { value, selectionStart } = lugar;
    const cursor = selectionStart ?? value.length;
    const detras = value.slice(cursor);
    const leido = leer(value);
    // In the midst of a full number another digit isn't taken: the last one would go for it.
    if (antes !== undefined && !leido.endsWith(leer(detras))) return [antes, antes.length - detras.length];
    return [leido, leer(value.slice(0, cursor)).length];
  }

  lugar.addEventListener('beforeinput', (evento) => {
    // Else a space bar that is pressed to read on takes the place of a selected number.
    if (evento.data && !leer(evento.data)) evento.preventDefault();
    antes = lugar.value;
  });
  lugar.addEventListener('input', (evento) => {
    // A phone's keyboard that is still at a word would write all of it again.
    if ((evento as InputEvent).isComposing) return;
    const [texto, cursor] = queda();
    if (texto !== lugar.value) {
      lugar.value = texto;
      if (lugar.selectionStart !== null) lugar.setSelectionRange(cursor, cursor);
    }
    if (texto === antes) evento.stopImmediatePropagation();
    antes = undefined;
  });
  lugar.addEventListener('change', () => {
    lugar.value = leer(lugar.value);
  });
}
