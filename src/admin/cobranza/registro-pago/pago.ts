import { html } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { conEspera, mensajeDe } from '../../../runtime/controles';
import type { EstadoDeCuenta } from '../../../runtime/datos/estado-cuenta';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { botonPorId, campoPorId, escribir, mostrar } from '../../../runtime/elementos';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { hoy } from '../../../runtime/formato/fecha';
import { trasLaPantalla } from '../../../runtime/inicio/documento';
import { sinIrse } from '../../../runtime/inicio/sin-irse';
import { fueRechazado } from '../../../runtime/una-vez/noticia';
import { unaVez } from '../../../runtime/una-vez/una-vez';
import type { AlumnoParaCobrar } from '../../comun/datos/alumnos';
import { pedirCuenta } from '../../comun/datos/cobranza/cuentas';
import type { MetodoDeVentanilla } from '../../comun/datos/cobranza/metodos-pago';
import { type Institucion, pedirInstitucion, registrarPago } from '../../comun/datos/cobranza/pagos';
import { revisarCaja } from './caja';
import {
  type Cuenta,
  cambiarCuenta,
  cambioDe,
  conEstado,
  cuentaActual,
  loQueFalta,
  pagoSinNoticia,
  totalElegido,
} from './cuenta';
import { esEste, type PagoHallado, siNoEsTuyo } from './hallado';
import { llevaReferencia, nombrarCargos } from './partes';
import { imprimirRecibo, type Pago } from './recibo';

/** Payment that is about to be taken: whose, of which charges, and how. */
interface Cobro {
  cuenta: Cuenta;
  alumno: AlumnoParaCobrar;
  metodo: MetodoDeVentanilla;
}

const preguntar = ({ cuenta, alumno, metodo }: Cobro) =>
  confirmar({
    icono: 'question',
    titulo: '¿Confirmar pago?',
    texto: `¿Confirmar pago de ${formatearMoneda(totalElegido(cuenta))} de ${alumno.nombre}?`, // where the dialog kit did not load
    contenido: html`
      <p>Alumno: <strong>${alumno.nombre}</strong></p>
      <p>Total: <strong>${formatearMoneda(totalElegido(cuenta))}</strong></p>
      <p>Método: <strong>${metodo.nombre}</strong></p>
      <p>Cargos: <strong>${cuenta.elegidos.length} concepto(s)</strong></p>
      <p>${nombrarCargos(cuenta.elegidos)}</p>`,
    confirmar: 'Sí, registrar',
  });

const enviar = ({ cuenta, alumno, metodo }: Cobro) =>
  registrarPago({
    idAlumno: alumno.id,
    idMetodo: metodo.id,
    total: totalElegido(cuenta),
    cargos: cuenta.elegidos,
    referencia: llevaReferencia(metodo) ? cuenta.referencia.trim() : '',
    observaciones: campoPorId('observaciones').value.trim(),
  });

async function releer({ id }: AlumnoParaCobrar): Promise<EstadoDeCuenta> {
  const estado = await pedirCuenta(id);
  cambiarCuenta((cuenta) => conEstado(cuenta, estado));
  return estado;
}

/** Finds what has settled the charges since, whoever took it. */
const buscarPago = async ({ cuenta, alumno }: Cobro): Promise<PagoHallado | undefined> =>
  pagoSinNoticia(cuenta, await releer(alumno));

/**
 * Asks again what is owed before a payment goes out: somebody may have paid since, from home or at another window, and
 * nobody pays twice. Gives what may be an earlier attempt that was booked after all.
 */
async function revisar({ cuenta, alumno }: Cobro): Promise<PagoHallado | undefined> {
  const { sinNoticia } = cuentaActual();
  const estado = await releer(alumno);
  const hallado = sinNoticia && pagoSinNoticia(sinNoticia, estado);
  if (hallado) return hallado;
  if (totalElegido(cuentaActual()) !== totalElegido(cuenta))
    throw new Error('Lo que debe el alumno cambió. Revisa el total.');
  return undefined;
}

/**
 * Sends the payment once. Gives its folio, or the payment that the statement tells of: where no answer came, and where
 * a slow server refuses this try because it has just booked the last.
 */
async function registrarUnaVez(cobro: Cobro): Promise<string | PagoHallado> {
  try {
    return await unaVez(enviar(cobro), () => {
      cambiarCuenta((cuenta) => ({ ...cuenta, sinNoticia: cobro.cuenta }));
      return buscarPago(cobro);
    });
  } catch (error) {
    const { sinNoticia: cuenta } = cuentaActual();
    const anterior = fueRechazado(error) && cuenta && (await buscarPago({ ...cobro, cuenta }).catch(() => undefined));
    if (anterior) return anterior;
    throw error;
  }
}

/** Says why a payment failed. Where something is to be done it stays for long: whoever counts money reads late. */
const avisar = (porQue: string, queHacer?: string, hasta?: AbortSignal) =>
  mostrarNotificacion(`Error al registrar el pago: ${porQue}`, 'error', {
    texto: queHacer,
    dura: queHacer ? 60_000 : 10_000,
    seCierra: true,
    hasta,
  });

