import { configurarAudioMasterclass } from './audio';

/** What the course's module scripts find on the page. */
export class BrivantaEvaluacionEngine {
  static configurarAudioMasterclass = configurarAudioMasterclass;
}
