import type { Area } from '../../area';
import type { Hora } from '../../modelo/tipos';
import { exito } from '../../respuestas';
import { guardarPreferencias, preferenciasDe } from '../../tienda/avisos/preferencias';
import { solicitarBaja } from '../../tienda/personas/bajas';
import { esHora, exigir, textoDe } from '../leer';

function leerHora(valor: unknown): Hora | null {
  if (valor === null) return null;
  exigir(esHora(textoDe(valor)), 'La hora no es válida.');
  return textoDe(valor);
}

export const cuentaTutor: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/notifications/preferences', 'tutor', ({ quien }) => ({
    success: true,
    preferences: preferenciasDe(tienda, quien),
  }));
  ruta('PUT', '/api/notifications/preferences', 'tutor', ({ quien, cuerpo }) => {
    guardarPreferencias(tienda, quien, {
      webPushActivo: cuerpo.webPushActivo === true,
      notifEntrada: cuerpo.notifEntrada === true,
      notifSalida: cuerpo.notifSalida === true,
      notifRetardo: cuerpo.notifRetardo === true,
      notifFalta: cuerpo.notifFalta === true,
      notifClases: cuerpo.notifClases === true,
      horaSilencioInicio: leerHora(cuerpo.horaSilencioInicio),
      horaSilencioFin: leerHora(cuerpo.horaSilencioFin),
    });
    return exito();
  });
  ruta('POST', '/api/auth-tutor/solicitar-baja', 'tutor', ({ quien, cuerpo }) => {
    solicitarBaja(tienda, quien, textoDe(cuerpo.motivo));
    return exito();
  });
};
