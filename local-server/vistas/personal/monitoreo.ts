import { agrupar } from '../../../src/runtime/agrupar';
import type { Rol } from '../../modelo/tipos';
import { type Ambito, alumnosDelAmbito, esDelAmbito, fechasDe } from '../../tienda/ambito';
import { marcasEnClase } from '../../tienda/asistencia/marcas-en-clase';
import { libroDe, saldos, sumarPesos } from '../../tienda/cobranza/libro';
import { HORAS_OBLIGATORIAS, serviciosDe } from '../../tienda/personas/servicio-social';
import type { Tienda } from '../../tienda/tienda';
import { claseCompleta, nombresDeClase } from '../clase';
import { vistaCorte } from './cobranza/caja';
import { vistaJefeDocentes } from './monitoreo-clases';
import { vistaDirectivo } from './monitoreo-directivo';
import { vistaApoyo } from './monitoreo-puerta';
import { generalesDeClases } from './reportes-clases';

/** Attendance below which a student may not sit the ordinary exam. */
const MINIMO_PARA_EXAMEN = 80;

function vistaControlEscolar(tienda: Tienda, ambito: Ambito) {
  const alumnos = alumnosDelAmbito(tienda, ambito);
  const delPeriodo = fechasDe(tienda, { ...ambito, rango: 'parcial' });
  const marcas = agrupar(marcasEnClase(tienda, alumnos, delPeriodo), ({ alumno }) => String(alumno.Id_Alumnado));
  return {
    matricula: { Alumnos_Activos: alumnos.length },
    justificacionesPendientes: tienda.justificaciones
      .filter(
        ({ Estado, Id_Alumnado }) => Estado === 'Pendiente' && alumnos.some((uno) => uno.Id_Alumnado === Id_Alumnado),
      )
      .map(({ comprobante: _, ...una }) => una),
    alumnosRiesgoExamen: marcas
      .flatMap(([, [primera, ...otras]]) => {
        if (!primera) return [];
        const { alumno } = primera;
        const { Asistencias, Retardos, PorcentajeAsistencia } = generalesDeClases([primera, ...otras]);
        return {
          Nombre_Completo: alumno.Nombre_Completo,
          Nro_de_Control: alumno.Nro_de_Control,
          ...nombresDeClase(tienda, alumno),
          Sesiones_Asistidas: Asistencias + Retardos,
          Total_Sesiones_Registradas: 1 + otras.length,
          Porcentaje_Asistencia: PorcentajeAsistencia,
        };
      })
      .filter(({ Porcentaje_Asistencia }) => Porcentaje_Asistencia < MINIMO_PARA_EXAMEN)
      .sort((uno, otro) => uno.Porcentaje_Asistencia - otro.Porcentaje_Asistencia),
  };
}

const CORTES = 15;

function vistaFinanzas(tienda: Tienda, ambito: Ambito) {
  const esSuyo = ({ Id_Alumnado }: { Id_Alumnado: number }) => {
    const alumno = tienda.alumnos.get(Id_Alumnado);
    return alumno !== undefined && esDelAmbito(ambito, alumno);
  };
  const cargos = saldos(tienda).filter(esSuyo);
  const delCiclo = cargos.filter(({ Id_Ciclo }) => Id_Ciclo === tienda.cicloActivo()?.Id_Ciclo);
  const vencidos = cargos.filter(({ vencido }) => vencido);
  const deHoy = libroDe(tienda).pagos.filter((pago) => pago.fecha.startsWith(tienda.reloj.hoy()) && esSuyo(pago));
  return {
    hoy: { Total_Ingresado_Hoy: sumarPesos(deHoy, ({ Monto }) => Monto) },
    balance: {
      Monto_Cobrado: sumarPesos(delCiclo, ({ pagado }) => pagado),
      Cartera_Vencida: sumarPesos(vencidos, ({ pendiente }) => pendiente),
    },
    cortesRecientes: libroDe(tienda)
      .cortes.slice(-CORTES)
      .reverse()
      .map((corte) => {
        const { Total_Ingresos: Total_Cobrado, ...suyo } = vistaCorte(tienda, corte);
        return { ...suyo, Total_Cobrado };
      }),
  };
}

const SITUACIONES = { EN_PROCESO: 'EN PROCESO', LISTOS: 'POR LIBERAR', LIBERADO: 'LIBERADO' };

function vistaServicioSocial(tienda: Tienda, ambito: Ambito) {
  const servicios = serviciosDe(tienda).flatMap((servicio) => {
    const alumno = tienda.alumnos.get(servicio.Id_Alumnado);
    const cumplio = servicio.Estatus === 'EN_PROCESO' && servicio.Horas >= HORAS_OBLIGATORIAS;
    return alumno && esDelAmbito(ambito, alumno)
      ? [{ alumno, ...servicio, Estatus: cumplio ? ('LISTOS' as const) : servicio.Estatus }]
      : [];
  });
  const cuantos = (estatus: keyof typeof SITUACIONES) => servicios.filter(({ Estatus }) => Estatus === estatus).length;
  return {
    resumen: {
      Total_Alumnos: servicios.length,
      Alumnos_En_Proceso: cuantos('EN_PROCESO'),
      Listos_Para_Liberar: cuantos('LISTOS'),
      Alumnos_Liberados: cuantos('LIBERADO'),
    },
    registrosRecientes: servicios.map(({ alumno, Dependencia, Horas, Estatus }) => ({
      Nombre_Completo: alumno.Nombre_Completo,
      Grupo: claseCompleta(nombresDeClase(tienda, alumno)),
      Dependencia_Receptora: Dependencia,
      Horas_Acreditadas: Horas,
      Horas_Obligatorias: HORAS_OBLIGATORIAS,
      Estatus_Liberacion: SITUACIONES[Estatus],
    })),
  };
}

const DE_ROL = new Map<string, (tienda: Tienda, ambito: Ambito) => object>([
  ['2', vistaControlEscolar],
  ['5', vistaApoyo],
  ['7', vistaJefeDocentes],
  ['8', vistaFinanzas],
  ['9', vistaServicioSocial],
] satisfies [Rol, unknown][]);

/** Gives monitoring as a role sees it. Those without a view of their own see what the direction sees. */
export const vistaMonitoreo = (tienda: Tienda, rol: string, ambito: Ambito): object =>
  (DE_ROL.get(rol) ?? vistaDirectivo)(tienda, ambito);
