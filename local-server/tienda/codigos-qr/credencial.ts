import { CURP_FALTANTE, SUFIJO_CREDENCIAL } from '../../../src/runtime/ajustes';
import { type Alumno, dejoLaEscuela } from '../../modelo/tipos';
import type { Tienda } from '../tienda';

const PASO = 5;
const VIGENCIA = 15;

export function codigoRotativo(secreto: string, segundo: number): string {
  let suma = 0;
  for (const letra of `${secreto}_${Math.floor(segundo / PASO)}_${SUFIJO_CREDENCIAL}`)
    suma = (suma * 31 + letra.charCodeAt(0)) | 0;
  return String(Math.abs(suma) % 1_000_000).padStart(6, '0');
}

interface Credencial {
  alumno: Alumno;
  /** The student still belongs to the school, and the code is his own and of this moment. */
  sirve: boolean;
}

/** Finds the student whom a credential names: the phone's rotating one, or a printed control number. */
export function leerCredencial(tienda: Tienda, texto: string): Credencial | undefined {
  const impresa = tienda.alumnoConControl(texto);
  if (impresa) return { alumno: impresa, sirve: !dejoLaEscuela(impresa) };
  let credencial: Record<string, unknown>;
  try {
    credencial = { ...JSON.parse(Buffer.from(texto, 'base64').toString('latin1')) };
  } catch {
    return undefined;
  }
  const { t, a, k, ts, ten } = credencial;
  const alumno = tienda.alumnos.get(Number(a));
  if (t !== 'ALU_TOTP' || !alumno || ten !== tienda.escuela.id) return undefined;
  const edad = Math.floor(tienda.reloj.ahora().getTime() / 1000) - Number(ts);
  const esperado = codigoRotativo(`${alumno.CURP || CURP_FALTANTE}#${alumno.Id_Alumnado}`, Number(ts));
  return { alumno, sirve: k === esperado && Math.abs(edad) <= VIGENCIA && !dejoLaEscuela(alumno) };
}
