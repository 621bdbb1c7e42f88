import { Component, type ErrorInfo, type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { useSystemColorScheme } from '@/platform/color-scheme';
import MaterialIcons from '@/platform/material-icons';
import { SCREEN_BACKGROUND } from '@/shell/screen-background';

import { useAnalytics } from './analytics';

/**
 * Catches and reports render errors of its children, and shows `fallback` or a retry page instead
 * of them.
 */
export function ErrorBoundary({ children, fallback }: Pick<Props, 'children' | 'fallback'>) {
  const { captureException } = useAnalytics();
  return (
    <ErrorBoundaryClass
      fallback={fallback}
      onError={(error, { componentStack }) => captureException(error, { componentStack })}
    >
      {children}
    </ErrorBoundaryClass>
  );
}

interface Props {
  children: ReactNode;
  /** Replaces the default retry page. A function receives the callback that retries. */
  fallback?: ReactNode | ((retry: () => void) => ReactNode);
  onError?: (error: Error, details: ErrorInfo) => void;
}

interface State {
  hasError: boolean;
  error: Error | null;
  errorInfo: ErrorInfo | null;
}

const NO_ERROR: State = { hasError: false, error: null, errorInfo: null };

export class ErrorBoundaryClass extends Component<Props, State> {
  override state = NO_ERROR;

  static getDerivedStateFromError(error: Error): Partial<State> {
    return { hasError: true, error };
  }

  override componentDidCatch(error: Error, errorInfo: ErrorInfo) {
    this.setState({ errorInfo });
    this.props.onError?.(error, errorInfo);
    console.error('ErrorBoundary caught an error:', error, errorInfo);
  }

  override render() {
    if (!this.state.hasError) return this.props.children;
    const { fallback } = this.props;
    const retry = () => this.setState(NO_ERROR);
    if (typeof fallback === 'function') return fallback(retry);
    return fallback ?? <RetryPage onRetry={retry} />;
  }
}

/** Uses no provider, not even the theme, because any of them may have failed. */
export function RetryPage({ onRetry }: { onRetry: () => void }) {
  const scheme = useSystemColorScheme() ?? 'light';
  return (
    <View style={[styles.page, { backgroundColor: SCREEN_BACKGROUND[scheme] }]}>
      <View style={styles.content}>
        <MaterialIcons name="wifi-off" size={48} color="#8c8c8c" />
        <View>
          <Text style={styles.text}>小芯加载页面失败</Text>
          <Text style={styles.text}>请重试</Text>
        </View>
        <Pressable role="button" onPress={onRetry} hitSlop={8} style={styles.button}>
          <Text style={styles.buttonText}>重试</Text>
        </Pressable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  content: { width: '100%', maxWidth: 400, alignItems: 'center', gap: 16 },
  text: { fontSize: 14, lineHeight: 22, color: '#8c8c8c', textAlign: 'center' },
  button: {
    paddingHorizontal: 20,
    paddingVertical: 6,
    borderRadius: 16,
    backgroundColor: '#e0f0ff',
  },
  buttonText: { fontSize: 14, lineHeight: 20, color: '#1a7fe0' },
});
