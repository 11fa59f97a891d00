/*
 * Writes payments into the ledger, one for each charge settled, and announces them together. Those
 * made at once share a folio and a moment, which is how recibosDe can later join them into one
 * receipt. The notices come after the records and give one total.
 */
import { formatearMoneda } from '../../../src/runtime/formato/dinero';
import type { Cargo, Pago } from '../../modelo/cobranza';
import { momento } from '../../reloj';
import { archivarAviso, avisarFamilia } from '../avisos/avisos';
import type { Tienda } from '../tienda';
import { libroDe, nombreDeConcepto, nombreDeDeudor, sumarPesos } from './libro';

export interface Abono {
  cargo: Cargo;
  Monto: number;
}

/** Records what a family pays at once, and tells the treasury and the family. Gives the receipt's folio. */
export function registrarPago(
  tienda: Tienda,
  abonos: Abono[],
  como: Pick<Pago, 'Id_Metodo' | 'Id_Corte' | 'Referencia' | 'Observaciones'>,
): string {
  const { pagos } = libroDe(tienda);
  // Counts distinct folios rather than payments: three payments under two folios make the next one
  // REC-000003.
  const recibos = new Set(pagos.map((pago) => pago.Folio)).size;
  const Folio = `REC-${String(recibos + 1).padStart(6, '0')}`;
  const fecha = momento(tienda.reloj.ahora());
  for (const { cargo, Monto } of abonos) {
    const { Id_Cargo, Id_Alumnado, Id_Concepto } = cargo;
    pagos.push({ Folio, Id_Cargo, Id_Alumnado, Id_Concepto, Monto, fecha, ...como });
  }
  // Only payments at the desk carry a session, so its absence means that this one came online.
  avisar(tienda, abonos, como.Id_Corte ? 'en caja' : 'en línea');
  return Folio;
}

function avisar(tienda: Tienda, abonos: Abono[], donde: string) {
  // The first charge names the student for both notices, so all the charges must be the same
  // student's. With none, nobody is told.
  const [primero] = abonos;
  if (!primero) return;
  const { Id_Alumnado } = primero.cargo;
  const conceptos = abonos.map(({ cargo }) => nombreDeConcepto(tienda, cargo)).join(', ');
  const total = formatearMoneda(sumarPesos(abonos, ({ Monto }) => Monto));
  const deQue = { Id_Alumnado, Mensaje: `${nombreDeDeudor(tienda, primero.cargo)}: ${conceptos}, ${total}.` };
  archivarAviso(
    tienda,
    { portal: 'personal', destinatario: '8' },
    {
      ...deQue,
      Tipo: 'COBRANZA_PAGO_RECIBIDO',
      Titulo: `Pago recibido ${donde}`,
      Url: `/admin/cobranza/estado-cuenta.html?alumno=${Id_Alumnado}`,
    },
  );
  avisarFamilia(tienda, Id_Alumnado, { ...deQue, Tipo: 'PAGO_REGISTRADO', Titulo: 'Pago registrado' });
}
