import type { TesmorLayout } from './arranque/arranque';

/** What the frame of staff and teacher pages keeps on `window`, for its other copies, the other frames and the screens. */
export interface VentanaDelMarco {
  TesmorLayout?: TesmorLayout;
  TesmorAppUpdater?: { showUpdateModal(): void };
  TESMOR_UPDATER?: { checkManual(): void };

  /** Runs before the frame's own answer to the phone's back button; a true answer is the whole answer. */
  _tesmorCustomBackHandler?: () => unknown;

  // Set by whichever frame has loaded or bound the thing: the others then leave it.
  _tesmorBridgeLoaded?: boolean;
  _tesmorCopilotoProfesorLoaded?: boolean;
  _tesmorDesktopLoaded?: boolean;
  _tesmorLayoutCommonLoaded?: boolean;
  _tesmorMessagesLoaded?: boolean;
  _tesmorUpdaterLoaded?: boolean;
  _tesmorUserDropdownGlobalBound?: boolean;
  _tesmorUtilsLoaded?: boolean;
}
