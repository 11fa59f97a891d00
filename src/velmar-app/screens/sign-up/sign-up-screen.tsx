import { useRef, useState } from 'preact/hooks';
import type { UserProfile } from '../../engine/planning-records';
import { lateComponent } from '../../root/late-screen';
import { Layer } from '../comun/layer';
import { Logo } from '../comun/logo';
import { Segments } from '../comun/segments';
import type { LegalTab } from '../legal/texts';
import { AccountStep } from './account-step';
import { Features, Headline } from './presentation';
import { ProfileStep } from './profile-step';
import { NEWCOMER, type Registration } from './registration';
import { SignInForm } from './sign-in-form';
import type { StepProps } from './step';
import { useSending } from './use-sending';

const LegalModal = lateComponent(
  async () => (await import('../legal/legal-modal')).LegalModal,
  (notice, { onCerrar = () => undefined }) => (
    <Layer label="Textos legales" class="items-center justify-center" onClose={onCerrar}>
      <div class="tesmor-dialog">{notice}</div>
    </Layer>
  ),
);

const WAYS_IN = [
  ['signUp', 'Crear cuenta'],
  ['signIn', 'Iniciar sesión'],
] as const;

const TITLES = {
  account: 'Paso 1 de 2: Crea tu cuenta de usuario',
  profile: 'Paso 2 de 2: Cuéntanos sobre ti',
  signIn: 'Ingresa a tu espacio personal de tiempo',
};

const LEGAL_LINKS: Record<LegalTab, [address: string, name: string]> = {
  aviso: ['./privacidad.html', 'Aviso de Privacidad'],
  politicas: ['./privacidad.html#politicas-privacidad', 'Políticas de Privacidad'],
  terminos: ['./terminos.html', 'Términos y Condiciones'],
};

interface SignUpScreenProps {
  /** Whether an account is open here that may be another person's than the portal's. */
  isSomebodyElseHere: boolean;
  onAuthenticated(user: UserProfile): void;
}

/** The only screen for somebody without a session. */
export function SignUpScreen({ isSomebodyElseHere, onAuthenticated }: SignUpScreenProps) {
  const [isSigningIn, setSigningIn] = useState(false);
  const [step, setStep] = useState<'account' | 'profile'>('account');
  const [form, setForm] = useState(NEWCOMER);
  const [reading, setReading] = useState<LegalTab | null>(null);
  const sending = useSending();
  const title = useRef<HTMLHeadingElement>(null);

  const change = (typed: Partial<Registration>) => {
    setForm((before) => ({ ...before, ...typed }));
    if (typed.isAccepted) sending.setProblem('');
  };
  const show = (isForSigningIn: boolean) => {
    setSigningIn(isForSigningIn);
    sending.setProblem('');
  };
  const goTo = (next: typeof step) => {
    setStep(next);
    title.current?.focus();
  };
  const linkTo = (tab: LegalTab) => {
    const [address, name] = LEGAL_LINKS[tab];
    const read = (event: Event) => {
      event.preventDefault();
      setReading(tab);
    };
    return (
      <a key={tab} class="font-semibold underline underline-offset-4" href={address} onClick={read}>
        {name}
      </a>
    );
  };
  const stepProps: StepProps = { form, onChange: change, sending, linkTo };

  return (
    <main class="min-h-dvh p-[var(--gutter)] narrow:p-0">
      <div class="mx-auto grid max-w-[1080px] overflow-hidden rounded-card border border-line bg-surface lg:mt-[4vh] lg:grid-cols-2 lg:grid-rows-[auto_1fr] narrow:rounded-none narrow:border-0">
        <Headline />
        <section class="space-y-4 p-5 lg:row-span-2 lg:p-8 narrow:p-4">
          <header class="space-y-2">
            <p class="flex items-center gap-2">
              <Logo />
              <span class="tesmor-badge">Tesmor</span>
            </p>
            <h1 ref={title} tabIndex={-1} class="text-xl outline-none">
              {TITLES[isSigningIn ? 'signIn' : step]}
            </h1>
          </header>
          {isSomebodyElseHere && (
            <p class="tesmor-notice" role="status">
              <span>
                <strong class="block">¿Quién usa Velmar ahora?</strong>
                En este dispositivo está abierta una cuenta. Si es la tuya, inicia sesión: todo sigue ahí. Si no, crea
                una o entra con la tuya.
              </span>
            </p>
          )}
          <Segments
            label="Tu cuenta"
            choices={WAYS_IN}
            chosen={isSigningIn ? 'signIn' : 'signUp'}
            onChoose={(way) => show(way === 'signIn')}
          />
          {isSigningIn && (
            <SignInForm credentials={form} onChange={change} sending={sending} onAuthenticated={onAuthenticated} />
          )}
          {!isSigningIn && step === 'account' && <AccountStep {...stepProps} onDone={() => goTo('profile')} />}
          {!isSigningIn && step === 'profile' && (
            <ProfileStep {...stepProps} onBack={() => goTo('account')} onAuthenticated={onAuthenticated} />
          )}
          <footer class="flex flex-wrap items-center justify-center gap-x-2 text-sm text-action-ink *:inline-flex *:min-h-11 *:items-center">
            {linkTo('aviso')} • {linkTo('politicas')} • {linkTo('terminos')}
          </footer>
        </section>
        <Features />
      </div>
      {reading && (
        <LegalModal
          enRegistro
          tabInicial={reading}
          nombreUsuario={form.nombre}
          emailUsuario={form.email}
          onCerrar={() => setReading(null)}
          onAceptarTerminos={() => {
            change({ isAccepted: true });
            setReading(null);
          }}
        />
      )}
    </main>
  );
}
