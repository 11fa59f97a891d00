import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { conEspera } from '../../../runtime/controles';
import { boton } from '../../../runtime/elementos';
import { agregarClases, type ClaseNueva } from '../../comun/datos/cambios-de-horario';
import { pedirHorario } from '../../comun/datos/horario';
import { avisarCambio, avisarFallo } from '../avisos';
import { cargarHorarioNuevo, state } from '../horario';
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
    // Others may have the week loaded again just now: what the screen shows can be older than this answer.
    const [semana] = await Promise.all([pedirHorario().catch(() => state.clases), cargarHorarioNuevo()]);
    lectura.sugeridas = sinLasQueYaEstan(lectura.sugeridas, semana);
    avisarFallo(error, { icono: 'warning', titulo: 'Aviso sobre algunas clases' });
  }
}

/** Creates the ticked classes together, once the teacher agrees. `cerrar` ends the reading when all of them are there. */
export async function autorizarCreacionClases(lectura: Lectura, cerrar: () => void): Promise<void> {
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
  await conEspera(boton('btn-autorizar-clases'), 'Guardando...', () => crear(lectura, clases, cerrar));
}
