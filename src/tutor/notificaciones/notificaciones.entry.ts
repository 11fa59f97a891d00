import { prepararPantalla } from '../../runtime/buzon/pantalla';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { alLlegarLoPendiente } from '../../runtime/pendientes/al-llegar';
import { lecturas, pedirAvisos } from '../comun/datos/avisos';
import { copiaDelHijo } from '../comun/hijo';
import { alHaberNovedades, compartirSinLeer } from '../comun/sin-leer';
import { VISTA } from './tipos';

iniciarPantalla(async () => {
  const buzon = prepararPantalla({
    pedir: pedirAvisos,
    vista: VISTA,
    leer: lecturas.leer,
    leerTodas: lecturas.leerTodas,
    alContar: compartirSinLeer((cuantas) => void buzon.contar(cuantas)),
    copia: () => copiaDelHijo('cached_notificaciones'),
  });
  alLlegarLoPendiente(lecturas.cola, buzon.renovar);
  alHaberNovedades(buzon.renovar);
  await buzon.abrir();
});
