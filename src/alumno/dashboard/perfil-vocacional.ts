// Shows where the student's interests point, or the way to the survey that tells.
import { html, render } from 'lit-html';
import { estaAbierto, mostrar, porId } from '../../runtime/elementos';
import { fueNegada } from '../../runtime/peticiones/contestacion';
import { type PerfilVocacional, pedirPerfilVocacional } from '../comun/datos/encuesta';
import { perfilGuardado } from '../comun/datos/perfil';

const vista = ({ areaPrincipal, areas }: PerfilVocacional) => html`
  <p>Tu área dominante: <strong>${areaPrincipal || 'No determinada'}</strong></p>
  <dl>${areas.map(({ area, score }) => html`<div><dt>${area}</dt><dd class="num">${score}</dd></div>`)}</dl>`;

export async function cargarPerfilVocacional(): Promise<void> {
  let perfil: PerfilVocacional | undefined;
  try {
    perfil = await pedirPerfilVocacional();
  } catch (error) {
    console.warn('[Dashboard] La escuela no dio el perfil vocacional:', error);
    if (fueNegada(error) || perfilGuardado()?.encuestaCompletada || estaAbierto('perfil-vocacional')) return;
  }
  mostrar(perfil !== undefined, 'perfil-vocacional');
  mostrar(perfil === undefined, 'encuesta-cta');
  render(perfil ? vista(perfil) : '', porId('areas-vocacionales'));
}
