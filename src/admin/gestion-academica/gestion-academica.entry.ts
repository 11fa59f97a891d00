import { porId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { recargar } from '../../runtime/listas/cargar-en';
import { mostrarPestanaPedida } from '../../runtime/pestanas';
import { alPedirNuevo } from '../comun/atajos';
import { prepararGrados, prepararGrupos, prepararTurnos } from './catalogo';
import { publicarFunciones } from './funciones';
import { cargarResumen } from './resumen';
import { prepararTiposPeriodo } from './tipos-periodo';

iniciarPantalla(() => {
  const alCambiar = () => recargar(porId('distribucion'));
  const grados = prepararGrados(alCambiar);
  const partes = {
    grados,
    grupos: prepararGrupos(alCambiar),
    turnos: prepararTurnos(alCambiar),
    tiposPeriodo: prepararTiposPeriodo(),
  };
  publicarFunciones(partes);
  mostrarPestanaPedida();
  alPedirNuevo(() => grados.abrir());
  return cargarResumen();
});
