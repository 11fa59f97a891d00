import { proyectarPuerta } from '../comun/aula';
import { expect } from '../journey';
import { contarLeidos, leerAvisos } from './avisos';
import { claveDe, contar, type Dia, enFecha, type Gente } from './dia';

const FOTO = { name: 'receta.png', mimeType: 'image/png', buffer: Buffer.alloc(2000, '\x89PNG', 'latin1') };

/** Reads what the page says in the end, and tells whether that means that nothing is lost. */
async function quedoGuardado({ page, llega }: Dia): Promise<boolean> {
  const dialogo = page.getByRole('dialog', { name: /Registrada|enviada|actualizados|guardad[oa]|guardaron/i });
  await llega(expect(dialogo).toBeVisible({ timeout: 4000 }));
  const titulo = (await dialogo.getByRole('heading').first().textContent()) ?? '';
  await page.keyboard.press('Escape');
  return !titulo.includes('No se');
}

async function justificar(dia: Dia) {
  const { page } = dia;
  const fecha = await dia.abrir('/alumnos/justificaciones.html', page.getByLabel('Fecha a justificar'));
  const detalle = dia.nuevo('fever');
  await fecha.selectOption('MANUAL');
  await page.getByLabel('Motivo principal').selectOption('Médico');
  await dia.escribe(page.getByRole('textbox', { name: 'Detalle' }), detalle);
  await page.getByLabel('Subir comprobante').setInputFiles(FOTO);
  dia.quiere(detalle);
  await page.getByRole('button', { name: 'Enviar solicitud' }).click();
  if (await quedoGuardado(dia)) dia.guardado(detalle);
}

async function pedirApoyo(dia: Dia) {
  const { page } = dia;
  const pedir = page.getByRole('button', { name: 'Solicitar apoyo o tutoría' });
  await dia.abrir('/alumnos/ews-soporte.html', pedir);
  const motivo = dia.nuevo('help');
  await pedir.click();
  const solicitud = page.getByRole('dialog', { name: 'Solicitud de tutoría' });
  await dia.escribe(solicitud.getByRole('textbox'), motivo);
  dia.quiere(motivo);
  await dia.manda(solicitud.getByRole('button', { name: 'Enviar Solicitud' }), solicitud.getByRole('textbox'));
  if (await quedoGuardado(dia)) dia.guardado(motivo);
}

const CORREO = 'e-mail';

async function cambiarCorreo(dia: Dia) {
  const { page } = dia;
  const campo = await dia.abrir('/alumnos/configuracion.html', page.locator('#input-email'));
  const correo = `${dia.nuevo('correo').replace(' ', '')}@casa.example`;
  await dia.escribe(campo, correo);
  dia.quiere(CORREO, correo);
  await dia.manda(page.locator('#btn-save-contacto'), campo);
  if (await quedoGuardado(dia)) dia.guardado(CORREO, correo);
}

const ENTRADA = 'check-in';

async function checarEntrada(dia: Dia) {
  const { page } = dia;
  dia.mostrarALaCamara(proyectarPuerta(dia.escuela));
  const registrar = page.getByRole('button', { name: 'Registrar entrada' });
  await dia.abrir('/alumnos/escaner.html', registrar);
  await dia.llega(expect(registrar).toBeEnabled({ timeout: 4000 })); // it isn't for a student who has checked in
  // What waited on a phone counts at this school however late it comes.
  dia.escuela.escuelas.principal.configuracionQr.LOTE_OFFLINE_EXPIRACION_HORAS = '999';
  const entrada = enFecha(ENTRADA, dia.escuela.reloj.hoy());
  dia.quiere(entrada);
  await registrar.click();
  const resultado = page.locator('#result-screen');
  await expect(resultado).toContainText(/Entrada registrada|Guardado sin conexión/, { timeout: 6000 });
  dia.guardado(entrada);
  await page.getByRole('button', { name: 'Regresar' }).click();
}

const cuentas = ['alumno', 'alumno.encuesta'];

export const alumno: Gente = {
  cuentas: () => cuentas,
  inicio: '/alumnos/dashboard.html',
  acciones: {
    'justifies an absence': justificar,
    'asks for help': pedirApoyo,
    'changes the e-mail': cambiarCorreo,
    'checks in': checarEntrada,
    'reads notices': leerAvisos('/alumnos/notificaciones.html'),
  },
  enLaEscuela(escuela) {
    const { escuelas } = escuela;
    const { tienda } = escuelas.cuenta('alumno');
    const textos = [
      ...tienda.justificaciones.map(({ Id_Alumnado, Motivo }) => ({ id: Id_Alumnado, texto: Motivo })),
      ...tienda.intervenciones.map(({ Id_Alumnado, Motivo_Intervencion }) => ({
        id: Id_Alumnado,
        texto: Motivo_Intervencion,
      })),
    ];
    const quien = (id: number) =>
      tienda.cuentas.find((una) => una.portal === 'alumno' && una.persona.Id_Alumnado === id)?.usuario;
    const todo = contar(textos.map(({ id, texto }) => ({ quien: quien(id), texto })));
    for (const usuario of cuentas) {
      const { persona } = escuelas.cuenta(usuario).cuenta;
      if (!('Correo_Alu' in persona)) continue;
      todo.set(claveDe(usuario, CORREO), persona.Correo_Alu);
      for (const [fecha, hechos] of tienda.hechos)
        if (hechos.has(persona.Id_Alumnado)) todo.set(claveDe(usuario, enFecha(ENTRADA, fecha)), 1);
    }
    contarLeidos(todo, escuela, cuentas);
    return todo;
  },
};
