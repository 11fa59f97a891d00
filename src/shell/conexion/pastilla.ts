const SIN_RED = { clase: 'is-offline', texto: 'Modo offline activo' };
const CON_RED = { clase: 'is-online', texto: 'Conexión restaurada', dura: 3500 };

function crear(id: string): HTMLElement {
  const pastilla = document.createElement('div');
  pastilla.id = id;
  pastilla.className = 'tesmor-connection-pill';
  pastilla.setAttribute('role', 'status');
  document.body.append(pastilla);
  return pastilla;
}

/** Says that the device has no network, for as long as that lasts, and for a moment that it is back. */
export function vigilarConexion(id: string): void {
  const pastilla = document.getElementById(id) ?? crear(id);
  let ocultar: ReturnType<typeof setTimeout> | undefined;

  function retirar() {
    pastilla.classList.remove('is-visible');
    document.body.classList.remove('con-pastilla');
  }

  function mostrar({ clase, texto, dura }: { clase: string; texto: string; dura?: number }) {
    clearTimeout(ocultar);
    pastilla.className = `tesmor-connection-pill is-visible ${clase}`;
    pastilla.textContent = texto;
    document.body.classList.add('con-pastilla');
    if (dura) ocultar = setTimeout(retirar, dura);
  }

  addEventListener('offline', () => mostrar(SIN_RED));
  addEventListener('online', () => mostrar(CON_RED));
  if (!navigator.onLine) mostrar(SIN_RED);
}
