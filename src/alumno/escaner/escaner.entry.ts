import { prepararLector } from '../../runtime/camara/lector';
import { porId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { reconocerAlumno } from '../comun/sesion';
import { atenderRegreso, mantenerBotonesAlDia, reconocerLlave } from './arranque';
import { actualizarEstadoBotones } from './botones';
import { iniciarFlujoConGeo, volverALosBotones } from './intento';
import { registrarWebAuthn } from './llave';

const CONTROLES: Record<string, () => unknown> = {
  'btn-entrada': () => iniciarFlujoConGeo('ENTRADA'),
  'btn-salida': () => iniciarFlujoConGeo('SALIDA'),
  'btn-cancel': volverALosBotones,
  'btn-back': volverALosBotones,
  'btn-vincular-biometria': registrarWebAuthn,
};

iniciarPantalla(() => {
  for (const [id, accion] of Object.entries(CONTROLES)) porId(id).addEventListener('click', () => void accion());
  atenderRegreso();
  mantenerBotonesAlDia();
  void actualizarEstadoBotones();
  void reconocerLlave();
  void reconocerAlumno();
  prepararLector().catch((error) => console.warn('[Escáner] El lector de códigos no llegó todavía:', error));
});
