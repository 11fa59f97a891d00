import { html, type TemplateResult } from 'lit-html';
import { campoPorId } from '../../runtime/elementos';
import { conMayuscula } from '../../runtime/formato/palabras';
import { insignia } from '../../runtime/insignia';
import { type Catalogo as Descripcion, prepararCatalogo } from '../comun/catalogo';
import {
  type Catalogo,
  eliminarParte,
  type Grado,
  guardarParte,
  type Parte,
  pedirGrados,
  pedirGrupos,
  pedirTurnos,
} from '../comun/datos/estructura';
import { CATALOGOS } from './textos';

const ACTIVO = insignia('Activo', 'ok');

type Vista<Una extends object> = Descripcion<Una>['vista'];

const tablaDeGrados: Vista<Grado> = {
  columnas: [
    { titulo: 'ID', celda: ({ codigo }) => codigo },
    { papel: 'nombre', titulo: 'Nombre', celda: ({ nombre }) => nombre },
    { titulo: 'Nivel', celda: ({ nivel }) => insignia(nivel || 'N/A') },
    { titulo: 'Tipo de período', celda: ({ regimen }) => regimen || 'N/A' },
    { titulo: 'Orden', celda: ({ orden }) => orden ?? '-' },
    { papel: 'estado', titulo: 'Estado', celda: ({ activo }) => (activo ? ACTIVO : insignia('Inactivo', 'bad')) },
  ],
};

const tablaDeGrupos: Vista<Parte> = {
  columnas: [
    { titulo: 'ID', celda: ({ codigo }) => codigo },
    { papel: 'nombre', titulo: 'Nombre', celda: ({ nombre }) => nombre },
    { papel: 'estado', titulo: 'Estado', celda: () => ACTIVO },
  ],
};

const tarjetasDeTurnos: Vista<Parte> = {
  dibujar({ editar, eliminar }) {
    const boton = (texto: string, { nombre }: Parte, alPulsar: () => unknown): TemplateResult =>
      html`<button type="button" class="tesmor-btn" aria-label="${texto} ${nombre}" @click=${alPulsar}>${texto}</button>`;
    return (turnos) => html`
      <ul class="grid gap-4 px-4 sm:grid-cols-2 xl:grid-cols-3">${turnos.map(
        (turno) => html`
        <li class="tesmor-card p-4">
          <div class="flex items-start justify-between gap-3"><h3 class="min-w-0 text-base wrap-anywhere">${turno.nombre}</h3>${ACTIVO}</div>
          <p class="mb-3 text-sm text-ink-2">Código: ${turno.codigo}</p>
          <div class="flex gap-2">${boton('Editar', turno, () => editar(turno))}${boton('Eliminar', turno, () => eliminar(turno))}</div>
        </li>`,
      )}</ul>`;
  },
};

/** Prepares one of the school's three catalogues, which differ in little. */
function prepararPartes<Una extends Parte>(
  catalogo: Catalogo,
  { pedir, vista, alCambiar }: Pick<Descripcion<Una>, 'pedir' | 'vista' | 'alCambiar'>,
) {
  const { uno, ninguno } = CATALOGOS[catalogo];
  return prepararCatalogo<Una>(catalogo, {
    pedir,
    vista,
    alCambiar,
    clave: ({ codigo }) => codigo,
    nombre: ({ nombre }) => nombre,
    cosas: catalogo,
    vacio: ninguno,
    titulo: (una) => `${una ? 'Editar' : 'Nuevo'} ${uno}`,
    alAbrir(una) {
      campoPorId(`${catalogo}-codigo`).readOnly = una !== undefined;
    },
    async guardar(datos, una) {
      const esNueva = una?.codigo.trim() !== datos.codigo; // also where the code was corrected after a lost answer
      await guardarParte(catalogo, datos, esNueva);
      return `${conMayuscula(uno)} ${esNueva ? 'creado' : 'actualizado'} exitosamente`;
    },
    eliminar: (una) => ({
      titulo: `¿Eliminar este ${uno}?`,
      texto: `${conMayuscula(uno)} ${una.nombre}. Esta acción no se puede deshacer.`,
      hacer: () => eliminarParte(catalogo, una),
      hecho: { mensaje: 'Eliminado', texto: `${conMayuscula(uno)} eliminado exitosamente` },
    }),
  });
}

export const prepararGrados = (alCambiar: () => unknown) =>
  prepararPartes('grados', { pedir: pedirGrados, vista: tablaDeGrados, alCambiar });

export const prepararGrupos = (alCambiar: () => unknown) =>
  prepararPartes('grupos', { pedir: pedirGrupos, vista: tablaDeGrupos, alCambiar });

export const prepararTurnos = (alCambiar: () => unknown) =>
  prepararPartes('turnos', { pedir: pedirTurnos, vista: tarjetasDeTurnos, alCambiar });
