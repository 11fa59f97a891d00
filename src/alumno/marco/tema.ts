import { CLAVE } from '../../runtime/sesion/claves';
import { leerPrimera } from '../../runtime/sesion/local';
import { ponerTema } from '../../shell/panel-superior/tema-oscuro';

export function aplicarTemaGuardado(): void {
  if (leerPrimera(CLAVE.tema, CLAVE.temaAnterior) === 'dark') ponerTema(true);
}
