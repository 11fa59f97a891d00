import { alVolverAVerla } from '../../../runtime/inicio/al-volver';
import { esperarTurno } from '../../../runtime/inicio/documento';
import { type MetodoDeVentanilla, pedirMetodosEnUso } from '../../comun/datos/cobranza/metodos-pago';
import { conAvisos } from '../../comun/datos/cobranza/peticion';
import { cambiarCuenta, cuentaActual } from './cuenta';

/** Methods that every school has, for when the list doesn't come. */
const COMUNES: readonly MetodoDeVentanilla[] = ['Efectivo', 'Tarjeta', 'Transferencia', 'Cheque', 'Depósito'].map(
  (nombre, lugar) => ({ id: String(lugar + 1), nombre, pideReferencia: false }),
);

async function cargarMetodos(): Promise<void> {
  const metodos = await conAvisos(pedirMetodosEnUso()).catch(() => COMUNES);
  await esperarTurno();
  cambiarCuenta((cuenta) => ({ ...cuenta, metodos }));
}

/** Asks for the methods, and again when somebody comes back from making the first ones. */
export function vigilarMetodos(): Promise<void> {
  alVolverAVerla(() => cuentaActual().metodos?.length === 0 && cargarMetodos());
  return cargarMetodos();
}
