import { botonPorId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { alPedirBusqueda, alPedirNuevo } from '../comun/atajos';
import { ofrecerCatalogos } from '../comun/catalogos';
import type { Tutor } from '../comun/datos/tutores';
import { puede } from '../comun/permisos';
import { eliminar, prepararCuenta } from './cuenta';
import { publicarFunciones } from './funciones';
import { prepararTutores } from './lista';
import { exportarPadron } from './padron';
import { verAlumnosTutor } from './vinculados';
import { prepararVinculo } from './vincular';

iniciarPantalla(() => {
  const recargar = () => lista.recargar();
  const cuenta = prepararCuenta(recargar);
  const vinculo = prepararVinculo(recargar);
  const lista = prepararTutores({
    registrar: cuenta.nueva,
    verHijos: (tutor: Tutor) => verAlumnosTutor(tutor, recargar),
    vincular: vinculo.abrir,
    editar: ({ id }) => cuenta.editar(id),
    eliminar: ({ id }) => eliminar(id, recargar),
  });
  const exportar = () => exportarPadron(lista.filas());
  botonPorId('btn-nuevo-tutor').addEventListener('click', cuenta.nueva);
  botonPorId('btn-exportar-excel').addEventListener('click', exportar);
  alPedirNuevo(() => puede('tutores_agregar') && cuenta.nueva());
  alPedirBusqueda('filtro-nombre-alumno');
  publicarFunciones({ cuenta, vinculo, recargar, exportar });
  return ofrecerCatalogos();
});
