import { boton, escribir } from '../../runtime/elementos';
import { formatoDeFecha } from '../../runtime/formato/es-mx';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { alPedirNuevo } from '../comun/atajos';
import { seguirNovedades } from './ciclo';
import { publicarFunciones } from './funciones';
import { prepararBuzon } from './supervision/buzon';
import { prepararCircular } from './supervision/circular';
import { prepararCorte } from './supervision/corte';

const fechaLarga = formatoDeFecha('EEEE, d de MMMM de yyyy');
const hora = formatoDeFecha('HH:mm:ss');

function anotarHora(): void {
  const ahora = new Date();
  escribir('fecha-hoy', fechaLarga(ahora));
  escribir('ultima-actualizacion', `Última actualización: ${hora(ahora)}`);
}

iniciarPantalla(() => {
  anotarHora();
  const buzon = prepararBuzon();
  publicarFunciones(buzon.marcar);
  prepararCorte(buzon.recargar);
  const emitir = prepararCircular(buzon.recargar);
  boton('btn-emitir-aviso').addEventListener('click', emitir);
  alPedirNuevo(emitir);
  boton('btn-actualizar').addEventListener('click', () => {
    anotarHora();
    void buzon.recargar();
  });
  seguirNovedades(buzon.recargar);
});
