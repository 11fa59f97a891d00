import { boton } from '../../runtime/elementos';
import { iniciarSinSesion } from '../../runtime/inicio/iniciar-pantalla';
import { prepararBusqueda } from '../../signin/comun/registro/busqueda';
import { prepararCopia, prepararGuia } from '../../signin/comun/registro/curp';
import { prepararLogo } from '../../signin/comun/registro/logo';
import { seguirCon, volverABuscar } from '../../signin/comun/registro/pasos';
import { buscarHijos, type HijoPorActivar } from '../comun/datos/primer-acceso';
import { prepararContacto } from './contacto';
import { hijoEncontrado } from './encontrado';

/** The one child whom the search can mean. */
const unico = (hijos: HijoPorActivar[], escrito: string) =>
  hijos.length === 1 ? hijos[0] : hijos.find(({ curp }) => curp.toUpperCase() === escrito);

iniciarSinSesion(() => {
  let elegido: HijoPorActivar | undefined;
  const proponer = prepararContacto(() => elegido);

  function selectStudent(hijo: HijoPorActivar): void {
    elegido = hijo;
    seguirCon(hijo);
    proponer(hijo);
  }

  prepararLogo();
  prepararGuia();
  prepararCopia(() => elegido?.curp);
  boton('btn-change-student').addEventListener('click', volverABuscar);
  prepararBusqueda({
    leer: (escrito) => escrito.toUpperCase(),
    buscar: buscarHijos,
    tarjeta: (hijo) => hijoEncontrado(hijo, () => selectStudent(hijo)),
    minimo: 4,
    parametros: ['curp', 'busqueda', 'q'],
    elegirSolo(hijos, escrito) {
      const hijo = new URLSearchParams(location.search).get('auto') === '1' && unico(hijos, escrito);
      if (hijo) selectStudent(hijo);
    },
  });
});
