import { prepararPantalla } from '../../runtime/buzon/pantalla';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { alLlegarLoPendiente } from '../../runtime/pendientes/al-llegar';
import { pintarInsignias } from '../../shell/avisos/contador';
import { lecturas, pedirAvisos } from '../comun/datos/avisos';
import { INSIGNIAS } from '../comun/insignias';
import { reconocerAlumno } from '../comun/sesion';
import { VISTA } from './tipos';

iniciarPantalla(async () => {
  const buzon = prepararPantalla({
    pedir: pedirAvisos,
    vista: VISTA,
    leer: lecturas.leer,
    leerTodas: lecturas.leerTodas,
    alContar: (sinLeer) => pintarInsignias(INSIGNIAS, sinLeer),
    copia: () => 'tesmor_alumno_cached_notificaciones',
  });
  addEventListener('tesmor:alumno-unread-count', ({ detail }) => void buzon.contar(detail.unreadCount));
  alLlegarLoPendiente(lecturas.cola, buzon.renovar);
  await buzon.abrir();
}, reconocerAlumno);
