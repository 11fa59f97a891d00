// What the engine does or shows now and then. Its script comes when the first of it is needed.
export { estaEnElServicio, yaNoEsSuya } from './datos/llegadas';
export { descargarCacheModoOffline } from './descargas/descarga-manual';
export { descargarFueraDelPaquete } from './descargas/fuera-del-paquete';
export { avisarSesionExpirada, mostrarRechazadas, preguntarPorAplazadas } from './envio/preguntas';
