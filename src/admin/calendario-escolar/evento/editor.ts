import { preguntarYHacer } from '../../../runtime/avisos/gestion';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { prepararFicha } from '../../../runtime/dialogos/ficha';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { botonPorId, campoPorId, mostrar, porId } from '../../../runtime/elementos';
import { formatearFecha } from '../../../runtime/formato/fecha';
import { elegir, ofrecer } from '../../../runtime/formulario/opciones';
import { ofrecerCatalogos } from '../../comun/catalogos';
import {
  type EventoEscolar,
  eliminarEvento,
  guardarEvento,
  pedirEvento,
  type TipoDeEvento,
} from '../../comun/datos/calendario';
import type { Ciclo } from '../../comun/datos/ciclos';

const lista = (id: string) => porId(id, HTMLSelectElement);

/** Asks for the shift or the grade where the event is only for one. */
function mostrarAlcance() {
  const { value } = lista('evento-alcance');
  mostrar(value === 'TURNO', 'fila-turno');
  mostrar(value === 'GRADO', 'fila-grado');
}

export function prepararEditor(alCambiar: () => unknown) {
  let ciclos: Ciclo[] | undefined;
  let tipos: TipoDeEvento[] = [];
  let abierto: EventoEscolar | undefined;
  /** Day that was pressed before the cycles came. */
  let pulsado: string | undefined;

  /** Offers the active cycles. An event whose own cycle is inactive can stay in it. */
  function ofrecerCiclos() {
    const suLista = lista('evento-ciclo');
    const ofrecidos = (ciclos ?? []).filter(({ id, activo }) => activo || id === suLista.value);
    ofrecer(
      suLista,
      ofrecidos.map(({ id, nombre, inicio, fin }) => ({
        id,
        nombre: `${nombre} (${formatearFecha(inicio)} - ${formatearFecha(fin)})`,
      })),
    );
  }

  const activos = () => (ciclos ?? []).filter(({ activo }) => activo);

  const ficha = prepararFicha<EventoEscolar>('evento', {
    titulo: (evento) => (evento ? 'Editar evento' : 'Nuevo evento'),
    alAbrir(evento) {
      abierto = evento;
      ofrecerCiclos();
      const [unico, ...otros] = activos();
      if (!evento && unico && !otros.length) elegir(lista('evento-ciclo'), unico.id);
      mostrarAlcance();
      mostrar(evento !== undefined, 'eliminar-evento');
      void ofrecerCatalogos();
    },
    releer: ({ id }) => pedirEvento(id),
    guardar: async (datos, evento) => (await guardarEvento(datos, evento?.id)) || 'Evento guardado exitosamente',
    alGuardar: alCambiar,
  });

  async function eliminar() {
    const evento = abierto;
    if (!evento) return;
    await preguntarYHacer({
      titulo: '¿Está seguro de eliminar este evento?',
      texto: evento.titulo,
      confirmar: 'Sí, eliminar',
      tono: 'peligro',
      hacer: () => eliminarEvento(evento.id),
      hecho: 'Evento eliminado',
      alTerminar() {
        prepararPanel('evento').cerrar();
        alCambiar();
      },
    });
  }

  botonPorId('eliminar-evento').addEventListener('click', eliminar);
  lista('evento-alcance').addEventListener('change', mostrarAlcance);
  lista('evento-tipo').addEventListener('change', ({ target }) => {
    const tipo = tipos.find(({ clave }) => clave === (target as HTMLSelectElement).value);
    if (!tipo) return;
    if (tipo.color) campoPorId('evento-color').value = tipo.color;
    campoPorId('evento-asistencia').checked = tipo.afectaAsistencia;
  });

  async function nuevo(dia = '') {
    await ficha.abrir();
    campoPorId('evento-inicio').value = dia;
  }

  /** Opens a new event. It belongs to a cycle: where none is active, the person reads that one is needed. */
  function nuevoEnCiclo(dia = '') {
    if (!ciclos) pulsado = dia;
    else if (activos().length) void nuevo(dia);
    else mostrarNotificacion('Primero debe crear y activar un ciclo escolar', 'warning');
  }

  return {
    nuevo,
    nuevoEnCiclo,
    editar: (id: string) => void ficha.abrir(() => pedirEvento(id)),
    ponerCiclos(nuevos: Ciclo[]) {
      ciclos = nuevos;
      ofrecerCiclos();
      if (pulsado !== undefined) nuevoEnCiclo(pulsado);
      pulsado = undefined;
    },
    ponerTipos(nuevos: TipoDeEvento[]) {
      tipos = nuevos;
      ofrecer(
        lista('evento-tipo'),
        tipos.map(({ clave, nombre }) => ({ id: clave, nombre })),
      );
    },
  };
}
