// Takes the reader's program from our own server, not from its makers' network.
import { prepareZXingModule } from 'barcode-detector/ponyfill';
import programa from 'zxing-wasm/reader/zxing_reader.wasm';

prepareZXingModule({ overrides: { locateFile: () => programa } });
