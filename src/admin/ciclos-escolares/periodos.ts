import { html } from 'lit-html';
import { prepararFicha } from '../../runtime/dialogos/ficha';
import { estaAbierto, porId } from '../../runtime/elementos';
import { formatearFecha, hoy } from '../../runtime/formato/fecha';
import type { Opcion } from '../../runtime/formulario/opciones';
import { alVolverAVerla } from '../../runtime/inicio/al-volver';
import { insignia } from '../../runtime/insignia';
import { prepararLista } from '../../runtime/listas/lista';
import type { Ciclo } from '../comun/datos/ciclos';
import { crearPeriodoConPeso, type Periodo, pedirPeriodosDe } from '../comun/datos/periodos';
import { pedirTiposPeriodo, type TipoPeriodo } from '../comun/datos/tipos-periodo';
import { exigirFinPosterior } from '../comun/periodos';
import { ofrecerLoCreado } from '../comun/por-crear';
import { etiquetaDe } from './etiqueta';

const renglon = (periodo: Periodo) => {
  const [texto, tono] = etiquetaDe(periodo, hoy());
  return html`
    <li class="flex items-center justify-between gap-3 py-3 pe-4">
      <span class="key ${tono === 'ok' ? 'text-ok-ink!' : 'text-action-ink!'}">${periodo.numero}</span>
      <span class="min-w-0 wrap-anywhere"><strong class="block">${periodo.nombre}</strong><span class="text-sm text-ink-2">${formatearFecha(periodo.inicio)} - ${formatearFecha(periodo.fin)}</span></span>
      ${insignia(texto, tono)}
    </li>`;
};

const opcionDe = ({ id, nombre, codigo }: TipoPeriodo): Opcion => ({ id, nombre: `${nombre} (${codigo || 'N/A'})` });

const FICHA = 'ficha-periodo';

/**
 * Prepares the list of types, which is filled whenever the form opens. Types that failed to come are asked for again.
 */
function prepararTipos() {
  const lista = porId('periodo-tipo', HTMLSelectElement);
  const poner = (opciones: Opcion[]) => {
    lista.replaceChildren();
    ofrecerLoCreado('tiposPeriodo', lista, opciones);
  };
  let pedidos: Promise<TipoPeriodo[]> | undefined;
  async function ofrecerTipos() {
    pedidos ??= pedirTiposPeriodo();
    try {
      const tipos = await pedidos;
      if (!tipos.length) pedidos = undefined;
      poner(tipos.map(opcionDe));
    } catch (error) {
      console.warn('[Tesmor] Sin los tipos de período:', error);
      pedidos = undefined;
      poner([{ id: '', nombre: 'Error al cargar los datos' }]);
    }
  }
  alVolverAVerla(() => estaAbierto(FICHA) && !lista.value && ofrecerTipos()); // they may have been made beside this page
  return ofrecerTipos;
}

/** Prepares the chosen cycle's evaluation periods, and the form that adds one to them: `alAgregar` hears of it. */
export function prepararPeriodos(alAgregar: () => unknown) {
  let ciclo: Ciclo | undefined;
  let recibidos: readonly Periodo[] | undefined;
  const ofrecerTipos = prepararTipos();
  exigirFinPosterior('periodo-inicio', 'periodo-fin');

  const ficha = prepararFicha<{ idCiclo: string; numero: number | undefined }>(FICHA, {
    titulo: () => 'Nuevo período',
    alAbrir: ofrecerTipos,
    async guardar(datos, nuevo) {
      await crearPeriodoConPeso(datos, nuevo?.idCiclo ?? '');
      return 'Período agregado';
    },
    alGuardar() {
      void lista.recargar();
      alAgregar();
    },
  });
  /** Opens the form, which proposes the next number once it is known how many periods there are. */
  const agregar = () => {
    if (ciclo) void ficha.abrir({ idCiclo: ciclo.id, numero: recibidos && recibidos.length + 1 });
  };

  const lista = prepararLista<Periodo>('periodos', {
    pedir: async () => (ciclo ? pedirPeriodosDe(ciclo.id) : []),
    alRecibir(todos) {
      recibidos = todos;
    },
    dibujar: (periodos) => html`<ol class="tesmor-register border-y border-line">${periodos.map(renglon)}</ol>`,
    clave: ({ id }) => id,
    cosas: 'períodos',
    vacio: {
      title: 'Sin períodos de evaluación',
      description: 'Configura los semestres o parciales de este ciclo.',
      actionText: 'Agregar Período',
      onAction: agregar,
    },
  });

  return {
    agregar,
    /** Shows another cycle's periods. Those of the one before, if still on their way, are dropped. */
    mostrarDe(otro: Ciclo) {
      ciclo = otro;
      recibidos = undefined;
      return lista.consultar();
    },
  };
}
