import { html } from 'lit-html';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { salidaDe } from '../../../runtime/avisos/fallo';
import { mensajeDe } from '../../../runtime/controles';
import { prepararFicha } from '../../../runtime/dialogos/ficha';
import { campoPorId } from '../../../runtime/elementos';
import { mismoTexto } from '../../../runtime/formato/busqueda';
import { comoCurp, leerCurp } from '../../../runtime/formato/curp';
import { telefonoGuardado } from '../../../runtime/formato/telefono';
import { type Datos, ponerEnFormulario } from '../../../runtime/formulario/campos';
import { leerAlEscribir } from '../../../runtime/formulario/leer-al-escribir';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { ofrecerCatalogos } from '../../comun/catalogos';
import { type Expediente, guardarExpediente, pedirExpediente } from '../../comun/datos/alumnos';
import { exigirTelefonoEntero } from '../../comun/telefono-entero';
import { confirmarTurno } from '../otro-turno';

/** Says why a student was not saved. The server names every reason, for example whose control number it is already. */
function explicar(error: unknown): void {
  const { details = [] } = error instanceof PeticionRechazada ? error.respuesta : {};
  const renglones = [mensajeDe(error), ...(Array.isArray(details) ? details : [])];
  void abrirDialogo({
    icono: 'error',
    titulo: error instanceof PeticionRechazada ? 'Atención' : 'Error',
    contenido: html`${renglones.map((uno) => html`<p>${uno}</p>`)}`,
  });
}

/** Refuses what was written about a guardian in whose place somebody else is by now, and shows that one's data instead. */
function exigirLoDelNuevoTutor(datos: Datos, ahora: Expediente): void {
  const suyos = Object.entries(ahora).filter(([campo]) => campo.startsWith('tutor'));
  const ajenos = suyos.filter(([campo, valor]) => !mismoTexto(datos[campo], valor));
  if (!ajenos.length) return;
  ponerEnFormulario('student-modal-datos', Object.fromEntries(suyos));
  const nuevo = suyos.flatMap(([, valor]) => valor || []).join(' ');
  const escrito = ajenos.flatMap(([campo]) => datos[campo] || []).join(' ');
  throw new Error(
    `El tutor cambió mientras tanto: ahora ${nuevo ? `es ${nuevo}` : 'no hay ninguno'}. Revisa sus datos y guarda de nuevo. Lo que cambiaste del anterior${escrito && ` (${escrito})`} se corrige en Tutores.`,
  );
}

/** Prepares the form that adds and corrects a student, with the main guardian. */
export function prepararFormulario(alGuardar: () => unknown) {
  for (const id of ['curp', 'tutor-curp']) leerAlEscribir(campoPorId(id), (escrito) => comoCurp(leerCurp(escrito)));
  const telefono = exigirTelefonoEntero('tutor-telefono');
  let hayOtroTutor = false;
  const ficha = prepararFicha<Expediente>('student-modal', {
    titulo: (alumno) => (alumno ? 'Editar alumno' : 'Agregar nuevo alumno'),
    alAbrir(alumno) {
      telefono.value = telefonoGuardado(telefono.value);
      campoPorId('nro-control').readOnly = alumno !== undefined;
      campoPorId('nombre-completo').toggleAttribute('autofocus', alumno !== undefined);
      void ofrecerCatalogos();
    },
    async releer(alumno) {
      const ahora = await pedirExpediente(alumno);
      hayOtroTutor = ahora.idTutor !== alumno.idTutor;
      return ahora;
    },
    async guardar(datos, alumno) {
      if (alumno && hayOtroTutor) exigirLoDelNuevoTutor(datos, alumno);
      const turno = await confirmarTurno(datos, alumno);
      if (turno === undefined) return false;
      try {
        return await guardarExpediente({ ...datos, turno }, alumno);
      } catch (error) {
        if (salidaDe(error)) throw error;
        console.warn('[Tesmor] Alumno sin guardar:', error);
        explicar(error);
        return false;
      }
    },
    alGuardar,
  });
  return {
    nuevo: () => void ficha.abrir(),
    editar: (alumno: Expediente) => ficha.abrir(() => pedirExpediente(alumno)),
  };
}
