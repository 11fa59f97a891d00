import { todos } from '../elegir';

const ESPERA_FOCO_MS = 100;

export function prepararInstituciones(): void {
  const boton = document.getElementById('institutionBtn');
  const menu = document.getElementById('institutionMenu');
  const buscar = document.getElementById('institutionSearch');
  if (!boton || !menu || !(buscar instanceof HTMLInputElement)) return;

  const abrir = (abierto: boolean) => {
    for (const elemento of [boton, menu]) elemento.classList.toggle('active', abierto);
    boton.setAttribute('aria-expanded', String(abierto));
    if (abierto) setTimeout(() => buscar.focus(), ESPERA_FOCO_MS);
  };
  boton.addEventListener('click', () => abrir(!menu.classList.contains('active')));
  document.addEventListener('click', ({ target }) => {
    if (target instanceof Node && !boton.contains(target) && !menu.contains(target)) abrir(false);
  });
  document.addEventListener('keydown', ({ key }) => {
    if (key !== 'Escape') return;
    if (menu.contains(document.activeElement)) boton.focus();
    abrir(false);
  });
  buscar.addEventListener('input', () => {
    const escrito = buscar.value.toLowerCase();
    for (const opcion of todos('#institutionList li'))
      opcion.hidden = !opcion.textContent?.toLowerCase().includes(escrito);
  });
}