/** Ends with the next try, and with it what was said of the last: several such notices would lie on the pay button. */
let intento = new AbortController();

async function decirPorQue(cobro: Cobro, error: unknown): Promise<void> {
  const seNego = fueRechazado(error);
  if (seNego) void revisarCaja(); // somebody may have closed the cash desk
  if (cuentaActual().sinNoticia) {
    const deQuien = cobro.alumno.nombre;
    const queHacer = `No se sabe si quedó registrado el pago de ${deQuien}. Inténtalo de nuevo: si ya lo estaba, verás su folio.`;
    return avisar(mensajeDe(error), queHacer, intento.signal);
  }
  const deOtro = seNego ? await buscarPago(cobro).catch(() => undefined) : undefined;
  if (deOtro) avisar(mensajeDe(error), siNoEsTuyo(deOtro));
  else avisar(mensajeDe(error), undefined, intento.signal);
}

/** Warns that an earlier payment, found now, leaves out what was chosen since: its receipt must not pass for all. */
function decirQueFalta({ nombre }: AlumnoParaCobrar): void {
  const falta = totalElegido(cuentaActual());
  if (!falta) return;
  mostrarNotificacion(`Falta cobrar ${formatearMoneda(falta)} de ${nombre}`, 'warning', {
    texto: 'Lo elegiste después de este pago. Regístralo aparte.',
    dura: 60_000,
    seCierra: true,
  });
}

interface Cobrado extends Pick<Pago, 'folio' | 'fecha'> {
  cuenta: Cuenta;
}

/** Takes the payment. Where it gives nothing the person has read why. */
async function cobrar(cobro: Cobro): Promise<Cobrado | undefined> {
  try {
    const hallado = await revisar(cobro);
    const hecho = hallado ?? (await registrarUnaVez({ ...cobro, cuenta: cuentaActual() }));
    if (typeof hecho === 'string') return { folio: hecho, fecha: hoy(), cuenta: cobro.cuenta };
    const { sinNoticia: cuenta = cobro.cuenta } = cuentaActual();
    cambiarCuenta((antes) => ({ ...antes, sinNoticia: undefined }));
    if (await esEste(hecho)) {
      decirQueFalta(cobro.alumno);
      return { folio: hecho.folio, fecha: hecho.fecha || hoy(), cuenta };
    }
    avisar('Estos cargos ya estaban pagados.', siNoEsTuyo(hecho));
  } catch (error) {
    await decirPorQue(cobro, error);
  }
  return undefined;
}

/** Prepares the button that takes the payment, once, and shows its folio. `alSeguir` lets the next one come. */
export function prepararPago(alSeguir: () => void): void {
  let pago: Pago | undefined;
  let institucion: Institucion | undefined;
  trasLaPantalla()
    .then(pedirInstitucion)
    .then((suya) => {
      institucion = suya;
    })
    .catch(() => {}); // the receipt does without it

  const panel = prepararPanel('pago-registrado', () => {
    campoPorId('observaciones').value = '';
    cambiarCuenta((cuenta) => ({ ...cuenta, metodo: undefined, referencia: '', recibido: undefined }));
    alSeguir();
  });
  botonPorId('btn-imprimir-recibo').addEventListener('click', () => pago && imprimirRecibo(pago, institucion));

  async function registrar() {
    const cuenta = cuentaActual();
    const { alumno, metodo } = cuenta;
    const falta = loQueFalta(cuenta);
    if (falta || !alumno || !metodo) {
      mostrarNotificacion(falta, 'warning');
      return;
    }
    const cobro = { cuenta, alumno, metodo };
    if (cuenta.enCurso || !(await preguntar(cobro))) return;
    intento.abort();
    intento = new AbortController();
    const cobrado = await conEspera(botonPorId('btn-registrar-pago'), 'Procesando...', () => {
      cambiarCuenta((antes) => ({ ...antes, enCurso: true }));
      return sinIrse(cobrar(cobro));
    });
    cambiarCuenta((antes) => ({ ...antes, enCurso: false }));
    if (!cobrado) return;
    const { folio, fecha, cuenta: pagada } = cobrado;
    pago = { folio, fecha, alumno, cargos: pagada.elegidos, total: totalElegido(pagada) };
    escribir('folio-pago', folio);
    escribir('cambio-pago', formatearMoneda(cambioDe(pagada)));
    mostrar(cambioDe(pagada) > 0, 'por-devolver');
    panel.abrir();
  }

  botonPorId('btn-registrar-pago').addEventListener('click', registrar);
  for (const id of ['monto-recibido', 'referencia', 'observaciones'])
    campoPorId(id).addEventListener('keydown', (evento) => {
      if (evento.key !== 'Enter' || evento.repeat) return;
      evento.preventDefault();
      void registrar();
    });
}
