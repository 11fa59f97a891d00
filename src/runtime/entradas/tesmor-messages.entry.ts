import { catalogo } from '../mensajes/catalogo';

window.TESMOR_MSG = catalogo;
