import { ofrecerCatalogos } from '../../../src/admin/comun/catalogos';
import { boton } from '../../../src/runtime/elementos';
import { iniciarPantalla } from '../../../src/runtime/inicio/iniciar-pantalla';
import { escucharPestanas } from '../../../src/runtime/pestanas';
import { cargarCifras } from './cifras';
import { exportar } from './exportar';
import { prepararFichaDeAlumno } from './ficha';
import { prepararAlumnos } from './lista';

iniciarPantalla(() => {
  const ficha = prepararFichaDeAlumno(() => {
    void lista.recargar();
    void cargarCifras();
  });
  const lista = prepararAlumnos({ alAgregar: () => ficha.abrir(), alEditar: ficha.abrir });
  boton('agregar').addEventListener('click', () => ficha.abrir());
  boton('exportar').addEventListener('click', () => exportar(lista.filas()));
  escucharPestanas();
  void cargarCifras();
  void ofrecerCatalogos();
});
