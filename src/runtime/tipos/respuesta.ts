/** The answer of every address under `/api/`. Some put their payload in fields of their own, given as `Campos`. */
export type Respuesta<Datos = unknown, Campos = unknown> = {
  success: boolean;
  /** Spanish text for the person, shown unchanged. */
  message?: string;
  mensaje?: string;
  data?: Datos;
  error?: string;
  code?: string;
  codigo?: string;
} & Partial<Campos>;
