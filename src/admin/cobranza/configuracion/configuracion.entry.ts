import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { ofrecerConceptosYCiclos } from '../comun/opciones';
import { prepararCajas, prepararDescuentos, prepararMetodos, prepararMontosDeCiclo } from './catalogos';
import { publicarFunciones } from './funciones';

iniciarPantalla(() => {
  publicarFunciones({
    metodos: prepararMetodos(),
    cajas: prepararCajas(),
    descuentos: prepararDescuentos(),
    montos: prepararMontosDeCiclo(),
  });
  return ofrecerConceptosYCiclos();
});
