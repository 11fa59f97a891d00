import { nothing } from 'lit-html';
import { porId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { cargarEn } from '../../runtime/listas/cargar-en';
import { desplazarHasta } from '../../runtime/movimiento';
import { pedirPerfilVocacional, pedirSecciones } from '../comun/datos/encuesta';
import { perfilGuardado, refrescarPerfil } from '../comun/datos/perfil';
import { reconocerAlumno } from '../comun/sesion';
import { prepararAsistente } from './asistente';
import { preguntarSiOmite } from './omitir';
import { mostrarResultados } from './resultados';

/** Shows their profile to students who have answered, and no empty survey while the server is in trouble. */
async function mostrarSiRespondio(): Promise<boolean> {
  try {
    const perfil = await pedirPerfilVocacional();
    if (perfil) void mostrarResultados(perfil);
    return Boolean(perfil);
  } catch (error) {
    console.warn('[Encuesta] Sin resultados:', error);
    const yaRespondio = perfilGuardado()?.encuestaCompletada ?? false;
    if (yaRespondio) void mostrarResultados();
    return yaRespondio;
  }
}

function alAceptarse(): void {
  // Until the device knows of the answers, signing in leads to the survey.
  refrescarPerfil().catch((error) => console.warn('[Encuesta] No se pudo leer la sesión:', error));
  void mostrarResultados();
  porId('titulo-resultados').focus({ preventScroll: true });
  desplazarHasta(document.body);
}

const abrirEncuesta = async () =>
  (await mostrarSiRespondio()) ? () => nothing : prepararAsistente(await pedirSecciones(), alAceptarse);

iniciarPantalla(async () => {
  porId('btn-omitir').addEventListener('click', preguntarSiOmite);
  await cargarEn(porId('encuesta'), abrirEncuesta, (dibujar) => dibujar());
}, reconocerAlumno);
