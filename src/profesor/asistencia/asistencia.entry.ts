import { conEspera } from '../../runtime/controles';
import { botonPorId, escribir, mostrar, porId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { redibujar } from '../../runtime/listas/cargar-en';
import { desplazarHasta } from '../../runtime/movimiento';
import { idDe } from '../../runtime/registro';
import { atenderPasosAtras } from '../../shell/atras/pasos';
import { getAuthHeaders } from '../comun/cabeceras';
import { type ClaseDelDia, textoGradoYGrupo } from '../comun/datos/clases';
import { alVolverOtroDia, mostrarHoy } from '../comun/horas';
import { horasDe, mostrarClases } from './clases';
import { abrirHoja, estado } from './estado';
import { publicarFunciones } from './funciones';
import { guardar } from './guardar';
import { mostrarAlumnos } from './lista';
import { cuidarMarcas } from './salida';

function dibujar() {
  const { abierta } = estado;
  mostrar(abierta !== undefined, 'panel-clase');
  mostrar(abierta === undefined, 'estado-inicial');
  mostrar(Boolean(abierta?.marcas.size), 'guardar');
  redibujar(porId('clases'));
  if (abierta) redibujar(porId('lista-alumnos'));
}

const cargarAlumnos = async () => {
  if (estado.abierta) await mostrarAlumnos(estado.abierta, dibujar);
};

const ESTAN_LADO_A_LADO = matchMedia('(min-width: 1024px)');

async function elegir(clase: ClaseDelDia, idClase: string, fecha: string) {
  abrirHoja({ idClase, fecha });
  escribir('clase-titulo', `${clase.materia} - ${textoGradoYGrupo(clase)}`);
  escribir('clase-horas', horasDe(clase));
  const llegan = cargarAlumnos();
  dibujar();
  await llegan;
  if (!ESTAN_LADO_A_LADO.matches) desplazarHasta(porId('panel-clase'));
}

async function cargarClasesHoy() {
  mostrarHoy();
  return mostrarClases(elegir);
}

/** Opens the class that the page's address names, if it names one. */
async function abrirLaPedida() {
  const pedida = idDe(new URLSearchParams(location.search).get('clase'));
  const dia = await cargarClasesHoy();
  const clase = dia?.clases.find(({ id }) => idDe(id) === pedida);
  if (dia && clase) await elegir(clase, pedida, dia.fecha);
}

function cerrarClase() {
  estado.abierta = undefined;
  dibujar();
}

iniciarPantalla(() => {
  botonPorId('guardar').addEventListener('click', ({ currentTarget }) =>
    conEspera(currentTarget as HTMLButtonElement, 'Guardando...', async () => {
      if (estado.abierta) await guardar(estado.abierta);
    }).then(dibujar),
  );
  atenderPasosAtras({ dialogos: [], despues: () => (estado.abierta ? cerrarClase : undefined) });
  alVolverOtroDia(cargarClasesHoy);
  cuidarMarcas();
  publicarFunciones({ cargarClasesHoy, cargarAlumnos, getAuthHeaders });
  return abrirLaPedida();
});
