// Written into the kiosk's head. The reader types whether or not the page's script is there: its keys wait for it.
window._tesmorTeclas = [];
document.addEventListener('keydown', (evento) => window._tesmorTeclas?.push(evento));
