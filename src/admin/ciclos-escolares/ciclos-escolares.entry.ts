import { botonPorId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { alPedirNuevo } from '../comun/atajos';
import { prepararDialogo } from './dialogo';
import { publicarFunciones } from './funciones';
import { prepararCiclos } from './lista';
import { prepararPeriodos } from './periodos';

iniciarPantalla(() => {
  const dialogo = prepararDialogo(
    () => ciclos.todos(),
    () => ciclos.recargar(),
  );
  const periodos = prepararPeriodos(() => ciclos.recargar());
  const ciclos = prepararCiclos({ alCrear: dialogo.nuevo, alElegir: periodos.mostrarDe });
  const editar = () => {
    const ciclo = ciclos.elegido();
    if (ciclo) void dialogo.editar(ciclo);
  };
  botonPorId('nuevo-ciclo').addEventListener('click', dialogo.nuevo);
  botonPorId('editar-ciclo').addEventListener('click', editar);
  botonPorId('agregar-periodo').addEventListener('click', periodos.agregar);
  alPedirNuevo(dialogo.nuevo);
  publicarFunciones({ ciclos, editar });
});
