// One step back, whether by the phone's button, by Escape or by a click beside a dialog.
import { hayDialogoDelKit } from '../../runtime/dialogos/abierto';
import { estaAbierto, porId } from '../../runtime/elementos';
import { ABIERTO_POR_OTROS } from '../comun/abierto';
import { cerrarEscanerCamaraModal, estaEscaneando } from './captura/escaner/escaner';
import { hayMarcasSinGuardar } from './estado';
import { hayBusqueda, limpiarBusqueda } from './filas/busqueda';
import { dejarSesion } from './salida';

const INICIO = '/profesor/dashboard.html';

/** The screen's dialogs in the order in which they close. */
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

/** After them what listens for students' phones stops, each by its own button. */
const RECEPTORES = [
  ['panel-radar-ble', 'btn-detener-radar-ble'],
  ['panel-receptor-nfc', 'btn-detener-receptor-nfc'],
] as const;

const DE_OTROS = `${ABIERTO_POR_OTROS}, .tesmor-sidepanel-overlay:not(.hidden, ${DIALOGOS.map((id) => `#${id}`).join()})`;

/** The one thing to do next, if it is here. */
function pasoAtras(): (() => unknown) | undefined {
  if (hayDialogoDelKit() || document.querySelector(DE_OTROS)) return undefined;
  if (estaEscaneando()) return cerrarEscanerCamaraModal;
  const dialogo = DIALOGOS.find(estaAbierto);
  if (dialogo) return () => porId(dialogo).querySelector<HTMLElement>('[data-close-modal]')?.click();
  if (document.activeElement === porId('buscar-alumno') && hayBusqueda()) return limpiarBusqueda;
  const [, detener] = RECEPTORES.find(([panel]) => estaAbierto(panel)) ?? [];
  if (detener) return () => porId(detener).click();
  if (!hayMarcasSinGuardar()) return undefined;
  return async () => {
    if (await dejarSesion()) location.href = INICIO;
  };
}

/** Goes one step back if there is one here, and tells whether there was. */
async function retroceder(): Promise<boolean> {
  const paso = pasoAtras();
  await paso?.();
  return paso !== undefined;
}

function alPulsarEscape(evento: KeyboardEvent) {
  const paso = evento.key === 'Escape' && pasoAtras();
  if (!paso) return;
  evento.preventDefault();
  evento.stopImmediatePropagation();
  void paso();
}

/** Answers before anybody else hears of the key: whoever closed something first would leave the next step to us. */
export function atenderPasosAtras(): void {
  window._tesmorCustomBackHandler = retroceder;
  addEventListener('keydown', alPulsarEscape, true);
  for (const id of DIALOGOS) {
    const capa = porId(id);
    let empezoFuera = false;
    capa.addEventListener('pointerdown', ({ target }) => {
      empezoFuera = target === capa;
    });
    capa.addEventListener('click', ({ target }) => {
      if (target === capa && empezoFuera) void retroceder();
    });
  }
}
