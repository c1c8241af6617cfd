/** Looks at the screen from inside the app's page. Each function is sent there as text, so it stands alone. */

/** Until no text has changed and nothing has moved for a moment. */
export async function cameToRest() {
  const look = () =>
    [...document.querySelectorAll('[role=heading], [role=button]')]
      .map((one) => one.getBoundingClientRect())
      .map(({ x, y }) => `${Math.round(x)},${Math.round(y)}`)
      .join() + document.body.textContent;
  // Frames count too: on a busy machine time passes without any.
  const moment = () => new Promise((resolve) => setTimeout(() => requestAnimationFrame(resolve), 40));
  // A clock or a carousel never rests.
  for (let last = '', same = 0, rounds = 0; same < 2 && rounds < 30; rounds++) {
    await moment();
    const now = look();
    [last, same] = [now, now === last ? same + 1 : 0];
  }
}

/** What is wrong with the screen on top, in words, and where to press to leave it. */
export function inspect() {
  const HEADER = 56;
  const faults = new Set<string>();
  const box = (element: Element) => element.getBoundingClientRect();
  const isVisible = (element: Element) => element.checkVisibility({ opacityProperty: true, visibilityProperty: true });
  const isInView = (element: Element) => {
    const { top, bottom, left, right, width, height } = box(element);
    return width > 0 && height > 0 && bottom > 0 && top < innerHeight && right > 0 && left < innerWidth;
  };
  const ownText = ({ childNodes }: Element) =>
    [...childNodes].map((node) => (node.nodeType === Node.TEXT_NODE ? node.textContent : '')).join('');
  // An icon is a character too, but neither a letter nor a digit.
  const isReadable = (text: string) => /[\p{L}\p{N}]/u.test(text);

  // Screens beneath are hidden from screen readers.
  const all = [...document.querySelectorAll<HTMLElement>('body *:not(script, style)')].filter(
    (element) => isVisible(element) && !element.closest('[aria-hidden=true], [inert]'),
  );

  const scrollsSideways = (element: Element | null): boolean =>
    element !== null &&
    (/auto|scroll/.test(getComputedStyle(element).overflowX) || scrollsSideways(element.parentElement));
  for (const element of all) {
    const text = ownText(element).trim();
    const typed = element instanceof HTMLInputElement || element instanceof HTMLTextAreaElement ? element.value : '';
    for (const said of [text, typed, element.ariaLabel ?? '', element.getAttribute('placeholder') ?? '']) {
      if (/\b(undefined|NaN|null|Invalid [Dd]ate)\b|\[object \w+]|\{\{\w+}}/.test(said)) faults.add(`shows "${said}"`);
      if (/&(amp|quot|#\d+);/.test(said)) faults.add(`shows "${said}"`);
      if (/^[a-z]\w+:[a-z]\w+$/.test(said)) faults.add(`shows the key "${said}"`);
    }
    // A key without its namespace. Some labels look like one on purpose, for the tools that test a customer's build.
    if (/^[a-z]+([A-Z_][a-z\d]+)+$/.test(text)) faults.add(`shows the key "${text}"`);
    if (!isReadable(text)) continue;
    const { left, right } = box(element);
    const isCut = (left < -1 && right > 1) || (left < innerWidth - 1 && right > innerWidth + 1);
    if (isCut && !scrollsSideways(element)) faults.add(`"${text.slice(0, 40)}" runs over the edge`);
  }

  // Larger system text may outgrow a box of fixed height.
  for (const element of all.filter((one) => isReadable(ownText(one)))) {
    const range = document.createRange();
    range.selectNodeContents(element);
    const [line] = range.getClientRects();
    const isCutBy = (around: Element): boolean => {
      // What holds more may be folded up.
      if (!line || around.textContent !== element.textContent) return false;
      const { overflowY } = getComputedStyle(around);
      if (/auto|scroll/.test(overflowY)) return false;
      const { top, bottom } = box(around);
      // A letter doesn't fill its line.
      const slack = line.height / 5;
      const isOutside = line.top < top - slack || line.bottom > bottom + slack;
      if (isOutside && (around === element || overflowY !== 'visible')) return true;
      return around.parentElement !== null && isCutBy(around.parentElement);
    };
    if (isCutBy(element)) faults.add(`cuts off "${ownText(element).slice(0, 40)}"`);
  }
  if (document.documentElement.scrollWidth > innerWidth) faults.add('is wider than the phone');

  // A bar with a value tells how far something is, and a spinner that has stopped hides what is inside it.
  const isSpinning = (element: Element) =>
    element.matches('[role=progressbar]:not([aria-valuenow])') && [...element.children].some(isVisible);
  const isContent = (element: Element) =>
    element.matches('img, iframe, input, textarea, video, canvas') ||
    getComputedStyle(element).backgroundImage.startsWith('url') ||
    isReadable(ownText(element));
  const inView = all.filter(isInView);
  // A toast may be left over from the screen before.
  const inBody = inView.filter((element) => box(element).bottom > HEADER && !element.closest('[role=alert]'));
  if (inView.some(isSpinning)) faults.add('is still loading');
  else if (!inBody.some(isContent)) faults.add('is blank');

  const nameOf = (control: Element) =>
    [control, ...control.querySelectorAll('[aria-label], [alt]')]
      .map((one) => one.ariaLabel ?? one.getAttribute('alt') ?? '')
      .join('') + control.textContent;
  const controls = all.filter(({ role }) => /^(button|link|switch|checkbox|radio|tab)$/.test(role ?? ''));
  for (const control of controls.filter((one) => !isReadable(nameOf(one)))) {
    const { x, y } = box(control);
    faults.add(`has a ${control.role} without a name at ${Math.round(x)}, ${Math.round(y)}`);
  }

  // The way back stands in the first corner of the header, or says what it is.
  const pressable = controls.filter(isInView).map((control) => {
    const { x, y, width, height } = box(control);
    return { name: nameOf(control), x: x + width / 2, y: y + height / 2 };
  });
  const fromStart = (x: number) => (document.dir === 'rtl' ? innerWidth - x : x);
  const wayBack =
    pressable.find(({ x, y }) => y < HEADER && fromStart(x) < innerWidth / 4) ??
    pressable.find(({ name }) => /^\P{L}*(Back|Close|Cancel|إغلاق|رجوع)/u.test(name));
  return { faults: [...faults], wayBack };
}
