import { boton } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { cargarConfiguracion, prepararAjustes } from './ajustes';
import { prepararAlta } from './alta';
import { cargarEstadisticas } from './cifras';
import { cargarDispositivos } from './dispositivos';
import { publicarFunciones } from './funciones';
import { LISTA, prepararGeneradores } from './generadores';
import { prepararHistorial } from './historial';
import { recargarConCifras } from './quitar';

iniciarPantalla(() => {
  publicarFunciones();
  const abrirModal = prepararAlta(() => recargarConCifras(LISTA));
  const { recargar: cargarGeneradores } = prepararGeneradores(abrirModal);
  const cargarHistorial = prepararHistorial();
  prepararAjustes();
  boton('agregar').addEventListener('click', abrirModal);
  boton('ver-generadores').addEventListener('click', cargarGeneradores);
  boton('ver-dispositivos').addEventListener('click', cargarDispositivos);
  boton('ver-historial').addEventListener('click', cargarHistorial);
  boton('ver-configuracion').addEventListener('click', cargarConfiguracion);
  void cargarEstadisticas();
});
