import { useState } from 'preact/hooks';
import { aceptarTerminos, obtenerEstadoTerminos, terminosSinCuenta } from '../../data/api/account';
import type { TermsAcceptance, UserProfile } from '../../engine/planning-records';
import { CloseButton, Layer } from '../comun/layer';
import { Outcome } from '../comun/outcome';
import { reasonOf } from '../comun/reason';
import { Tabs } from '../comun/tabs';
import { useAnswer } from '../comun/use-answer';
import { AcceptanceRecord } from './acceptance-record';
import { LEGAL_TABS, type LegalTab, Owner } from './texts';

interface LegalModalProps {
  tabInicial?: LegalTab;
  /** Whether it stands in the page, and can't be closed. */
  modoPaginaCompleta?: boolean;
  aceptacionActual?: TermsAcceptance | null;
  nombreUsuario: string;
  emailUsuario: string;
  /** Whether the person has no account yet. The account comes with its own record, so accepting never fails. */
  enRegistro?: boolean;
  onCerrar?(): void;
  /** Is called without a record where none could be made yet. */
  onAceptarTerminos(acceptance?: TermsAcceptance): void;
}

const TITLE = 'Centro de Privacidad, Políticas y Términos de Tesmor Velmar';

const momentOf = ({ fechaAceptacion, horaAceptacion }: TermsAcceptance) => `${fechaAceptacion} ${horaAceptacion}`;

/** Picks the newest acceptance: one that was made here without a network is newer than the server's. */
const newest = (known?: TermsAcceptance | null, fromServer?: TermsAcceptance | null) =>
  known && (!fromServer || momentOf(known) > momentOf(fromServer)) ? known : fromServer;

export const withAcceptance = (user: UserProfile, acceptance: TermsAcceptance): UserProfile => ({
  ...user,
  aceptoTerminos: true,
  aceptacionTerminos: acceptance,
});

const savedText = (acceptance: TermsAcceptance) =>
  acceptance.idAceptacion < 0
    ? 'Consentimiento guardado en este dispositivo: se registrará en TesmorLeads al volver la conexión.'
    : `Consentimiento registrado en TesmorLeads (${momentOf(acceptance)} · IP ${acceptance.direccionIp}).`;

export function LegalModal({
  tabInicial = 'aviso',
  modoPaginaCompleta = false,
  aceptacionActual,
  nombreUsuario,
  emailUsuario,
  enRegistro = false,
  onCerrar,
  onAceptarTerminos,
}: LegalModalProps) {
  const [tab, setTab] = useState(tabInicial);
  const [isBusy, setBusy] = useState(false);
  const [outcome, setOutcome] = useState({ text: '', isGood: false });
  const status = useAnswer(enRegistro ? terminosSinCuenta.estado : () => obtenerEstadoTerminos(emailUsuario), '');
  const { Text } = LEGAL_TABS[tab];

  const record = () =>
    (enRegistro ? terminosSinCuenta.aceptar : aceptarTerminos)({
      nombre: nombreUsuario,
      email: emailUsuario,
      aceptoTerminos: true,
      aceptoAvisoPrivacidad: true,
      versionTerminos: '1.1',
      metodoAceptacion: 'CENTRO_LEGAL_VELMAR',
    });

  const accept = async () => {
    setBusy(true);
    try {
      const acceptance = nombreUsuario && emailUsuario ? await record() : undefined;
      if (acceptance) setOutcome({ text: savedText(acceptance), isGood: true });
      onAceptarTerminos(acceptance);
    } catch (failure) {
      if (enRegistro) onAceptarTerminos();
      else setOutcome({ text: reasonOf(failure, 'No se registró tu aceptación.'), isGood: false });
    } finally {
      setBusy(false);
    }
  };

  const centre = (
    <section
      class={`tesmor-sidepanel-drawer ${modoPaginaCompleta ? 'h-auto w-full animate-none rounded-card border border-line shadow-none' : 'm-auto h-[90dvh] w-[min(100%,860px)] rounded-card narrow:h-dvh narrow:rounded-none'}`}
      aria-label={TITLE}
    >
      <header>
        <h1 class="flex-1 text-xl leading-tight">{TITLE}</h1>
        {onCerrar && <CloseButton label="Cerrar ventana legal" onClick={onCerrar} />}
      </header>
      <div class="body space-y-5">
        <p class="text-sm text-ink-2">
          Transparencia en el tratamiento de datos personales, sintonía emocional, dictado por voz con IA y bitácora en{' '}
          <strong>TesmorLeads</strong>. LFPDPPP · Marca: <Owner fact="registroDeMarca" />{' '}
          <a class="underline" href="./privacidad.html" target="_blank" rel="noopener">
            Documento oficial
          </a>
        </p>
        <Tabs label="Textos legales" of={LEGAL_TABS} shown={tab} onShow={setTab} />
        <div class="space-y-5" role="tabpanel" aria-label={LEGAL_TABS[tab].label}>
          <Text />
        </div>
        <AcceptanceRecord
          acceptance={newest(aceptacionActual, status.data?.ultimaAceptacion)}
          address={status.data?.ipActual ?? (status.failure === null ? 'verificando...' : 'Protegida por TLS')}
        />
        <Outcome {...outcome} />
        <p class="flex flex-wrap gap-x-6 gap-y-7">
          <a class="tesmor-link" href="./privacidad.html" target="_blank" rel="noopener">
            Abrir Aviso de Privacidad (HTML)
          </a>
          <a class="tesmor-link" href="./terminos.html" target="_blank" rel="noopener">
            Abrir Términos y Condiciones (HTML)
          </a>
        </p>
      </div>
      <footer>
        {onCerrar && (
          <button type="button" class="tesmor-btn" onClick={onCerrar}>
            Cerrar
          </button>
        )}
        <button type="button" class="tesmor-btn is-primary" disabled={isBusy} onClick={accept}>
          {isBusy ? 'Registrando aceptación...' : 'Acepto los Términos y el Aviso de Privacidad'}
        </button>
      </footer>
    </section>
  );
  if (!onCerrar) return centre;
  return (
    <Layer label={TITLE} keepsShortcuts onClose={onCerrar}>
      <div class="flex size-full">{centre}</div>
    </Layer>
  );
}
