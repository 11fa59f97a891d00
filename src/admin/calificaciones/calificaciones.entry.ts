import { botonPorId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { prepararAlta } from './alta';
import { cargarEstadisticas } from './cifras';
import { prepararPeriodos } from './periodos';

iniciarPantalla(() => {
  const abrirAlta = prepararAlta(() => periodos.recargar());
  const periodos = prepararPeriodos(abrirAlta);
  botonPorId('nuevo-periodo').addEventListener('click', abrirAlta);
  return cargarEstadisticas();
});
