import { html } from 'lit-html';
import { prepararFicha } from '../../runtime/dialogos/ficha';
import { campoPorId, mostrar, porId } from '../../runtime/elementos';
import { mostrarMotivo } from '../../runtime/formulario/motivo';
import { insignia } from '../../runtime/insignia';
import { alPedirNuevo } from '../comun/atajos';
import { prepararBuscadorDePersonas } from '../comun/buscador-alumno';
import { agregarGenerador, pedirUsuarios, type Usuario } from '../comun/datos/sistema-qr';
import { TIPOS } from './tipos';

const BUSCADOR = 'alta-buscar';
const RESULTADOS = 'alta-resultados';

/** Id of the person who was chosen; empty until then. */
let elegido = '';

function elegir(id = ''): void {
  elegido = id;
  campoPorId(BUSCADOR).setCustomValidity(id ? '' : 'Debe seleccionar un usuario');
}

function ponerUsuario({ id, nombre, tipo }: Pick<Usuario, 'id' | 'nombre' | 'tipo'>): void {
  const buscador = campoPorId(BUSCADOR);
  buscador.value = nombre.trim();
  elegir(id);
  mostrarMotivo(buscador);
  porId('alta-tipo', HTMLSelectElement).value = TIPOS.some(([codigo]) => codigo === tipo) ? tipo : 'ADMINISTRATIVO';
}

const seguirEnElTipo = () => porId('alta-tipo', HTMLElement).focus();

export function seleccionarUsuario(id: string, nombre: string, tipo: string): void {
  ponerUsuario({ id, nombre, tipo });
  mostrar(false, RESULTADOS);
  seguirEnElTipo();
}

/** Gives what opens the panel where somebody is authorised to have codes made. */
export function prepararAlta(alGuardar: () => unknown): () => Promise<void> {
  const buscador = prepararBuscadorDePersonas<Usuario>({
    caja: BUSCADOR,
    hallados: RESULTADOS,
    buscar: pedirUsuarios,
    clave: ({ id }) => id,
    detalle: ({ id, descripcion, esAdmin }) => html`${id} • ${descripcion} ${esAdmin ? insignia('Admin', 'info') : ''}`,
    siNoHayNadie: 'No se encontraron usuarios',
    alElegir: ponerUsuario,
    seguir: seguirEnElTipo,
    alOlvidar: elegir,
  });
  const ficha = prepararFicha('alta', {
    titulo: () => 'Agregar generador autorizado',
    alAbrir() {
      buscador.vaciar();
      elegir();
    },
    async guardar({ tipo = '', plantel, clases, offline, notas = '' }) {
      await agregarGenerador({
        idUsuario: elegido,
        tipoUsuario: tipo,
        puedeGenerarPlantel: Boolean(plantel),
        puedeGenerarClases: Boolean(clases),
        puedeDescargarOffline: Boolean(offline),
        notas,
      });
      return 'Generador agregado correctamente';
    },
    alGuardar,
  });
  const abrirModal = () => ficha.abrir();
  alPedirNuevo(abrirModal);
  return abrirModal;
}
