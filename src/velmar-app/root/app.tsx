import { useState } from 'preact/hooks';
import { sincronizarAhora } from '../data/api/account';
import type { UserProfile } from '../data/planning-records';
import { Logo } from '../screens/comun/logo';
import { SignInForm } from '../screens/sign-up/sign-in-form';
import { forgetAddress } from './address';
import { useSession } from './session';
import { SignedIn } from './signed-in';

const Splash = () => (
  <main class="grid min-h-dvh place-content-center justify-items-center gap-4 p-6 text-center">
    <span class="tesmor-skeleton bg-transparent">
      <Logo isSmall />
    </span>
    <Logo />
    <p class="text-ink-2" role="status">
      Sincronizando tu espacio Tesmor Velmar...
    </p>
  </main>
);

export function App() {
  const { user, setUser, isLoading, signOut, endSession, question } = useSession();
  const [isSigningIn, setSigningIn] = useState(false);
  if (isLoading) return <Splash />;

  const enter = (entered: UserProfile) => {
    setUser(entered);
    setSigningIn(false);
    void sincronizarAhora();
  };
  const end = () => {
    forgetAddress();
    void endSession();
  };
  return (
    <>
      {user && (
        <div key={user.idUsuario} inert={isSigningIn}>
          <SignedIn
            user={user}
            onUser={setUser}
            onSignIn={() => setSigningIn(true)}
            onSignOut={signOut}
            onSessionEnded={end}
          />
        </div>
      )}
      {(!user || isSigningIn) && (
        <main key="sign-in" class="fixed inset-0 z-[70] overflow-y-auto bg-paper p-[var(--gutter)]">
          <section class="tesmor-card tesmor-column mt-[8vh] space-y-5 p-5">
            <Logo />
            <h1 class="text-xl">Ingresa a tu espacio personal de tiempo</h1>
            <SignInForm email={user?.email ?? ''} onAuthenticated={enter} />
            {user && (
              <button type="button" class="tesmor-btn is-quiet w-full" onClick={() => setSigningIn(false)}>
                Ahora no
              </button>
            )}
          </section>
        </main>
      )}
      {question}
    </>
  );
}
