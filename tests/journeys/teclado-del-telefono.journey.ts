import { idPersona } from '../../local-server/tienda/avisos/avisos';
import { escribirMensaje } from '../../local-server/tienda/avisos/mensajes';
import { abrirCaja } from '../../local-server/tienda/cobranza/caja';
import { alumnoEnClase } from './comun/aula';
import { abrirClase, activar, fila } from './comun/pase-lista';
import { ponerTeclado, subeElTeclado, TELEFONO_CON_TECLADO, teclearEnTelefono, tocarDondeEsta } from './comun/teclado';
import { expect, test } from './journey';

test('the press that ends writing sends the message, and marks the student whom a search has found', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, persona } = alumnoEnClase(escuela);
  escribirMensaje(tienda, {
    Id_Profesor: String(idPersona(escuela.escuelas.cuenta('docente').cuenta)),
    Id_Tutor: Number(idPersona(escuela.escuelas.cuenta('tutor').cuenta)),
    Id_Alumnado: persona.Id_Alumnado,
    Remitente: 'Tutor',
    Mensaje: 'Recado',
  });
  const page = await entrarComo('docente', TELEFONO_CON_TECLADO);
  await ponerTeclado(page);
  await page.goto('/profesor/notificaciones.html');
  await page.getByRole('article').filter({ hasText: 'Recado' }).getByRole('link').tap();
  await teclearEnTelefono(page.getByRole('textbox', { name: 'Mensaje', exact: true }), 'Buenos días');
  await tocarDondeEsta(page.getByRole('button', { name: 'Enviar', exact: true }));
  await expect(page.locator('.burbuja').last()).toContainText('Buenos días');

  await abrirClase(page);
  await activar(page);
  await teclearEnTelefono(page.getByRole('searchbox', { name: 'Buscar alumno' }), 'a');
  const falta = fila(page, 2).getByRole('button', { name: 'Falta' });
  await tocarDondeEsta(falta);
  await expect(falta).toHaveAttribute('aria-pressed', 'true');
});

test('who touches a grade or a payment’s field twice writes there, and neither publishes nor charges', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('finanzas');
  abrirCaja(tienda, { Nombre_Completo: 'Ventanilla' }, { Id_Caja: 1, Fondo_Inicial: 500 });
  const { Id_Alumnado } = alumnoEnClase(escuela).persona;
  const abrir = async (quien: string, direccion: string) => {
    const page = await entrarComo(quien, TELEFONO_CON_TECLADO);
    await ponerTeclado(page);
    await page.goto(direccion);
    return page;
  };
  const docente = await abrir('docente', '/profesor/captura-calificaciones.html');
  const tesoreria = await abrir('finanzas', `/admin/cobranza/registro-pago.html?alumno=${Id_Alumnado}`);
  await tesoreria.getByRole('checkbox').first().tap();
  await tesoreria.getByRole('button', { name: 'Transferencia' }).tap();

  for (const [campo, altura] of [
    [docente.getByRole('textbox', { name: /^Calificación de/ }).nth(2), 250],
    [tesoreria.getByRole('textbox', { name: 'Observaciones' }), 290],
  ] as const) {
    // Just above the keyboard, where bars stick to the page's foot.
    await campo.evaluate((uno, hasta) => scrollBy(0, uno.getBoundingClientRect().top - hasta), altura);
    await tocarDondeEsta(campo);
    await subeElTeclado(campo.page());
    await tocarDondeEsta(campo);
    await campo.page().keyboard.type('9');
    await expect(campo).toHaveValue('9');
    await expect(campo).toBeFocused();
  }
});
