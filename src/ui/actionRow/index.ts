/** An item's actions as a row of buttons. */
export { ActionButtonsRow, type ActionButtonsRowProps } from './ActionButtonsRow';
export { RoundActionButton, RoundIconButton, type RoundIconButtonProps } from './RoundIconButton';
