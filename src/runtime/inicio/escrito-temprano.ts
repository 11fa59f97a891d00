const esCampo = (lugar: EventTarget) =>
  lugar instanceof HTMLInputElement || lugar instanceof HTMLSelectElement || lugar instanceof HTMLTextAreaElement;

const esMarca = (campo: Element) => campo.matches('[type="checkbox"], [type="radio"]');

/**
 * What somebody has written and chosen before a screen starts. What comes back puts it where the start has put something
 * else, and tells whoever listens by then.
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
    window._tesmorPulsado = pulsado; // nobody has gone on writing
  };
}
