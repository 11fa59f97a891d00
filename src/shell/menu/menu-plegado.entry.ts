// Written into the page right before the menu: a rail is a rail from the first drawing on.
if (localStorage.getItem('tesmor_sidebar_collapsed') === '1')
  document.body.classList.add('tesmor-sidebar-is-collapsed');
