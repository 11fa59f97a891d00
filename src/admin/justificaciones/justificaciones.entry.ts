import { botonPorId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { alPedirNuevo } from '../comun/atajos';
import { prepararAlta } from './alta';
import { prepararDetalle } from './detalle';
import { publicarFunciones } from './funciones';
import { prepararJustificaciones } from './lista';

iniciarPantalla(() => {
  const lista = prepararJustificaciones();
  const alta = prepararAlta(lista.recargar);
  prepararDetalle();
  publicarFunciones();
  botonPorId('nueva').addEventListener('click', alta.abrir);
  alPedirNuevo(alta.abrir);
  const alumno = new URLSearchParams(location.search).get('alumno');
  if (alumno) void alta.abrirPara(alumno);
});
