import { html } from 'lit-html';
import { abrirDialogo, type OpcionesDialogo } from '../../runtime/avisos/dialogo';
import { preguntarYHacer } from '../../runtime/avisos/gestion';
import { conEspera, dibujar } from '../../runtime/controles';
import { botonPorId, escribir, mostrar, porId } from '../../runtime/elementos';
import { formatoDeMomento } from '../../runtime/formato/forma-propia';
import { icono } from '../../runtime/icono';
import { pedir } from '../../runtime/peticiones/pedir';
import { type Desenlace, vincularLlave } from '../../signin/comun/llaves/vincular';
import { olvidarVinculo } from '../../signin/comun/llaves/vinculo';
import { desvincularLlave, type Llave } from '../comun/datos/llaves';

const dia = formatoDeMomento('dd MMM yyyy');

function desdeCuando({ registrada }: Llave): string {
  const fecha = dia(registrada);
  return fecha ? `Vinculado el ${fecha}.` : 'Vinculado.';
}

export function mostrarLlave(llave?: Llave): void {
  const nombre = llave?.nombre;
  porId('bio-indicator-dot').className = `tesmor-dot ${llave ? 'text-ok' : 'text-warn'}`;
  porId('bio-badge-status').className = `tesmor-badge ${llave ? 'is-ok' : 'is-warn'}`;
  mostrar(llave !== undefined, 'btn-desvincular-bio');
  escribir('bio-status-text', llave ? `Llave vinculada (${nombre || 'Móvil'})` : 'Sin llave biométrica registrada');
  escribir('bio-device-title', llave ? nombre || 'Dispositivo Oficial Vinculado' : 'Sin dispositivo vinculado');
  escribir(
    'bio-device-desc',
    llave
      ? `${desdeCuando(llave)} Protegido con Face ID / Huella digital para pase de lista.`
      : 'Vincula tu Face ID o Huella para activar tu credencial QR y pase de lista institucional.',
  );
  dibujar(
    'bio-badge-status',
    html`<span class="flex items-center gap-1.5">${
      llave ? html`${icono('shield_person')}Activo` : html`${icono('warning')}No vinculada`
    }</span>`,
  );
}

const aviso = (texto: string): OpcionesDialogo => ({
  icono: 'warning',
  titulo: 'Aviso de sensor',
  texto: texto || 'No se pudo vincular el sensor en este momento.',
});

const AVISOS: Record<Desenlace, (mensaje: string) => OpcionesDialogo> = {
  telefono: () => ({
    icono: 'success',
    titulo: '¡Dispositivo vinculado!',
    texto: 'Tu método de seguridad (Face ID, huella o PIN) quedó registrado para generar tu credencial QR.',
  }),
  llave: () => ({
    icono: 'success',
    titulo: '¡Llave biométrica vinculada!',
    texto: 'Tu Face ID / Huella quedó registrado en este dispositivo para generar tu credencial QR.',
  }),
  cancelada: () => ({
    icono: 'info',
    titulo: 'Operación cancelada',
    texto: 'Cancelaste la creación de la llave de acceso.',
  }),
  repetida: () => aviso('Este dispositivo ya tiene una llave biométrica registrada para tu cuenta.'),
  espera: aviso,
  fallo: aviso,
};

async function vincular(alCambiar: () => unknown): Promise<void> {
  const { desenlace, mensaje } = await vincularLlave(pedir, {
    motivo: 'Confirma tu Face ID, huella o PIN para registrar tu dispositivo.',
    sinKit: 'El navegador no soporta el protocolo de Passkeys.',
    sinOpciones: 'No se pudieron generar las opciones biométricas.',
    rechazada: 'Fallo en la verificación biométrica.',
    seRecuerda: true,
  });
  await abrirDialogo(AVISOS[desenlace](mensaje));
  if (desenlace === 'telefono' || desenlace === 'llave') alCambiar();
}

async function borrarLlave(): Promise<string> {
  const mensaje = await desvincularLlave();
  olvidarVinculo();
  return mensaje;
}

const desvincular = (alCambiar: () => unknown) =>
  preguntarYHacer({
    titulo: '¿Desvincular llave biométrica?',
    contenido: html`<p>Al desvincular tu llave, <strong>no podrás generar tu código QR de asistencia</strong> hasta que vuelvas a vincular tu Face ID o huella en un dispositivo.</p>`,
    confirmar: 'Sí, desvincular',
    tono: 'peligro',
    hacer: borrarLlave,
    hecho: (mensaje) => ({
      titulo: 'Llave desvinculada',
      texto: mensaje || 'Dispositivo desvinculado exitosamente.',
      cierraEn: 2000,
    }),
    alTerminar: alCambiar,
  });

/** Links and unlinks the device that confirms the student's attendance. */
export function prepararLlave(alCambiar: () => unknown): void {
  const [alta, baja] = [botonPorId('btn-vincular-bio'), botonPorId('btn-desvincular-bio')];
  alta.addEventListener('click', () => void conEspera(alta, 'Vinculando...', () => vincular(alCambiar)));
  baja.addEventListener('click', () => void desvincular(alCambiar));
}
