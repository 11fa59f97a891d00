import { html } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { botonPorId, escribir, porId } from '../../runtime/elementos';
import { pluralizar } from '../../runtime/formato/texto';
import { icono } from '../../runtime/icono';
import { cargarEn, redibujar } from '../../runtime/listas/cargar-en';
import { traerConCopia } from '../comun/con-copia';
import { type Grupo, leerGrupos, pedirGrupos } from '../comun/datos/grupos';
import { copias } from '../comun/dispositivo';
import { gruposGuardados } from './copia';

/** Whether the screen has room for groups and students side by side. */
export const CABEN_JUNTOS = matchMedia('(min-width: 1025px)');

/**
 * Gives the key of a group's copy: its id, as in the week's download. Older copies have a letter there, which two grades may
 * share.
 */
export const claveDeCopia = ({ idGrado, idGrupo, clave }: Grupo, grupos: Grupo[]): string =>
  grupos.some((otro) => otro.idGrupo === idGrupo && otro.clave !== clave) ? `${idGrado}_${idGrupo}` : idGrupo;

/** Moves the groups to where the screen has room for them. Gives the function to call when one is chosen. */
function acomodar(hayElegido: () => boolean): () => void {
  const abrir = botonPorId('elegir-grupo');
  const ponerEn = (lugar: string) => porId(lugar).append(porId('grupos'));
  const mover = () => {
    if (CABEN_JUNTOS.matches) ponerEn('grupos-al-lado');
    else ponerEn(hayElegido() ? 'grupos-en-panel' : 'grupos-por-elegir');
  };
  const panel = prepararPanel('panel-grupos', mover);
  CABEN_JUNTOS.addEventListener('change', () => {
    panel.cerrar();
    mover();
  });
  abrir.addEventListener('click', () => {
    ponerEn('grupos-en-panel');
    panel.abrir();
  });
  mover();
  return () => {
    panel.cerrar();
    if (!porId('grupos-por-elegir').hasChildNodes()) return;
    mover();
    abrir.focus(); // the pressed button is in the closed panel now
  };
}

async function traerGrupos(): Promise<Grupo[]> {
  try {
    const { datos, motivo } = await traerConCopia(pedirGrupos, gruposGuardados);
    if (datos.length && !motivo) void copias()?.guardarGrupos(datos);
    const grupos = leerGrupos(datos);
    escribir(
      'cuenta-grupos',
      pluralizar(grupos.length, 'grupo', 'grupos') + (motivo ? ', guardados en este dispositivo' : ''),
    );
    return grupos;
  } catch (error) {
    escribir('cuenta-grupos', 'Error al cargar grupos');
    throw error;
  }
}

/** Lists the teacher's groups; a press on one shows its students. */
export function cargarGrupos(mostrarGrupo: (grupo: Grupo, claveDeCopia: string) => unknown): Promise<void> {
  const lugar = porId('lista-grupos');
  let elegido = '';
  const alElegir = acomodar(() => elegido !== '');
  const seleccionarGrupo = (grupo: Grupo, grupos: Grupo[]) => {
    elegido = grupo.clave;
    redibujar(lugar);
    escribir('grupo-elegido', grupo.nombre);
    escribir('turno-elegido', grupo.turno);
    alElegir();
    void mostrarGrupo(grupo, claveDeCopia(grupo, grupos));
  };
  return cargarEn(lugar, traerGrupos, (grupos) =>
    grupos.length
      ? grupos.map(
          (grupo) => html`
            <button type="button" class="grupo" aria-pressed=${grupo.clave === elegido} @click=${() => seleccionarGrupo(grupo, grupos)}>
              <strong>${grupo.nombre}</strong>
              <span class="tesmor-badge">${icono('group')}${grupo.alumnos ?? '—'}<span class="sr-only">alumnos</span></span>
              <span class="detalle">${grupo.turno}</span>
              <span class="detalle">${grupo.materias.join(', ')}</span>
            </button>`,
        )
      : vacio({ icon: icono('groups'), title: 'No tienes grupos asignados', description: '' }),
  );
}
