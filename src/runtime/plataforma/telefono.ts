/**
 * The phone app around the page, as our screens use it. Each facility is looked up when it is asked for, since plugins
 * may register late, and is `undefined` where the app lacks it: `nfc()?.startReaderMode()`.
 */

/** Ends one subscription to a plugin's event. */
export interface Escucha {
  remove(): Promise<void>;
}

interface ConEventos<Eventos> {
  addListener<E extends keyof Eventos>(
    evento: E,
    alOcurrir: (datos: Eventos[E]) => void,
  ): Escucha | PromiseLike<Escucha>;
}

interface Haptica {
  notification(opciones: { type: 'SUCCESS' | 'WARNING' }): Promise<void>;
  impact(opciones: { style: 'LIGHT' | 'MEDIUM' | 'HEAVY' }): Promise<void>;
}

interface PantallaDeInicio {
  hide(opciones?: { fadeOutDuration?: number }): Promise<void>;
}

interface BarraDeEstado {
  setOverlaysWebView(opciones: { overlay: boolean }): Promise<void>;
  setBackgroundColor(opciones: { color: string }): Promise<void>;
  setStyle(opciones: { style: 'DARK' | 'LIGHT' }): Promise<void>;
}

interface Aplicacion extends ConEventos<{ backButton: { canGoBack?: boolean } }> {
  exitApp?(): Promise<void>;
  getInfo?(): Promise<{ name?: string; version?: string; build?: string }>;
}

export type Red = ConEventos<{ networkStatusChange: { connected: boolean } }>;

export interface Dispositivo {
  getId(): Promise<{ identifier?: string }>;
  getInfo(): Promise<{ manufacturer?: string; model?: string; operatingSystem?: string; osVersion?: string }>;
}

interface Navegador {
  open(opciones: { url: string }): Promise<void>;
}

interface PermisoPush {
  receive: 'prompt' | 'prompt-with-rationale' | 'granted' | 'denied';
}

export interface NotificacionPush {
  title?: string;
  body?: string;
  data?: Record<string, unknown>;
}

export interface Push
  extends ConEventos<{
    registration: { value: string };
    registrationError: { error?: string };
    pushNotificationReceived: NotificacionPush;
    pushNotificationActionPerformed: { notification: NotificacionPush };
  }> {
  checkPermissions(): Promise<PermisoPush>;
  requestPermissions(): Promise<PermisoPush>;
  register(): Promise<void>;
  /** Older builds of the app lack it. */
  unregister?(): Promise<void>;
}

/** Answer of the student's phone to a reader that touches it. */
export interface CredencialNfc {
  alumnoId: string;
  matricula: string;
  nombre: string;
  tenantId: string;
  biometricVerified: boolean;
}

/** `error` is `BIOMETRIC_AUTH_REQUIRED` when the student's phone was not unlocked biometrically. */
export type EtiquetaNfc = Record<string, unknown>;

export interface Nfc extends ConEventos<{ onNfcTagDetected: EtiquetaNfc }> {
  isSupported(): Promise<{ supported?: boolean; enabled?: boolean }>;
  startReaderMode(): Promise<void>;
  stopReaderMode(): Promise<void>;
  setStudentEmulationData(credencial: CredencialNfc): Promise<{ success: boolean }>;
  clearStudentEmulationData(): Promise<{ success: boolean }>;
}

/** Builds of the app differ in what this plugin of ours offers. */
interface SeguridadDePantalla {
  enableSecure?(): Promise<void>;
  disableSecure?(): Promise<void>;
  isPushReady?(): Promise<{ ready?: boolean }>;
  getAppVersion?(): Promise<{ versionCode?: number | string; versionName?: string }>;
  openExternalUrl?(opciones: { url: string }): Promise<{ opened?: boolean }>;
  getCurrentPosition?(): Promise<{ success?: boolean; latitude?: number; longitude?: number; accuracy?: number }>;
}

interface PeticionBiometrica {
  reason: string;
  cancelTitle: string;
  allowDeviceCredential: boolean;
  iosFallbackTitle: string;
  androidTitle: string;
  androidSubtitle: string;
}

/** Plugins of this kind differ in what they offer and how they answer: the answer is to be judged by its reader. */
export interface Biometria {
  checkBiometry?(): Promise<
    | {
        isAvailable?: boolean;
        strongBiometryIsAvailable?: boolean;
        deviceIsSecure?: boolean;
        biometryType?: string | number;
      }
    | undefined
  >;
  internalAuthenticate?(peticion: PeticionBiometrica): Promise<unknown>;
  authenticate?(peticion: PeticionBiometrica): Promise<unknown>;
}

export interface CredencialProtegida {
  username: string;
  secret: string;
}

/** Our own plugin over the system's key store: it gives a secret out once its owner has passed the biometric prompt. */
interface Credenciales {
  get(item: { key: string }): Promise<Partial<CredencialProtegida>>;
  set(item: { key: string } & CredencialProtegida): Promise<void>;
}

interface AnuncioBluetooth {
  /** Signal strength in dBm. */
  rssi?: number;
  localName?: string;
  device?: { deviceId?: string; name?: string };
  /** Bytes by company identifier, in decimal. */
  manufacturerData: Record<string, Uint8Array>;
  /** Bytes by service UUID. */
  serviceData: Record<string, Uint8Array>;
}

export interface PeticionDeAnuncio {
  name: string;
  serviceUuids: string[];
  manufacturerData: Record<number, number[]>;
}

