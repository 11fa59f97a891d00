import { boton } from '../../../runtime/elementos';
import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { ofrecerConceptosYCiclos } from '../comun/opciones';
import { prepararCajas, prepararDescuentos, prepararMetodos, prepararMontosDeCiclo } from './catalogos';
import { publicarFunciones } from './funciones';

iniciarPantalla(() => {
  const cajas = prepararCajas();
  const descuentos = prepararDescuentos();
  const montos = prepararMontosDeCiclo();
  publicarFunciones({ metodos: prepararMetodos(), cajas, descuentos, montos });
  boton('ver-cajas').addEventListener('click', cajas.cargar);
  boton('ver-tipos-descuento').addEventListener('click', descuentos.cargar);
  boton('ver-conceptos-ciclo').addEventListener('click', montos.cargar);
  return ofrecerConceptosYCiclos();
});
