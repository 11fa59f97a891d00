import type { AnuncioWeb } from '../../runtime/plataforma/navegador';
import { bluetooth } from '../../runtime/plataforma/telefono';
import type { Anuncio } from './baliza';

interface Oidos {
  alOir: (anuncio: Anuncio) => void;
  alFallar: (mensaje: string) => void;
}

type Apagar = () => Promise<void> | void;

/** The device's one Bluetooth receiver. Scans take turns: the device can only end them all at once. */
export class Antena {
  #turno: Promise<void> = Promise.resolve();
  #apagar: Apagar | undefined;

  get escucha(): boolean {
    return this.#apagar !== undefined;
  }

  /** Passes on every advertisement until `apagar` is called; none on a device that can't scan. */
  encender(fin: AbortSignal, oidos: Oidos): Promise<void> {
    this.#turno = this.#turno.then(async () => {
      if (fin.aborted) return;
      this.#apagar = (await escanearConElTelefono(oidos, fin)) ?? (await escanearConElNavegador(oidos));
      if (fin.aborted) await this.apagar();
    });
    return this.#turno;
  }

  /** Ends the scan. One that is still starting ends as soon as it has begun. */
  apagar(): Promise<void> {
    const cierre = apagarSinFallar(this.#apagar);
    this.#apagar = undefined;
    this.#turno = this.#turno.then(() => cierre);
    return cierre;
  }
}

async function apagarSinFallar(apagar?: Apagar): Promise<void> {
  try {
    await apagar?.();
  } catch (error) {
    console.warn('[TesmorBLE] No se pudo detener el escaneo:', error);
  }
}

async function escanearConElTelefono({ alOir, alFallar }: Oidos, fin: AbortSignal): Promise<Apagar | undefined> {
  try {
    return await bluetooth()?.escanear(({ rssi, localName, device, manufacturerData, serviceData }) =>
      alOir({
        rssi,
        nombre: localName || device?.name,
        datos: [...Object.values(manufacturerData), ...Object.values(serviceData)],
      }),
    );
  } catch (error) {
    console.error('[TesmorBLE] El teléfono no pudo escanear:', error);
    const motivo = error instanceof Error ? error.message : String(error);
    if (!fin.aborted) alFallar(`No se pudo activar la antena Bluetooth nativa: ${motivo}`);
    return undefined;
  }
}

async function escanearConElNavegador({ alOir }: Oidos): Promise<Apagar | undefined> {
  const radio = navigator.bluetooth;
  const alAnunciar = (evento: Event) => {
    const { rssi, name, manufacturerData } = evento as AnuncioWeb;
    alOir({ rssi, nombre: name, datos: [...(manufacturerData?.values() ?? [])] });
  };
  try {
    const escaneo = await radio?.requestLEScan?.({ acceptAllAdvertisements: true, keepRepeatedDevices: true });
    if (escaneo) {
      radio?.addEventListener('advertisementreceived', alAnunciar);
      return () => {
        radio?.removeEventListener('advertisementreceived', alAnunciar);
        escaneo.stop();
      };
    }
  } catch (error) {
    console.warn('[TesmorBLE] El navegador no pudo escanear:', error);
  }
  console.log('[TesmorBLE] Modo emulación/radar pasivo activo en navegador web');
  return undefined;
}
