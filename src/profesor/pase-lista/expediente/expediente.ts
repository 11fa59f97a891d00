import { render, type TemplateResult } from 'lit-html';
import { cargando } from '../../../runtime/avisos/carga';
import { fallo } from '../../../runtime/avisos/fallo';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { escribir, porId } from '../../../runtime/elementos';
import { soloLaUltima } from '../../../runtime/la-ultima';
import { abrirPestana } from '../../../runtime/pestanas';
import type { Alumno } from '../../comun/datos/alumnos';
import { pedirExpediente } from '../../comun/datos/expediente';
import { motivoDeNegativa } from '../../comun/datos/negativa';
import { buscarAlumno, state } from '../estado';
import { PESTANAS, type Pestana } from './pestanas';

const NOMBRES = Object.keys(PESTANAS) as Pestana[];

const preguntar = soloLaUltima();

const activarTabExpediente = (nombre: Pestana) => abrirPestana(`tab-panel-${nombre}`);

function encabezar(alumno: Pick<Alumno, 'nombre' | 'foto'> | undefined, detalles = '') {
  porId('exp360-foto', HTMLImageElement).src = alumno?.foto || '/IMG/default-avatar.png';
  escribir('exp360-nombre', alumno?.nombre || 'Alumno');
  escribir('exp360-control', detalles);
}

function llenar(contenido: (pestana: Pestana) => TemplateResult) {
  for (const nombre of NOMBRES) render(contenido(nombre), porId(`tab-panel-${nombre}`));
}

async function cargar(idAlumnado: string): Promise<void> {
  const esElUltimo = preguntar();
  encabezar(buscarAlumno(idAlumnado));
  llenar(() => cargando(5));
  try {
    const expediente = await pedirExpediente(idAlumnado, state.claseSeleccionada?.idMateria);
    if (!esElUltimo()) return;
    const { ficha } = expediente;
    const control = ficha.control || ficha.id;
    encabezar(ficha, `Matrícula: ${control} • Grupo: ${ficha.grupo || '--'} (${ficha.turno || '--'})`);
    llenar((nombre) => PESTANAS[nombre](expediente));
  } catch (error) {
    console.warn('[Pase de lista] Expediente sin cargar:', error);
    if (!esElUltimo()) return;
    llenar(() => fallo(motivoDeNegativa(error) || 'No se pudo cargar el expediente.', () => cargar(idAlumnado)));
  }
}

/** Shows all that the school knows of a student. */
export async function abrirExpediente360(idAlumnado: string | number): Promise<void> {
  if (!idAlumnado) return;
  activarTabExpediente('ficha');
  prepararPanel('modal-expediente-360').abrir();
  await cargar(String(idAlumnado));
}
