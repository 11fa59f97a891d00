import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { esEscritorio } from '../../runtime/direcciones/anfitrion';
import { atenderPulsacionTemprana } from '../../runtime/inicio/pulsacion-temprana';
import { CLAVE } from '../../runtime/sesion/claves';
import { guardarLocal } from '../../runtime/sesion/local';
import { traerActualizador } from '../arranque/inyeccion';
import { primeraVez } from '../primera-vez';
import { cerrarMenusUsuario } from './paneles';
import { ponerTema } from './tema-oscuro';

function cambiarTema(evento: Event) {
  evento.preventDefault();
  const oscuro = !document.body.classList.contains('tesmor-dark-theme');
  ponerTema(oscuro);
  for (const clave of [CLAVE.tema, CLAVE.temaAnterior]) guardarLocal(clave, oscuro ? 'dark' : 'light');
}

async function abrirActualizador() {
  const actualizador = await traerActualizador();
  if (actualizador) void actualizador.showUpdateModal();
  else mostrarNotificacion('No se pudo abrir', 'error', { texto: 'Revisa tu conexión y reintenta.' });
}

/** Closes every user menu at a click elsewhere, and unpins the flyouts of the rail. */
function cerrarAlPulsarFuera() {
  if (window._tesmorUserDropdownGlobalBound) return;
  window._tesmorUserDropdownGlobalBound = true;
  document.addEventListener('click', ({ target }) => {
    if (!(target instanceof Element)) return;
    if (!target.closest('.tesmor-user-menu-wrapper')) cerrarMenusUsuario();
    if (target.closest('.sidebar-dropdown')) return;
    for (const grupo of document.querySelectorAll('.sidebar-dropdown.flyout-open'))
      grupo.classList.remove('flyout-open');
  });
}

export function atenderMenuUsuario(raiz: ParentNode = document): void {
  const envoltura = raiz.querySelector<HTMLElement>('#tesmor-user-menu-wrapper, .tesmor-user-menu-wrapper');
  const ficha = raiz.querySelector<HTMLElement>('#tesmor-user-menu-btn');
  if (!envoltura || !ficha) return;

  const tema = envoltura.querySelector<HTMLElement>('#btn-theme-toggle');
  if (tema && primeraVez(tema, 'themeBound')) tema.addEventListener('click', cambiarTema);

  if (!primeraVez(ficha, 'dropdownBound')) return;
  const mostrar = (abierto: boolean) => {
    envoltura.classList.toggle('open', abierto);
    ficha.setAttribute('aria-expanded', String(abierto));
  };
  ficha.addEventListener('click', (evento) => {
    evento.preventDefault();
    evento.stopPropagation();
    mostrar(!envoltura.classList.contains('open'));
  });
  envoltura.querySelector('.tesmor-user-dropdown-menu')?.addEventListener('click', ({ target }) => {
    if (target instanceof Element && target.closest('.tesmor-user-dropdown-item')) mostrar(false);
  });
  // Bound as a property: the updater takes it away when it binds the entry itself.
  const actualizar = envoltura.querySelector<HTMLElement>('#sidebar-app-update-btn');
  if (actualizar) actualizar.onclick = abrirActualizador;
  actualizar?.classList.toggle('hidden', esEscritorio()); // it brings the Android app
  cerrarAlPulsarFuera();
  atenderPulsacionTemprana(`#${ficha.id}`);
}
