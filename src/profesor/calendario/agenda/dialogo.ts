// The form for the teacher's own entries.
import { preguntarYHacer } from '../../../runtime/avisos/gestion';
import { mostrarNotificacion, type TipoNotificacion } from '../../../runtime/avisos/notificacion';
import { type Panel, prepararPanel } from '../../../runtime/dialogos/panel';
import { botonPorId, escribir, mostrar } from '../../../runtime/elementos';
import { hoy } from '../../../runtime/formato/fecha';
import { type Datos, llenarFormulario } from '../../../runtime/formulario/campos';
import { prepararFormulario } from '../../../runtime/formulario/formulario';
import type { Entrada, TipoDeEntrada } from '../../comun/datos/agenda';
import { sinConexion } from '../../comun/dispositivo';
import { dibujar, recargarAgenda } from '../carga';
import { entradas } from '../estado';
import { guardarEntrada, quitarEntrada } from './entradas';

const PANEL = 'modal-evento';
const FORMULARIO = 'modal-evento-datos';

let panel: Panel;
/** The entry that is being edited; none for a new one. */
let abierta: Entrada | undefined;

const avisar = (mensaje: string, tipo: TipoNotificacion) => mostrarNotificacion(mensaje, tipo, { dura: 4000 });

function abrir(titulo: string, entrada: Partial<Entrada>, existente?: Entrada) {
  abierta = existente;
  llenarFormulario(FORMULARIO, entrada);
  escribir(`${PANEL}-titulo`, titulo);
  mostrar(existente !== undefined, 'btn-eliminar-evento');
  panel.abrir();
}

const abrirModalCrear = () => abrir('Agregar evento personal', { fecha: hoy(), tipo: 'personal' });

export function abrirModalEditar(id: string): void {
  const entrada = entradas().find((una) => una.id === id);
  if (entrada) abrir('Editar evento personal', entrada, entrada);
}

const leer = ({ titulo = '', descripcion = '', fecha = '', hora = '', tipo }: Datos): Entrada => ({
  id: abierta?.id ?? '',
  titulo,
  descripcion,
  fecha,
  hora,
  tipo: tipo as TipoDeEntrada,
});

async function guardar(datos: Datos) {
  const lugar = await guardarEntrada(leer(datos));
  if (lugar === 'servidor') avisar(abierta ? 'Evento actualizado' : 'Evento guardado correctamente', 'success');
  else if (sinConexion()) avisar('Guardado en tu dispositivo (Modo offline)', 'success');
  else avisar('Guardado localmente. Se sincronizará al conectar.', 'warning');
  panel.cerrar();
  dibujar();
}

async function eliminar() {
  const entrada = abierta;
  if (!entrada) return;
  await preguntarYHacer({
    titulo: '¿Eliminar evento?',
    texto: 'Esta acción no se puede deshacer.',
    confirmar: 'Sí, eliminar',
    tono: 'peligro',
    mientras: ['Eliminando...'],
    hacer: () => quitarEntrada(entrada.id),
    siFalla: 'Error al eliminar',
    hecho: { mensaje: 'Evento eliminado correctamente', dura: 4000 },
    alTerminar() {
      panel.cerrar();
      dibujar();
      void recargarAgenda();
    },
  });
}

export function prepararDialogo(): void {
  panel = prepararPanel(PANEL);
  prepararFormulario(FORMULARIO, { mientras: 'Guardando...', guardar });
  botonPorId('btn-agregar-evento').addEventListener('click', abrirModalCrear);
  botonPorId('btn-eliminar-evento').addEventListener('click', eliminar);
}
