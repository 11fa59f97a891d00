import { botonPorId, escribir, estaAbierto } from '../../runtime/elementos';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatoDeFecha } from '../../runtime/formato/es-mx';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { abrirPestana } from '../../runtime/pestanas';
import { alPedirNuevo } from '../comun/atajos';
import { prepararAccesos } from './accesos/accesos';
import { seguirNovedades } from './ciclo';
import { publicarFunciones } from './funciones';
import { prepararBuzon } from './supervision/buzon';
import { prepararCircular } from './supervision/circular';
import { prepararCorte } from './supervision/corte';
import { ACCESOS, SUPERVISION } from './vistas';

const fechaLarga = formatoDeFecha('EEEE, d de MMMM de yyyy');
const hora = formatoDeFecha('HH:mm:ss');

function anotarHora(): void {
  const ahora = enLaEscuela();
  escribir('fecha-hoy', fechaLarga(ahora));
  escribir('ultima-actualizacion', `Última actualización: ${hora(ahora)}`);
}

iniciarPantalla(() => {
  anotarHora();
  const buzon = prepararBuzon();
  const accesos = prepararAccesos(() => estaAbierto(ACCESOS));
  publicarFunciones(buzon.marcar);
  prepararCorte(buzon.recargar);
  const emitir = prepararCircular(buzon.recargar);
  botonPorId('btn-emitir-aviso').addEventListener('click', emitir);
  alPedirNuevo(emitir, () => estaAbierto(SUPERVISION));

  botonPorId('tab-supervision').addEventListener('click', buzon.recargar);
  botonPorId('tab-torniquetes').addEventListener('click', accesos.recargar);
  botonPorId('btn-actualizar').addEventListener('click', () => {
    anotarHora();
    void (estaAbierto(ACCESOS) ? accesos : buzon).recargar();
  });
  if (new URLSearchParams(location.search).get('tab') === 'torniquetes') abrirPestana(ACCESOS);

  seguirNovedades(async () => {
    const [, hayEntradas] = await Promise.all([buzon.recargar(), accesos.seguir()]);
    if (hayEntradas) anotarHora();
  });
});
