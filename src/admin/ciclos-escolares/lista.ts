import { html } from 'lit-html';
import { decirError } from '../../runtime/avisos/decir-error';
import { type Gestion, preguntarYHacer } from '../../runtime/avisos/gestion';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { mensajeDe } from '../../runtime/controles';
import { escribir, mostrar, porId } from '../../runtime/elementos';
import { formatearFecha } from '../../runtime/formato/fecha';
import { insignia } from '../../runtime/insignia';
import { accion } from '../../runtime/listas/accion';
import { redibujar } from '../../runtime/listas/cargar-en';
import { prepararLista } from '../../runtime/listas/lista';
import { desplazarHasta } from '../../runtime/movimiento';
import { activarCiclo, type Ciclo, desactivarCiclo, eliminarCiclo, pedirCiclos } from '../comun/datos/ciclos';
import { mostrarAvance } from './avance';

interface Opciones {
  alCrear: () => unknown;
  /** Follows when another cycle is chosen. */
  alElegir: (ciclo: Ciclo) => unknown;
}

interface Pregunta extends Pick<Gestion<unknown>, 'titulo' | 'texto' | 'confirmar' | 'tono' | 'hecho'> {
  hacer: (ciclo: Ciclo) => Promise<unknown>;
}

const DESACTIVAR: Pregunta = {
  titulo: '¿Desactivar ciclo?',
  texto: 'El ciclo dejará de estar activo pero no se eliminará.',
  confirmar: 'Sí, desactivar',
  tono: 'precaucion',
  hacer: desactivarCiclo,
  hecho: 'Ciclo desactivado',
};

const ELIMINAR: Pregunta = {
  titulo: '¿Eliminar ciclo?',
  texto: 'Esta acción no se puede deshacer. Solo se permite si el ciclo no tiene datos asociados.',
  confirmar: 'Sí, eliminar',
  tono: 'peligro',
  hacer: eliminarCiclo,
  hecho: 'Ciclo eliminado',
};

const diasDe = ({ inicio, fin }: Ciclo) => `${formatearFecha(inicio)} - ${formatearFecha(fin)}`;

/** Scrolls to the chosen cycle where it stands below the list, as on phones. */
function irAlDetalle() {
  const detalle = porId('detalle');
  if (detalle.getBoundingClientRect().top > window.innerHeight / 2) desplazarHasta(detalle);
}

/** Prepares the list of school years. One of them is chosen, and shown beside the list. */
export function prepararCiclos({ alCrear, alElegir }: Opciones) {
  let elegido: Ciclo | undefined;

  function mostrarElegido() {
    mostrar(elegido === undefined, 'sin-ciclo');
    mostrar(elegido !== undefined, 'ciclo');
    if (!elegido) return;
    escribir('ciclo-nombre', elegido.nombre);
    escribir('ciclo-fechas', diasDe(elegido));
  }

  function elegir(id: string) {
    const ciclo = lista.filas().find((uno) => uno.id === id.trim());
    if (!ciclo) return;
    elegido = ciclo;
    redibujar(porId('ciclos'));
    irAlDetalle();
    void alElegir(ciclo);
  }

  /** Waits for a change, then has the list say how the cycle stands, also where only the answer got lost. */
  const cambiar = (cambio: Promise<unknown>) => cambio.finally(() => void lista.recargar());

  async function activar(ciclo: Ciclo) {
    try {
      await cambiar(activarCiclo(ciclo));
      mostrarNotificacion('Ciclo activado', 'success');
    } catch (error) {
      await decirError(mensajeDe(error));
    }
  }

  const preguntar = (ciclo: Ciclo, { hacer, ...pregunta }: Pregunta): Promise<boolean> =>
    preguntarYHacer({
      ...pregunta,
      texto: `${ciclo.nombre} (${diasDe(ciclo)}). ${pregunta.texto}`,
      hacer: () => cambiar(hacer(ciclo)),
    });
  const desactivar = (ciclo: Ciclo) => preguntar(ciclo, DESACTIVAR);
  const eliminar = (ciclo: Ciclo) => preguntar(ciclo, ELIMINAR);

  function botones(ciclo: Ciclo) {
    const boton = (icono: 'check_circle' | 'block' | 'delete', texto: string, hacer: (uno: Ciclo) => unknown) =>
      accion({ icono, texto, leyenda: `${texto} ${ciclo.nombre}`, alPulsar: () => hacer(ciclo) });
    if (ciclo.cerrado) return '';
    return [
      ciclo.activo ? boton('block', 'Desactivar', desactivar) : boton('check_circle', 'Activar', activar),
      boton('delete', 'Eliminar', eliminar),
    ];
  }

  const tarjeta = (ciclo: Ciclo) => html`
    <li class="relative flex items-center gap-3 border-l-4 p-4 ${ciclo.activo ? 'border-l-ok' : 'border-l-line'} ${ciclo.id === elegido?.id ? 'bg-action-soft' : ''}">
      <div class="min-w-0 grow">
        <div class="flex flex-wrap items-center gap-2">
          <button type="button" class="text-start font-semibold wrap-anywhere after:absolute after:inset-0" aria-pressed=${ciclo.id === elegido?.id}
            @click=${() => elegir(ciclo.id)}>${ciclo.nombre}</button>
          ${ciclo.activo ? insignia('Activo', 'ok') : ''}${ciclo.cerrado ? insignia('Cerrado') : ''}
        </div>
        <p class="text-sm text-ink-2">${diasDe(ciclo)}</p>
        <p class="text-sm text-ink-2">${ciclo.periodosPlaneados ?? ciclo.periodos} período(s)</p>
      </div>
      <div class="relative flex shrink-0">${botones(ciclo)}</div>
    </li>`;

  mostrarAvance();
  const lista = prepararLista<Ciclo>('ciclos', {
    pedir: pedirCiclos,
    alRecibir(ciclos) {
      mostrarAvance(ciclos);
      elegido = ciclos.find(({ id }) => id === elegido?.id);
      mostrarElegido();
    },
    dibujar: (ciclos) => html`<ul class="divide-y divide-line border-y border-line">${ciclos.map(tarjeta)}</ul>`,
    clave: ({ id }) => id,
    cosas: 'ciclos',
    vacio: {
      title: 'Sin ciclos escolares',
      description: 'Aún no se han configurado ciclos académicos en el plantel.',
      actionText: 'Crear Primer Ciclo',
      onAction: alCrear,
    },
  });

  const conId = (hacer: (ciclo: Ciclo) => unknown) => (id: string) => {
    const ciclo = lista.filas().find((uno) => uno.id === id.trim());
    if (ciclo) void hacer(ciclo);
  };
  return {
    todos: lista.filas,
    recargar: lista.recargar,
    elegido: () => elegido,
    elegir,
    activar: conId(activar),
    eliminar: conId(eliminar),
  };
}
