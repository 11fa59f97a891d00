import { html } from 'lit-html';
import { debounce } from '../../runtime/debounce';
import { prepararFicha } from '../../runtime/dialogos/ficha';
import { campo, estaAbierto, mostrar, porId } from '../../runtime/elementos';
import { mostrarMotivo } from '../../runtime/formulario/motivo';
import { cargarEn, recargar } from '../../runtime/listas/cargar-en';
import { alPedirNuevo } from '../comun/atajos';
import { agregarGenerador, pedirUsuarios, type Usuario } from '../comun/datos/sistema-qr';
import { TIPOS } from './tipos';

const RESULTADOS = 'alta-resultados';
/** A shorter text finds half the school. */
const LETRAS = 2;

/** Of the person who was chosen; empty until then. */
let elegido = '';

function elegir(id: string) {
  elegido = id;
  campo('alta-buscar').setCustomValidity(id ? '' : 'Debe seleccionar un usuario');
}

export function seleccionarUsuario(id: string, nombre: string, tipo: string): void {
  const buscador = campo('alta-buscar');
  buscador.value = nombre.trim();
  elegir(id);
  mostrarMotivo(buscador);
  const lista = porId('alta-tipo', HTMLSelectElement);
  lista.value = TIPOS.some(([codigo]) => codigo === tipo) ? tipo : 'ADMINISTRATIVO';
  mostrar(false, RESULTADOS);
  lista.focus();
}

const resultado = ({ id, nombre, tipo, descripcion, esAdmin }: Usuario) => html`
  <li>
    <button type="button" class="w-full px-3 py-2 text-start hover:bg-sunken"
      @click=${() => seleccionarUsuario(id, nombre, tipo)}>
      <strong class="block">${nombre}</strong>
      <span class="text-sm text-ink-2">${id} • ${descripcion}</span>
      ${esAdmin ? html`<span class="tesmor-badge is-info">Admin</span>` : ''}
    </button>
  </li>`;

const resultados = (encontrados: Usuario[]) =>
  encontrados.length
    ? html`<ul class="divide-y divide-line">${encontrados.map(resultado)}</ul>`
    : html`<p class="p-3 text-sm" role="status">No se encontraron usuarios</p>`;

const buscarUsuarios = debounce(() => {
  const lugar = porId(RESULTADOS);
  const buscador = campo('alta-buscar');
  const yaHay = estaAbierto(RESULTADOS);
  const seBusca = !elegido && buscador.value.length >= LETRAS;
  mostrar(seBusca, RESULTADOS);
  if (!seBusca) return;
  // Who types on sees the former results until the new ones are there.
  void (yaHay ? recargar(lugar) : cargarEn(lugar, () => pedirUsuarios(buscador.value), resultados));
});

/** Where somebody is authorised to have codes made. Gives what opens it. */
export function prepararAlta(alGuardar: () => unknown): () => Promise<void> {
  const ficha = prepararFicha('alta', {
    titulo: () => 'Agregar generador autorizado',
    alAbrir() {
      elegir('');
      mostrar(false, RESULTADOS);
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
  campo('alta-buscar').addEventListener('input', () => {
    elegir('');
    buscarUsuarios();
  });
  const abrirModal = () => ficha.abrir();
  alPedirNuevo(abrirModal);
  return abrirModal;
}
