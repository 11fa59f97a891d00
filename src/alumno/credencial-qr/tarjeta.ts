import { escribir, mostrar, porId } from '../../runtime/elementos';
import { nombrarGrupo } from '../../runtime/formato/grado';
import { cambiarIcono } from '../../runtime/icono';
import { logoInstitucion } from '../../runtime/sesion/institucion';
import { fotoPendiente } from '../comun/datos/foto';
import { nombreDeLaEscuela, type Perfil } from '../comun/datos/perfil';
import { guardarPropio, leerPropio } from '../comun/datos-propios';
import { credencial } from './estado';

const SIN_DATO = '—';

function curpDe(datos: Perfil): string {
  const curp = (datos.curp || leerPropio('curp')).trim();
  if (curp) guardarPropio('curp', curp);
  return curp || SIN_DATO;
}

/** Shows the student's newest photo, also before the school has it. An icon stands for one that fails to load. */
export function mostrarFoto(): void {
  const foto = fotoPendiente() || credencial.datos?.foto || leerPropio('foto');
  for (const cara of ['student-photo', 'student-photo-back']) {
    const imagen = porId(`${cara}-img`, HTMLImageElement);
    const verla = (seVe: boolean) => {
      mostrar(seVe, imagen.id);
      mostrar(!seVe, `${cara}-placeholder`);
    };
    imagen.onerror = () => verla(false);
    if (foto) imagen.src = foto;
    verla(foto !== '');
  }
}

/** Draws the bar code on the card's back. Its library may come later than the card. */
async function dibujarBarras(control: string) {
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

export function dibujarTarjeta(datos: Perfil): void {
  const nombre = datos.nombre || 'Alumno TESMOR';
  const curp = curpDe(datos);
  const control = datos.control || SIN_DATO;
  const grupo = nombrarGrupo(datos);
  const ciclo = datos.ciclo.replace(/^ciclo /i, '');

  for (const id of ['student-name', 'card-back-name']) escribir(id, nombre);
  for (const id of ['student-curp', 'card-back-curp']) escribir(id, curp);
  escribir('student-control', control);
  escribir('student-group', grupo || SIN_DATO);
  escribir('student-shift', datos.turno || 'Matutino');
  escribir('card-institution-name', nombreDeLaEscuela(datos));
  escribir('card-back-folio', `FOLIO: TESMOR-${datos.folio || '0000'}`);
  escribir('card-back-cycle', ciclo && `Ciclo ${ciclo}`);
  porId('card-logo', HTMLImageElement).src = logoInstitucion('/IMG/LOGO.png');
  mostrarFoto();
  void dibujarBarras(control);
}

export function voltearTarjeta(): void {
  const alReverso = porId('credential-flipper').classList.toggle('is-flipped');
  porId('card-face-front').inert = alReverso;
  porId('card-face-back').inert = !alReverso;
  escribir('flip-btn-text', alReverso ? 'Ver frente' : 'Ver reverso');
  cambiarIcono(document.getElementById('flip-icon-btn'), alReverso ? 'badge' : 'flip_camera_android');
}
