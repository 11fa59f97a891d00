import { CURP_FALTANTE } from '../../runtime/ajustes';
import type { CredencialQr } from '../../runtime/tipos/credencial';
import { institucionDeLaPagina, type Perfil } from '../comun/datos/perfil';
import { leerPropio } from '../comun/datos-propios';
import { codigoEn } from './codigo-rotativo';

const SIN_DATO = ['', '—', '-'];

/** Gives the CURP in the form that the school's check takes. */
function curpDelCodigo(escrita: string): string {
  const curp = (escrita || leerPropio('curp')).trim().toUpperCase();
  return SIN_DATO.includes(curp) ? CURP_FALTANTE : curp;
}

/** Gives the contents of the code at a second, as teachers' phones and the kiosk read them. */
export function credencialDe(datos: Pick<Perfil, 'id' | 'curp' | 'institucion'>, segundo: number): CredencialQr {
  const a = datos.id || 'ALU_001';
  const c = curpDelCodigo(datos.curp);
  return {
    t: 'ALU_TOTP',
    a,
    c,
    k: codigoEn(`${c}#${a}`, segundo),
    ts: segundo,
    ten: datos.institucion || institucionDeLaPagina() || 'tesmor',
    bio: 1,
  };
}

export const textoDelQr = (credencial: CredencialQr): string => btoa(JSON.stringify(credencial));
