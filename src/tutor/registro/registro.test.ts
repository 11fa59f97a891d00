import { html } from 'lit-html';
import { expect, test, vi } from 'vitest';
import { porId } from '../../runtime/elementos';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { CLAVE } from '../../runtime/sesion/claves';
import { prepararBusqueda } from '../../signin/comun/registro/busqueda';
import { registro } from './registro.page';

test.each([
  ['portal', '', /nuevo ingreso\.Buscamos en TOLMERA\. Si es otra escuela, cámbiala/],
  ['portal', 'tutor', /Si es otra escuela, cierra tu sesión y cámbiala en el inicio de sesión\.$/],
  ['orvic318', 'tutor', /nuevo ingreso\.$/],
])(
  'a mother whose child nobody finds at %s reads in which school, where her phone has chosen it, signed in or not: %s',
  async (host, rol, dicho) => {
    const direccion = `https://${host}.tesmor.example/tutor/registro.html?curp=PEBJ100808HMCNTNA9`;
    abrirPagina(direccion, { [CLAVE.rol]: rol, [CLAVE.institucion]: 'tolmera', [CLAVE.nombreInstitucion]: 'Tolmera' });
    document.body.innerHTML = String(registro.body.markup);
    prepararBusqueda({ buscar: async () => [], tarjeta: () => html``, parametros: ['curp'] });
    const aviso = porId('search-empty-hint');
    await vi.waitFor(() => expect(aviso.classList).not.toContain('hidden'));
    expect(aviso.textContent).toMatch(dicho);
  },
);
