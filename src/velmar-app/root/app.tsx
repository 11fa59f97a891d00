import { useState } from 'preact/hooks';
import { sincronizarAhora } from '../data/api/account';
import type { UserProfile } from '../engine/planning-records';
import { Logo } from '../screens/comun/logo';
import { SignInAgain } from '../screens/sign-up/sign-in-again';
import { SignUpScreen } from '../screens/sign-up/sign-up-screen';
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
  const { user, setUser, changeUser, isLoading, isForeign, signOut, endSession, question } = useSession();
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
        <SignedIn
          key={user.idUsuario}
          user={user}
          onUser={changeUser}
          onSignIn={() => setSigningIn(true)}
          onSignOut={signOut}
          onSessionEnded={end}
        />
      )}
      {user && isSigningIn && (
        <SignInAgain email={user.email} onAuthenticated={enter} onLater={() => setSigningIn(false)} />
      )}
      {!user && <SignUpScreen isSomebodyElseHere={isForeign} onAuthenticated={enter} />}
      {question}
    </>
  );
}
