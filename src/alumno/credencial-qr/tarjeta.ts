import { escribir, mostrar, porId } from '../../runtime/elementos';
import { cambiarIcono } from '../../runtime/icono';
import { CLAVE } from '../../runtime/sesion/claves';
import { logoInstitucion } from '../../runtime/sesion/institucion';
import { leerLocal } from '../../runtime/sesion/local';
import { nombreDePersona } from '../../runtime/sesion/persona';
import { guardarPropio, leerPropio } from '../comun/datos-propios';
import { fotoPendiente } from '../comun/foto';
import {
  type AlumnoCrudo,
  alumnoDe,
  cicloDelAlumno,
  controlDelAlumno,
  idDelAlumno,
  type Perfil,
} from '../comun/perfil-guardado';
import { credencial } from './estado';

const SIN_DATO = '—';

function curpDe(alumno: AlumnoCrudo, datos: Perfil): string {
  const curp = String(alumno.CURP || alumno.curp || datos.curp || datos.CURP || leerPropio('curp')).trim();
  if (curp) guardarPropio('curp', curp);
  return curp || SIN_DATO;
}

/** The newest photo that the student has given, also before the school has it. */
export function mostrarFoto(): void {
  const alumno = alumnoDe(credencial.datos ?? {});
  const foto = fotoPendiente() || alumno.Foto || alumno.foto || leerPropio('foto');
  for (const cara of ['student-photo', 'student-photo-back']) {
    if (foto) porId(`${cara}-img`, HTMLImageElement).src = foto;
    mostrar(foto !== '', `${cara}-img`);
    mostrar(foto === '', `${cara}-placeholder`);
  }
}

/** It stands on the back: the drawing kit may come later than the card. */
async function renderBarcode(control: string) {
  const barras = porId('student-barcode-svg', SVGSVGElement);
  barras.replaceChildren();
  escribir('student-barcode-label', control);
  if (control === SIN_DATO) return;
  try {
    const { default: JsBarcode } = await import('jsbarcode');
    JsBarcode(barras, control, {
      format: 'CODE128',
      width: 2,
      height: 44,
      margin: 4,
      displayValue: false,
      background: '#ffffff',
      lineColor: '#000000',
    });
  } catch (error) {
    console.warn('[Credencial] Sin código de barras:', error);
  }
}

/** Writes both faces of the card. */
export function renderStudentCard(datos: Perfil): void {
  const alumno = alumnoDe(datos);
  const nombre = nombreDePersona(alumno) || 'Alumno TESMOR';
  const curp = curpDe(alumno, datos);
  const control = controlDelAlumno(alumno) || SIN_DATO;
  const grupo = [alumno.Grado || alumno.grado, alumno.Grupo || alumno.grupo].filter(Boolean).join(' ').trim();
  const folio = idDelAlumno(alumno) || alumno.userId || '0000';
  const ciclo = cicloDelAlumno(alumno).replace(/^ciclo /i, '');
  const institucion = datos.tenantName || leerLocal(CLAVE.nombreInstitucion) || 'TESMOR';

  for (const id of ['student-name', 'card-back-name']) escribir(id, nombre);
  for (const id of ['student-curp', 'card-back-curp']) escribir(id, curp);
  escribir('student-control', control);
  escribir('student-group', grupo || SIN_DATO);
  escribir('student-shift', alumno.Turno || alumno.turno || 'Matutino');
  escribir('card-institution-name', institucion.toUpperCase());
  escribir('card-back-folio', `FOLIO: TESMOR-${folio}`);
  escribir('card-back-cycle', `Ciclo ${ciclo || '2025-2026'}`);
  porId('card-logo', HTMLImageElement).src = logoInstitucion('/IMG/LOGO.png');
  mostrarFoto();
  void renderBarcode(control);
}

/** Turns the card over, and back. */
export function toggleCardFlip(): void {
  const alReverso = porId('credential-flipper').classList.toggle('is-flipped');
  porId('card-face-front').inert = alReverso;
  porId('card-face-back').inert = !alReverso;
  escribir('flip-btn-text', alReverso ? 'Ver frente' : 'Ver reverso');
  cambiarIcono(document.getElementById('flip-icon-btn'), alReverso ? 'badge' : 'flip_camera_android');
}
