import { campo, porId } from '../../runtime/elementos';
import { CLAVE } from '../../runtime/sesion/claves';
import { guardarLocal, leerLocal } from '../../runtime/sesion/local';
import { state } from './estado';

function ponerModoCompacto(compacto: boolean) {
  state.modoCompacto = compacto;
  porId('lista-alumnos-container').classList.toggle('modo-compacto', compacto);
  campo('btn-modo').checked = compacto;
}

export const recordarModoCompacto = (): void => ponerModoCompacto(leerLocal(CLAVE.modoCompacto) === 'true');

export function alternarModoCompacto(): void {
  ponerModoCompacto(!state.modoCompacto);
  guardarLocal(CLAVE.modoCompacto, String(state.modoCompacto));
}
