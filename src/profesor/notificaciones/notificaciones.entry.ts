import { prepararPantalla } from '../../runtime/buzon/pantalla';
import { marcarLeida, marcarTodasDelBuzon, pedirAlertas } from '../../runtime/datos/alertas-docente';
import { TODAS } from '../../runtime/datos/avisos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { atenderPasosAtras } from '../../shell/atras/pasos';
import { pintarInsignias } from '../../shell/avisos/contador';
import { contarAlertas, INSIGNIAS } from '../../shell/avisos/contador-docente';
import { VISTA } from './tipos';

iniciarPantalla(async () => {
  const buzon = prepararPantalla({
    pedir: pedirAlertas,
    vista: VISTA,
    leer: marcarLeida,
    leerTodas: marcarTodasDelBuzon,
    alContar: (sinLeer) => pintarInsignias(INSIGNIAS, sinLeer),
    copia: () => 'tesmor_cached_notificaciones',
    textos: {
      conCopia: 'Mostrando avisos guardados localmente (modo sin conexión).',
      sinCopia:
        'Ocurrió un inconveniente al conectar con el buzón institucional. Por favor intenta recargar la página.',
    },
  });
  atenderPasosAtras({
    dialogos: [],
    despues: () => (buzon.elegida() === TODAS ? undefined : () => buzon.abrir(TODAS)),
  });
  addEventListener('tesmor:profesor-unread-count', ({ detail }) => void buzon.contar(detail.unreadCount));
  await buzon.abrir();
  contarAlertas({ cada: 30_000 }).repetir();
});
