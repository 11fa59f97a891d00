import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { campoPorId, porId } from '../../runtime/elementos';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { prepararBuscadorDeAlumnos } from '../comun/buscador-alumno';
import { type Alumno, buscarAlumnosTalCual } from '../comun/datos/alumnos';
import { inscribir } from '../comun/datos/servicio-social';

const ID = 'modal-inscribir';
const FORMULARIO = `${ID}-datos`;

/** Gives what opens the panel where a student begins his service. */
export function prepararInscripcion(alInscribir: () => unknown): () => void {
  let elegido: Alumno | undefined;
  const caja = campoPorId('inscribir-alumno');
  const poner = (alumno?: Alumno) => {
    elegido = alumno;
    caja.setCustomValidity(alumno || !caja.value.trim() ? '' : 'Elige al alumno en la lista');
  };
  const buscador = prepararBuscadorDeAlumnos({
    caja: caja.id,
    hallados: 'inscribir-hallados',
    buscar: buscarAlumnosTalCual,
    detalle: ({ control }) => control || 'Sin número de control',
    siNoHayNadie: 'No se encontraron alumnos',
    alElegir(alumno) {
      caja.value = alumno.control ? `${alumno.nombre} (${alumno.control})` : alumno.nombre;
      poner(alumno);
    },
    seguir: () => campoPorId('inscribir-dependencia').focus(),
    alOlvidar: poner,
  });
  const panel = prepararPanel(ID, () => {
    porId(FORMULARIO, HTMLFormElement).reset();
    buscador.vaciar();
    poner();
  });
  prepararFormulario(FORMULARIO, {
    mientras: 'Registrando...',
    async guardar({ alumno, dependencia, programa }) {
      if (!alumno || !elegido || !dependencia) throw new Error('Alumno y dependencia son obligatorios');
      await inscribir({ alumno: elegido, dependencia, programa: programa || 'Servicio comunitario' });
      panel.cerrar();
      void alInscribir();
      void abrirDialogo({
        icono: 'success',
        titulo: 'Alumno inscrito',
        texto: 'El alumno ha quedado registrado en el padrón de servicio social.',
        confirmar: false,
        cierraEn: 2000,
      });
    },
  });
  return panel.abrir;
}
