import { coincide } from '../../../src/runtime/formato/busqueda';
import type { Area } from '../../area';
import { sumarDias } from '../../reloj';
import { exito, Rechazo } from '../../respuestas';
import { codigosVigentes } from '../../tienda/codigos-qr/codigos';
import { autorizarGenerador, trabajadores } from '../../tienda/codigos-qr/generadores';
import { registrosQrEntre } from '../../tienda/codigos-qr/registros';
import { exigir, idDe, leerFecha, textoDe } from '../leer';

const LIMITES = {
  TOKEN_EXPIRACION_SEGUNDOS: [5, 120, 'El tiempo de expiración'],
  TOKEN_REFRESH_SEGUNDOS: [5, 60, 'El intervalo de refresco'],
  LOTE_OFFLINE_EXPIRACION_HORAS: [1, 72, 'La validez del lote offline'],
} as const;

/** Days of the history that are shown where none are asked for. */
const DIAS = 7;

/** Attendance by code: who may have codes made, which phones count, what was scanned, and how long codes live. */
export const sistemaQr: Area = ({ ruta, tienda, llavero }) => {
  ruta('GET', '/api/qr/admin/configuracion', ['personal:pantalla_qr', 'personal:sistema_qr', 'profesor'], () => ({
    success: true,
    configuracion: tienda.configuracionQr,
  }));

  ruta('PUT', '/api/qr/admin/configuracion', 'personal:sistema_qr', ({ cuerpo }) => {
    const { configuracionQr } = tienda;
    const claves = Object.keys(configuracionQr) as (keyof typeof configuracionQr)[];
    const nueva = Object.fromEntries(claves.map((clave) => [clave, textoDe(cuerpo[clave], configuracionQr[clave])]));
    for (const [clave, [minimo, maximo, nombre]] of Object.entries(LIMITES)) {
      const valor = Number(nueva[clave]);
      exigir(
        Number.isInteger(valor) && minimo <= valor && valor <= maximo,
        `${nombre} debe estar entre ${minimo} y ${maximo}.`,
      );
    }
    Object.assign(configuracionQr, nueva);
    return exito();
  });

  ruta('GET', '/api/qr/admin/estadisticas', 'personal:sistema_qr', () => ({
    success: true,
    generadores: tienda.generadoresQr.length,
    dispositivos: tienda.telefonos.filter(({ autorizado }) => autorizado).length,
    checkinsHoy: registrosQrEntre(tienda, tienda.reloj.hoy(), tienda.reloj.hoy()).length,
    tokensActivos: codigosVigentes(tienda),
  }));

  ruta('GET', '/api/qr/admin/buscar-usuarios', 'personal:sistema_qr', ({ consulta }) => ({
    success: true,
    usuarios: trabajadores(tienda).filter(({ id, nombre }) => coincide(consulta.q ?? '', nombre, id)),
  }));

  ruta('GET', '/api/qr/admin/generadores', 'personal:sistema_qr', () => {
    const nombres = new Map(trabajadores(tienda).map(({ id, nombre }) => [id, nombre]));
    return {
      success: true,
      generadores: tienda.generadoresQr.map((uno) => ({ ...uno, Nombre_Usuario: nombres.get(uno.Id_Usuario) })),
    };
  });

  ruta('POST', '/api/qr/admin/generadores', 'personal:sistema_qr', ({ cuerpo }) => {
    autorizarGenerador(tienda, {
      Id_Usuario: textoDe(cuerpo.idUsuario),
      Tipo_Usuario: textoDe(cuerpo.tipoUsuario, 'VIGILANTE'),
      Puede_Generar_Plantel: cuerpo.puedeGenerarPlantel === true,
      Puede_Generar_Clases: cuerpo.puedeGenerarClases === true,
      Puede_Descargar_Lote_Offline: cuerpo.puedeDescargarOffline === true,
      Notas: textoDe(cuerpo.notas),
    });
    return exito();
  });

  /** Finds a record. Somebody else may have removed it. */
  function buscar<Fila>(tabla: Fila[], clave: keyof Fila, id: string): Fila {
    const fila = tabla.find((una) => una[clave] === idDe(id));
    if (!fila) throw new Rechazo('NO_ENCONTRADO', 'Este registro ya no está en la lista.');
    return fila;
  }
  function quitar<Fila>(tabla: Fila[], clave: keyof Fila, id: string) {
    tabla.splice(tabla.indexOf(buscar(tabla, clave, id)), 1);
    return exito();
  }

  ruta('PUT', '/api/qr/admin/generadores/:id/toggle', 'personal:sistema_qr', ({ params, cuerpo }) => {
    buscar(tienda.generadoresQr, 'Id', params.id).Activo = cuerpo.activo === true;
    return exito();
  });

  ruta('DELETE', '/api/qr/admin/generadores/:id', 'personal:sistema_qr', ({ params }) =>
    quitar(tienda.generadoresQr, 'Id', params.id),
  );

  const tieneLlave = (idAlumnado: number) =>
    tienda.cuentas.some(
      (cuenta) =>
        cuenta.portal === 'alumno' && cuenta.persona.Id_Alumnado === idAlumnado && llavero.de(cuenta).length > 0,
    );

  ruta('GET', '/api/qr/admin/dispositivos', 'personal:sistema_qr', () => ({
    success: true,
    dispositivos: tienda.telefonos.map((telefono) => ({
      Id_Dispositivo: telefono.Id_Dispositivo,
      Id_Alumnado: telefono.Id_Alumnado,
      NombreAlumno: tienda.alumnos.get(telefono.Id_Alumnado)?.Nombre_Completo,
      DeviceName: telefono.deviceName,
      Modelo_Dispositivo: telefono.modelo,
      Plataforma: telefono.plataforma,
      BiometriaHabilitada: tieneLlave(telefono.Id_Alumnado),
      UltimoUso: telefono.ultimoUso,
      Activo: telefono.autorizado,
    })),
  }));

  /** Removes a phone: the student's next one may register attendance without a code. */
  ruta('DELETE', '/api/qr/admin/dispositivos/:id', 'personal:sistema_qr', ({ params }) =>
    quitar(tienda.telefonos, 'Id_Dispositivo', params.id),
  );

  ruta('GET', '/api/qr/admin/historial', 'personal:sistema_qr', ({ consulta }) => {
    const hasta = leerFecha(tienda, consulta.fechaFin);
    const desde = leerFecha(tienda, consulta.fechaInicio || sumarDias(hasta, 1 - DIAS));
    return {
      success: true,
      registros: registrosQrEntre(tienda, desde, hasta).map((registro) => ({
        ...registro,
        NombreAlumno: tienda.alumnos.get(registro.Id_Alumnado)?.Nombre_Completo,
      })),
    };
  });
};
