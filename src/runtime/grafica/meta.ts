import type { ChartType, Plugin } from 'chart.js';

/** The goal: a dashed line across the chart, over its bars. */
export const lineaDeMeta: Plugin<ChartType, { valor?: number; color: string }> = {
  id: 'meta',
  afterDatasetsDraw({ ctx, chartArea: { left, right, top, bottom }, scales, options }, _, { valor, color }) {
    const acostada = options.indexAxis === 'y';
    const lugar = (acostada ? scales.x : scales.y)?.getPixelForValue(valor ?? Number.NaN);
    if (!lugar) return;
    ctx.save();
    ctx.strokeStyle = color;
    ctx.lineWidth = 1.5;
    ctx.setLineDash([3, 3]);
    ctx.beginPath();
    ctx.moveTo(acostada ? lugar : left, acostada ? top : lugar);
    ctx.lineTo(acostada ? lugar : right, acostada ? bottom : lugar);
    ctx.stroke();
    ctx.restore();
  },
};
