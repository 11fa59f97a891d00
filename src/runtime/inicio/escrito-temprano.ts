const esCampo = (lugar: EventTarget) =>
  lugar instanceof HTMLInputElement || lugar instanceof HTMLSelectElement || lugar instanceof HTMLTextAreaElement;

const esMarca = (campo: Element) => campo.matches('[type="checkbox"], [type="radio"]');

/**
 * Keeps what somebody wrote and chose before the screen starts. Gives a function for after the start, which puts those
 * values back over what the start wrote there, and tells the fields' listeners.
 */
export function recogerLoEscrito(): () => void {
  const escritos = [...(window._tesmorEscritos ?? [])].filter(esCampo).map((campo) => {
    const dato = esMarca(campo) ? 'checked' : 'value';
    return { campo, dato, valor: Reflect.get(campo, dato) };
  });
  window._tesmorEscritos = undefined; // from now on the screen listens
  return () => {
    const pulsado = window._tesmorPulsado;
    for (const { campo, dato, valor } of escritos) {
      if (!campo.isConnected) continue;
      if (campo.type !== 'file' && Reflect.get(campo, dato) !== valor) Reflect.set(campo, dato, valor);
      for (const tipo of ['input', 'change']) campo.dispatchEvent(new Event(tipo, { bubbles: true }));
    }
    window._tesmorPulsado = pulsado; // the events above cleared it, though nobody has written
  };
}
