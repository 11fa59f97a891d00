import { CURP_FALTANTE } from '../../runtime/ajustes';
import type { CredencialQr } from '../../runtime/tipos/credencial';
import { leerPropio } from '../comun/datos-propios';
import { type AlumnoCrudo, alumnoDe, idDelAlumno, institucionDeLaPagina, type Perfil } from '../comun/perfil-guardado';
import { generateTOTP5s } from './codigo-rotativo';

const SIN_DATO = ['', '—', '-'];

/** The CURP as the school's check takes it. */
function resolveStudentCurp(alumno: AlumnoCrudo, datos: Perfil = alumno): string {
  const escrita = alumno.CURP || alumno.curp || datos.curp || datos.CURP || leerPropio('curp');
  const curp = String(escrita || '')
    .trim()
    .toUpperCase();
  return SIN_DATO.includes(curp) ? CURP_FALTANTE : curp;
}

/** What the student's phone shows at that second, as teachers' phones and the kiosk read it. */
export function credencialDe(datos: Perfil, segundo: number): CredencialQr {
  const alumno = alumnoDe(datos);
  const a = idDelAlumno(alumno) || 'ALU_001';
  const c = resolveStudentCurp(alumno, datos);
  return {
    t: 'ALU_TOTP',
    a,
    c,
    k: generateTOTP5s(`${c}#${a}`, segundo),
    ts: segundo,
    ten: datos.tenantId || alumno.tenantId || institucionDeLaPagina() || 'tesmor',
    bio: 1,
  };
}

export const textoDelQr = (credencial: CredencialQr): string => btoa(JSON.stringify(credencial));
