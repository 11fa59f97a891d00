/** So many digits for which there is no room are a slip, or somebody writes a number's end before deleting the old one. */
const DESLIZ = 4;

/**
 * Leaves in the field only what `leer` finds in it; `sigue` tells it that more may follow. A `maxlength` would cut
 * "+52 55 1234 5678" before anybody has read it. What changes nothing, such as one digit too many, reaches no later
 * listener. Whoever goes on typing without room, or pastes there, replaces what stood in the field.
 */
export function leerAlEscribir(lugar: HTMLInputElement, leer: (escrito: string, sigue?: boolean) => string): void {
  /** The text before the key. Missing where none was pressed: the browser has filled in the field. */
  let antes: string | undefined;
  /** Where the cursor stood then. Who types elsewhere next begins anew. */
  let desde = 0;
  /** What has been typed in one go, and how much of it had no room. */
  let [seguido, sobra] = ['', 0];
  const empezar = () => {
    [seguido, sobra] = ['', 0];
  };

  /** Gives what stays of the text, and where the cursor stands in it. */
  function queda(): [texto: string, cursor: number] {
    const { value, selectionStart } = lugar;
    const cursor = selectionStart ?? value.length;
    const nuevo = antes === undefined ? '' : value.slice(desde, cursor);
    const sigue = nuevo.length < 2;
    const leido = leer(value, sigue);
    // Where there is no room the new digit has pushed the last one out: the text reads the same without that.
    const cabe = !nuevo || leido !== leer(value.replace(/\w\W*$/, ''), sigue);
    if (!nuevo) empezar();
    seguido += nuevo;
    if (cabe) return [leido, leer(value.slice(0, cursor), true).length];
    sobra += nuevo.length;
    const otro = leer(seguido, sigue);
    // As long as the number that leaves no room, what was typed in one go is a whole one, too.
    return sobra > DESLIZ || otro.length === leido.length ? [otro, otro.length] : [antes ?? leido, desde];
  }

  for (const suceso of ['focus', 'pointerdown']) lugar.addEventListener(suceso, empezar);
  lugar.addEventListener('beforeinput', (evento) => {
    // Else a space bar that is pressed to read on takes the place of a selected number.
    if (evento.data && !leer(evento.data)) evento.preventDefault();
    antes = lugar.value;
    const cursor = lugar.selectionStart ?? antes.length;
    if (cursor !== desde) empezar();
    desde = cursor;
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
    desde = cursor;
  });
  lugar.addEventListener('change', () => {
    lugar.value = leer(lugar.value);
  });
}
