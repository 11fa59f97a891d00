import { html } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { boton, escribir, porId } from '../../runtime/elementos';
import { contar } from '../../runtime/formato/texto';
import { icono } from '../../runtime/icono';
import { cargarEn, redibujar } from '../../runtime/listas/cargar-en';
import { traerConCopia } from '../comun/con-copia';
import { type Grupo, leerGrupos, pedirGrupos } from '../comun/datos/grupos';
import { copias } from '../comun/dispositivo';
import { gruposGuardados } from './copia';

/** Groups and list stand side by side. */
export const CABEN_JUNTOS = matchMedia('(min-width: 1025px)');

/** Under which name the device keeps a group's students: by its letter, as the week's download does, unless two share it. */
export const claveDeCopia = ({ idGrado, idGrupo, clave }: Grupo, grupos: Grupo[]): string =>
  grupos.some((otro) => otro.idGrupo === idGrupo && otro.clave !== clave) ? `${idGrado}_${idGrupo}` : idGrupo;

/** The groups' place moves with the room that there is. Gives what to do when one has been chosen. */
function acomodar(hayElegido: () => boolean): () => void {
  const abrir = boton('elegir-grupo');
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
    abrir.focus(); // what was pressed is in the closed panel now
  };
}

async function traerGrupos(): Promise<Grupo[]> {
  try {
    const { datos, motivo } = await traerConCopia(pedirGrupos, gruposGuardados);
    if (datos.length && !motivo) void copias()?.guardarGrupos(datos);
    const grupos = leerGrupos(datos);
    escribir(
      'cuenta-grupos',
      contar(grupos.length, 'grupo', 'grupos') + (motivo ? ', guardados en este dispositivo' : ''),
    );
    return grupos;
  } catch (error) {
    escribir('cuenta-grupos', 'Error al cargar grupos');
    throw error;
  }
}

/** Lists the teacher's groups, and shows the one that is chosen. */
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
