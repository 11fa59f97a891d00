import { boton } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { alPedirNuevo } from '../comun/atajos';
import { prepararDialogo } from './dialogo';
import { publicarFunciones } from './funciones';
import { prepararCiclos } from './lista';
import { prepararPeriodos } from './periodos';

iniciarPantalla(() => {
  const dialogo = prepararDialogo(() => ciclos.recargar());
  const periodos = prepararPeriodos(() => ciclos.recargar());
  const ciclos = prepararCiclos({ alCrear: dialogo.nuevo, alElegir: periodos.mostrarDe });
  const editar = () => {
    const ciclo = ciclos.elegido();
    if (ciclo) void dialogo.editar(ciclo);
  };
  boton('nuevo-ciclo').addEventListener('click', dialogo.nuevo);
  boton('editar-ciclo').addEventListener('click', editar);
  boton('agregar-periodo').addEventListener('click', periodos.agregar);
  alPedirNuevo(dialogo.nuevo);
  publicarFunciones({ ciclos, editar });
});
