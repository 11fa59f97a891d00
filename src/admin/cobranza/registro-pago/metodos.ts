import { esperarTurno } from '../../../runtime/inicio/documento';
import { type MetodoDeVentanilla, pedirMetodosDeVentanilla } from '../../comun/datos/cobranza/metodos-pago';
import { cambiarCuenta } from './cuenta';

/** Methods that every school has, for when the list doesn't come. */
const COMUNES: readonly MetodoDeVentanilla[] = ['Efectivo', 'Tarjeta', 'Transferencia', 'Cheque', 'Depósito'].map(
  (nombre, lugar) => ({ id: String(lugar + 1), nombre, pideReferencia: false }),
);

export async function cargarMetodos(): Promise<void> {
  const metodos = await pedirMetodosDeVentanilla().catch(() => COMUNES);
  await esperarTurno();
  cambiarCuenta((cuenta) => ({ ...cuenta, metodos }));
}
