import { botonPorId } from '../../../runtime/elementos';
import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { cargarJuntos } from '../../../runtime/listas/cargar-juntos';
import { pedirTablero } from '../../comun/datos/riesgo';
import { cicloElegido } from './ciclo';
import { distribucion, mostrarCifras } from './cifras';
import { criticos } from './criticos';
import { cargarEjecuciones } from './ejecuciones';
import { ejecutar } from './ejecutar';
import { grupos } from './grupos';

/** Loads how the whole school stands: one answer fills the figures, the ring and both lists. */
const cargarDashboard = () =>
  cargarJuntos(() => pedirTablero(cicloElegido()), {
    distribucion({ cifras }) {
      mostrarCifras(cifras);
      return distribucion(cifras);
    },
    criticos: ({ criticos: alumnos }) => criticos(alumnos),
    grupos: ({ grupos: todos }) => grupos(todos),
  });

iniciarPantalla(() => {
  void cargarDashboard();
  void cargarEjecuciones();
  botonPorId('btn-ejecutar-motor').addEventListener('click', ejecutar);
});
