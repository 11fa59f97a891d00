import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { vacio } from '../../runtime/avisos/vacio';
import { mensajeDe } from '../../runtime/controles';
import { dosLineas } from '../../runtime/dos-lineas';
import { porId } from '../../runtime/elementos';
import { formatearMoneda } from '../../runtime/formato/dinero';
import { icono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import { accion } from '../../runtime/listas/accion';
import { cargarEn } from '../../runtime/listas/cargar-en';
import { type Columna, tabla } from '../../runtime/listas/tabla';
import { type PagoReciente, pedirPagosRecientes } from '../comun/datos/cobranza/pagos';
import { descargarDocumento } from '../comun/datos/documentos';
import { alCargar } from '../comun/datos/leer';

/** Has the official receipt of a payment made, and saves it. */
export async function descargarReciboOficial(folio: string): Promise<void> {
  void abrirDialogo({
    icono: 'info',
    titulo: 'Recibo oficial de pago',
    texto: `Generando PDF oficial para el comprobante ${folio}...`,
    confirmar: false,
    cierraEn: 1800,
  });
  try {
    await descargarDocumento('recibo_pago', { folio });
  } catch (error) {
    console.warn('[Finanzas] Recibo sin generar:', error);
    await abrirDialogo({ icono: 'error', titulo: 'No se pudo generar el recibo', texto: mensajeDe(error) });
  }
}

const COLUMNAS: Columna<PagoReciente>[] = [
  { titulo: 'Folio', celda: ({ folio }) => folio || '--' },
  { titulo: 'Alumno', papel: 'nombre', celda: ({ nombre, control }) => dosLineas(nombre, control) },
  { titulo: 'Concepto', celda: ({ concepto }) => concepto },
  { titulo: 'Método', papel: 'estado', celda: ({ metodo }) => insignia(metodo, undefined, 'payments') },
  { titulo: 'Monto', papel: 'cifra', celda: ({ monto }) => formatearMoneda(monto) },
  { titulo: 'Hora', celda: ({ hora }) => hora },
  {
    titulo: 'Recibo',
    papel: 'acciones',
    celda: ({ folio, nombre }) =>
      accion({
        icono: 'print',
        texto: 'Imprimir comprobante',
        leyenda: `Imprimir comprobante ${folio} de ${nombre}`,
        inactiva: !folio,
        alPulsar: () => descargarReciboOficial(folio),
      }),
  },
];

const NINGUNO = vacio({
  icon: icono('receipt_long'),
  title: 'No se han registrado transacciones el día de hoy.',
  description: '',
});

export const cargarPagos = (): Promise<void> =>
  cargarEn(
    porId('tabla-transacciones-body'),
    () => alCargar(pedirPagosRecientes(), 'Error al consultar transacciones del día.'),
    (pagos) => (pagos.length ? tabla({ columnas: COLUMNAS, filas: pagos, clave: ({ folio }) => folio }) : NINGUNO),
  );
