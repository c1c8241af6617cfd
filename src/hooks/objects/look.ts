import {
  component,
  filter,
  hookObject,
  list,
  optional,
  registry,
  renderer,
  value,
  via,
  type Inputs,
} from '../hookObject';

type Colors = Record<string, any>;
type StyleValue = Record<string, any> | readonly Record<string, any>[];

/** A style, or a function that makes it from the site's colours. */
export type GlobalStyle = StyleValue | ((colors: Colors) => StyleValue);

/** Colours by their names in the theme; those listed here have no such name, and colour one place each. */
type CustomColors = Partial<
  Inputs<
    | 'authBg regBg authBottomBg authBottomText1Color authBottomText2Color'
    | 'searchColor searchPlaceholderColor subscribedActive subscribedInactive'
  >
>;
type InputColors = Partial<Inputs<'inputPlaceholderColor inputBorderColor inputFocusBorderColor inputIconColor'>>;

export class CssApi extends hookObject({
  newGlobalStyles: via(
    'addGlobalStyle',
    registry(
      {} as Readonly<Record<string, { style: GlobalStyle; replace?: boolean }>>,
      (styles, name: string, style: GlobalStyle, replace?: boolean) => ({ ...styles, [name]: { style, replace } }),
    ),
  ),
  customColors: via('addCustomColors', value<CustomColors>({})),
  auth: via(
    'setAuthStyle',
    registry({ style: undefined as string | undefined }, (auth, style: string) => ({ ...auth, style })),
  ),
  inputColors: optional<InputColors>(),
  filterContentCss: filter<string, [typography: any]>(),
}) {}

export class TranslationApi extends hookObject({
  customTranslations: via('addCustomTranslations', list<any>()),
  translationsFilter: filter(),
}) {}

export class ModalApi extends hookObject({
  modalStyle: filter(),
}) {}

export class TrackPlayerApi extends hookObject({
  showAcrossScreens: value(false),
  controllerIconRenderer: component(),
  miniControllerMenuRenderer: component<'config toggleMenu closePlayer currentTrackId'>(),
  componentDidMount: via('onComponentDidMount', optional<() => unknown>()),
  componentWillUnmount: via('onComponentWillUnmount', optional<() => unknown>()),
  musicControllerRenderer: renderer(),
  musicControllerMiniRenderer: renderer(),
}) {}