interface ComplementoBluetooth
  extends ConEventos<{
    onScanResult: Omit<AnuncioBluetooth, 'manufacturerData' | 'serviceData'> & {
      manufacturerData?: Record<string, string>;
      serviceData?: Record<string, string>;
    };
  }> {
  initialize(): Promise<void>;
  requestLEScan(opciones: { allowDuplicates: boolean; scanMode: number }): Promise<void>;
  stopLEScan(): Promise<void>;
  startAdvertising?(peticion: PeticionDeAnuncio): Promise<void>;
  stopAdvertising?(): Promise<void>;
}

/** Texts that the phone keeps when it drops the page's own storage. */
export interface Preferencias {
  leer(clave: string): Promise<string | null>;
  guardar(clave: string, valor: string): Promise<void>;
  borrar(clave: string): Promise<void>;
}

interface Bluetooth {
  iniciar(): Promise<void>;
  /** Reports every advertisement, repeated ones included, until the function that it gives is called. */
  escanear(alOir: (anuncio: AnuncioBluetooth) => void): Promise<() => Promise<void>>;
}

interface AnuncianteBluetooth {
  anunciar(peticion: PeticionDeAnuncio): Promise<void>;
  callar(): Promise<void>;
}

/** Everything that the app hands to the pages. Plugins depend on the app's build and the phone's system. */
export interface Telefono {
  isNativePlatform(): boolean;
  /** `android`, `ios` or `web`. */
  getPlatform(): string;
  Plugins: {
    App?: Aplicacion;
    BiometricAuth?: Biometria;
    BiometricAuthNative?: Biometria;
    BluetoothLe?: ComplementoBluetooth;
    Browser?: Navegador;
    Device?: Dispositivo;
    Haptics?: Haptica;
    NativeBiometric?: Biometria;
    Network?: Red;
    Preferences?: {
      get(item: { key: string }): Promise<{ value: string | null }>;
      set(item: { key: string; value: string }): Promise<void>;
      remove(item: { key: string }): Promise<void>;
    };
    PushNotifications?: Push;
    ScreenSecurity?: SeguridadDePantalla;
    SplashScreen?: PantallaDeInicio;
    StatusBar?: BarraDeEstado;
    TesmorCredentials?: Credenciales;
    TesmorNfc?: Nfc;
  };
}

declare global {
  /** Absent in a browser and in the desktop shell. */
  var TesmorTelefono: Telefono | undefined;
}

const complementos = () => globalThis.TesmorTelefono?.Plugins;

export const enTelefono = (): boolean => globalThis.TesmorTelefono?.isNativePlatform() ?? false;
export const sistemaDelTelefono = () => globalThis.TesmorTelefono?.getPlatform();

export const aplicacion = () => complementos()?.App;
export const barraDeEstado = () => complementos()?.StatusBar;
export const credenciales = () => complementos()?.TesmorCredentials;
export const dispositivo = () => complementos()?.Device;
export const haptica = () => complementos()?.Haptics;
export const navegadorDelSistema = () => complementos()?.Browser;
export const nfc = () => complementos()?.TesmorNfc;
export const pantallaDeInicio = () => complementos()?.SplashScreen;
export const push = () => complementos()?.PushNotifications;
export const red = () => complementos()?.Network;
/** Our own plugin for screenshots and what else it tells of the app and the phone. */
export const seguridadDePantalla = () => complementos()?.ScreenSecurity;

/** The biometric prompt's plugin, whose name has changed over the years. */
export const biometria = (): Biometria | undefined => {
  const { BiometricAuthNative, BiometricAuth, NativeBiometric } = complementos() ?? {};
  return BiometricAuthNative ?? BiometricAuth ?? NativeBiometric;
};

export function preferencias(): Preferencias | undefined {
  const almacen = complementos()?.Preferences;
  return (
    almacen && {
      leer: async (key) => (await almacen.get({ key })).value,
      guardar: (key, value) => almacen.set({ key, value }),
      borrar: (key) => almacen.remove({ key }),
    }
  );
}

export function bluetooth(): Bluetooth | undefined {
  const complemento = complementos()?.BluetoothLe;
  return complemento && { iniciar: () => complemento.initialize(), escanear: (alOir) => escanear(complemento, alOir) };
}

/** Sends Bluetooth advertisements. Missing where the phone can only listen. */
export function anuncianteBluetooth(): AnuncianteBluetooth | undefined {
  const complemento = complementos()?.BluetoothLe;
  if (!complemento?.startAdvertising) return undefined;
  return {
    anunciar: async (peticion) => complemento.startAdvertising?.(peticion),
    callar: async () => complemento.stopAdvertising?.(),
  };
}

const POCA_ESPERA = 2; // the plugin's low-latency mode

async function escanear(complemento: ComplementoBluetooth, alOir: (anuncio: AnuncioBluetooth) => void) {
  const escucha = await complemento.addListener('onScanResult', (anuncio) =>
    alOir({
      ...anuncio,
      manufacturerData: aBytes(anuncio.manufacturerData),
      serviceData: aBytes(anuncio.serviceData),
    }),
  );
  try {
    await complemento.requestLEScan({ allowDuplicates: true, scanMode: POCA_ESPERA });
  } catch (error) {
    await escucha.remove();
    throw error;
  }
  // Both at once: a page that is being left hears no answer any more.
  return async () => void (await Promise.all([complemento.stopLEScan(), escucha.remove()]));
}

/** Reads the bytes that the plugin writes as hexadecimal text, in some versions with blanks between them. */
const aBytes = (datos: Record<string, string> = {}) =>
  Object.fromEntries(
    Object.entries(datos).map(([clave, texto]) => [
      clave,
      Uint8Array.from(texto.match(/[\da-f]{2}/gi) ?? [], (octeto) => Number.parseInt(octeto, 16)),
    ]),
  );
