import { preguntarYHacer } from '../../runtime/avisos/gestion';
import { conMotivo } from '../../runtime/controles';
import { traerParaAbrir } from '../../runtime/dialogos/apertura';
import { prepararFicha } from '../../runtime/dialogos/ficha';
import { botonPorId, campoPorId, escribir } from '../../runtime/elementos';
import { comoCurp, leerCurp } from '../../runtime/formato/curp';
import { esDeNadie, leerTelefono } from '../../runtime/formato/telefono';
import { enumerar, pluralizar } from '../../runtime/formato/texto';
import { leerAlEscribir } from '../../runtime/formulario/leer-al-escribir';
import { prepararClaveVisible } from '../../signin/comun/clave/visible';
import { eliminarTutor, guardarTutor, pedirTutor, type Tutor } from '../comun/datos/tutores';
import { exigirTelefonoEntero } from '../comun/telefono-entero';
import { siYaNoDebeVer } from './desvincular';
import { prepararHijos } from './hijos';

function prepararContrasena() {
  const ocultar = prepararClaveVisible(botonPorId('btn-toggle-password'));
  return (tutor: Tutor | undefined) => {
    ocultar();
    campoPorId('tutor-password').placeholder = tutor
      ? 'Dejar vacio para mantener la actual'
      : 'Dejar vacio para auto-generar';
  };
}

/** Asks for what a new account needs. Who came with a list may lack some of it, and is corrected without it. */
function exigirDatos(tutor: Tutor | undefined): void {
  for (const id of ['tutor-nombre', 'tutor-apellido-paterno', 'tutor-telefono']) {
    const control = campoPorId(id);
    control.required = !tutor || control.value !== '';
    const etiqueta = control.labels?.[0];
    if (etiqueta) etiqueta.textContent = `${etiqueta.textContent?.replace(' *', '')}${control.required ? ' *' : ''}`;
  }
}

/** Tells that an account was opened with another telephone than the school has. */
const mostrarOtroTelefono = (tutor: Tutor | undefined) =>
  escribir(
    'tutor-telefono-ayuda',
    tutor?.telefonoDeCuenta
      ? `Abrió su cuenta con ${tutor.telefonoDeCuenta}. Si es su número nuevo, escríbelo aquí.`
      : 'Con él entra a su cuenta, y ahí llegan los avisos por WhatsApp.',
  );

/** Says how a new guardian signs in: the office tells them. */
function comoEntra(tieneContrasena: boolean, tieneHijos: boolean): string {
  if (tieneContrasena) return 'Entra con su teléfono o su correo, y la contraseña que escribiste.';
  return tieneHijos
    ? 'Entra con su teléfono, y con la CURP de su hijo/a como contraseña.'
    : 'Vincúlalo con un alumno. Entonces entrará con su teléfono, y con la CURP del alumno como contraseña.';
}

export function prepararCuenta(alGuardar: () => unknown) {
  leerAlEscribir(campoPorId('tutor-curp'), leerCurp);
  const telefono = exigirTelefonoEntero('tutor-telefono');
  const ocultarContrasena = prepararContrasena();
  const hijos = prepararHijos(alGuardar);
  const ficha = prepararFicha<Tutor>('modal-tutor', {
    titulo: (tutor) => (tutor ? 'Editar tutor' : 'Nuevo tutor'),
    alAbrir(tutor) {
      if (!leerTelefono(telefono.value)) telefono.value = ''; // "no tiene" is none
      exigirDatos(tutor);
      ocultarContrasena(tutor);
      mostrarOtroTelefono(tutor);
      hijos.mostrar(tutor);
    },
    async releer({ id }) {
      await hijos.agregarElegido();
      return pedirTutor(id);
    },
    async guardar(datos, tutor) {
      const escrito = (campo: string) => datos[campo] ?? '';
      const enMayusculas = (campo: string) => escrito(campo).toUpperCase();
      const cuenta = {
        nombre: enMayusculas('nombre'),
        apPaterno: enMayusculas('apPaterno'),
        apMaterno: enMayusculas('apMaterno'),
        curp: enMayusculas('curp'),
        email: escrito('email'),
        telefono: escrito('telefono'),
        password: comoCurp(escrito('password')),
        activo: Boolean(datos.activo),
      };
      if (!tutor) await hijos.agregarElegido();
      const suyos = tutor?.hijos ?? hijos.enLista();
      try {
        await guardarTutor(cuenta, suyos, tutor?.id);
      } catch (error) {
        throw conMotivo('No se pudo guardar el tutor', error);
      }
      if (tutor && cuenta.password && cuenta.email)
        return { titulo: 'Tutor actualizado', texto: `Quien lea ${cuenta.email} puede cambiar la contraseña.` };
      if (tutor) return 'Tutor actualizado';
      if (!cuenta.activo || esDeNadie(cuenta.telefono)) return 'Tutor creado';
      return { titulo: 'Tutor creado', texto: comoEntra(cuenta.password !== '', suyos.length > 0) };
    },
    alGuardar,
  });
  return { nueva: () => ficha.abrir(), editar: (id: string) => ficha.abrir(() => pedirTutor(id)) };
}

/** Asks for a guardian as the school has him now: the question that follows names him, and all of his children. */
export async function conTutor(id: string, hacer: (tutor: Tutor) => Promise<unknown>): Promise<void> {
  const traido = await traerParaAbrir(() => pedirTutor(id));
  if (traido) await hacer(traido.registro);
}

export const eliminar = (id: string, alEliminar: () => unknown): Promise<void> =>
  conTutor(id, ({ completo, hijos }) => {
    const nombres = enumerar(hijos.map(({ nombre }) => nombre));
    const suyos = `${pluralizar(hijos.length, 'alumno', 'alumnos')}: ${nombres}`;
    return preguntarYHacer({
      titulo: 'Eliminar tutor?',
      texto: `Se eliminará la cuenta de ${completo || 'este tutor'}${hijos.length ? `, y también su vinculación con ${suyos}. Para que vuelva a entrar, tendrás que crearle otra cuenta aquí. ${siYaNoDebeVer(nombres)}` : '.'}`,
      confirmar: 'Si, eliminar',
      tono: 'peligro',
      hacer: () => eliminarTutor(id),
      siFalla: 'No se pudo eliminar el tutor',
      hecho: 'El tutor ha sido eliminado',
      alTerminar: alEliminar,
    });
  });
