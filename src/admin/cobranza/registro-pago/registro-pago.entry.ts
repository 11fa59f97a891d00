import { botonPorId, campoPorId } from '../../../runtime/elementos';
import { cederAlEscribir } from '../../../runtime/formulario/ceder-al-escribir';
import { cederElPaso } from '../../../runtime/inicio/documento';
import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { prepararAlumno, traerAlumnoDeLaDireccion } from './alumno';
import { vigilarCaja } from './caja';
import { alternarTodos, cambiarCuenta } from './cuenta';
import { vigilarMetodos } from './metodos';
import { prepararPago } from './pago';

iniciarPantalla(async () => {
  prepararPago(prepararAlumno());
  botonPorId('todos-los-cargos').addEventListener('click', () => cambiarCuenta(alternarTodos));
  const recibido = campoPorId('monto-recibido');
  cederAlEscribir(recibido);
  recibido.addEventListener('input', () => cambiarCuenta((cuenta) => ({ ...cuenta, recibido: recibido.value })));
  const referencia = campoPorId('referencia');
  referencia.addEventListener('input', () => cambiarCuenta((cuenta) => ({ ...cuenta, referencia: referencia.value })));
  const llegadas = [vigilarCaja(), vigilarMetodos(), traerAlumnoDeLaDireccion()];
  await cederElPaso();
  cambiarCuenta((cuenta) => cuenta);
  await Promise.all(llegadas);
});
