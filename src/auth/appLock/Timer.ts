const now = () => Math.floor(Date.now() / 1000);

/** Adds up whole seconds by the clock, which goes on while the app sleeps. */
export class Timer {
  startTime = 0;
  active = false;
  totalTime = 0;
  ended = false;

  start() {
    Object.assign(this, { startTime: 0, active: false, totalTime: 0, ended: false });
    this.resume();
  }

  resume() {
    if (this.active || this.ended) return;
    this.startTime = now();
    this.active = true;
  }

  pause() {
    if (!this.active || this.ended) return;
    this.totalTime += now() - this.startTime;
    this.active = false;
  }

  finish() {
    this.pause();
    this.ended = true;
  }
}
