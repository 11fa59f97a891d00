import { appendFileSync } from 'node:fs';
import { LineaLenta, usarConPrisa } from './comun/con-prisa';
import { PAGINAS, quienAbre } from './comun/paginas';
import { acompanar, recorrer } from './comun/recorrido';
import { exigirNinguna, test } from './journey';

for (const { ruta, cuenta } of PAGINAS.filter(({ conFormularios }) => conFormularios))
  test(`${ruta}: what stands in a form when it is sent is what gets saved, whatever people do meanwhile`, async ({
    retomarPortal,
    escuela,
  }) => {
    const [portal, persona] = quienAbre(escuela, cuenta, 'orvic318');
    const page = await retomarPortal(portal, persona);
    const enCalma = await acompanar(page);
    const linea = new LineaLenta(escuela);
    const [alumno] = escuela.escuelas.cuenta('alumno').tienda.alumnos.values();
    const faltas: string[] = [];
    const probados: string[] = [];
    const t0 = Date.now();
    const pulsos: string[] = [];
    const tiempos: string[] = [];
    await recorrer(page, {
      escuela,
      ruta,
      enCalma,
      salvo: probados,
      async alPulsar(c) {
        pulsos.push(c.slice(0, 60));
      },
      async alMirar() {
        const formulario = await page.evaluate((ya) => mirada.tomarFormulario(ya), probados);
        if (!formulario) return false;
        probados.push(formulario);
        const antes = Date.now();
        const suyas = await usarConPrisa(page, linea, { enCalma, numeroDeControl: alumno?.Nro_de_Control ?? '' });
        faltas.push(...suyas.map((falta) => `${formulario}, ${falta}`));
        tiempos.push(
          `${formulario} ${Date.now() - antes} ` + linea.cambios.map((u) => `${u.metodo} ${u.camino}`).join(),
        );
        return true;
      },
      basta: () => page.evaluate((ya) => mirada.basta(ya), probados),
    });
    appendFileSync(
      '/tmp/manos.jsonl',
      `${JSON.stringify({ ruta, ms: Date.now() - t0, pulsos, tiempos, quedan: await page.evaluate((ya) => mirada.sinProbar(ya).map((f) => f.id), probados), faltas }, null, 1)}\n`,
    );
    exigirNinguna(faltas);
  });
