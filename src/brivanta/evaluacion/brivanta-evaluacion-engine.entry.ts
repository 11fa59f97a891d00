/*
 * Publishes the engine on window, then syncs the module's session once the document is parsed.
 */
import { documentoAnalizado } from '../../runtime/inicio/documento';
import { BrivantaEvaluacionEngine } from './instancia';

window.BrivantaEvaluacionEngine = BrivantaEvaluacionEngine;

documentoAnalizado().then(() => BrivantaEvaluacionEngine.sincronizarSesionModulo());
