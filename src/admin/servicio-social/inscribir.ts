import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { campo, porId } from '../../runtime/elementos';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { prepararBuscadorDeAlumnos } from '../comun/buscador-alumno';
import type { Alumno } from '../comun/datos/alumnos';
import { inscribir } from '../comun/datos/servicio-social';

const ID = 'modal-inscribir';
const FORMULARIO = `${ID}-datos`;

/** Gives what opens the panel where a student begins his service. */
export function prepararInscripcion(alInscribir: () => unknown): () => void {
  let elegido: Alumno | undefined;
  const olvidar = () => {
    elegido = undefined;
  };
  const vaciarBuscador = prepararBuscadorDeAlumnos({
    caja: 'inscribir-alumno',
    hallados: 'inscribir-hallados',
    detalle: ({ control }) => control || 'Sin número de control',
    siNoHayNadie: 'No se encontraron alumnos',
    alElegir(alumno) {
      elegido = alumno;
      campo('inscribir-alumno').value = `${alumno.nombre} (${alumno.control})`;
      campo('inscribir-dependencia').focus();
    },
    alOlvidar: olvidar,
  });
  const panel = prepararPanel(ID, () => {
    porId(FORMULARIO, HTMLFormElement).reset();
    vaciarBuscador();
    olvidar();
  });
  prepararFormulario(FORMULARIO, {
    mientras: 'Registrando...',
    async guardar({ alumno, dependencia, programa }) {
      if (!alumno || !dependencia) throw new Error('Alumno y dependencia son obligatorios');
      if (!elegido) throw new Error('Elige al alumno en la lista que aparece al escribir');
      await inscribir({ alumno: elegido.control, dependencia, programa: programa || 'Servicio comunitario' });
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
