import { ofrecerCatalogos } from '../../../src/admin/comun/catalogos';
import { botonPorId, porId } from '../../../src/runtime/elementos';
import { iniciarPantalla } from '../../../src/runtime/inicio/iniciar-pantalla';
import { recargar } from '../../../src/runtime/listas/cargar-en';
import { escucharPestanas } from '../../../src/runtime/pestanas';
import { exportar } from './exportar';
import { prepararFichaDeAlumno } from './ficha';
import { prepararAlumnos } from './lista';
import { cargarResumen } from './resumen';

iniciarPantalla(() => {
  const alCambiar = () => {
    void lista.recargar();
    void recargar(porId('cifras'));
  };
  const ficha = prepararFichaDeAlumno(alCambiar);
  const lista = prepararAlumnos({ alAgregar: () => ficha.abrir(), alEditar: ficha.abrir, alCambiar });
  botonPorId('agregar').addEventListener('click', () => ficha.abrir());
  botonPorId('exportar').addEventListener('click', () => exportar(lista.filas()));
  escucharPestanas();
  void cargarResumen();
  void ofrecerCatalogos();
});
