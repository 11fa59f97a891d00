import { idPersona } from '../../local-server/tienda/avisos/avisos';
import { escribirMensaje } from '../../local-server/tienda/avisos/mensajes';
import { alumnoEnClase } from './comun/aula';
import { abrirClase, activar, fila } from './comun/pase-lista';
import { ponerTeclado, TELEFONO_CON_TECLADO, teclearEnTelefono, tocarDondeEsta } from './comun/teclado';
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
