import { html, render } from 'lit-html';
import { isNativeHost } from '../../runtime/direcciones/anfitrion';
import { icono } from '../../runtime/icono';
import { paginaLista, seVe } from '../../runtime/inicio/pagina-lista';
import { renovarTras } from '../../runtime/peticiones/renovacion';
import { sesionAsistida } from '../../runtime/sesion/asistencia';
import { CLAVE } from '../../runtime/sesion/claves';
import { entrarDeNuevo } from '../../runtime/sesion/entrar-de-nuevo';

/**
 * Says on top of a teacher's page that the session has ended, but not while its own content says it too. The page goes
 * on. Signing in in another tab brings this one back. Whoever helps a teacher has a way back of their own, and apps
 * renew a session that has only run out. `enviada`: the moment at which the request left that was refused.
 */
export async function decirSesionTerminada(enviada: number): Promise<void> {
  if (sesionAsistida() || (isNativeHost() && (await renovarTras(enviada)))) return;
  const { classList } = document.body;
  if (classList.contains('sin-sesion')) return;
  const entrada = entrarDeNuevo();
  classList.add('sin-sesion');
  await paginaLista();
  const lugar = document.createElement('div');
  lugar.className = 'aviso-de-sesion';
  render(
    html`<p class="tesmor-notice is-warn mb-4" role="alert">${icono('lock')}
      <span class="grow">Tu sesión expiró. Inicia sesión nuevamente.</span>
      <a class="tesmor-btn" href=${entrada}>Iniciar sesión</a></p>`,
    lugar,
  );
  const decirloUnaVez = () => {
    const yaSeLee = seVe(`main a[href="${entrada}"]:not(.aviso-de-sesion *)`);
    if (lugar.hidden !== yaSeLee) lugar.hidden = yaSeLee;
  };
  decirloUnaVez();
  document.getElementById('tesmor-top-panel')?.after(lugar);
  const cambios = new MutationObserver(decirloUnaVez);
  cambios.observe(document.body, { childList: true, subtree: true, attributeFilter: ['class', 'hidden'] });
  addEventListener('storage', ({ key, newValue }) => {
    if (key !== CLAVE.tokenProfesor || !newValue) return;
    cambios.disconnect();
    lugar.remove();
    classList.remove('sin-sesion');
  });
}
