import { BrivantaEvaluacionEngine } from './motor';

window.BrivantaEvaluacionEngine = BrivantaEvaluacionEngine;
