import type { Momento } from './modelo/tipos';
import { momento, type Reloj } from './reloj';

export interface Mensaje {
  escuela: string;
  medio: 'correo' | 'whatsapp' | 'push' | 'contacto';
  para: string;
  asunto: string;
  texto: string;
  /** Six digits, in messages that bring a code. */
  codigo?: string;
  /** The page that a push opens. */
  url?: string | null;
  enviado: Momento;
}

/** Messages to people outside of the service's pages. They stay here, to be read at `/__local/`. */
export class Bandeja {
  readonly mensajes: Mensaje[] = [];

  /** Called with every message that is sent. */
  alEnviar?: (mensaje: Mensaje) => void;

  constructor(readonly reloj: Reloj) {}

  enviar(datos: Omit<Mensaje, 'enviado'>) {
    const mensaje = { ...datos, enviado: momento(this.reloj.ahora()) };
    this.mensajes.unshift(mensaje);
    this.alEnviar?.(mensaje);
  }

  vaciar() {
    this.mensajes.length = 0;
  }
}
