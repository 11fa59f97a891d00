/** Socket for module tests, with which they play the service that drives the reader. */
export class SocketDePrueba extends EventTarget {
  static readonly OPEN = 1;
  static abiertos: SocketDePrueba[] = [];
  /** Messages that the page has sent. */
  readonly marcos: { type: string; id: number }[] = [];
  readyState = 0;

  constructor(readonly url: string) {
    super();
    SocketDePrueba.abiertos.push(this);
  }

  send = (texto: string) => void this.marcos.push(JSON.parse(texto));

  close() {
    this.readyState = 2;
  }

  /** Accepts the connection. */
  abrir() {
    this.readyState = SocketDePrueba.OPEN;
    this.dispatchEvent(new Event('open'));
  }

  decir(marco: object | string) {
    const data = typeof marco === 'string' ? marco : JSON.stringify(marco);
    this.dispatchEvent(new MessageEvent('message', { data }));
  }

  /** Answers what was asked last. */
  contestar = (respuesta: object) => this.decir({ id: this.marcos.at(-1)?.id, ...respuesta });

  cortar() {
    this.readyState = 3;
    this.dispatchEvent(new Event('close'));
  }
}
