import { failed, type ToastRows } from '@/ui/toasts/rows';

/** What members hear of how their requests ended. */
export const toasts = {
  inAppPurchases: ({ productsForScreen }) => ({ products: failed(productsForScreen?.error) }),
} satisfies ToastRows;
