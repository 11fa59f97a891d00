import { openDB } from 'idb';
import type { CredencialProtegida } from '../telefono';
import { anotarLlamadas, type Llamada } from './llamadas';

type Preferencias = Record<string, string>;

export interface OpcionesTelefono {
  plataforma?: 'android' | 'ios';
  /** Preferences that the phone has when the app starts for the first time. */
  preferencias?: Preferencias;
  /** Plugins that this phone lacks. */
  sin?: string[];
  /** Answers in place of the usual ones: `{ 'TesmorNfc.isSupported': { supported: true, enabled: false } }`. */
  respuestas?: Record<string, unknown>;
  /** Operations that fail, each with its message: `{ 'BiometricAuthNative.authenticate': 'Cancelado' }`. */
  fallas?: Record<string, string>;
}

interface TelefonoSimulado {
  /** Calls of the page to the phone: `{ operacion: 'StatusBar.setStyle', datos }`. */
  llamadas: Llamada[];
  /** Something happens on the phone: `emitir('App.backButton', { canGoBack: true })`. */
  emitir(evento: string, datos: unknown): void;
  /** The page has this plugin's receiver on: the NFC reader, the Bluetooth scan. */
  recibe(complemento: string): boolean;
  preferencias(): Promise<Preferencias>;
}

const EXITO = { success: true };
const CONCEDIDO = { receive: 'granted' };

/** Answers of a phone in good order. */
const RESPUESTAS: Record<string, Record<string, unknown>> = {
  App: { getInfo: { name: 'Tesmor', version: '1.0.23', build: '31' }, exitApp: undefined },
  BiometricAuthNative: {
    checkBiometry: { isAvailable: true, strongBiometryIsAvailable: true, deviceIsSecure: true, biometryType: 1 },
    authenticate: undefined,
  },
  BluetoothLe: {
    initialize: undefined,
    requestLEScan: undefined,
    stopLEScan: undefined,
    startAdvertising: undefined,
    stopAdvertising: undefined,
  },
  Browser: { open: undefined },
  Device: {
    getId: { identifier: 'telefono-simulado' },
    getInfo: { manufacturer: 'Tesmor', model: 'Simulado', operatingSystem: 'android', osVersion: '14' },
  },
  Haptics: { notification: undefined, impact: undefined },
  Network: {},
  Preferences: { get: undefined, set: undefined, remove: undefined },
  PushNotifications: {
    checkPermissions: CONCEDIDO,
    requestPermissions: CONCEDIDO,
    register: undefined,
    unregister: undefined,
  },
  ScreenSecurity: {
    enableSecure: undefined,
    disableSecure: undefined,
    isPushReady: { ready: true },
    getAppVersion: { versionCode: 31, versionName: '1.0.23' },
    openExternalUrl: { opened: true },
    getCurrentPosition: { success: true, latitude: 19.4326, longitude: -99.1332, accuracy: 12 },
  },
  SplashScreen: { hide: undefined },
  StatusBar: { setOverlaysWebView: undefined, setBackgroundColor: undefined, setStyle: undefined },
  TesmorCredentials: { get: undefined, set: undefined },
  TesmorNfc: {
    isSupported: { supported: true, enabled: true },
    startReaderMode: undefined,
    stopReaderMode: undefined,
    setStudentEmulationData: EXITO,
    clearStudentEmulationData: EXITO,
  },
};

/** Operations that turn a receiver on or off: events of the plugin arrive only while it is on. */
const RECEPTORES: Record<string, boolean> = {
  'TesmorNfc.startReaderMode': true,
  'TesmorNfc.stopReaderMode': false,
  'BluetoothLe.requestLEScan': true,
  'BluetoothLe.stopLEScan': false,
};

type Oyente = (datos: unknown) => void;

