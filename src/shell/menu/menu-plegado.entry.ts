// Written into the head of staff and teacher pages: a rail is a rail from the first drawing on.
if (localStorage.tesmor_sidebar_collapsed === '1') document.documentElement.className = 'tesmor-sidebar-is-collapsed';
