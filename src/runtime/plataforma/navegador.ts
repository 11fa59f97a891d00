/** Types that TypeScript's own list lacks: for radios, microphone and home screen, which some browsers know. */

export interface LecturaNdef extends Event {
  serialNumber: string;
  message: { records: readonly RegistroNdef[] };
}

export interface RegistroNdef {
  recordType: string;
  encoding?: string;
  data?: DataView;
}

interface TextoNdef {
  recordType: 'text';
  data: string;
  lang?: string;
}

/** Reads and writes NFC tags. Chrome on Android. */
export interface LectorNdef extends EventTarget {
  scan(opciones?: { signal?: AbortSignal }): Promise<void>;
  write(mensaje: { records: TextoNdef[] }, opciones?: { signal?: AbortSignal }): Promise<void>;
  onreading: ((lectura: LecturaNdef) => void) | null;
}

export interface AnuncioWeb extends Event {
  rssi?: number;
  name?: string;
  manufacturerData?: ReadonlyMap<number, DataView>;
}

interface BluetoothWeb extends EventTarget {
  getAvailability?(): Promise<boolean>;
  /** Behind a setting in most browsers. */
  requestLEScan?(opciones: { acceptAllAdvertisements: boolean; keepRepeatedDevices: boolean }): Promise<{
    stop(): void;
  }>;
}

/** Turns speech into text. Chrome, Edge and Safari. */
export interface ReconocedorDeVoz {
  lang: string;
  continuous: boolean;
  interimResults: boolean;
  start(): void;
  /** Ends the listening; what was said until now still comes. */
  stop(): void;
  /** Ends the listening at once; nothing more comes. */
  abort(): void;
  onstart: (() => void) | null;
  onresult: ((resultado: { results: SpeechRecognitionResultList }) => void) | null;
  onerror: ((fallo: { error: string }) => void) | null;
  onend: (() => void) | null;
}

declare global {
  interface Navigator {
    readonly bluetooth?: BluetoothWeb;
    /** Whether the page was opened from the home screen. Only iPhones and iPads know. */
    readonly standalone?: boolean;
  }
  var NDEFReader: (new () => LectorNdef) | undefined;
  var SpeechRecognition: (new () => ReconocedorDeVoz) | undefined;
  var webkitSpeechRecognition: typeof SpeechRecognition;
}
