import { leerDireccion } from '../../runtime/direcciones/leer';
import { esRegistro, idDe, primero, type Registro } from '../../runtime/registro';
import type { CredencialLeida } from '../../runtime/tipos/credencial';

const ROTATIVA = 'ALU_TOTP';
const MATRICULA = ['m', 'matricula', 'nroControl', 'nro_control'];
/**
 * Names of the student's id, the best first: codes carry the short one, records of phones and readers the internal one.
 */
const ID_EN_CODIGO = ['a', ...MATRICULA, 'alumnoId', 'id', 'id_alumnado'];
const ID_EN_REGISTRO = [
  'id_alumnado',
  'Id_Alumnado',
  'id',
  'alumnoId',
  'matricula',
  'm',
  'nroControl',
  'nro_control',
  'a',
];

function leerRegistro(leer: () => string): Registro | undefined {
  try {
    const valor: unknown = JSON.parse(leer());
    return esRegistro(valor) ? valor : undefined;
  } catch (error) {
    console.debug('[TesmorOffline] El código leído tiene otra forma:', error);
    return undefined;
  }
}

const credencial = (id: string, raw: Registro | string, matricula?: unknown, curp?: unknown): CredencialLeida => ({
  isDynamicTOTP: false,
  alumnoId: id,
  id_alumno: id,
  id_alumnado: id,
  matricula: idDe(matricula) || id,
  curp: String(curp ?? ''),
  raw,
});

function deCodigo(texto: string): CredencialLeida | undefined {
  const datos = leerRegistro(() => atob(texto));
  const id = datos && primero(datos, ...ID_EN_CODIGO);
  if (!id || (datos.t !== ROTATIVA && !primero(datos, 'a', 'm', 'matricula', 'nroControl'))) return undefined;
  const { t, ts, ten, bio, biometricVerified } = datos;
  return {
    ...credencial(idDe(id), datos, primero(datos, ...MATRICULA), primero(datos, 'c', 'curp', 'CURP')),
    isDynamicTOTP: t === ROTATIVA,
    timestampGenerado: ts ? Number(ts) : null,
    tenantId: String(ten || (t === ROTATIVA ? '' : t) || '') || null,
    tieneBiometria: bio === 1 || bio === true || biometricVerified === true,
  };
}

function deRegistro(texto: string): CredencialLeida | undefined {
  const datos = leerRegistro(() => texto);
  const id = datos && primero(datos, ...ID_EN_REGISTRO);
  return id ? credencial(idDe(id), datos, primero(datos, ...MATRICULA), primero(datos, 'curp', 'CURP')) : undefined;
}

function deDireccion(texto: string): CredencialLeida | null {
  const consulta = leerDireccion(texto)?.searchParams;
  if (!consulta) {
    console.warn('[TesmorOffline] El código es una dirección ilegible:', texto);
    return null;
  }
  const id = ['id', 'alumno', 'matricula'].map((nombre) => consulta.get(nombre)).find(Boolean);
  return id ? credencial(id.trim(), texto) : null;
}

/** Reads whom a scanned, touched or typed text names; null when it names nobody. */
function parse(qrText: unknown): CredencialLeida | null {
  if (typeof qrText !== 'string' || !qrText) return null;
  const texto = qrText.trim();
  const leida = deCodigo(texto) ?? deRegistro(texto);
  if (leida) return leida;
  return /^https?:\/\//.test(texto) ? deDireccion(texto) : credencial(texto.replace(/^t[qw]_/i, '').trim(), texto);
}

export const QRDecoder = { parse };
