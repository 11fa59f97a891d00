// Keeps the keys that the kiosk's reader types before the page's script is there. It is written into the page's head.
window._tesmorTeclas = [];
document.addEventListener('keydown', (evento) => window._tesmorTeclas?.push(evento));
