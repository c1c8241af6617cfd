/** An item's actions as a row of buttons. */
export { ActionButtonsRow, type ActionButtonsRowProps } from './ActionButtonsRow';
export { RoundIconButton, type RoundIconButtonProps } from './RoundIconButton';
