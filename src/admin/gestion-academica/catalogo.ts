import { html, type TemplateResult } from 'lit-html';
import { preguntarYHacer } from '../../runtime/avisos/gestion';
import { prepararFicha } from '../../runtime/dialogos/ficha';
import { boton, campo } from '../../runtime/elementos';
import { insignia } from '../../runtime/insignia';
import { accion } from '../../runtime/listas/accion';
import { prepararLista } from '../../runtime/listas/lista';
import type { Columna } from '../../runtime/listas/tabla';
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

interface Acciones<Una> {
  editar: (una: Una) => unknown;
  eliminar: (una: Una) => unknown;
}

type Vista<Una> = { columnas: Columna<Una>[] } | { dibujar: (todas: readonly Una[]) => unknown };

interface Opciones<Una> {
  pedir: () => Promise<Una[]>;
  vista: (acciones: Acciones<Una>) => Vista<Una>;
  /** The catalogue is not what it was. */
  alCambiar: () => unknown;
}

const ACTIVO = insignia('Activo', 'ok');

const botones = <Una extends Parte>({ editar, eliminar }: Acciones<Una>): Columna<Una> => ({
  papel: 'acciones',
  titulo: 'Acciones',
  celda: (una) => [
    accion({ icono: 'edit', texto: 'Editar', leyenda: `Editar ${una.nombre}`, alPulsar: () => editar(una) }),
    accion({ icono: 'delete', texto: 'Eliminar', leyenda: `Eliminar ${una.nombre}`, alPulsar: () => eliminar(una) }),
  ],
});

const tablaDeGrados = (acciones: Acciones<Grado>) => ({
  columnas: [
    { titulo: 'ID', celda: ({ codigo }) => codigo },
    { papel: 'nombre', titulo: 'Nombre', celda: ({ nombre }) => nombre },
    { titulo: 'Nivel', celda: ({ nivel }) => insignia(nivel || 'N/A') },
    { titulo: 'Tipo de período', celda: ({ regimen }) => regimen || 'N/A' },
    { titulo: 'Orden', celda: ({ orden }) => orden ?? '-' },
    { papel: 'estado', titulo: 'Estado', celda: ({ activo }) => (activo ? ACTIVO : insignia('Inactivo', 'bad')) },
    botones(acciones),
  ] satisfies Columna<Grado>[],
});

const tablaDeGrupos = (acciones: Acciones<Parte>) => ({
  columnas: [
    { titulo: 'ID', celda: ({ codigo }) => codigo },
    { papel: 'nombre', titulo: 'Nombre', celda: ({ nombre }) => nombre },
    { papel: 'estado', titulo: 'Estado', celda: () => ACTIVO },
    botones(acciones),
  ] satisfies Columna<Parte>[],
});

const tarjetasDeTurnos = ({ editar, eliminar }: Acciones<Parte>) => {
  const boton = (texto: string, { nombre }: Parte, alPulsar: () => unknown): TemplateResult =>
    html`<button type="button" class="tesmor-btn" aria-label="${texto} ${nombre}" @click=${alPulsar}>${texto}</button>`;
  return {
    dibujar: (turnos: readonly Parte[]) => html`
      <ul class="grid gap-4 px-4 sm:grid-cols-2 xl:grid-cols-3">${turnos.map(
        (turno) => html`
        <li class="tesmor-card p-4">
          <div class="flex items-start justify-between gap-3"><h3 class="min-w-0 text-base wrap-anywhere">${turno.nombre}</h3>${ACTIVO}</div>
          <p class="mb-3 text-sm text-ink-2">Código: ${turno.codigo}</p>
          <div class="flex gap-2">${boton('Editar', turno, () => editar(turno))}${boton('Eliminar', turno, () => eliminar(turno))}</div>
        </li>`,
      )}</ul>`,
  };
};

/** One of the school's catalogues: its list, and where its records are added, corrected and deleted. */
function prepararCatalogo<Una extends Parte>(catalogo: Catalogo, { pedir, vista, alCambiar }: Opciones<Una>) {
  const { uno, ninguno } = CATALOGOS[catalogo];
  const unoConMayuscula = `${uno.charAt(0).toUpperCase()}${uno.slice(1)}`;
  const recargar = () => {
    void lista.recargar();
    void alCambiar();
  };

  const ficha = prepararFicha<Una>(`ficha-${catalogo}`, {
    titulo: (una) => `${una ? 'Editar' : 'Nuevo'} ${uno}`,
    alAbrir(una) {
      campo(`${catalogo}-codigo`).readOnly = una !== undefined;
    },
    releer: async ({ codigo }) => (await pedir()).find((una) => una.codigo === codigo),
    async guardar(datos, una) {
      await guardarParte(catalogo, datos, una === undefined);
      return `${unoConMayuscula} ${una ? 'actualizado' : 'creado'} exitosamente`;
    },
    alGuardar: recargar,
  });

  const eliminar = (una: Parte) =>
    preguntarYHacer({
      titulo: `¿Eliminar este ${uno}?`,
      texto: 'Esta acción no se puede deshacer.',
      confirmar: 'Sí, eliminar',
      tono: 'peligro',
      hacer: () => eliminarParte(catalogo, una),
      hecho: { mensaje: 'Eliminado', texto: `${unoConMayuscula} eliminado exitosamente` },
      alTerminar: recargar,
    });

  const nuevo = () => ficha.abrir();
  const lista = prepararLista<Una>(catalogo, {
    pedir,
    ...vista({ editar: ficha.abrir, eliminar }),
    clave: ({ codigo }) => codigo,
    cosas: catalogo,
    vacio: { ...ninguno, onAction: nuevo },
  });
  boton(`nuevo-${catalogo}`).addEventListener('click', nuevo);

  const conCodigo = (codigo: string) => lista.filas().find((una) => una.codigo === codigo);
  return {
    /** Without a code for a new record. */
    abrir(codigo?: string) {
      const una = codigo ? conCodigo(codigo) : undefined;
      if (una || !codigo) void ficha.abrir(una);
    },
    eliminar: (codigo: string) => eliminar({ codigo, nombre: codigo }),
  };
}

export const prepararGrados = (alCambiar: () => unknown) =>
  prepararCatalogo('grados', { pedir: pedirGrados, vista: tablaDeGrados, alCambiar });

export const prepararGrupos = (alCambiar: () => unknown) =>
  prepararCatalogo('grupos', { pedir: pedirGrupos, vista: tablaDeGrupos, alCambiar });

export const prepararTurnos = (alCambiar: () => unknown) =>
  prepararCatalogo('turnos', { pedir: pedirTurnos, vista: tarjetasDeTurnos, alCambiar });

export type CatalogoDePantalla = ReturnType<typeof prepararCatalogo>;
