import { html, render } from 'lit-html';
import { fallo } from '../../../runtime/avisos/fallo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { alEnviar, conEspera, mensajeDe } from '../../../runtime/controles';
import { botonPorId, mostrar, porId } from '../../../runtime/elementos';
import { alVolverAVerla } from '../../../runtime/inicio/al-volver';
import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { sinIrse } from '../../../runtime/inicio/sin-irse';
import { cargarEn, recargar } from '../../../runtime/listas/cargar-en';
import { desplazarHasta } from '../../../runtime/movimiento';
import { fueRechazado } from '../../../runtime/una-vez/noticia';
import { pedirCiclos } from '../../comun/datos/ciclos';
import { pedirGrados, pedirGrupos, pedirTurnos } from '../../comun/datos/estructura';
import { alCargar } from '../../comun/datos/leer';
import { pedirPrecios } from '../comun/precios';
import { prepararCargo } from './cargo';
import { prepararDestinatarios } from './destinatarios';
import { generadosSinNoticia, generar, mostrarResultado, preguntar, type Resultado, resumen } from './generar';
import { generadosPorOtro } from './otra-persona';
import {
  AL_EMPEZAR,
  configurar,
  descartarPrevia,
  irA,
  loQueFalta,
  losGeneroOtro,
  olvidarRevision,
  previsualizar,
  type Revision,
  recibir,
} from './pasos';
import { listaDePrevia, revisar } from './previa';

const PASOS = ['Configurar cargo', 'Seleccionar alumnos', 'Confirmar y generar'];

let estado = AL_EMPEZAR;

const marcaDePaso = (nombre: string, lugar: number) => html`
  <li aria-current=${lugar + 1 === estado.paso ? 'step' : 'false'} ?data-hecho=${lugar + 1 < estado.paso}>
    <span class="num">${lugar + 1 < estado.paso ? '✓' : lugar + 1}</span><span>${nombre}</span>
  </li>`;

function dibujar(): void {
  render(PASOS.map(marcaDePaso), porId('pasos'));
  for (const paso of [1, 2, 3]) mostrar(paso === estado.paso, `paso-${paso}`);
  mostrar(estado.pedido !== undefined, 'tarjeta-previa');
  const falta = loQueFalta(estado);
  botonPorId('a-confirmar').disabled = falta !== '';
  botonPorId('a-confirmar').title = falta;
  render(resumen(estado), porId('resumen'));
}

function cambiar(nuevo: typeof estado): void {
  const cambiaDePaso = nuevo.paso !== estado.paso;
  estado = nuevo;
  dibujar();
  if (!cambiaDePaso) return;
  render('', porId('aviso-generar'));
  porId(`paso-${estado.paso}-titulo`).focus({ preventScroll: true });
  desplazarHasta(porId('pasos'));
}

/** Asks anew who already has the charge: the page may have been open for hours, or an answer got lost. */
async function releer(): Promise<Revision> {
  const antes = estado.revision;
  await recargar(porId('previa'));
  if (estado.revision && estado.revision !== antes) return estado.revision;
  cambiar(olvidarRevision(estado));
  throw new Error('No se pudo revisar quién tiene ya el cargo. Inténtalo de nuevo.');
}

async function generarCargos(): Promise<Resultado | undefined> {
  const antes = estado;
  const revision = await conEspera(botonPorId('generar'), 'Revisando...', releer);
  const { cargo, sinNoticia } = estado;
  if (!cargo || !revision) return undefined;
  if (losGeneroOtro(antes, revision)) return generadosPorOtro(revision);
  const hechos = sinNoticia && generadosSinNoticia(sinNoticia, revision);
  if (hechos) return hechos;
  if (!revision.totalElegibles) {
    mostrarNotificacion('No hay alumnos elegibles para generar cargos', 'warning');
    return undefined;
  }
  if (!(await preguntar(cargo, revision))) return undefined;
  estado = { ...estado, sinNoticia: revision };
  return conEspera(botonPorId('generar'), 'Generando...', () => sinIrse(generar(cargo, revision, releer)));
}

async function alGenerar(): Promise<void> {
  const aviso = porId('aviso-generar');
  const volver = botonPorId('volver-a-destinatarios');
  render('', aviso);
  volver.disabled = true;
  try {
    const resultado = await generarCargos();
    if (!resultado) return;
    await mostrarResultado(resultado);
    cambiar(irA(descartarPrevia(estado), 1));
  } catch (error) {
    console.warn('[Cargos por lote] Sin generar:', error);
    if (fueRechazado(error)) estado = { ...estado, sinNoticia: undefined };
    render(fallo(mensajeDe(error, 'Error al generar cargos')), aviso);
  } finally {
    volver.disabled = false;
  }
}

iniciarPantalla(() => {
  const llenarCargo = prepararCargo((cargo) => cambiar(configurar(estado, cargo)));
  const destinatarios = prepararDestinatarios(() => cambiar(descartarPrevia(estado)));

  let faltaCrearlos = false;

  async function cargarCatalogos(): Promise<void> {
    const aviso = porId('aviso-catalogos');
    render('', aviso);
    try {
      const pedidos = Promise.all([pedirPrecios(), pedirCiclos(), pedirGrados(), pedirGrupos(), pedirTurnos()]);
      const [precios, ciclos, ...partes] = await alCargar(pedidos, 'Error al cargar datos iniciales:');
      faltaCrearlos = !precios('').length || !ciclos.length;
      llenarCargo(precios, ciclos);
      destinatarios.llenar(...partes);
    } catch (error) {
      render(fallo(mensajeDe(error), cargarCatalogos), aviso);
    }
  }

  alEnviar('destinatarios', () => {
    const { enPalabras, ...filtros } = destinatarios.leer();
    if (!estado.cargo || !enPalabras) {
      mostrarNotificacion('Selecciona al menos un filtro para previsualizar', 'warning');
      return;
    }
    const { idConcepto, idCiclo, periodo, vence } = estado.cargo;
    const pedido = { lote: { idConcepto, idCiclo, periodo, vence, ...filtros }, destinatarios: enPalabras };
    cambiar(previsualizar(estado, pedido));
    const pedirRevision = async () => {
      const revision = await revisar(pedido);
      cambiar(recibir(estado, revision));
      return revision;
    };
    void cargarEn(porId('previa'), pedirRevision, listaDePrevia);
  });
  botonPorId('volver-al-cargo').addEventListener('click', () => cambiar(irA(estado, 1)));
  botonPorId('a-confirmar').addEventListener('click', () => cambiar(irA(estado, 3)));
  botonPorId('volver-a-destinatarios').addEventListener('click', () => cambiar(irA(estado, 2)));
  botonPorId('generar').addEventListener('click', alGenerar);
  alVolverAVerla(() => faltaCrearlos && cargarCatalogos());
  dibujar();
  return cargarCatalogos();
});
