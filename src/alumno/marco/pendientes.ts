import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { sesionLista } from '../../runtime/sesion/hidratacion';
import { sincronizarContactoPendiente } from '../comun/contacto-pendiente';

async function enviarPendientes(): Promise<void> {
  await sesionLista();
  const motivo = await sincronizarContactoPendiente();
  if (motivo) await abrirDialogo({ icono: 'warning', titulo: 'Tus datos de contacto no se guardaron', texto: motivo });
}

/** Sends what the student changed without a network, from whichever page they open next. */
export function vigilarPendientes(): void {
  void enviarPendientes();
  addEventListener('online', () => void enviarPendientes());
}