/** Puts a phone shell on the page. Must run before the page's own scripts. */
export function simularTelefono(opciones: OpcionesTelefono = {}) {
  const { plataforma = 'android', sin = [], respuestas = {}, fallas = {} } = opciones;
  const oyentes = new Map<string, Set<Oyente>>();
  const encendidos = new Map<string, boolean>();
  const { llamadas, anotar } = anotarLlamadas();

  function escucharEvento(evento: string, oyente: Oyente) {
    const interesados = oyentes.get(evento) ?? new Set();
    oyentes.set(evento, interesados.add(oyente));
    return { remove: async () => interesados.delete(oyente) };
  }

  const emitir = (evento: string, datos: unknown) => {
    for (const oyente of [...(oyentes.get(evento) ?? [])]) oyente(datos);
  };

  const memoria = crearMemoria(opciones.preferencias);
  const preferencias = crearPreferencias(memoria);
  const credenciales = crearCredenciales(memoria);
  const conducta: Record<string, (datos: never) => unknown> = {
    'BiometricAuthNative.authenticate': credenciales.abrir,
    'TesmorCredentials.get': credenciales.get,
    'TesmorCredentials.set': credenciales.set,
    'Preferences.get': preferencias.get,
    'Preferences.set': preferencias.set,
    'Preferences.remove': preferencias.remove,
    'PushNotifications.register': () => {
      setTimeout(() => emitir('PushNotifications.registration', { value: 'aparato-simulado' }));
    },
  };

  async function responder(complemento: string, operacion: string, datos: unknown) {
    const nombre = `${complemento}.${operacion}`;
    anotar({ operacion: nombre, datos });
    if (nombre in fallas) throw new Error(fallas[nombre]);
    const encender = RECEPTORES[nombre];
    if (encender !== undefined) encendidos.set(complemento, encender);
    if (nombre in respuestas) return respuestas[nombre];
    return conducta[nombre]?.(datos as never) ?? RESPUESTAS[complemento]?.[operacion];
  }

  const complementos = Object.entries(RESPUESTAS)
    .filter(([complemento]) => !sin.includes(complemento))
    .map(([complemento, operaciones]) => [
      complemento,
      {
        addListener: (evento: string, oyente: Oyente) => escucharEvento(`${complemento}.${evento}`, oyente),
        ...Object.fromEntries(
          Object.keys(operaciones).map((operacion) => [
            operacion,
            (datos?: unknown) => responder(complemento, operacion, datos),
          ]),
        ),
      },
    ]);

  globalThis.TesmorTelefono = {
    isNativePlatform: () => true,
    getPlatform: () => plataforma,
    Plugins: Object.fromEntries(complementos),
  };
  const simulado: TelefonoSimulado = {
    llamadas,
    emitir,
    recibe: (complemento) => encendidos.get(complemento) === true,
    preferencias: preferencias.todas,
  };
  window.telefonoSimulado = simulado;
  return simulado;
}

/** Keeps the phone's own data in a database apart, which emptying the page's stores leaves alone. */
function crearMemoria(iniciales: Preferencias = {}) {
  const abrir = () =>
    openDB('telefono-simulado', 2, {
      upgrade(base, version) {
        base.createObjectStore('credenciales');
        if (version > 0) return;
        const almacen = base.createObjectStore('preferencias');
        for (const [clave, valor] of Object.entries(iniciales)) almacen.put(valor, clave);
      },
    });
  let apertura: ReturnType<typeof abrir> | undefined;
  return () => {
    apertura ??= abrir();
    return apertura;
  };
}

type Memoria = ReturnType<typeof crearMemoria>;

/** Simulates the protected store: each successful prompt opens it for one reading. */
function crearCredenciales(base: Memoria) {
  let abierto = false;
  return {
    abrir: () => {
      abierto = true;
    },
    async get({ key }: { key: string }) {
      if (!abierto) throw new Error('El almacén protegido está cerrado.');
      abierto = false;
      return (await (await base()).get('credenciales', key)) ?? {};
    },
    async set({ key, ...credencial }: { key: string } & CredencialProtegida) {
      await (await base()).put('credenciales', credencial, key);
    },
  };
}

function crearPreferencias(base: Memoria) {
  return {
    get: async ({ key }: { key: string }) => ({ value: (await (await base()).get('preferencias', key)) ?? null }),
    set: async ({ key, value }: { key: string; value: string }) => {
      await (await base()).put('preferencias', value, key);
    },
    remove: async ({ key }: { key: string }) => (await base()).delete('preferencias', key),
    async todas(): Promise<Preferencias> {
      const almacen = (await base()).transaction('preferencias').store;
      const [claves, valores] = await Promise.all([almacen.getAllKeys(), almacen.getAll()]);
      return Object.fromEntries(claves.map((clave, i) => [clave, valores[i]]));
    },
  };
}

declare global {
  interface Window {
    telefonoSimulado?: TelefonoSimulado;
  }
}
