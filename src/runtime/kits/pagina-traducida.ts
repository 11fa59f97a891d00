// Has lit-html find its places on a page that the browser translates: there a `<font>` stands where each text stood.

/** lit-html writes a value's next text into whatever follows the value's marker. */
Object.defineProperty(HTMLFontElement.prototype, 'data', {
  set(this: HTMLFontElement, texto: string) {
    this.replaceWith(texto);
  },
});

interface Plantilla {
  createElement(marcado: string, opciones?: object): HTMLTemplateElement;
}

/** lit-html takes the template's text behind a value for that value's end. An empty comment between the two stays there. */
function terminarValores(plantilla: Plantilla): void {
  const { createElement } = plantilla;
  plantilla.createElement = (marcado, opciones) =>
    createElement(String(marcado).replace(/<\?lit\$\d+\$>(?=[^<]*[^<\s])/g, '$&<!---->'), opciones);
}

Object.assign(window, { litHtmlPolyfillSupport: terminarValores });
