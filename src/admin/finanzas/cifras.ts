import { escribir, porId } from '../../runtime/elementos';
import { formatearMoneda } from '../../runtime/formato/dinero';
import { desdeCuando } from '../comun/caja-abierta';
import { type CifrasDeTesoreria, pedirCajaAbierta, pedirCifras } from '../comun/datos/cobranza/caja';
import { type Balance, pedirBalanceDelCiclo } from '../comun/datos/cobranza/cargos';

/** Shows how much has come in this month of what should, in per cent. */
function ponerMeta({ ingresosDelMes, metaDelMes }: CifrasDeTesoreria) {
  const parte = metaDelMes ? Math.round((100 * ingresosDelMes) / metaDelMes) : undefined;
  escribir('kpi-meta-pct', parte === undefined ? '--%' : `${parte}%`);
  porId('kpi-meta-progress').style.width = `${Math.min(100, parte ?? 0)}%`;
}

function ponerCifras(cifras: CifrasDeTesoreria) {
  const { ingresosDeHoy, ingresosDelMes, vencido, pagosDeHoy, deudores } = cifras;
  escribir('kpi-cobranza-dia', formatearMoneda(ingresosDeHoy));
  escribir('kpi-cobranza-mes', formatearMoneda(ingresosDelMes));
  escribir('kpi-cartera-vencida', formatearMoneda(vencido));
  escribir('kpi-transacciones-hoy', pagosDeHoy);
  escribir('kpi-alumnos-rezago', deudores);
  ponerMeta(cifras);
}

/** Gives the share of this cycle's students with charges who owe nothing past its day. */
const solvencia = ({ alumnos = 0, deudores }: Partial<Balance> = {}): string =>
  alumnos > 0 && deudores !== undefined ? `${Math.round((100 * (alumnos - deudores)) / alumnos)}%` : '--%';

async function ponerCaja() {
  const abierta = await pedirCajaAbierta();
  escribir('stat-caja-pro', abierta ? 'Caja abierta' : 'Caja cerrada');
  escribir('stat-caja-detalle', abierta ? desdeCuando(abierta) : 'Sin sesión de caja en este momento');
}

/** Fills the figures. Those that fail stay a dash: they must not pass for an empty cash desk. */
export async function cargarCifras(): Promise<void> {
  const partes = [
    pedirCifras().then(ponerCifras),
    pedirBalanceDelCiclo().then((balance) => escribir('kpi-solvencia-pct', solvencia(balance))),
    ponerCaja(),
  ];
  for (const parte of await Promise.allSettled(partes))
    if (parte.status === 'rejected') console.warn('[Finanzas] Cifras sin cargar:', parte.reason);
}
