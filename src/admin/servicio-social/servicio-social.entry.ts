import { html } from 'lit-html';
import { botonPorId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { abrirPestana } from '../../runtime/pestanas';
import { alPedirBusqueda, alPedirNuevo } from '../comun/atajos';
import { prepararBuzon } from '../comun/buzon-departamento/buzon';
import { cumplioSusHoras, VINCULACION } from '../comun/buzon-departamento/departamentos';
import type { AlertaPersonal } from '../comun/datos/alertas-personal';
import type { Prestador } from '../comun/datos/servicio-social';
import { prepararAcreditacion } from './acreditar';
import { cargarCifras, contarPadron, escucharCifras } from './cifras';
import { publicarFunciones } from './funciones';
import { prepararInscripcion } from './inscribir';
import { prepararPadron } from './padron';
import {
  decirQueNoSeSabeDeQuien,
  descargarConstancia,
  emitirCartaPresentacion,
  expedirConstanciaOficial,
  liberarServicio,
  prestadorDelAviso,
} from './tramites';

iniciarPantalla(async () => {
  let padron: readonly Prestador[] = [];
  const recargar = () => Promise.all([lista.recargar(), cargarCifras()]);
  const acciones = {
    acreditar: prepararAcreditacion(recargar),
    liberar: (prestador: Prestador) => liberarServicio(prestador, recargar),
    verConstancia: descargarConstancia,
  };
  const expedir = (idAlumnado: string, nombre: string) => {
    const cual = prestadorDelAviso(idAlumnado, nombre, padron);
    return cual ? expedirConstanciaOficial(cual, nombre, recargar) : decirQueNoSeSabeDeQuien();
  };
  const inscribir = prepararInscripcion(recargar);
  const constancia = (alerta: AlertaPersonal) => {
    const { idAlumno } = alerta;
    const alumno = alerta.alumno || 'Alumno';
    return cumplioSusHoras(alerta)
      ? html`<button type="button" class="tesmor-btn is-quiet" aria-label="Constancia de ${alumno}" @click=${() => expedir(idAlumno, alumno)}>${icono('workspace_premium')}Constancia</button>`
      : '';
  };

  const lista = prepararPadron(acciones, (recibido) => {
    padron = recibido;
    contarPadron(recibido);
  });
  const buzon = prepararBuzon(VINCULACION, constancia);
  publicarFunciones({ ...acciones, expedir, marcar: buzon.marcar, conId: (id) => padron.find((uno) => uno.id === id) });
  escucharCifras();
  botonPorId('btn-carta-presentacion').addEventListener('click', emitirCartaPresentacion);
  botonPorId('btn-inscribir').addEventListener('click', inscribir);
  botonPorId('tab-nav-ss-buzon').addEventListener('click', buzon.cargar);
  alPedirNuevo(inscribir);
  alPedirBusqueda('buscar-ss');
  if (new URLSearchParams(location.search).get('tab') === 'buzon') abrirPestana('view-buzon-ss-section');
  await Promise.all([cargarCifras(), buzon.cargar()]);
});
