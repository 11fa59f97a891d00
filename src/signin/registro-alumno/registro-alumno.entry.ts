import { boton } from '../../runtime/elementos';
import { documentoAnalizado } from '../../runtime/inicio/documento';
import type { Alumno } from '../comun/datos/registro-alumno';
import { prepararBusqueda } from './busqueda';
import { ofrecerEntrada, prepararContacto } from './contacto';
import { prepararCopia, prepararGuia } from './curp';
import { prepararLogo } from './logo';
import { seguirCon, volverABuscar } from './pasos';

documentoAnalizado().then(() => {
  let elegido: Alumno | undefined;
  prepararLogo();
  prepararGuia();
  prepararCopia(() => elegido?.curp);
  prepararContacto(() => elegido);
  boton('cambiar-alumno').addEventListener('click', volverABuscar);
  prepararBusqueda((alumno) => {
    if (alumno.yaRegistrado) {
      void ofrecerEntrada(alumno);
      return;
    }
    elegido = alumno;
    seguirCon(alumno);
  });
});
