let pesos: Intl.NumberFormat | undefined;

/** Mexican pesos: "$1,234.50". What is not an amount reads "$0.00". */
export function formatearMoneda(cantidad: number | string | null | undefined): string {
  const importe = Number(cantidad ?? 0);
  pesos ??= new Intl.NumberFormat('es-MX', { style: 'currency', currency: 'MXN', signDisplay: 'negative' });
  return pesos.format(Number.isFinite(importe) ? importe : 0);
}
