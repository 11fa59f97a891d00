// Every group of the school: a teacher takes one, takes it over from a colleague, or gives it up.
import { html } from 'lit-html';
import { mostrarEspera } from '../../runtime/avisos/carga';
import { confirmar } from '../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { boton, escribir, porId } from '../../runtime/elementos';
import { coincide } from '../../runtime/formato/busqueda';
import { icono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import { prepararLista } from '../../runtime/listas/lista';
import { PeticionRechazada, SinRespuesta } from '../../runtime/peticiones/contestacion';
import { dejarGrupo, type GrupoActivo, pedirGruposActivos, tomarGrupo } from '../comun/datos/tutorados';

async function pedirCatalogo(): Promise<GrupoActivo[]> {
  try {
    const { ciclo, grupos } = await pedirGruposActivos();
    if (ciclo) escribir('catalogo-ciclo', `Ciclo: ${ciclo}`);
    escribir('catalogo-total', `Total: ${grupos.length} grupos activos en el plantel`);
    return grupos;
  } catch (error) {
    if (!(error instanceof SinRespuesta)) throw error;
    throw new Error('Error de conexión al cargar los grupos escolares activos.');
  }
}

const nombreDe = ({ grado, grupo }: GrupoActivo) => `${grado} ${grupo}`.trim();
const nombreConTurno = (grupo: GrupoActivo) => `${nombreDe(grupo)} (${grupo.turno})`;

function insigniaDeTutor({ esMio, tieneTutor, tutor }: GrupoActivo) {
  if (esMio) return insignia('Asignado a ti', 'ok', 'check');
  return tieneTutor ? insignia(tutor || 'Otro docente', 'warn', 'person') : insignia('Sin tutor asignado');
}

interface Tramite {
  titulo: string;
  detalle?: string;
  hacer: () => Promise<string>;
  siSeNiega: string;
  sinConexion: string;
}

/** Has the server change something while nobody presses anything else. Gives its words, or nothing where it was not done. */
async function tramitar({ titulo, detalle, hacer, siSeNiega, sinConexion }: Tramite): Promise<string | undefined> {
  const terminar = mostrarEspera(titulo, detalle);
  try {
    return await hacer();
  } catch (error) {
    terminar();
    if (error instanceof PeticionRechazada)
      void abrirDialogo({ icono: 'error', titulo: siSeNiega, texto: error.message });
    else mostrarNotificacion(sinConexion, 'error');
    return undefined;
  } finally {
    terminar();
  }
}

/** Prepares the catalogue. `alCambiar` loads the teacher's groups anew. */
export function prepararCatalogo(alCambiar: () => Promise<void>): void {
  const panel = prepararPanel('catalogo');

  async function tomar(grupo: GrupoActivo): Promise<void> {
    const esReasignacion = grupo.tieneTutor;
    const acepta =
      !esReasignacion ||
      (await confirmar({
        titulo: 'Reasignar grupo tutorado',
        texto: `El grupo ${nombreConTurno(grupo)} se encuentra asignado actualmente al docente ${grupo.tutor || 'otro docente'}. ¿Deseas reasignarlo como tu grupo tutorado?`,
        confirmar: 'Sí, reasignar a mi cuenta',
      }));
    if (!acepta) return;
    const mensaje = await tramitar({
      titulo: 'Asignando grupo escolar...',
      detalle: 'Registrando vinculación en el sistema',
      hacer: () => tomarGrupo(grupo, esReasignacion),
      siSeNiega: 'No se pudo asignar el grupo',
      sinConexion: 'Error de comunicación con el servidor',
    });
    if (mensaje === undefined) return;
    mostrarNotificacion(mensaje || `Grupo ${nombreConTurno(grupo)} asignado correctamente`, 'success');
    panel.cerrar();
    await alCambiar();
  }

  async function dejar(grupo: GrupoActivo): Promise<void> {
    const acepta = await confirmar({
      icono: 'question',
      titulo: 'Desvincular grupo tutorado',
      texto: `¿Estás seguro de desvincular el grupo ${nombreDe(grupo)} de tu panel de tutorías?`,
      confirmar: 'Sí, desvincular',
      tono: 'peligro',
    });
    if (!acepta) return;
    const mensaje = await tramitar({
      titulo: 'Desvinculando grupo...',
      hacer: () => dejarGrupo(grupo),
      siSeNiega: 'No se pudo desvincular el grupo',
      sinConexion: 'Error al contactar con el servidor',
    });
    if (mensaje === undefined) return;
    mostrarNotificacion(mensaje || 'Grupo desvinculado de tus tutorías', 'info');
    cargarCatalogo();
    await alCambiar();
  }

  function accionDe(grupo: GrupoActivo) {
    if (grupo.esMio)
      return html`<button type="button" class="tesmor-btn text-bad-ink!" @click=${() => dejar(grupo)}>Desvincular</button>`;
    return grupo.tieneTutor
      ? html`<button type="button" class="tesmor-btn" title="Reasignar este grupo a mi cuenta" @click=${() => tomar(grupo)}>Reasignar a mí</button>`
      : html`<button type="button" class="tesmor-btn is-primary" @click=${() => tomar(grupo)}>Seleccionar como mi grupo</button>`;
  }

  const renglon = (grupo: GrupoActivo) => html`
    <li class="flex flex-wrap items-center justify-between gap-x-4 gap-y-2 py-3 pr-3">
      <span class="key text-lg">${grupo.grupo || '-'}</span>
      <div class="min-w-0 flex-1 basis-48 wrap-anywhere">
        <strong>${nombreDe(grupo)}</strong>
        <p class="text-sm text-ink-2">${grupo.turno || 'General'} · ${grupo.alumnos} alumnos · ID: ${grupo.idGrupo}</p>
        <p class="mt-1">${insigniaDeTutor(grupo)}</p>
      </div>
      ${accionDe(grupo)}
    </li>`;

  const preparar = () =>
    prepararLista<GrupoActivo>('catalogo-grupos', {
      filtros: 'catalogo-filtros',
      pedir: pedirCatalogo,
      aqui: {
        buscado: ({ grado, grupo, turno, tutor }, buscado) => coincide(buscado, grado, grupo, turno, tutor),
      },
      clave: ({ grado, grupo, turno }) => `${grado} ${grupo} ${turno}`,
      cosas: 'grupos',
      dibujar: (visibles) => html`<ul class="tesmor-register">${visibles.map(renglon)}</ul>`,
      vacio: { icon: icono('co_present'), title: 'El plantel no tiene grupos activos', description: '' },
      sinCoincidencias: { title: 'No se encontraron grupos escolares que coincidan con la búsqueda.', description: '' },
    });

  let lista: ReturnType<typeof preparar> | undefined;

  /** All of it, whatever was looked for before. */
  function cargarCatalogo() {
    porId('catalogo-filtros', HTMLFormElement).reset();
    if (lista) void lista.recargar();
    else lista = preparar();
  }

  for (const id of ['elegir-grupos', 'elegir-primero'])
    boton(id).addEventListener('click', () => {
      panel.abrir();
      cargarCatalogo();
    });
}
