import { campo, porId } from '../../../runtime/elementos';

/** Who comes from another page finds the filters set as its link says. */
export function aplicarDireccion(consulta: URLSearchParams): void {
  const pedido = consulta.get('nivel');
  for (const opcion of porId('filtro-nivel', HTMLSelectElement).options)
    if (opcion.value === pedido) opcion.selected = true;
  campo('filtro-sin-atencion').checked = ['true', '1'].includes(consulta.get('sinAtencion') ?? '');
}
