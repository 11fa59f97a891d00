// Whether the cash desk is open, and how it is opened.
import { html } from 'lit-html';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { mensajeDe } from '../../../runtime/controles';
import { campo, mostrar, porId } from '../../../runtime/elementos';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { leerMonto } from '../../../runtime/formato/monto';
import { prepararFormulario } from '../../../runtime/formulario/formulario';
import { icono } from '../../../runtime/icono';
import { cargarEn, recargar } from '../../../runtime/listas/cargar-en';
import { unaVez } from '../../../runtime/peticiones/una-vez';
import { abrirCaja, pedirSesionAbierta, type SesionDeCaja } from '../../comun/datos/cobranza/caja';
import { horaEscrita } from '../../comun/hora-escrita';
import { cederAlEscribir } from '../comun/ceder';
import { actualizarDia, cargarDia } from './movimientos';

const franja = ({ desde, fondo }: SesionDeCaja) => html`
  <div class="tesmor-notice is-ok">
    ${icono('lock_open')}
    <span class="grow"><strong class="block text-base">Caja abierta</strong>Desde las ${horaEscrita(desde)} • Fondo inicial: ${formatearMoneda(fondo)}</span>
    <span class="flex items-center gap-2"><span class="size-2 animate-pulse rounded-full bg-ok"></span>En operación</span>
  </div>`;

let sesion: SesionDeCaja | undefined;

function dibujar(abierta?: SesionDeCaja) {
  mostrar(!abierta, 'sin-caja');
  mostrar(abierta !== undefined, 'con-caja');
  if (abierta && abierta !== sesion) void (abierta.id === sesion?.id ? actualizarDia() : cargarDia(abierta));
  sesion = abierta;
  return abierta ? franja(abierta) : '';
}

/** Asks the server, and shows what can be done then. */
export const cargarSesion = () => cargarEn(porId('estado-caja'), pedirSesionAbierta, dibujar);

async function abrir(fondo: number): Promise<boolean> {
  try {
    const deAlguienMas = await pedirSesionAbierta();
    const seAbrio = async () => {
      const abierta = await pedirSesionAbierta();
      return abierta?.fondo === fondo && abierta.id !== deAlguienMas?.id ? '' : undefined;
    };
    await unaVez(abrirCaja(fondo), seAbrio);
    mostrarNotificacion('Caja abierta correctamente', 'success');
    return true;
  } catch (error) {
    mostrarNotificacion(`Error al abrir caja: ${mensajeDe(error)}`, 'error', { dura: 10_000, seCierra: true });
    return false;
  } finally {
    await recargar(porId('estado-caja'));
  }
}

export function prepararApertura(): void {
  const fondo = campo('fondo');
  cederAlEscribir(fondo, () => fondo.value === fondo.defaultValue);
  prepararFormulario('apertura', {
    mientras: 'Abriendo...',
    guardar: (datos) => abrir(leerMonto(datos.fondo) ?? 0),
  });
}
