import type { SweetAlertIcon } from 'sweetalert2';
import { abrirDialogo, COLOR_DE_TONO, type OpcionesDialogo } from '../avisos/dialogo';
import { traerDialogos } from '../avisos/traer-dialogos';
import { crud, log, modules, status, validation } from './textos';

type Tono = keyof typeof COLOR_DE_TONO;

const pregunta = (titleText: string, text: string, tono: Tono, confirmButtonText: string) => ({
  titleText,
  text,
  icon: 'warning' as SweetAlertIcon,
  showCancelButton: true,
  confirmButtonColor: COLOR_DE_TONO[tono],
  cancelButtonColor: '#6b7280',
  confirmButtonText,
  cancelButtonText: 'Cancelar',
});

/** Questions, as options for the dialog kit. */
const confirm = {
  delete: (entity: string) =>
    pregunta(
      `Eliminar ${entity}`,
      `¿Está seguro de eliminar ${entity}? Esta acción no se puede deshacer.`,
      'peligro',
      'Sí, eliminar',
    ),
  deactivate: (entity: string) =>
    pregunta(`Desactivar ${entity}`, `¿Está seguro de desactivar ${entity}?`, 'precaucion', 'Sí, desactivar'),
  destructive: (title: string, text: string) => pregunta(title, text, 'peligro', 'Sí, continuar'),
  cancelPayment: () => ({
    ...pregunta(
      'Cancelar pago',
      'Esta acción es irreversible. El saldo se restaurará al cargo original.',
      'peligro',
      'Sí, cancelar pago',
    ),
    cancelButtonText: 'Volver',
  }),
  closeCashRegister: () => ({
    ...pregunta(
      'Cerrar corte de caja',
      'Una vez cerrado no podrá registrar más pagos en este corte.',
      'normal',
      'Cerrar corte',
    ),
    icon: 'question' as SweetAlertIcon,
  }),
};

async function avisar(opciones: OpcionesDialogo) {
  if (await traerDialogos()) void abrirDialogo(opciones);
}

/** Results that are shown at once; nobody waits for their end. */
const alert = {
  success: (titulo: string, cierraEn = 2000) => avisar({ icono: 'success', titulo, confirmar: false, cierraEn }),
  error: (titulo: string, texto = '') => avisar({ icono: 'error', titulo, texto }),
  warning: (titulo: string, texto = '') => avisar({ icono: 'warning', titulo, texto, tono: 'precaucion' }),
  info: (titulo: string, texto = '') => avisar({ icono: 'info', titulo, texto }),
};

export const catalogo = Object.freeze({ crud, validation, status, modules, confirm, alert, log });
