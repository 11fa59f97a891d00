import type { Page, Request } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import type { Cuenta, Portal } from '../../local-server/modelo/tipos';
import { expect, test } from './journey';
import { PAGINAS, vigilarCalma } from './paginas';
import { entrar, loQueGuarda } from './persona';
import { simulatePhone } from './shells';

const MUESTRA: Record<Portal, string> = { personal: 'admin', profesor: 'docente', alumno: 'alumno', tutor: 'tutor' };
const PORTALES = Object.keys(MUESTRA) as Portal[];
/** Where each account signs in. Teachers use the staff's form. */
const MODO: Record<Portal, string> = { personal: 'personal', profesor: 'personal', alumno: 'alumno', tutor: 'tutor' };

/** Somebody of this portal who has nothing to do with the demo account. */
function otraPersona({ escuelas }: ServidorLocal, portal: Portal): Cuenta {
  const { tienda } = escuelas.cuenta(MUESTRA[portal]);
  const ajena = tienda.cuentas.findLast(
    (una) => una.portal === portal && una.activada && !una.pideCodigo && una.usuario !== MUESTRA[portal],
  );
  if (!ajena) throw new Error(`nobody else uses the portal ${portal}`);
  return ajena;
}

const entradaDe = (portal: Portal) => `/index.html?mode=${MODO[portal]}&logout=true&tenant=orvic318`;

async function llegar(page: Page, { portal, usuario }: Cuenta, contrasena: string) {
  await page.goto(entradaDe(portal));
  await entrar(page, usuario, contrasena);
  await page.waitForURL(({ pathname }) => pathname !== '/index.html');
}

/** The pages of the person's portal, one after the other. */
async function usar(page: Page, { portal }: Cuenta) {
  const enCalma = vigilarCalma(page);
  for (const { ruta, cuenta } of PAGINAS)
    if (cuenta === MUESTRA[portal]) {
      await page.goto(ruta);
      await enCalma();
    }
}

async function salir(page: Page, inicio: string) {
  await page.goto(inicio);
  await page.getByTitle('Opciones de cuenta y sistema').click();
  await page.getByRole('menuitem', { name: 'Cerrar sesión' }).click();
  const pregunta = page.getByRole('button', { name: 'Confirmar' });
  const entrada = page.waitForURL(/logout=true/);
  await Promise.race([entrada, pregunta.click().catch(() => {})]);
  await entrada;
}

/** The tokens in a text. */
const llavesEn = (texto: string) => [...new Set(texto.match(/[\w-]+\.[\w-]{20,}\.[\w-]{20,}/g))];

for (const enTelefono of [false, true]) {
  const usan = PORTALES.filter((portal) => !enTelefono || portal !== 'personal'); // staff work at a desk
  for (const primera of usan)
    for (const segunda of usan)
      test(`${enTelefono ? 'phone' : 'browser'}: ${primera} leaves nothing to ${segunda}`, async ({
        page,
        escuela,
      }) => {
        test.slow();
        const telefono = enTelefono ? await simulatePhone(page) : undefined;
        const guardado = async () => (await loQueGuarda(page)) + JSON.stringify(await telefono?.preferences());
        const { cuenta: una } = escuela.escuelas.cuenta(MUESTRA[primera]);
        const otra = otraPersona(escuela, segunda);

        await llegar(page, una, escuela.clave);
        const inicio = page.url();
        await usar(page, una);
        const llaves = llavesEn(await guardado());
        expect(llaves).not.toEqual([]);
        const datos = Object.values(una.persona).filter((dato) => typeof dato === 'string' && dato.length > 7);
        await salir(page, inicio);
        const queda = await guardado();
        expect([...llaves, ...datos].filter((dato) => queda.includes(dato))).toEqual([]);

        const peticiones: Request[] = [];
        page.on('request', (peticion) => peticion.url().includes('/api/') && peticiones.push(peticion));
        await llegar(page, otra, escuela.clave);
        await usar(page, otra);
        const enviado = await Promise.all(
          peticiones.map(async (una) => [una.url(), await una.allHeaders(), una.postData()]),
        );
        const usadas = llavesEn(JSON.stringify(enviado) + (await guardado()));
        expect(usadas).not.toEqual([]);
        expect(usadas.filter((llave) => llaves.includes(llave))).toEqual([]);
      });
}
