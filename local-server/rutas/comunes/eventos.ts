/*
 * Opens the caller's stream of events, handing canales the school, account, browser cookie and
 * response to write to.
 */
import type { Area } from '../../area';

export const eventos: Area = ({ ruta, canales, tienda }) => {
  ruta('GET', '/api/v1/events/stream', 'sesion', ({ quien, peticion, respuesta }) =>
    canales.abrir({
      quien: { escuela: tienda.escuela.id, cuenta: quien },
      navegador: peticion.cookies.local_navegador,
      respuesta,
    }),
  );
};
