// Stands in the page right before the menu, so that from the first drawing on a rail is a rail, dark is dark, and what
// the role may not use is missing.
import { guardarLugar, pideAncho } from './asistente/al-lado';

const { documentElement: raiz, body: cuerpo } = document;
const PLEGADO: Record<string, string> = { alumno: 'alumno-sidebar-collapsed', tutor: 'tutor-sidebar-collapsed' };

guardarLugar();
const clavePlegado = PLEGADO[raiz.dataset.portal ?? ''] ?? 'tesmor_sidebar_collapsed';
const plegado = pideAncho() ? '1' : localStorage.getItem(clavePlegado);
if (plegado === '1' || plegado === 'true') cuerpo.classList.add('tesmor-sidebar-is-collapsed');

const tema = localStorage.getItem('tesmor-theme') ?? localStorage.getItem('tesmor_theme');
if (raiz.dataset.portal === 'alumno' && tema === 'dark') {
  raiz.classList.add('tesmor-dark-theme', 'dark');
  cuerpo.classList.add('tesmor-dark-theme');
}

const ocultas = sessionStorage.getItem('tesmor_menu_oculto');
if (ocultas) {
  const estilo = document.createElement('style');
  estilo.id = 'tesmor-menu-oculto';
  estilo.textContent = `${ocultas} { display: none }`;
  cuerpo.append(estilo);
}
