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
  enviado: Momento;
}

/** What the service sends to people outside of its pages. Here it stays and can be read at `/__local/`. */
export class Bandeja {
  readonly mensajes: Mensaje[] = [];

  constructor(readonly reloj: Reloj) {}

  enviar(mensaje: Omit<Mensaje, 'enviado'>) {
    this.mensajes.unshift({ ...mensaje, enviado: momento(this.reloj.ahora()) });
  }

  vaciar() {
    this.mensajes.length = 0;
  }
}
