import { LineaLenta, usarConPrisa } from './comun/con-prisa';
import { PAGINAS, quienAbre } from './comun/paginas';
import { acompanar, recorrer } from './comun/recorrido';
import { exigirNinguna, test } from './journey';

/** Forms behind a code, an earlier step or a choice that pressing buttons doesn't make. Other journeys go there. */
const POR_OTRO_CAMINO =
  /^(otp|activacion|recovery|payment|tutor-(activacion|register))-|^form-(curp|contacto|canalizacion)|^modal-(intervencion|seguimiento|cerrar)-datos|^ficha-periodo-datos|^busqueda-alumno|^funnelForm/;

for (const { ruta, cuenta } of PAGINAS.filter(({ conFormularios }) => conFormularios))
  test(`${ruta}: what stood in a form when it was sent is saved, whatever people do meanwhile`, async ({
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
    await recorrer(page, {
      escuela,
      ruta,
      enCalma,
      salvo: probados,
      async alMirar() {
        const formulario = await page.evaluate((ya) => mirada.tomarFormulario(ya), probados);
        if (!formulario) return false;
        probados.push(formulario);
        const suyas = await usarConPrisa(page, linea, { enCalma, numeroDeControl: alumno?.Nro_de_Control ?? '' });
        faltas.push(...suyas.map((falta) => `${formulario}: ${falta}`));
        return true;
      },
      basta: () => page.evaluate((ya) => mirada.basta(ya), probados),
    });
    const quedan = await page.evaluate((ya) => mirada.sinProbar(ya).map(({ id }) => id), probados);
    for (const id of quedan)
      if (id && !POR_OTRO_CAMINO.test(id)) faltas.push(`${id}: no button was found that opens it`);
    exigirNinguna(faltas);
  });
