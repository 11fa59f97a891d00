import { html } from 'lit-html';
import { tiraDeCifras } from '../../runtime/cifras';
import type { Alumno } from '../../runtime/datos/alumno';
import { type EstadoDeCuenta, pedirEstadoDeCuenta } from '../../runtime/datos/estado-cuenta';
import { escribir, porId } from '../../runtime/elementos';
import { formatearMoneda } from '../../runtime/formato/dinero';
import { icono } from '../../runtime/icono';
import { siguienteCuadro } from '../../runtime/inicio/documento';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { soloLaUltima } from '../../runtime/la-ultima';
import { cargarEn, recargar, redibujar } from '../../runtime/listas/cargar-en';
import { SinRespuesta } from '../../runtime/peticiones/contestacion';
import { seguirReloj } from '../../runtime/reloj-pagina';
import { conocerHijo, copiaDelHijo, delHijo, hijosGuardados, idDelHijo } from '../comun/hijo';
import { alHaberNovedades } from '../comun/sin-leer';
import { listaDeCargos, marcados } from './cargos';
import { anotar, estadoActual, sumarSaldos } from './estado';
import { prepararPago } from './pago';
import { alPagarEnOtraPestana } from './pagos-en-camino';
import { revisarPagos } from './regreso';

const AL_ABONARSE_MS = 2500;
const SIN_RED = {
  conCopia:
    'Modo offline — Mostrando último estado de cuenta registrado en su dispositivo. El procesamiento de pagos con tarjeta requiere conexión a internet.',
  sinCopia: 'Error al conectar con el servidor de cobranza',
};

const cuenta = () => porId('cuenta');

/** Unticks charges that have been paid, here or in another tab. */
function soltarPagados(): void {
  const { vigente } = estadoActual();
  if (vigente) marcados.renovar(vigente.porPagar, true);
  redibujar(cuenta());
}

async function seguirPagos(): Promise<void> {
  const seAbonan = await revisarPagos();
  if (seAbonan === undefined) return;
  soltarPagados();
  if (seAbonan) setTimeout(actualizar, AL_ABONARSE_MS);
}

/** Asks for everything anew, unless a payment's dialog is open: under it the charges stay as they were. */
function actualizar(): void {
  if (estadoActual().pagando) return;
  void recargar(cuenta());
  void seguirPagos();
}

function nombrar(hijo?: Alumno): void {
  const id = idDelHijo();
  if (id) escribir('alumno-info', `Alumno: ${hijo?.nombre || 'Estudiante'} | ID: ${id}`);
}

const empezarPregunta = soloLaUltima();

/** Asks for the statement. An answer that comes after a newer one doesn't change what can be paid. */
async function preguntar(): Promise<EstadoDeCuenta> {
  const esLaUltima = empezarPregunta();
  const id = idDelHijo() || (await conocerHijo())?.id;
  if (!id) throw new Error('No encontramos alumnos en tu cuenta. Inténtalo de nuevo o pregunta en la escuela.');
  try {
    const vigente = await delHijo(pedirEstadoDeCuenta(id), '/tutor/login.html');
    if (esLaUltima()) {
      marcados.renovar(vigente.porPagar, true);
      anotar({ vigente, sinRed: false });
    }
    return vigente;
  } catch (error) {
    if (esLaUltima()) anotar({ vigente: undefined, sinRed: error instanceof SinRespuesta });
    throw error;
  }
}

function barraDePago(mostrada: EstadoDeCuenta, pagar: ReturnType<typeof prepararPago>) {
  const { vigente, sinRed, pagando } = estadoActual();
  const elegidos = pagando ?? marcados.elegidas();
  const motivo = sinRed ? 'El pago en línea requiere conexión a internet' : '';
  return html`
    <div class="pagos-container ${sinRed ? '' : 'sticky bottom-[var(--tapado-abajo,0px)] z-35'} flex flex-wrap items-center justify-end gap-x-4 gap-y-2 border-t border-line bg-surface p-4 print:hidden">
      <p class="flex-1" role="status">
        <strong id="selected-total" class="num text-xl">${formatearMoneda(sumarSaldos(elegidos))}</strong>
        <span class="block text-sm text-ink-2"><span id="selected-count">${elegidos.length}</span> ${elegidos.length === 1 ? 'cargo seleccionado' : 'cargos seleccionados'}</span>
      </p>
      <button type="button" id="btn-pay" class="tesmor-btn is-primary" title=${motivo}
        ?disabled=${mostrada !== vigente || !elegidos.length || pagando !== undefined} @click=${() => pagar(elegidos)}>
        ${pagando ? html`<span class="contents *:animate-spin">${icono('sync')}</span>Procesando...` : html`${icono('credit_card')}Pagar con tarjeta`}
      </button>
      ${motivo && html`<p class="w-full text-sm">${motivo}</p>`}
    </div>`;
}

iniciarPantalla(async () => {
  const pagar = prepararPago(actualizar);
  nombrar(hijosGuardados().find(({ id }) => id === idDelHijo()));
  seguirReloj(() => redibujar(cuenta()), actualizar);
  alHaberNovedades(actualizar); // somebody else may have paid, or there is more to pay
  alPagarEnOtraPestana(soltarPagados);
  void cargarEn(
    cuenta(),
    preguntar,
    (mostrada) => html`
      ${tiraDeCifras([
        { id: 'saldo-vencido', leyenda: 'Saldo vencido', valor: mostrada.saldoVencido, unidad: '$' },
        { id: 'saldo-total', leyenda: 'Saldo total', valor: mostrada.saldo, unidad: '$' },
      ])}
      <section class="estado-cuenta-card tesmor-card is-list overflow-clip" aria-label="Cargos pendientes">
        ${listaDeCargos(mostrada.porPagar)} ${mostrada.porPagar.length ? barraDePago(mostrada, pagar) : ''}
      </section>`,
    () => copiaDelHijo('estado_cuenta'),
    { sinRed: SIN_RED },
  );
  await siguienteCuadro(); // what the guardian came for shows first
  void conocerHijo().then(nombrar);
  void seguirPagos();
});
