import type { Momento } from './tipos';

/** The school's account with the company that delivers its WhatsApp messages. */
export interface Pasarela {
  /** Never leaves the server. */
  ApiKey: string;
  BaseUrl: string;
  FromNumber: string;
  TemplateName: string;
  DefaultLanguage: string;
  TimeoutMs: number;
  /** Whether messages go out at all. */
  Enabled: boolean;
}

/** A message that was handed over to the company. */
export interface EnvioWhatsApp {
  fecha: Momento;
  /** `null` for what concerns no single student. */
  Id_Alumnado: number | null;
  numero: string;
  tipo: string;
  /** What the company answered; `null` while it says nothing. */
  estado: 'DELIVERED' | 'FAILED' | null;
}
