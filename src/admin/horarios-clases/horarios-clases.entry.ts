import { html } from 'lit-html';
import { botonPorId } from '../../runtime/elementos';
import { nombrarGrupo } from '../../runtime/formato/grado';
import { escribirHora } from '../../runtime/formato/hora-escolar';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { alPedirNuevo } from '../comun/atajos';
import { ofrecerCatalogos } from '../comun/catalogos';
import {
  ajustarClase,
  type HorarioClase,
  pedirEstadoClase,
  pedirProximasClases,
  restaurarClase,
} from '../comun/datos/horarios-clases';
import { prepararAjuste } from '../comun/horarios/ajuste/ajuste';
import { AJUSTES } from '../comun/horarios/ajuste/palabras';
import { prepararDetalle } from '../comun/horarios/detalle';
import { prepararImportacion } from '../comun/horarios/importar/importar';
import { prepararHorarios } from '../comun/horarios/lista';
import { prepararProximos } from '../comun/horarios/proximos';
import { iniciarReloj } from '../comun/horarios/reloj';
import { prepararAsistente } from './asistente/asistente';
import { contarColisiones, prepararAuditoria } from './colisiones/colisiones';
import { desdeAhora } from './desde-ahora';
import { datosDe } from './detalle';
import { prepararEditor } from './editor/editor';
import { eliminar } from './eliminar';
import { enVivo } from './en-vivo';
import { seguirEnlace } from './enlace';
import { IMPORTACION } from './importacion';
import { columnas, llamar, VACIO } from './lista';
import { materias, ofrecerSiempre, profesores, semana, traerOpciones } from './opciones';
import { prepararParrilla } from './parrilla/parrilla';

iniciarPantalla(async () => {
  const recargar = enVivo(() => {
    void lista.recargar();
    recargarParrilla();
  });
  const editor = prepararEditor(recargar);
  const agregar = () => editor.programar();
  const ajuste = prepararAjuste<HorarioClase>({
    palabras: AJUSTES.clase,
    llamar,
    horasDe: ({ inicio, fin }) => [inicio, fin],
    pedirEstado: pedirEstadoClase,
    ajustar: ajustarClase,
    restaurar: restaurarClase,
    alCambiar: recargar,
  });
  const lista = prepararHorarios<HorarioClase>({
    async pedir() {
      void contarColisiones();
      void traerOpciones();
      return desdeAhora(await semana.traer());
    },
    alRecibir: ajuste.ofrecer,
    columnas,
    filtros: ['idGrado', 'idMateria', 'idProfesor', 'dia'],
    llamar,
    ayudas: {
      ver: 'Ver detalles completos',
      editar: 'Editar horario de clase',
      eliminar: 'Eliminar horario de clase',
    },
    acciones: {
      ver: prepararDetalle<HorarioClase>('modal-detalle-clase', {
        datos: datosDe,
        alAjustar: ajuste.abrir,
        alEditar: editor.editar,
      }),
      ajustar: ajuste.abrir,
      editar: editor.editar,
      eliminar: (clase) => eliminar(clase, recargar),
    },
    porPagina: 20,
    vacio: { ...VACIO, onAction: agregar },
  });
  /** Finds all that is known of a class: its group's week may say no more than is drawn there. */
  const entera = (clase: HorarioClase) => semana.filas()?.find(({ id }) => id === clase.id) ?? clase;
  const recargarParrilla = prepararParrilla({
    ajustar: (clase) => ajuste.abrir(entera(clase)),
    editar: (clase) => editor.editar(entera(clase)),
    eliminar: (clase) => eliminar(entera(clase), recargar),
    asignar: editor.programar,
  });
  prepararProximos('proximas-clases-container', {
    palabras: { termino: 'Finalizada:', hace: 'Terminó hace', ahora: 'Terminando ahora', nada: 'No hay clases hoy' },
    pedir: pedirProximasClases,
    nombre: ({ materia }) => materia,
    detalle: (clase) => html`
      <div class="text-ink-2">
        <p>Prof: ${clase.profesor || 'Sin asignar'}</p>
        <p>Aula: ${clase.aula || 'N/A'}</p>
        <p>${nombrarGrupo(clase)} - ${clase.turno} · ${escribirHora(clase.inicio)} - ${escribirHora(clase.fin)}</p>
      </div>`,
  });
  window.abrirModalDesdeParrilla = (idGrado, idGrupo, idTurno, dia, inicio, fin) =>
    editor.programar({ idGrado, idGrupo, idTurno, dia, inicio, fin });
  iniciarReloj();
  botonPorId('programar').addEventListener('click', agregar);
  alPedirNuevo(agregar);
  ofrecerSiempre('filtro-idMateria', 'materias', materias);
  ofrecerSiempre('filtro-idProfesor', 'profesores', profesores);
  botonPorId('digitalizar').addEventListener(
    'click',
    prepararImportacion('modal-ia-horarios-clases', IMPORTACION, recargar),
  );
  prepararAuditoria();
  prepararAsistente(recargar);
  await Promise.all([ofrecerCatalogos(), seguirEnlace(editor)]);
});
