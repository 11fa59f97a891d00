// Tells readers of the privacy notice their internet address, and when they accepted it.
import { apiBaseUrl } from '../../data/api-base';
import { isOfSomebodyElse, readStoredToken } from '../../data/token';
import type { TermsStatus } from '../../engine/planning-records';

const write = (id: string, text: string) => {
  const pill = document.getElementById(id);
  if (pill) pill.textContent = text;
};

async function cargarEstadoLegal(): Promise<void> {
  const isSignedIn = readStoredToken() !== null && !isOfSomebodyElse();
  const answer = await fetch(`${apiBaseUrl}/terminos/estado`, { credentials: isSignedIn ? 'include' : 'omit' });
  if (!answer.ok) return;
  const { data }: { data?: Partial<TermsStatus> } = await answer.json();
  if (data?.ipActual) write('live-ip-pill', `Dirección IP actual: ${data.ipActual}`);
  if (data?.versionVigente) write('live-version-pill', `Versión vigente: v${data.versionVigente}`);
  const accepted = data?.ultimaAceptacion;
  if (accepted)
    write(
      'live-status-pill',
      `Aceptado por ${accepted.correo} el ${accepted.fechaAceptacion} a las ${accepted.horaAceptacion}`,
    );
}

cargarEstadoLegal().catch(() => undefined); // the notice is complete without it
