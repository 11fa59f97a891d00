import { estaAbierto, porId } from '../../runtime/elementos';
import { atenderPasosAtras } from '../../shell/atras/pasos';
import { AL_INICIO } from '../comun/direcciones';
import { dejarSesion } from './dejar-clase';
import { hayMarcasSinGuardar } from './estado';
import { hayBusqueda, limpiarBusqueda } from './filas/busqueda';
import { herramientasTraidas } from './herramientas/traer';

/** The dialogs that a step back closes, in this order. */
const DIALOGOS = [
  'modal-escaner-qr',
  'modal-proyector-qr-aula',
  'modal-pase-voz',
  'modal-copiloto-ia',
  'modal-radar-evasion',
  'modal-expediente-360',
  'modal-canalizacion-alumno',
  'modal-salida-temporal',
  'modal-ajustes-pase-lista',
];

/** Panels of the receivers for students' phones, with the buttons that stop them. Without an open dialog a step back does so. */
const RECEPTORES = [
  ['panel-radar-ble', 'btn-detener-radar-ble'],
  ['panel-receptor-nfc', 'btn-detener-receptor-nfc'],
] as const;

async function salir() {
  if (await dejarSesion()) location.href = AL_INICIO.href;
}

function sinDialogos() {
  if (document.activeElement === porId('buscar-alumno') && hayBusqueda()) return limpiarBusqueda;
  const [, detener] = RECEPTORES.find(([panel]) => estaAbierto(panel)) ?? [];
  if (detener) return () => porId(detener).click();
  return hayMarcasSinGuardar() ? salir : undefined;
}

export const atenderAtrasDelPase = (): void =>
  atenderPasosAtras({
    dialogos: DIALOGOS,
    antes: () => (herramientasTraidas()?.estaEscaneando() ? window.cerrarEscanerCamaraModal : undefined),
    despues: sinDialogos,
  });
