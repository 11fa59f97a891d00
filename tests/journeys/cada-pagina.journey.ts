import type { ConsoleMessage, Page } from '@playwright/test';
import { SITIO_DE_IMAGENES } from '../../src/runtime/ajustes';
import { abrirSinRespuesta, usarSinRespuesta } from './comun/contratiempos';
import { PAGINAS, quienAbre, quienesMas } from './comun/paginas';
import { acompanar, recorrer } from './comun/recorrido';
import { revisar, revisarEnComputadora, TELEFONO } from './comun/revision';
import { ponerTablero, TABLERO, TODAS_LAS_TARJETAS } from './comun/tablero';
import { exigirNinguna, test } from './journey';
import { estrenar } from './persona';

/** School whose people, subjects and notices have names that are markup, far too long, or run from right to left. */
const CON_MARCAS = 'marcas';
const NORMAL = 'orvic318';

const marcasEjecutadas = (page: Page) => page.evaluate(() => ('__marcado' in window ? ['a name ran as a script'] : []));

for (const { ruta, cuenta } of PAGINAS)
  test.describe(ruta, () => {
    test.slow();

    test.beforeEach(({ escuela }) => {
      if (ruta !== TABLERO || !cuenta) return;
      for (const nombre of [CON_MARCAS, NORMAL]) ponerTablero(escuela, cuenta, TODAS_LAS_TARJETAS, nombre);
    });

    test('everybody can use it, whatever its people are called', async ({ retomarPortal, escuela }) => {
      const [portal, persona] = quienAbre(escuela, cuenta, CON_MARCAS);
      const page = await retomarPortal(portal, { ...persona, ...TELEFONO });
      const enCalma = await acompanar(page);
      const faltas: string[] = [];
      const notar = (linea: ConsoleMessage) => {
        const { url } = linea.location();
        const esEsperable = url.includes('/api/') || url.startsWith(SITIO_DE_IMAGENES); // outside sites are not reached
        const noSeLee = linea.text().includes('sin datos: TypeError'); // the answer has another shape than its reader says
        if (noSeLee || (linea.type() === 'error' && !esEsperable)) faltas.push(`console: ${linea.text()}`);
      };
      page.on('console', notar);

      const vistas = new Set<string>();
      await recorrer(page, {
        escuela,
        ruta,
        enCalma,
        async alMirar(vista) {
          if (!vistas.size) faltas.push(...(await revisarEnComputadora(page)));
          if (!vistas.has(vista)) faltas.push(...(await revisar(page)));
          vistas.add(vista);
        },
        siNoSePuede: (control) => faltas.push(`cannot be pressed: ${control}`),
      });
      faltas.push(...(await marcasEjecutadas(page)));

      for (const usuario of quienesMas(escuela, ruta, CON_MARCAS)) {
        await estrenar(page, quienAbre(escuela, usuario, CON_MARCAS)[1].storageState);
        await page.goto(ruta);
        await enCalma();
        const suyas = [...(await marcasEjecutadas(page)), ...(await page.evaluate(() => mirada.desbordes()))];
        faltas.push(...suyas.map((falta) => `${usuario}: ${falta}`));
      }
      page.off('console', notar);
      exigirNinguna(faltas);
    });

    test('it says so when something went wrong', async ({ retomarPortal, escuela }) => {
      const [portal, persona] = quienAbre(escuela, cuenta, NORMAL);
      const page = await retomarPortal(portal, persona);
      const enCalma = await acompanar(page);
      const visita = { escuela, ruta, sesion: persona.storageState, enCalma };
      exigirNinguna([...(await abrirSinRespuesta(page, visita)), ...(await usarSinRespuesta(page, visita))]);
    });
  });
