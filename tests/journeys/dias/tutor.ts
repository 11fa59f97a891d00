import { expect } from '../journey';
import { contar, type Dia, type Gente } from './dia';

async function escribir(dia: Dia) {
  const { page } = dia;
  await dia.abrir('/tutor/mensajes.html');
  const caja = page.getByRole('textbox', { name: 'Mensaje', exact: true });
  if (!(await caja.isVisible())) await page.locator('#lista-hilos').getByRole('button').first().click();
  const carta = dia.nuevo('letter');
  await caja.fill(carta);
  dia.quiere(carta);
  await caja.press('Enter');
  await expect(caja).toHaveValue('', { timeout: 4000 });
  dia.guardado(carta);
}

export const tutor: Gente = {
  cuentas({ escuelas }) {
    const { cuentas } = escuelas.cuenta('tutor').tienda;
    const otra = cuentas.find((una) => una.portal === 'tutor' && una.activada && una.usuario !== 'tutor');
    return ['tutor', otra?.usuario ?? ''];
  },
  inicio: '/tutor/dashboard.html',
  acciones: { 'writes to a teacher': escribir },
  enLaEscuela({ escuelas }) {
    const { cuentas, mensajes } = escuelas.cuenta('tutor').tienda;
    const quien = (id: number) => cuentas.find((una) => una.portal === 'tutor' && una.persona.Id === id)?.usuario;
    return contar(mensajes.map(({ Id_Tutor, Mensaje }) => ({ quien: quien(Id_Tutor), texto: Mensaje })));
  },
};
