import { botonPorId, estaAbierto } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { abrirPestana } from '../../runtime/pestanas';
import { alPedirBusqueda, alPedirNuevo } from '../comun/atajos';
import { configurarConocimientoIA } from './conocimiento/conocimiento';
import { publicarFunciones } from './funciones';
import { cargarDatosUsuario } from './persona';
import { configurarRobotFaltas } from './robot/robot';
import { mostrarSoporte } from './soporte';
import { prepararCuenta } from './usuarios/cuenta';
import { cargarRoles, eliminarUsuario, prepararUsuarios } from './usuarios/lista';

/** Whether the address names the tab of the assistant's documents, in its query or behind a #. */
function pideConocimiento(): boolean {
  const pedidas = [new URLSearchParams(location.search).get('tab'), location.hash.slice(1)];
  return pedidas.some((una) => una === 'ia' || una === 'conocimiento-ia');
}

iniciarPantalla(() => {
  const recargar = () => lista.recargar();
  const cuenta = prepararCuenta(recargar);
  const lista = prepararUsuarios({
    editar: cuenta.abrir,
    desactivar: (usuario) => eliminarUsuario(usuario, recargar),
  });
  const nueva = () => cuenta.abrir();
  const enUsuarios = () => estaAbierto('gestion-usuarios-tab');
  botonPorId('agregar-usuario').addEventListener('click', nueva);
  alPedirNuevo(nueva, enUsuarios);
  alPedirBusqueda('buscar-usuario', enUsuarios);
  botonPorId('ver-usuarios').addEventListener('click', () => {
    void recargar();
    void cargarRoles();
  });
  botonPorId('ver-robot').addEventListener('click', configurarRobotFaltas());
  botonPorId('ver-conocimiento').addEventListener('click', configurarConocimientoIA());
  publicarFunciones({ usuarios: lista.filas, editar: cuenta.abrir, recargar });
  cargarDatosUsuario();
  mostrarSoporte();
  if (pideConocimiento()) abrirPestana('conocimiento-ia-tab');
  return cargarRoles();
});
