import { botonPorId } from '../../runtime/elementos';
import { iniciarSinSesion } from '../../runtime/inicio/iniciar-pantalla';
import { prepararBusqueda } from '../../signin/comun/registro/busqueda';
import { prepararClave, prepararGuia } from '../../signin/comun/registro/curp';
import { prepararIdentidad } from '../../signin/comun/registro/identidad';
import { prepararLogo } from '../../signin/comun/registro/logo';
import { seguirCon, volverABuscar } from '../../signin/comun/registro/pasos';
import { buscarHijos, type HijoPorActivar } from '../comun/datos/primer-acceso';
import { decirQueTieneCuenta, prepararContacto } from './contacto';
import { enMiCuenta } from './en-mi-cuenta';
import { hijoEncontrado } from './encontrado';

/** Gives the child whom the search means: the only one found, or the first that came with a CURP. */
const unico = (hijos: HijoPorActivar[]) => (hijos.length === 1 ? hijos[0] : hijos.find(({ curp }) => curp));

iniciarSinSesion(() => {
  let elegido: HijoPorActivar | undefined;
  const mostrarClave = enMiCuenta() ? undefined : prepararClave();
  const proponer = prepararContacto(() => elegido);
  const pedirCurp = prepararIdentidad({ buscar: buscarHijos, alSaberla: elegir });

  function elegir(hijo: HijoPorActivar): void {
    if (!hijo.curp) pedirCurp(hijo);
    else if (hijo.tutor.activo) void decirQueTieneCuenta(hijo);
    else {
      elegido = hijo;
      seguirCon(hijo);
      mostrarClave?.(hijo.curp);
      proponer(hijo);
    }
  }

  prepararLogo();
  prepararGuia();
  botonPorId('btn-change-student').addEventListener('click', volverABuscar);
  prepararBusqueda({
    buscar: (escrito) => buscarHijos(escrito.toUpperCase()),
    tarjeta: (hijo) => hijoEncontrado(hijo, () => elegir(hijo)),
    minimo: 4,
    parametros: ['curp', 'busqueda', 'q'],
    elegirSolo(hijos) {
      const hijo = new URLSearchParams(location.search).get('auto') === '1' && unico(hijos);
      if (hijo) elegir(hijo);
    },
  });
});
