import { botonPorId } from '../../../runtime/elementos';
import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { mostrarPestanaPedida } from '../../../runtime/pestanas';
import { ofrecerConceptosYCiclos } from '../comun/opciones';
import { prepararCajas, prepararDescuentos, prepararMetodos, prepararMontosDeCiclo } from './catalogos';
import { publicarFunciones } from './funciones';

iniciarPantalla(() => {
  const cajas = prepararCajas();
  const descuentos = prepararDescuentos();
  const montos = prepararMontosDeCiclo();
  publicarFunciones({ metodos: prepararMetodos(), cajas, descuentos, montos });
  const alAbrirse = { cajas, 'tipos-descuento': descuentos, 'conceptos-ciclo': montos };
  const pedida = mostrarPestanaPedida();
  for (const [id, { cargar }] of Object.entries(alAbrirse)) {
    botonPorId(`ver-${id}`).addEventListener('click', cargar);
    if (id === pedida) cargar();
  }
  return ofrecerConceptosYCiclos();
});
