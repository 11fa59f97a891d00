/** Content of a student's rotating QR, as JSON in Base64. */
export interface CredencialQr {
  t: 'ALU_TOTP';
  /** Student id. */
  a: string;
  /** CURP. */
  c: string;
  /** Six-digit code of the moment. */
  k: string;
  /** Epoch seconds. */
  ts: number;
  /** Institution. */
  ten: string;
  bio: 1;
}

/** A scanned student, as a teacher's device understands the code. */
export interface CredencialLeida {
  isDynamicTOTP: boolean;
  alumnoId: string;
  id_alumno: string;
  id_alumnado: string;
  matricula: string;
  curp: string;
  /** The record that was read, or the text as it came. */
  raw: Record<string, unknown> | string;
  /** Epoch seconds. */
  timestampGenerado?: number | null;
  tenantId?: string | null;
  tieneBiometria?: boolean;
}

/** Data that a student's phone offers by NFC. The short names repeat the long ones for older readers. */
export interface ContactoNfc {
  alumnoId: string;
  id: string;
  matricula: string;
  m: string;
  nombre: string;
  n: string;
  curp: string;
  idClase: string;
  tenantId: string;
  t: string;
  /** Epoch milliseconds. */
  timestamp: number;
  bio: boolean;
  bioVerified: boolean;
  biometricVerified: boolean;
}
