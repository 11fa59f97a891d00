import { mensajeDe } from '../../runtime/controles';
import { debounce } from '../../runtime/debounce';
import { prepararFicha } from '../../runtime/dialogos/ficha';
import { campo, porId } from '../../runtime/elementos';
import { buscarAlumnos, pedirAlumno } from '../comun/datos/alumnos';
import { registrarJustificacion } from '../comun/datos/justificaciones';

/** A shorter number is still being typed. */
const CIFRAS = 5;

function decirAlumno(texto: string, encontrado = false) {
  const linea = porId('alta-alumno');
  linea.textContent = texto;
  linea.classList.toggle('text-ok-ink', encontrado);
  linea.classList.toggle('text-bad-ink', !encontrado);
}

/** Says whose number it is. It only informs: the server decides. */
async function buscarAlumno(escrito: string) {
  const esElEscrito = () => campo('alta-control').value === escrito;
  try {
    const hallados = await buscarAlumnos(escrito);
    const alumno = hallados.find(({ control }) => control === escrito) ?? hallados[0];
    if (esElEscrito()) decirAlumno(alumno ? `✓ ${alumno.nombre}` : '✗ Alumno no encontrado', alumno !== undefined);
  } catch (error) {
    console.warn('[Tesmor] Alumno sin buscar:', error);
    if (esElEscrito()) decirAlumno('✗ Error al buscar alumno');
  }
}

function prepararControl() {
  const control = campo('alta-control');
  const alPausar = debounce(() => {
    if (control.value.length >= CIFRAS) void buscarAlumno(control.value);
  }, 500);
  control.addEventListener('input', () => {
    decirAlumno('');
    alPausar();
  });
}

function compararFechas() {
  const [inicio, fin] = [campo('alta-inicio').value, campo('alta-fin').value];
  const alReves = inicio && fin && fin < inicio;
  campo('alta-fin').setCustomValidity(alReves ? 'La fecha de fin no puede ser anterior a la fecha de inicio' : '');
}

/** Where the staff justify an absence in a student's name. */
export function prepararAlta(alGuardar: () => unknown) {
  prepararControl();
  for (const id of ['alta-inicio', 'alta-fin']) campo(id).addEventListener('input', compararFechas);
  const ficha = prepararFicha<{ control: string }>('alta', {
    titulo: () => 'Nueva justificación',
    alAbrir(alumno) {
      compararFechas();
      decirAlumno('');
      if (alumno) void buscarAlumno(alumno.control);
    },
    async guardar(datos, _, { documento }) {
      try {
        await registrarJustificacion(datos, documento);
      } catch (error) {
        throw new Error(`Error al guardar: ${mensajeDe(error)}`);
      }
      return 'Justificación registrada';
    },
    alGuardar,
  });
  return {
    abrir: () => ficha.abrir(),
    /** For the student with this internal id. */
    abrirPara: (id: string) => ficha.abrir(() => pedirAlumno(id)),
  };
}
