/** Parameters of a request to the site. */
export type Params = Record<string, any>;

/** What a screen lists for its member to press: tabs, links, menu entries or buttons. */
export type Entries = any[];

/** What the row of buttons above the keyboard receives, beside a press handler for each button. */
export type ComposerInputs = 'navigation richTextEnabled photosEnabled videosEnabled docsEnabled gifsEnabled';
