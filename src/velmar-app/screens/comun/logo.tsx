/** The logo. Its address is relative: the app stands in a folder of a school's site, or on a host of its own. */
export const Logo = ({ isSmall = false }: { isSmall?: boolean }) =>
  isSmall ? (
    <img src="./icono_velmar.png" alt="Velmar" width="36" height="36" />
  ) : (
    <img src="./Isologo_Velmar.png" alt="Tesmor Velmar" class="h-11 w-auto" />
  );
