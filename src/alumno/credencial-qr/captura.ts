import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { alVolver } from '../../runtime/inicio/al-volver';
import { seguridadDePantalla } from '../../runtime/plataforma/telefono';
import { bloquearCredencial } from './candado';

const avisar = (error: unknown) => console.warn('[Credencial] El teléfono no cambió la protección de pantalla:', error);

/** Forbids screenshots in the phone app while the card is in sight. */
function protegerPantalla(): void {
  const seguridad = seguridadDePantalla();
  (document.hidden ? seguridad?.disableSecure?.() : seguridad?.enableSecure?.())?.catch(avisar);
}

function alImprimirPantalla({ key }: KeyboardEvent) {
  if (key !== 'PrintScreen') return;
  navigator.clipboard?.writeText('').catch((error) => console.debug('[Credencial] Portapapeles intacto:', error));
  void abrirDialogo({
    icono: 'warning',
    titulo: 'Capturas prohibidas',
    texto:
      'Por seguridad institucional y prevención de suplantación, está prohibido tomar capturas de la credencial QR.',
    confirmar: false,
    cierraEn: 2000,
  });
}

function alCapturar() {
  bloquearCredencial();
  void abrirDialogo({
    icono: 'warning',
    titulo: 'Captura detectada',
    texto:
      'Por directiva de seguridad y prevención de fraudes, tu credencial ha sido bloqueada tras detectarse una captura de pantalla.',
    confirmar: 'Entendido',
  });
}

export function impedirCapturas(): void {
  protegerPantalla();
  document.addEventListener('visibilitychange', protegerPantalla);
  addEventListener('pagehide', () => seguridadDePantalla()?.disableSecure?.().catch(avisar));
  alVolver(protegerPantalla);
  addEventListener('keyup', alImprimirPantalla);
  addEventListener('tesmorScreenCaptureDetected', alCapturar);
}
