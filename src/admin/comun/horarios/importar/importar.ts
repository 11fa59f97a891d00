import { render } from 'lit-html';
import { recibirSoltados } from '../../../../runtime/archivos-soltados';
import { mostrarNotificacion } from '../../../../runtime/avisos/notificacion';
import { conEspera } from '../../../../runtime/controles';
import { prepararPanel } from '../../../../runtime/dialogos/panel';
import { botonPorId, mostrar, porId } from '../../../../runtime/elementos';
import { cuidarAlCerrar } from '../../../../runtime/formulario/cambios';
import { cederAlEscribir } from '../../../../runtime/formulario/ceder-al-escribir';
import { conservarFoco } from '../../../../runtime/listas/foco';
import { analizar, type Fila, implementar } from '../../datos/importacion-horarios';
import { elegirArchivo, soltarArchivo } from './archivo';
import { type Campo, motivoDelLote, opcionesDe, reconocerFilas } from './borrador';
import { avisarFallo, decirHecho } from './dialogos';
import type { Renglon } from './tabla';
import type { Importacion } from './tipos';
import { type Etapa, vistaDe } from './vista';

/** Takes charge of the dialog of `dialogoDeImportacion`. Gives what opens it. */
export function prepararImportacion(id: string, importacion: Importacion, alTerminar: () => unknown): () => void {
  const capa = porId(id);
  const lugar = porId(`${id}-etapa`);
  const campos = importacion.columnas.flatMap((columna) => columna.campos);
  let etapa: Etapa = {};
  let seEnvia = false;

  const filas = (): Fila[] => etapa.borrador?.renglones.map(({ fila }) => fila) ?? [];

  function dibujar() {
    conservarFoco(lugar, () => render(vistaDe(importacion, etapa, { tomar, corregir, descartar }), lugar));
    mostrar(!etapa.leyendo && !etapa.borrador, `${id}-analizar`);
    mostrar(etapa.borrador !== undefined, `${id}-autorizar`, `${id}-descartar`);
  }

  function empezar() {
    etapa.leyendo?.abort();
    soltarArchivo(etapa.elegido);
    etapa = {};
    dibujar();
  }

  function tomar(archivo: File) {
    if (etapa.leyendo || etapa.borrador) return;
    soltarArchivo(etapa.elegido);
    etapa = { elegido: elegirArchivo(archivo) };
    dibujar();
  }

  /** Has the file read. The answer is dropped when somebody closes the dialog meanwhile, or begins anew. */
  async function leer() {
    const { elegido } = etapa;
    if (!elegido) return mostrarNotificacion('Selecciona un archivo primero', 'warning');
    const leyendo = new AbortController();
    etapa = { elegido, leyendo };
    dibujar();
    try {
      const lectura = await analizar(importacion.semana, elegido.archivo, leyendo.signal);
      if (leyendo.signal.aborted) return;
      const renglones = reconocerFilas(lectura, campos).map((fila, clave) => ({ clave, fila }));
      etapa = { elegido, borrador: { catalogos: lectura.catalogos, renglones } };
    } catch (error) {
      if (leyendo.signal.aborted) return;
      avisarFallo(error, 'Error al comunicarse con el servicio de IA');
      etapa = { elegido };
    }
    dibujar();
    lugar.querySelector<HTMLElement>('[aria-invalid="true"], select, input')?.focus();
  }

  function cambiar(hacer: (renglones: Renglon[]) => Renglon[]) {
    if (!etapa.borrador) return;
    etapa = {
      ...etapa,
      corregido: true,
      borrador: { ...etapa.borrador, renglones: hacer(etapa.borrador.renglones) },
    };
    dibujar();
  }

  function corregir(clave: number, campo: Campo, valor: string) {
    const nombre = opcionesDe(campo, etapa.borrador?.catalogos ?? {}).find((una) => una.id === valor)?.nombre;
    const corregida = (fila: Fila) => {
      const nueva = { ...fila, [campo.nombre]: valor };
      return importacion.alCorregir?.(nueva, campo, nombre) ?? nueva;
    };
    cambiar((renglones) => renglones.map((uno) => (uno.clave === clave ? { clave, fila: corregida(uno.fila) } : uno)));
  }

  const descartar = (clave: number) => cambiar((renglones) => renglones.filter((uno) => uno.clave !== clave));

  /** Asks the server about the draft, which rests meanwhile. */
  async function consultar<Dato>(leyenda: string, hacer: () => Promise<Dato>): Promise<Dato | undefined> {
    seEnvia = true;
    lugar.inert = true;
    try {
      return await conEspera(botonPorId(`${id}-autorizar`), leyenda, hacer);
    } catch (error) {
      avisarFallo(error, 'Error al implementar en base de datos');
      return undefined;
    } finally {
      seEnvia = false;
      lugar.inert = false;
    }
  }

  async function autorizar() {
    const horarios = filas();
    const motivo = horarios.length ? motivoDelLote(horarios, campos) : importacion.vacio;
    if (motivo) {
      mostrarNotificacion(motivo, 'warning');
      lugar.querySelector<HTMLElement>('[aria-invalid="true"]')?.focus();
      return;
    }
    const preguntar = await consultar('Revisando...', () => importacion.revisar(horarios));
    const destino = await preguntar?.();
    if (!destino) return;
    const creados = await consultar(importacion.mientras, () =>
      implementar(importacion.semana, horarios, destino, importacion.siSeNiega),
    );
    alTerminar(); // after a failure too: only the answer may have got lost
    if (creados === undefined) return;
    panel.cerrar();
    await decirHecho(importacion, creados);
  }

  cederAlEscribir(lugar, ({ type }) => type === 'text');
  cuidarAlCerrar(capa, {
    hayCambios: () => etapa.corregido === true,
    seEnvia: () => seEnvia,
    olvidar: () => {
      etapa.corregido = false;
    },
    tambienAlPie: true,
  });
  const panel = prepararPanel(id, empezar);
  botonPorId(`${id}-analizar`).addEventListener('click', leer);
  botonPorId(`${id}-autorizar`).addEventListener('click', autorizar);
  botonPorId(`${id}-descartar`).addEventListener('click', empezar);
  recibirSoltados(capa, ([archivo]) => archivo && tomar(archivo));
  return () => {
    empezar();
    panel.abrir();
  };
}
