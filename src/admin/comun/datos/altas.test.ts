import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../../runtime/pagina-de-prueba';
import type { Registro } from '../../../runtime/registro';
import { guardarExpediente } from './alumnos';
import { guardarCiclo } from './ciclos';
import { subirDocumento } from './conocimiento';
import { crearHorariosPlantel } from './horarios-plantel';
import { registrarJustificacion } from './justificaciones';

/** Records at the server, under the names of its lists. */
let escritos: Registro[];
/** Outcomes of the next requests: lost on the way there, or on the way back. */
let percances: ('ida' | 'vuelta' | undefined)[];

function guardar({ titulo, categoria, nombre_ciclo, fecha_fin, ...cuerpo }: Registro): void {
  escritos.push({
    doc_id: escritos.length + 1,
    title: titulo,
    category: categoria,
    contenido: cuerpo.base64,
    Id_Ciclo: escritos.length + 1,
    Nombre_Ciclo: nombre_ciclo,
    Fecha_Fin: fecha_fin ?? cuerpo.fecha_fin,
    Id_Justificacion: escritos.length + 1,
    Nro_de_Control: cuerpo.nro_control,
    Fecha_Inicio: cuerpo.fecha_inicio,
    Tipo: cuerpo.tipo,
    Motivo: cuerpo.motivo,
    prueba: cuerpo.comprobanteBase64,
  });
}

beforeEach(() => {
  abrirPagina('https://tesmor.example/admin/ciclos-escolares.html');
  escritos = [];
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('fetch', async (direccion: string, { method = 'GET', body }: RequestInit = {}) => {
    const percance = percances.shift();
    if (percance !== 'ida' && method === 'POST') guardar(JSON.parse(String(body)));
    if (percance) throw new TypeError('Failed to fetch');
    const estado = new URL(direccion, location.href).searchParams.get('estado');
    const data = escritos.filter(({ Estado_Alu }) => !estado || Estado_Alu === estado);
    return Response.json({ success: true, data, documentos: escritos });
  });
});

const [RECETA, OTRA] = [new File(['receta'], 'image.jpg'), new File(['otra receta'], 'image.jpg')];
const FALTA = { control: '18', inicio: '2026-10-12', fin: '2026-10-12', tipo: 'Salud', motivo: 'Dentista' };
const DOCUMENTO = { titulo: 'Uniforme', categoria: 'REGLAMENTO' };

test.each<[string, uno: () => Promise<unknown>, otro: () => Promise<unknown>, campo: string]>([
  ['a document', () => subirDocumento(DOCUMENTO, RECETA), () => subirDocumento(DOCUMENTO, OTRA), 'contenido'],
  ['a justification', () => registrarJustificacion(FALTA, RECETA), () => registrarJustificacion(FALTA, OTRA), 'prueba'],
])('%s with another file of the same name goes out too', async (_, uno, otro, campo) => {
  percances = [undefined, 'vuelta', 'ida'];
  await expect(uno()).rejects.toThrow();
  await uno();
  expect(escritos).toHaveLength(1);
  percances = [undefined, 'vuelta', 'ida'];
  await expect(uno()).rejects.toThrow();
  await otro();
  expect(new Set(escritos.map((escrito) => escrito[campo])).size).toBe(2);
});

test('a document that got no answer does not fill the tab’s store, which other screens need', async () => {
  percances = [undefined, 'vuelta', 'ida'];
  await expect(subirDocumento(DOCUMENTO, new File(['x'.repeat(1e5)], 'reglamento.txt'))).rejects.toThrow();
  const guardado = Object.values(sessionStorage).join();
  expect(guardado).toContain('reglamento.txt');
  expect(guardado.length).toBeLessThan(1000);
});

test("a cycle that never arrived does not overwrite a colleague's of the same name", async () => {
  percances = [undefined, 'ida', 'ida'];
  await expect(guardarCiclo({ nombre: 'Verano', fin: '2027-08-06' })).rejects.toThrow();
  guardar({ nombre_ciclo: 'Verano', fecha_fin: '2027-08-13' });
  await guardarCiclo({ nombre: 'Verano', fin: '2027-08-06' });
  expect(escritos.map(({ Fecha_Fin }) => Fecha_Fin)).toEqual(['2027-08-13', '2027-08-06']);
});

test('a student who has left is not taken for the one who is enrolled again', async () => {
  escritos = [{ Id_Alumnado: 7, Nro_de_Control: 'A7', CURP: 'PELA110514MDFXNNA1', Estado_Alu: 'Eliminado' }];
  percances = ['ida'];
  await expect(guardarExpediente({ control: 'A7', curp: 'PELA110514MDFXNNA1' })).rejects.toThrow();
});

const LUNES = { Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT', Dia_Semana: 'Lunes', Hra_Entrada: '07:00' };
const ENTRADA = { idGrado: '1', idGrupo: 'A', idTurno: 'MAT', entrada: '07:00' };

test('school hours that never arrived are not there because a colleague has set others for the group', async () => {
  const crear = () => crearHorariosPlantel({ ...ENTRADA, tolerancia: '07:15', limite: '' }, ['Lunes']);
  escritos = [{ ...LUNES, Tolerancia: '07:10' }];
  percances = ['ida'];
  await expect(crear()).rejects.toThrow();
  escritos = [{ ...LUNES, Tolerancia: '07:15', Hra_Limite: '07:30' }];
  expect(await crear()).toBe('');
});

test('who saves without a network reads that, and nothing of a list', async () => {
  percances = ['ida'];
  await expect(guardarCiclo({ nombre: 'Verano', fin: '2027-08-06' })).rejects.toThrow(/^No hay conexión/);
});
