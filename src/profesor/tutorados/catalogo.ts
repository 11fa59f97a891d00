// The panel with all groups of the school and their tutors, where teachers choose the groups that they look after.
import { html } from 'lit-html';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { botonPorId, escribir, porId } from '../../runtime/elementos';
import { coincide } from '../../runtime/formato/busqueda';
import { nombrarGrupo } from '../../runtime/formato/grado';
import { icono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import { type Lista, prepararLista } from '../../runtime/listas/lista';
import { porPartes } from '../../runtime/listas/por-partes';
import { SinRespuesta } from '../../runtime/peticiones/contestacion';
import { type GrupoActivo, pedirGruposActivos } from '../comun/datos/tutorados';
import { dejar, tomar } from './tutoria';

async function pedirCatalogo(): Promise<GrupoActivo[]> {
  try {
    const { ciclo, grupos } = await pedirGruposActivos();
    if (ciclo) escribir('catalogo-ciclo', `Ciclo: ${ciclo}`);
    escribir('catalogo-total', `Total: ${grupos.length} grupos activos en el plantel`);
    return grupos;
  } catch (error) {
    if (!(error instanceof SinRespuesta)) throw error;
    throw new Error('Error de conexión al cargar los grupos escolares activos.', { cause: error });
  }
}

function insigniaDeTutor({ esMio, tieneTutor, tutor }: GrupoActivo) {
  if (esMio) return insignia('Asignado a ti', 'ok', 'check');
  return tieneTutor ? insignia(tutor || 'Otro docente', 'warn', 'person') : insignia('Sin tutor asignado');
}

const claveDe = ({ idGrado, idGrupo, idTurno }: GrupoActivo) => [idGrado, idGrupo, idTurno].join();

type AlPulsar = (hacer: typeof tomar, grupo: GrupoActivo) => unknown;

function accionDe(grupo: GrupoActivo, alPulsar: AlPulsar) {
  if (grupo.esMio)
    return html`<button type="button" class="tesmor-btn text-bad-ink!" @click=${() => alPulsar(dejar, grupo)}>Desvincular</button>`;
  return grupo.tieneTutor
    ? html`<button type="button" class="tesmor-btn" title="Reasignar este grupo a mi cuenta" @click=${() => alPulsar(tomar, grupo)}>Reasignar a mí</button>`
    : html`<button type="button" class="tesmor-btn is-primary" @click=${() => alPulsar(tomar, grupo)}>Seleccionar como mi grupo</button>`;
}

const renglon = (grupo: GrupoActivo, alPulsar: AlPulsar) => html`
  <li class="flex flex-wrap items-center justify-between gap-x-4 gap-y-2 py-3 pr-3">
    <span class="key text-lg">${grupo.grupo || '-'}</span>
    <div class="min-w-0 flex-1 basis-48 wrap-anywhere">
      <strong>${nombrarGrupo(grupo)}</strong>
      <p class="text-sm text-ink-2">${grupo.turno || 'General'} · ${grupo.alumnos} alumnos · ID: ${grupo.idGrupo}</p>
      <p class="mt-1">${insigniaDeTutor(grupo)}</p>
    </div>
    ${accionDe(grupo, alPulsar)}
  </li>`;

const prepararGrupos = (alPulsar: AlPulsar, alRecibir: (grupos: readonly GrupoActivo[]) => void) =>
  prepararLista<GrupoActivo>('catalogo-grupos', {
    filtros: 'catalogo-filtros',
    pedir: pedirCatalogo,
    alRecibir,
    aqui: { buscado: ({ grado, grupo, turno, tutor }, buscado) => coincide(buscado, grado, grupo, turno, tutor) },
    clave: claveDe,
    cosas: 'grupos',
    dibujar: (visibles) =>
      html`<ul class="tesmor-register">${porPartes(visibles, claveDe, (grupo) => renglon(grupo, alPulsar))}</ul>`,
    vacio: { icon: icono('co_present'), title: 'El plantel no tiene grupos activos', description: '' },
    sinCoincidencias: { title: 'No se encontraron grupos escolares que coincidan con la búsqueda.', description: '' },
  });

/** Prepares the panel. `alCambiar` is called after a group was taken or given up. */
export function prepararCatalogo(alCambiar: () => unknown) {
  const panel = prepararPanel('catalogo');
  let lista: Lista<GrupoActivo> | undefined;
  let grupos: readonly GrupoActivo[] = [];

  /** Loads the groups again, and ends a search. */
  function cargarCatalogo() {
    porId('catalogo-filtros', HTMLFormElement).reset();
    if (lista) void lista.recargar();
    else
      lista = prepararGrupos(alPulsar, (recibidos) => {
        grupos = recibidos;
      });
  }

  async function alPulsar(hacer: typeof tomar, grupo: GrupoActivo | undefined) {
    if (!grupo) return;
    if (!(await hacer(grupo))) return lista?.recargar(); // a colleague may have taken the group meanwhile
    if (hacer === tomar) panel.cerrar();
    else cargarCatalogo();
    alCambiar();
  }

  function abrir() {
    panel.abrir();
    cargarCatalogo();
  }

  for (const id of ['elegir-grupos', 'elegir-primero']) botonPorId(id).addEventListener('click', abrir);
  return {
    abrir,
    cerrar: panel.cerrar,
    cargar: cargarCatalogo,
    /** Takes a group by its place in the whole list, also while a search shows fewer. */
    tomar: (lugar: number) => alPulsar(tomar, grupos[lugar]),
    dejar: (idAsignacion: string | number) =>
      alPulsar(
        dejar,
        grupos.find((grupo) => String(grupo.idAsignacion) === String(idAsignacion)),
      ),
  };
}
