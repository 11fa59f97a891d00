function permitir(elemento: HTMLElement) {
  elemento.style.display = '';
  elemento.style.pointerEvents = '';
  elemento.classList.remove('tesmor-perm-disabled');
  elemento.removeAttribute('title');
  elemento.toggleAttribute('disabled', false);
}

function deshabilitar(elemento: HTMLElement) {
  elemento.toggleAttribute('disabled', true);
  elemento.classList.add('tesmor-perm-disabled');
  elemento.title = 'No tienes permisos para esta acción';
  elemento.style.pointerEvents = 'none';
}

/** Hides or disables what the person's role forbids on the page. Screens call it again after drawing new controls. */
export function aplicarPermisosALaPagina(): void {
  const permisos = window.TesmorPermissions;
  if (!permisos || permisos.permissions._allAccess === true) return;
  for (const elemento of document.querySelectorAll<HTMLElement>('[data-permission]')) {
    if (elemento.closest('.tesmor-sidebar, #sidebar')) continue;
    if (permisos.has(elemento.dataset.permission ?? '')) permitir(elemento);
    else if (elemento.dataset.permissionAction === 'disable') deshabilitar(elemento);
    else elemento.style.display = 'none';
  }
  console.log('[RBAC] Permisos aplicados a elementos de pagina');
}
