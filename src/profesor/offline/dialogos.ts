// The parts of the engine that are seldom needed. One script brings them all when the first one is.
export { estaEnElServicio, yaNoEsSuya } from './datos/llegadas';
export { descargarCacheModoOffline } from './descargas/descarga-manual';
export { descargarFueraDelPaquete } from './descargas/fuera-del-paquete';
export { escribirLista } from './envio/lista-escrita';
export { avisarSesionExpirada, mostrarRechazadas, preguntarPorAplazadas } from './envio/preguntas';
