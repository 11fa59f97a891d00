import type { Momento } from './modelo/tipos';
import { momento, type Reloj } from './reloj';

export interface Mensaje {
  escuela: string;
  medio: 'correo' | 'whatsapp' | 'push' | 'contacto';
  para: string;
  asunto: string;
  texto: string;
  /** The six digits that the message brings, if it does. */
  codigo?: string;
  /** The page that a push opens. */
  url?: string | null;
  enviado: Momento;
}

/** What the service sends to people outside of its pages. Here it stays and can be read at `/__local/`. */
export class Bandeja {
  readonly mensajes: Mensaje[] = [];

  /** Hears of every message as it is sent. */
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
