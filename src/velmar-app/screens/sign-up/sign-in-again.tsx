import { useState } from 'preact/hooks';
import type { UserProfile } from '../../engine/planning-records';
import { Layer } from '../comun/layer';
import { Logo } from '../comun/logo';
import { SignInForm } from './sign-in-form';
import { useSending } from './use-sending';

const TITLE = 'Ingresa a tu espacio personal de tiempo';

interface SignInAgainProps {
  email: string;
  onAuthenticated(user: UserProfile): void;
  onLater(): void;
}

/** Lets somebody whose session has ended sign in over their app: all that they have here stays. */
export function SignInAgain({ email, onAuthenticated, onLater }: SignInAgainProps) {
  const [credentials, setCredentials] = useState({ email, password: '' });
  const sending = useSending();
  return (
    <Layer label={TITLE} class="justify-center overflow-y-auto p-[var(--gutter)]" onClose={onLater}>
      <section class="tesmor-card m-auto w-full max-w-md space-y-5 p-5">
        <Logo />
        <h1 class="text-xl">{TITLE}</h1>
        <SignInForm
          credentials={credentials}
          onChange={(typed) => setCredentials((before) => ({ ...before, ...typed }))}
          sending={sending}
          onAuthenticated={onAuthenticated}
        />
        <button type="button" class="tesmor-btn is-quiet w-full" data-close-modal onClick={onLater}>
          Ahora no
        </button>
      </section>
    </Layer>
  );
}
