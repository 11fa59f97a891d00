import { prepararFicha } from '../../../runtime/dialogos/ficha';
import { campoPorId, escribir, mostrar, porId } from '../../../runtime/elementos';
import { leerCurp } from '../../../runtime/formato/curp';
import { leerTelefono, telefonoGuardado } from '../../../runtime/formato/telefono';
import { leerAlEscribir } from '../../../runtime/formulario/leer-al-escribir';
import { recargar } from '../../../runtime/listas/cargar-en';
import { guardarProfesor, type Profesor, pedirProfesor } from '../../comun/datos/profesores';
import { elegirProfesorNuevo, prepararSobreElEditor } from '../editor/editor';
import { conId, profesores } from '../listas';

const ID = 'modal-profesor-rapido';

let ficha: ReturnType<typeof prepararFicha<Profesor>>;

/** Says how a new teacher signs in: the school tells them. */
const comoEntra = ({ correo, numero }: Partial<Profesor>) =>
  correo
    ? `Entra con su correo, ${correo}, o con su número de empleado, ${numero}. Su contraseña la crea en «¿Olvidaste tu contraseña?», con el código que le llega.`
    : 'Aún no puede entrar: ponle una contraseña en Configuración, «Gestión de usuarios».';

/** Prepares the form that registers a teacher, also from inside an assignment, and corrects his data. */
export function prepararProfesor(): void {
  const alAbrir = prepararSobreElEditor(ID);
  const telefono = campoPorId('profesor-telefono');
  leerAlEscribir(telefono, leerTelefono);
  for (const id of ['profesor-curp', 'profesor-rfc']) leerAlEscribir(campoPorId(id), leerCurp);
  ficha = prepararFicha<Profesor>(ID, {
    titulo: (uno) => (uno ? `Editar profesor (${uno.id})` : 'Registrar nuevo profesor'),
    boton: (uno) => (uno ? 'Guardar cambios' : 'Guardar profesor'),
    alAbrir(uno) {
      telefono.value = telefonoGuardado(telefono.value);
      escribir(
        'modal-profesor-subtitulo',
        uno
          ? 'Modifique los datos del docente y guarde los cambios.'
          : 'Ingrese los datos básicos del docente. CURP y RFC son opcionales.',
      );
      mostrar(uno !== undefined, 'profesor-estado-lugar');
      alAbrir();
    },
    releer: ({ id }) => pedirProfesor(id),
    async guardar(datos, uno) {
      const id = await guardarProfesor(datos, uno?.id);
      if (!uno && id) elegirProfesorNuevo(id, datos.nombre);
      return uno ? 'Profesor actualizado' : { titulo: 'Profesor registrado', texto: comoEntra(datos) };
    },
    alGuardar: () => recargar(porId('directorio-profesores')),
  });
}

export const abrirModalProfesorRapido = (): Promise<void> => ficha.abrir();

export async function abrirModalEditarProfesor(id: string): Promise<void> {
  if (id) await ficha.abrir(conId(profesores.filas(), id) ?? (() => pedirProfesor(id.trim())));
}
