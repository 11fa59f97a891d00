// Shows whether the cash desk is open, and opens it.
import { html } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { FalloConSalida } from '../../../runtime/avisos/fallo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { mensajeDe } from '../../../runtime/controles';
import { mostrar, porId } from '../../../runtime/elementos';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { leerMonto } from '../../../runtime/formato/monto';
import { prepararFormulario } from '../../../runtime/formulario/formulario';
import { icono } from '../../../runtime/icono';
import { cargarEn, recargar } from '../../../runtime/listas/cargar-en';
import { crearUnaVez } from '../../../runtime/una-vez/crear';
import { desdeCuando, esDeOtroDia } from '../../comun/caja-abierta';
import { abrirCaja, pedirSesionAbierta, type SesionDeCaja } from '../../comun/datos/cobranza/caja';
import { pedirCajaDeVentanilla } from '../../comun/datos/cobranza/cajas';
import { horaEscrita } from '../../comun/hora-escrita';
import { sinCrear } from '../../comun/por-crear';
import { actualizarDia, cargarDia } from './movimientos';

const franja = (sesion: SesionDeCaja) => html`
  <div class="tesmor-notice flex-wrap ${esDeOtroDia(sesion) ? 'is-warn' : 'is-ok'}">
    ${icono('lock_open')}
    <span class="flex-1 basis-48"><strong class="block text-base">Caja abierta</strong>${desdeCuando(sesion)} • Fondo inicial: ${formatearMoneda(sesion.fondo)}${esDeOtroDia(sesion) ? html`<span class="block">Lo que se cobra hoy entra en el corte de ese día. Ciérrala y abre la de hoy.</span>` : ''}</span>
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

/** Asks the server whether the cash desk is open, and shows what can be done then. */
export const cargarSesion = () => cargarEn(porId('estado-caja'), pedirSesionAbierta, dibujar);

/** Shows nothing more of the session, which has been cut, and looks whether there is another one. */
export function olvidarSesion(): void {
  mostrar(false, 'con-caja');
  void cargarSesion();
}

/** Asks who opened the cash desk: two people may do so with the same float in one minute. */
const esSuya = ({ desde, fondo, usuario }: SesionDeCaja) =>
  confirmar({
    icono: 'question',
    titulo: '¿Abriste tú esta caja?',
    texto: `La caja está abierta desde las ${horaEscrita(desde)}. ¿La abriste tú?`, // where the dialog kit did not load
    contenido: html`
      <p class="mb-2">La respuesta del servidor no llegó, pero la caja ya está abierta:</p>
      ${usuario && html`<p>Responsable: <strong>${usuario}</strong></p>`}
      <p>Hora: <strong>${horaEscrita(desde)}</strong></p>
      <p>Fondo inicial: <strong>${formatearMoneda(fondo)}</strong></p>`,
    confirmar: 'Sí, es la mía',
    cancelar: 'No, es de alguien más',
    enfocaCancelar: true,
  });

/** Opens the cash desk. Where no answer comes, also to an earlier try, gives the session that may be this one. */
const abrirUnaVez = (caja: string, fondo: number) =>
  crearUnaVez<string | SesionDeCaja | undefined>({
    que: ['caja', fondo],
    async iguales() {
      const abierta = await pedirSesionAbierta();
      return abierta?.fondo === fondo ? [abierta] : [];
    },
    hacer: (hecha) => (hecha ? pedirSesionAbierta() : abrirCaja(caja, fondo)),
  });

async function abrir(fondo: number): Promise<boolean> {
  try {
    const caja = await pedirCajaDeVentanilla();
    if (!caja) throw sinCrear('cajas');
    const hecho = await abrirUnaVez(caja, fondo);
    if (typeof hecho === 'object' && !(await esSuya(hecho)))
      throw new Error(`${hecho.usuario || 'Otra persona'} ya la abrió. Tu fondo no quedó registrado.`);
    mostrarNotificacion('Caja abierta correctamente', 'success');
    return true;
  } catch (error) {
    if (error instanceof FalloConSalida) throw error; // the form keeps it in view
    mostrarNotificacion(`Error al abrir caja: ${mensajeDe(error)}`, 'error', { dura: 10_000, seCierra: true });
    return false;
  } finally {
    await recargar(porId('estado-caja'));
  }
}

export function prepararApertura(): void {
  prepararFormulario('apertura', {
    mientras: 'Abriendo...',
    guardar: (datos) => abrir(leerMonto(datos.fondo) ?? 0),
  });
}
