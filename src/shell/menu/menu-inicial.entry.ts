// Written into the head: from the first drawing on the menu is a rail, and lacks what the role may not use, as it was
// on the page before. The frame's start takes both over.
if (localStorage.getItem('tesmor_sidebar_collapsed') === '1')
  document.documentElement.classList.add('tesmor-sidebar-is-collapsed');

const ocultas = sessionStorage.getItem('tesmor_menu_oculto');
if (ocultas) {
  const estilo = document.createElement('style');
  estilo.id = 'tesmor-menu-oculto';
  estilo.textContent = `${ocultas} { display: none }`;
  document.head.append(estilo);
}
