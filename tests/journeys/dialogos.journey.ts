import { expect, test } from './journey';

/** Adds a dialog with a list to the page, and a form that takes its place until the form is closed. */
function ponerDialogos() {
  const crear = (id: string, titulo: string) => {
    const capa = document.createElement('div');
    capa.id = id;
    capa.className = 'tesmor-sidepanel-overlay hidden';
    const panel = document.createElement('section');
    panel.className = 'tesmor-sidepanel-drawer';
    const cerrar = document.createElement('button');
    cerrar.dataset.closeModal = '';
    cerrar.textContent = `Cerrar ${titulo}`;
    panel.append(cerrar);
    capa.append(panel);
    document.body.append(capa);
    return { capa, panel, cerrar };
  };
  const lista = crear('lista', 'lista');
  const ficha = crear('ficha', 'ficha');
  const nombre = document.createElement('input');
  nombre.setAttribute('aria-label', 'Nombre');
  nombre.value = 'PÉREZ IBÁÑEZ VALERIA GUADALUPE';
  ficha.panel.append(nombre);
  lista.cerrar.addEventListener('click', () => lista.capa.classList.add('hidden'));
  ficha.cerrar.addEventListener('click', () => {
    ficha.capa.classList.add('hidden');
    lista.capa.classList.remove('hidden');
    document.title += ' cerrada';
  });
  document.title = 'Ficha';
  ficha.capa.classList.remove('hidden');
}

test('a form survives a text selection that ends outside it and closes once', async ({ entrarComo }) => {
  const page = await entrarComo('admin');
  await page.goto('/admin/dashboard.html');
  const cuenta = page.locator('.tesmor-hero-user-chip');
  const lugar = await cuenta.boundingBox();
  await page.evaluate(ponerDialogos);
  const nombre = page.getByLabel('Nombre');
  const lista = page.getByRole('button', { name: 'Cerrar lista' });
  await expect(page.locator('body')).toHaveCSS('overflow', 'hidden');
  expect(await cuenta.boundingBox()).toEqual(lugar);

  const campo = await nombre.boundingBox();
  if (!campo) throw new Error('the form is not shown');
  await page.mouse.move(campo.x + campo.width / 2, campo.y + campo.height / 2);
  await page.mouse.down();
  await page.mouse.move(100, 300);
  await page.mouse.up();
  await expect(nombre).toBeVisible();

  await page.mouse.click(100, 300);
  await expect(nombre).toBeHidden();
  await expect(lista).toBeVisible();
  await expect(page).toHaveTitle('Ficha cerrada');

  await page.keyboard.press('Escape');
  await expect(lista).toBeHidden();
  await expect(page.locator('body')).toHaveCSS('overflow', 'visible');
});
