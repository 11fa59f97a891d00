import { boton } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { contarAlertas } from '../../shell/avisos/contador-docente';
import { prepararAlertas } from './buzon';

iniciarPantalla(async () => {
  const alertas = prepararAlertas();
  Object.assign(window, alertas);
  for (const filtro of document.querySelectorAll<HTMLElement>('.filter-btn-pill'))
    filtro.addEventListener('click', () => alertas.cambiarFiltro(filtro.dataset.categoria));
  boton('cargar-mas').addEventListener('click', alertas.cargarMasNotificaciones);
  boton('marcar-todas').addEventListener('click', alertas.marcarTodasComoLeidas);
  addEventListener('tesmor:profesor-unread-count', ({ detail }) => alertas.actualizarBadges(detail.unreadCount));
  await alertas.cargarNotificaciones();
  contarAlertas({ cada: 30_000 }).repetir();
});
