/*
 * Lets staff read and replace the settings of the WhatsApp gateway and page through the log of
 * what was sent. The settings are one object in tienda.pasarela, which may be absent until the
 * first save. A save builds a whole new object, checks it, and then puts it in place of the old
 * one.
 */
import type { Area } from '../../area';
import type { Pasarela } from '../../modelo/pasarela';
import { datos, exito } from '../../respuestas';
import { bajo } from '../../vistas/nombres';
import { exigir, textoDe } from '../leer';

/** Shown in place of the key, where there is one. */
const HAY_CLAVE = '********';

const POR_PAGINA = 25;

export const whatsapp: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/whatsapp/configuracion', 'personal:whatsapp_infobip', () => {
    const { pasarela } = tienda;
    // The stored key never leaves in this answer: the mask stands for it, and an empty key stays
    // empty. Without settings the answer is a success with no data.
    return pasarela ? datos({ ...pasarela, ApiKey: pasarela.ApiKey && HAY_CLAVE }) : exito();
  });

  ruta('PUT', '/api/whatsapp/configuracion', 'personal:whatsapp_infobip', ({ cuerpo }) => {
    // The stored key is the fallback for a body without one, so other settings can change without
    // typing it again.
    const nueva: Pasarela = {
      ApiKey: textoDe(cuerpo.ApiKey, tienda.pasarela?.ApiKey),
      BaseUrl: textoDe(cuerpo.BaseUrl),
      FromNumber: textoDe(cuerpo.FromNumber),
      TemplateName: textoDe(cuerpo.TemplateName),
      DefaultLanguage: textoDe(cuerpo.DefaultLanguage, 'es'),
      TimeoutMs: Number(cuerpo.TimeoutMs),
      Enabled: cuerpo.Enabled === true,
    };
    exigir(nueva.ApiKey, 'Falta la API Key de la cuenta.');
    exigir(URL.canParse(nueva.BaseUrl), 'La URL base no es una dirección válida.');
    exigir(/^\d{10,15}$/.test(nueva.FromNumber), 'El número de origen lleva código de país y solo dígitos.');
    exigir(nueva.TemplateName, 'Falta el nombre de la plantilla.');
    // A timeout that isn't a number becomes NaN, which fails both comparisons and is refused here.
    exigir(nueva.TimeoutMs >= 1000 && nueva.TimeoutMs <= 120_000, 'El timeout debe estar entre 1000 y 120000.');
    // Comes after all checks, so a refused body leaves the earlier settings in force.
    tienda.pasarela = nueva;
    return exito('Configuración guardada');
  });

  ruta('GET', '/api/whatsapp/logs', 'personal:whatsapp_infobip', ({ consulta }) => {
    const porPagina = Number(consulta.limit) || POR_PAGINA;
    // Pages count from 1: page 3 with 25 rows starts at (3 - 1) * 25 = 50 and takes rows 50 to 74.
    // A missing or zero page reads as the first.
    const desde = ((Number(consulta.page) || 1) - 1) * porPagina;
    return datos(
      tienda.enviosWhatsApp.slice(desde, desde + porPagina).map(({ fecha, Id_Alumnado, numero, tipo, estado }) => ({
        ...bajo(fecha, 'FechaHoraEvento', 'FechaEnvio', 'CreatedAt'),
        ...bajo(tipo, 'TipoNotificacion', 'Canal'),
        NombreAlumno: tienda.alumnos.get(Id_Alumnado ?? 0)?.Nombre_Completo ?? null,
        IdAlumno: Id_Alumnado,
        NumeroDestino: numero,
        Exitoso: estado === 'DELIVERED',
        EstadoRespuesta: estado,
      })),
    );
  });
};
