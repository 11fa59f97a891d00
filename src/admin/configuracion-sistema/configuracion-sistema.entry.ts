import { boton, estaAbierto } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { alPedirBusqueda, alPedirNuevo } from '../comun/atajos';
import { publicarFunciones } from './funciones';
import { cargarDatosUsuario } from './persona';
import { configurarRobotFaltas } from './robot/robot';
import { mostrarSoporte } from './soporte';
import { prepararCuenta } from './usuarios/cuenta';
import { cargarRoles, eliminarUsuario, prepararUsuarios } from './usuarios/lista';

iniciarPantalla(() => {
  const recargar = () => lista.recargar();
  const cuenta = prepararCuenta(recargar);
  const lista = prepararUsuarios({
    editar: cuenta.abrir,
    desactivar: (usuario) => eliminarUsuario(usuario, recargar),
  });
  const nueva = () => cuenta.abrir();
  const enUsuarios = () => estaAbierto('gestion-usuarios-tab');
  boton('agregar-usuario').addEventListener('click', nueva);
  alPedirNuevo(nueva, enUsuarios);
  alPedirBusqueda('buscar-usuario', enUsuarios);
  boton('ver-usuarios').addEventListener('click', () => {
    void recargar();
    void cargarRoles();
  });
  boton('ver-robot').addEventListener('click', configurarRobotFaltas());
  publicarFunciones({ usuarios: lista.filas, editar: cuenta.abrir, recargar });
  cargarDatosUsuario();
  mostrarSoporte();
  return cargarRoles();
});
