import { html } from 'lit-html';
import { dosLineas } from '../../runtime/dos-lineas';
import { botonPorId } from '../../runtime/elementos';
import { nombrarGrupo } from '../../runtime/formato/grado';
import { escribirHora } from '../../runtime/formato/hora-escolar';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { alPedirNuevo } from '../comun/atajos';
import { ofrecerCatalogos } from '../comun/catalogos';
import {
  ajustarHorarioPlantel,
  type HorarioPlantel,
  pedirEstadoPlantel,
  pedirHorariosPlantel,
  pedirProximasSalidas,
  restaurarHorarioPlantel,
} from '../comun/datos/horarios-plantel';
import { prepararAjuste } from '../comun/horarios/ajuste/ajuste';
import { AJUSTES } from '../comun/horarios/ajuste/palabras';
import { estadoDe, prepararDetalle } from '../comun/horarios/detalle';
import { prepararImportacion } from '../comun/horarios/importar/importar';
import { prepararHorarios } from '../comun/horarios/lista';
import { prepararProximos } from '../comun/horarios/proximos';
import { iniciarReloj } from '../comun/horarios/reloj';
import { prepararEditor } from './editor';
import { IMPORTACION } from './importacion';
import { columnas, eliminar, llamar, VACIO } from './lista';

iniciarPantalla(() => {
  const recargar = () => lista.recargar();
  const editor = prepararEditor(recargar);
  const agregar = () => editor.agregar();
  const verDetalle = prepararDetalle<HorarioPlantel>('modal-detalle-plantel', {
    datos: (uno) => [
      [
        'Grupo académico',
        dosLineas(nombrarGrupo(uno) || 'Sin grupo', uno.turno ? `Turno: ${uno.turno}` : 'Turno no especificado'),
      ],
      ['Día lectivo', uno.dia || '--'],
      ['Entrada oficial', escribirHora(uno.entrada)],
      ['Salida oficial', escribirHora(uno.salida)],
      ['Tolerancia de acceso', uno.tolerancia || 'Sin tolerancia'],
      ['Hora límite de ingreso', uno.limite || 'Sin límite'],
      ['Estado de la jornada', estadoDe(uno, 'Jornada regular activa')],
      ['ID institucional', uno.id || '--'],
    ],
    alAjustar: (uno) => ajuste.abrir(uno),
    alEditar: editor.editar,
  });
  const ajuste = prepararAjuste<HorarioPlantel>({
    palabras: AJUSTES.plantel,
    llamar,
    horasDe: ({ entrada, salida }) => [entrada, salida],
    pedirEstado: pedirEstadoPlantel,
    ajustar: ajustarHorarioPlantel,
    restaurar: restaurarHorarioPlantel,
    alCambiar: recargar,
  });
  const lista = prepararHorarios<HorarioPlantel>({
    pedir: pedirHorariosPlantel,
    alRecibir: ajuste.ofrecer,
    columnas,
    filtros: ['idGrado', 'idGrupo', 'idTurno', 'dia'],
    llamar,
    ayudas: {
      ver: 'Ver detalles del horario',
      editar: 'Editar horario del plantel',
      eliminar: 'Eliminar horario del plantel',
    },
    acciones: {
      ver: verDetalle,
      ajustar: ajuste.abrir,
      editar: editor.editar,
      eliminar: (uno) => eliminar(uno, recargar),
    },
    vacio: { ...VACIO, onAction: agregar },
  });
  prepararProximos('proximas-salidas', {
    palabras: { termino: 'Finalizado:', hace: 'Salió hace', ahora: 'Saliendo ahora', nada: 'No hay horarios hoy' },
    pedir: pedirProximasSalidas,
    nombre: (salida) => `${nombrarGrupo(salida)} - ${salida.turno}`,
    detalle: ({ entrada, salida }) =>
      html`<p class="text-ink-2">E: ${escribirHora(entrada)} S: ${escribirHora(salida)}</p>`,
  });
  iniciarReloj();
  const digitalizar = prepararImportacion('modal-ia-horarios-plantel', IMPORTACION, recargar);
  for (const id of ['digitalizar', 'digitalizar-lista']) botonPorId(id).addEventListener('click', digitalizar);
  botonPorId('agregar').addEventListener('click', agregar);
  alPedirNuevo(agregar);
  return ofrecerCatalogos();
});
