import { almacen } from '../../runtime/sesion/almacen';
import { CLAVE } from '../../runtime/sesion/claves';
import { formulario } from './formulario';

/** The teacher finds the name used last on this device. */
export async function ponerNombreRecordado(): Promise<string> {
  const recordado = (await almacen.get(CLAVE.ultimoProfesor)) || (await almacen.get(CLAVE.identificadorProfesor)) || '';
  const { identificador, clave } = formulario();
  if (recordado && !identificador.value) {
    identificador.value = recordado;
    clave.focus();
  }
  return recordado;
}
