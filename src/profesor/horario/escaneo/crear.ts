import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { conEspera } from '../../../runtime/controles';
import { botonPorId } from '../../../runtime/elementos';
import { agregarClases, type ClaseNueva } from '../../comun/datos/cambios-de-horario';
import { pedirHorario } from '../../comun/datos/horario';
import { avisarCambio, avisarFallo } from '../avisos';
import { cargarHorarioNuevo, estado } from '../horario';
import { estaMarcada, type Lectura, sinLasQueYaEstan } from './estado';

const nueva = ({ idAsignacion, dia, horaInicio, horaFin, aula }: ClaseNueva): ClaseNueva => ({
  idAsignacion,
  dia,
  horaInicio,
  horaFin,
  aula: aula.trim(),
});

async function crear(lectura: Lectura, clases: ClaseNueva[], cerrar: () => void): Promise<void> {
  try {
    const { mensaje, creadas } = await agregarClases(clases);
    cerrar();
    const texto = mensaje || `Se programaron ${creadas} clases en tu parrilla semanal.`;
    void avisarCambio('Horario creado exitosamente', texto);
  } catch (error) {
    // Some classes may have been created: they are no longer ticked. The page's own week may be older than that.
    const [semana] = await Promise.all([pedirHorario().catch(() => estado.clases), cargarHorarioNuevo()]);
    lectura.sugeridas = sinLasQueYaEstan(lectura.sugeridas, semana);
    avisarFallo(error, { icono: 'warning', titulo: 'Aviso sobre algunas clases' });
  }
}

/** Creates the ticked classes, once the teacher agrees. `cerrar` closes the dialog when all of them are created. */
export async function crearClases(lectura: Lectura, cerrar: () => void): Promise<void> {
  const clases = lectura.sugeridas.filter(estaMarcada).map(nueva);
  if (!clases.length) {
    const texto = 'Marca al menos una clase de la lista para autorizar su creación.';
    await abrirDialogo({ icono: 'warning', titulo: 'Ninguna clase seleccionada', texto });
    return;
  }
  const acepta = await confirmar({
    icono: 'question',
    titulo: `¿Crear ${clases.length} clase(s)?`,
    texto: 'Se integrarán a tu horario semanal oficial y se reportará a la Jefatura de Docentes.',
    confirmar: 'Sí, autorizar y crear',
  });
  if (!acepta) return;
  await conEspera(botonPorId('btn-autorizar-clases'), 'Guardando...', () => crear(lectura, clases, cerrar));
}
