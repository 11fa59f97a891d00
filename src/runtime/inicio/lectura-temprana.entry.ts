// Written into pages with a code reader. It types whether or not the page's script is there: its keys wait for that.
window._tesmorTeclas = [];
document.addEventListener('keydown', (evento) => window._tesmorTeclas?.push(evento));
