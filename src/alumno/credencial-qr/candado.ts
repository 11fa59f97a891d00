import type { Icono } from '../../estilos/iconos';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { escribir, mostrar, porId } from '../../runtime/elementos';
import { cambiarIcono } from '../../runtime/icono';
import { hayVinculo } from '../../signin/comun/llaves/vinculo';
import { tomarElDerecho } from '../comun/telefono-propio';
import { detenerCuenta, iniciarCuenta } from './cuenta-regresiva';
import { borrarCodigo } from './dibujo';
import { callar, emitir } from './emision';
import { credencial } from './estado';
import { cerrarPantallaCompleta } from './pantalla-completa';

const DESVANECE_MS = 300;
const GRACIA_MS = 10_000;

function vestirBoton(texto: string, nombre: Icono) {
  escribir('lock-btn-text', texto);
  cambiarIcono(document.getElementById('lock-icon-btn'), nombre);
}

/** Locks the credential: it removes the code, and ends NFC and Bluetooth. */
export function bloquearCredencial(): void {
  credencial.abierta = false;
  porId('biometric-overlay').classList.remove('is-leaving');
  mostrar(true, 'biometric-overlay');
  mostrar(false, 'scan-laser', 'identidad-verificada');
  vestirBoton('Desbloquear QR', 'fingerprint');
  cerrarPantallaCompleta();
  detenerCuenta();
  borrarCodigo();
  callar();
}

/** Waits while the phone's PIN screen hides the page. Tells whether it was back soon: later it may be somebody else. */
export async function aLaVista(): Promise<boolean> {
  const desde = Date.now();
  while (document.hidden)
    await new Promise((seguir) => document.addEventListener('visibilitychange', seguir, { once: true }));
  return Date.now() - desde < GRACIA_MS;
}

const abierta = () => ({
  titulo: hayVinculo() ? 'Identidad Verificada' : 'Credencial Activa',
  texto: 'Código QR renovable cada 5s',
});

/** Opens the credential and says so, unless its owner has put the phone away meanwhile. */
export function abrirCredencial({ titulo, texto } = abierta()): void {
  const { datos } = credencial;
  if (!datos || document.hidden) return;
  credencial.abierta = true;
  porId('biometric-overlay').classList.add('is-leaving');
  setTimeout(() => credencial.abierta && mostrar(false, 'biometric-overlay'), DESVANECE_MS);
  mostrar(true, 'scan-laser', 'identidad-verificada');
  vestirBoton('Bloquear QR', 'lock');
  iniciarCuenta();
  emitir(datos);
  void tomarElDerecho();
  mostrarNotificacion(titulo, 'success', { texto, dura: 2500 });
}
