import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import type { Camara } from '../../../runtime/camara/camara';
import { SinLector } from '../../../runtime/camara/lector';
import { escribir, mostrar, porId } from '../../../runtime/elementos';
import { esperar } from '../../../runtime/esperar';
import { mantenerPantallaEncendida } from '../../../runtime/plataforma/pantalla-encendida';
import { leerCredenciales, RELEVO_MS } from '../../comun/leer-credenciales';
import { abrirClase } from '../clases';
import { precargarAlumnosClase } from './alumnos';
import { marcarCredencial } from './lectura';

const claseElegida = () => porId('scanner-select-clase', HTMLSelectElement).value;

/** Ends the camera; there while it starts or runs. */
let corrida: AbortController | undefined;
let camaraDeFrente = false;
let alumbrar: Camara['alumbrar'];

export const estaEscaneando = (): boolean => corrida !== undefined;

export async function iniciarEscaner(): Promise<void> {
  const idClase = claseElegida();
  if (!idClase) {
    return void abrirDialogo({
      icono: 'warning',
      titulo: 'Selecciona una clase',
      texto: 'Por favor selecciona la clase a la cual pertenecen los alumnos antes de iniciar el escáner.',
    });
  }
  void precargarAlumnosClase(idClase);
  abrirClase(idClase).catch(console.warn);
  await encenderCamara();
}

async function encenderCamara(espera = 0): Promise<void> {
  corrida = new AbortController();
  const { signal: fin } = corrida;
  mostrarCamara('arranca');
  await esperar(espera);
  if (fin.aborted) return;
  mantenerPantallaEncendida(fin);
  try {
    const cual = camaraDeFrente ? 'user' : 'environment';
    ({ alumbrar } = await leerCredenciales(porId('teacher-qr-reader'), alLeer, fin, cual));
    if (!fin.aborted) mostrarCamara('corre');
  } catch (error) {
    if (fin.aborted) return;
    console.warn('[Centro QR] La cámara no arrancó:', error);
    detenerEscaner();
    const sinLector = error instanceof SinLector;
    void abrirDialogo({
      icono: 'error',
      titulo: sinLector ? 'Falta el lector de códigos' : 'Permiso de Cámara Requerido',
      texto: sinLector
        ? error.message
        : 'No se pudo acceder a la cámara. Por favor autoriza los permisos de cámara en los ajustes del dispositivo.',
    });
  }
}

async function alLeer(texto: string): Promise<void> {
  const marcado = await marcarCredencial(texto, claseElegida());
  if (marcado && !porId('scanner-modo-continuo', HTMLInputElement).checked) detenerEscaner();
}

export function detenerEscaner(): void {
  corrida?.abort();
  corrida = undefined;
  mostrarCamara('apagada');
}

/** Has a running camera mark the newly chosen class. Without a class it ends. */
export function seguirConLaClaseElegida(): void {
  if (!estaEscaneando()) return;
  const idClase = claseElegida();
  if (idClase) abrirClase(idClase).catch(console.warn);
  else detenerEscaner();
}

export function cambiarCamara(): void {
  corrida?.abort();
  camaraDeFrente = !camaraDeFrente;
  void encenderCamara(RELEVO_MS);
}

export async function alternarLinterna(): Promise<void> {
  const encendida = porId('btn-toggle-torch').ariaPressed !== 'true';
  await alumbrar?.(encendida);
  mostrarLinterna(encendida);
}

const TEXTO = { apagada: 'Activar Cámara', arranca: 'Iniciando cámara...', corre: 'Detener Cámara' };

function mostrarCamara(estado: keyof typeof TEXTO): void {
  escribir('btn-camara-texto', TEXTO[estado]);
  porId('btn-toggle-camara').classList.toggle('is-primary', estado === 'apagada');
  mostrar(estado === 'corre', 'btn-switch-camera');
  mostrar(estado === 'corre' && alumbrar !== undefined, 'btn-toggle-torch');
  mostrarLinterna(false);
}

function mostrarLinterna(encendida: boolean): void {
  escribir('texto-linterna', encendida ? 'Linterna (activa)' : 'Linterna');
  porId('btn-toggle-torch').ariaPressed = String(encendida);
}
