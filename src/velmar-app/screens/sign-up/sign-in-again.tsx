import { useState } from 'preact/hooks';
import type { UserProfile } from '../../data/planning-records';
import { Logo } from '../comun/logo';
import { SignInForm } from './sign-in-form';
import { useSending } from './use-sending';

interface SignInAgainProps {
  email: string;
  onAuthenticated(user: UserProfile): void;
  onLater(): void;
}

/** Over the app of somebody whose session has ended: all that they have here stays. */
export function SignInAgain({ email, onAuthenticated, onLater }: SignInAgainProps) {
  const [credentials, setCredentials] = useState({ email, password: '' });
  const sending = useSending();
  return (
    <main class="fixed inset-0 z-[70] overflow-y-auto bg-paper p-[var(--gutter)]">
      <section class="tesmor-card tesmor-column mt-[8vh] space-y-5 p-5">
        <Logo />
        <h1 class="text-xl">Ingresa a tu espacio personal de tiempo</h1>
        <SignInForm
          credentials={credentials}
          onChange={(typed) => setCredentials((before) => ({ ...before, ...typed }))}
          sending={sending}
          onAuthenticated={onAuthenticated}
        />
        <button type="button" class="tesmor-btn is-quiet w-full" onClick={onLater}>
          Ahora no
        </button>
      </section>
    </main>
  );
}
