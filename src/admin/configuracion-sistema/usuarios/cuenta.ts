import { conMotivo } from '../../../runtime/controles';
import { prepararFicha } from '../../../runtime/dialogos/ficha';
import { botonPorId, campoPorId, escribir, porId } from '../../../runtime/elementos';
import { comoCurp } from '../../../runtime/formato/curp';
import { prepararClaveVisible } from '../../../signin/comun/clave/visible';
import { guardarUsuario, pedirUsuarios, type Usuario } from '../../comun/datos/usuarios';
import { cargarRoles } from './lista';

const MANTENER = 'Dejar en blanco para mantener la contraseña actual (solo en edición).';

export function prepararCuenta(alGuardar: () => unknown) {
  const ocultarClave = prepararClaveVisible(botonPorId('ver-contrasena'));
  return prepararFicha<Usuario>('cuenta', {
    titulo: (usuario) => (usuario ? 'Editar usuario' : 'Agregar usuario'),
    alAbrir(usuario) {
      ocultarClave();
      campoPorId('cuenta-password').required = !usuario;
      escribir('cuenta-password-ayuda', usuario ? MANTENER : '');
      if (!porId('filtro-rol', HTMLSelectElement).options[1]) void cargarRoles();
    },
    releer: async ({ id }) => (await pedirUsuarios()).find((uno) => uno.id === id),
    async guardar({ nombreCompleto = '', nombreUsuario = '', correo = '', rol = '', password }, usuario) {
      const cuenta = {
        nombreCompleto,
        nombreUsuario,
        correo,
        idRol: rol,
        ...(password && { password: comoCurp(password) }),
      };
      try {
        await guardarUsuario(cuenta, usuario?.id);
      } catch (error) {
        throw conMotivo('Error al guardar usuario', error, '');
      }
      return usuario ? 'Usuario actualizado correctamente' : 'Usuario creado correctamente';
    },
    alGuardar,
  });
}
