import type { LectorNdef } from '../plataforma/navegador';
import { type Escucha, type EtiquetaNfc, type Nfc, nfc } from '../plataforma/telefono';
import { PLATAFORMA_NFC } from './capacidades';
import { leerEtiqueta } from './registro-nfc';

type AlLeer = (etiqueta: EtiquetaNfc) => void;
type AlFallar = (error: unknown) => void;

/** The reading in progress: through the phone's plugin, or through the browser. */
export const lectura: { escucha: Escucha | null; rastreo: AbortController | null } = { escucha: null, rastreo: null };

/** Hands every card or phone that is held to this one to `alLeer`. Replaces an earlier reading. */
export async function startNfcReader(alLeer?: AlLeer, alFallar?: AlFallar) {
  const delTelefono = nfc();
  const DelNavegador = globalThis.NDEFReader;
  if (!delTelefono && !DelNavegador) throw new Error('NFC no soportado en esta plataforma');
  try {
    if (delTelefono) await leerConTelefono(delTelefono, alLeer);
    else if (DelNavegador) await leerConNavegador(new DelNavegador(), alLeer);
    return { active: true, platform: delTelefono ? PLATAFORMA_NFC : 'web-nfc' };
  } catch (error) {
    console.warn('[TesmorBridge] No se pudo iniciar el lector NFC:', error);
    alFallar?.(error);
    throw error;
  }
}

async function leerConTelefono(lector: Nfc, alLeer?: AlLeer): Promise<void> {
  await dejarDeEscuchar();
  lectura.escucha = await lector.addListener('onNfcTagDetected', (etiqueta) => alLeer?.(etiqueta));
  await lector.startReaderMode();
  console.log('[TesmorBridge] Modo Lector NFC nativo iniciado');
}

async function leerConNavegador(lector: LectorNdef, alLeer?: AlLeer): Promise<void> {
  lectura.rastreo?.abort();
  const rastreo = new AbortController();
  lectura.rastreo = rastreo;
  await lector.scan({ signal: rastreo.signal });
  lector.onreading = (leida) => alLeer?.(leerEtiqueta(leida));
  console.log('[TesmorBridge] Web NFC scan iniciado');
}

async function dejarDeEscuchar(): Promise<void> {
  await lectura.escucha?.remove();
  lectura.escucha = null;
}

export async function stopNfcReader() {
  lectura.rastreo?.abort();
  lectura.rastreo = null;
  const apagado = nfc()
    ?.stopReaderMode()
    .catch((error) => console.debug('[TesmorBridge] El lector NFC ya estaba detenido:', error));
  await Promise.all([apagado, dejarDeEscuchar()]); // both at once: a page that is being left hears no answer any more
  console.log('[TesmorBridge] Lector NFC detenido');
  return { active: false };
}
