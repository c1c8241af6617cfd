import { Component, type ReactNode } from 'react';
import { reportError } from '@/platform/crash';

interface Props {
  /** What is drawn, from the site or from a customer's code. Once it changes, it gets another chance. */
  content: unknown;
  /** Names the failure in its report. */
  type: string;
  /** Stands in for what can't be drawn. */
  fallback?: ReactNode;
  children: ReactNode;
}

interface Outcome {
  content?: unknown;
  isBroken?: boolean;
}

/** Keeps an error in one part from taking the rest of the screen with it. */
export class UnlessBroken extends Component<Props, Outcome> {
  override state: Outcome = {};

  static getDerivedStateFromError = () => ({ isBroken: true });

  static getDerivedStateFromProps = ({ content }: Props, state: Outcome) =>
    content === state.content ? null : { content, isBroken: false };

  override componentDidCatch(error: unknown) {
    reportError(error, { error_type: this.props.type });
  }

  override render() {
    return this.state.isBroken ? this.props.fallback : this.props.children;
  }
}
