import { porId } from '../../../runtime/elementos';
import { grafica } from '../../../runtime/grafica/grafica';
import { cargarEn } from '../../../runtime/listas/cargar-en';
import { pedirEntradasPorTipo, pedirTendenciaDeAcceso } from '../../comun/datos/accesos-en-vivo';

const NOMBRADOS = 6;

export const cargarTipos = (): Promise<void> =>
  cargarEn(porId('tipos-accesos'), pedirEntradasPorTipo, (partes) =>
    grafica({ tipo: 'anillo', partes, nombradas: NOMBRADOS }),
  );

export const cargarTendencia = (): Promise<void> =>
  cargarEn(porId('tendencia-accesos'), pedirTendenciaDeAcceso, (dias) =>
    grafica({
      tipo: 'barras',
      nombres: dias.map(({ dia }) => dia.slice(0, 3)),
      series: [
        { nombre: 'Críticas', valores: dias.map(({ criticas }) => criticas), color: 'bad' },
        { nombre: 'Advertencias', valores: dias.map(({ advertencias }) => advertencias), color: 'warn' },
        { nombre: 'Total', valores: dias.map(({ total }) => total), color: 1, linea: true },
      ],
    }),
  );
