import { html, render } from 'lit-html';
import { tiraDeCifras } from '../../../runtime/cifras';
import { boton, campo, escribir, mostrar, porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { insignia } from '../../../runtime/insignia';
import type { Fila, Informe } from '../../comun/datos/importacion';
import { esCritica, porEnviar } from './revision';

const seRepara = ({ estado, conflictos }: Fila) =>
  estado === 'DISCREPANCIA' || conflictos.some(({ sugerencia }) => sugerencia);

/** The main button says what it would do now. Without a report there is nothing to enrol. */
export function mostrarEnvio(informe?: Informe): void {
  const enviar = boton('import-submit-btn');
  if (!informe) {
    enviar.disabled = true;
    render('Importar alumnos desde Excel', enviar);
    return;
  }
  const filas = porEnviar(informe, campo('import-skip-existing-check').checked);
  const listos = filas.filter((fila) => !esCritica(fila)).length;
  const faltan = listos < filas.length;
  enviar.disabled = faltan && !listos;
  render(
    faltan && listos
      ? html`${icono('check')}Importar ${listos} alumnos válidos`
      : html`${icono('upload_file')}Importar alumnos a la base de datos`,
    enviar,
  );
}

/** Says how the list stands: after its analysis, and after each correction. */
export function updateHealthDashboard(informe: Informe): void {
  const { total, filas, cuentas } = informe;
  const { validos, autoreparados, existentes, discrepancias, tutores, aprobacion } = cuentas;
  render(
    tiraDeCifras([
      { leyenda: 'Total Filas', valor: total },
      { leyenda: 'Listos', valor: validos },
      { leyenda: 'Auto-reparados', valor: autoreparados },
      { leyenda: 'En Base de Datos', valor: existentes },
      { leyenda: 'Tutores IA', valor: tutores, icono: 'family_restroom' },
      { leyenda: 'Con Discrepancias', valor: discrepancias },
    ]),
    porId('import-cifras'),
  );
  const tono = discrepancias ? 'bad' : autoreparados ? 'warn' : 'ok';
  render(insignia(`${aprobacion} Salubre`, tono), porId('import-health-rate-badge'));
  for (const [cuenta, valor] of Object.entries({ total, discrepancias, autoreparados, existentes }))
    escribir(`import-cuenta-${cuenta}`, valor);
  mostrar(filas.some(seRepara), 'import-ai-autorepair-btn');
  mostrarEnvio(informe);
}
