import { alEnviar } from '../../runtime/controles';
import { botonPorId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { ofrecerCatalogos } from '../comun/catalogos';
import { esperarPermisos } from '../comun/permisos';
import { clases } from './clases';
import { prepararPeriodo } from './consulta';
import { prepararInformes } from './informes/informes';
import { leerModo, prepararModo } from './modo';
import { plantel } from './plantel';
import { cargarTablero } from './tablero';

const cargar = () => (leerModo() === 'clases' ? cargarTablero(clases) : cargarTablero(plantel));

iniciarPantalla(() => {
  prepararPeriodo(cargar);
  prepararModo(cargar);
  prepararInformes(cargar);
  alEnviar('filtros', cargar);
  botonPorId('refresh-data').addEventListener('click', () => {
    void ofrecerCatalogos(); // those that failed to come
    void cargar();
  });
  void ofrecerCatalogos();
  void cargar();
}, esperarPermisos);
