import { insignia } from '../../runtime/insignia';
import { prepararCatalogo } from '../comun/catalogo';
import {
  eliminarTipoPeriodo,
  guardarTipoPeriodo,
  pedirTiposPeriodo,
  type TipoPeriodo,
} from '../comun/datos/tipos-periodo';

const MESES = 4;

export const prepararTiposPeriodo = () =>
  prepararCatalogo<TipoPeriodo>('tipos-periodo', {
    pedir: pedirTiposPeriodo,
    clave: ({ id }) => id,
    nombre: ({ nombre }) => nombre,
    cosas: 'tipos de período',
    vacio: { title: 'No hay tipos de período registrados.', description: '' },
    vista: {
      columnas: [
        { titulo: 'ID', celda: ({ id }) => id },
        { papel: 'nombre', titulo: 'Nombre', celda: ({ nombre }) => nombre },
        { titulo: 'Código', celda: ({ codigo }) => codigo || '-' },
        { titulo: 'Cant./Ciclo', celda: ({ cantidad }) => cantidad },
        {
          titulo: 'Prom. Final',
          celda: ({ promedioFinal }) => (promedioFinal ? insignia('Sí', 'info') : insignia('No')),
        },
        {
          papel: 'estado',
          titulo: 'Estado',
          celda: ({ estado }) => insignia(estado, estado === 'ACTIVO' ? 'ok' : 'bad'),
        },
      ],
    },
    titulo: (tipo) => (tipo ? 'Editar tipo de período' : 'Nuevo tipo de período'),
    campos: (tipo) => ({ ...tipo, meses: tipo.meses || MESES }),
    guardar: async (datos, tipo) => (await guardarTipoPeriodo(datos, tipo?.id)) || 'Operación exitosa',
    eliminar: (tipo) => ({
      titulo: '¿Eliminar tipo de período?',
      texto: `${tipo.nombre}. Si está asociado a ciclos o períodos registrados, se desactivará.`,
      hacer: () => eliminarTipoPeriodo(tipo),
      hecho: (mensaje) => mensaje || 'Operación exitosa',
    }),
  });
