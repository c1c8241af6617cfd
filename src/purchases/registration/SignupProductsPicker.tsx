import { useEffect } from 'react';
import { ProductChoice } from './ProductChoice';
import { useRegistrationProducts } from './useRegistrationProducts';

interface Props {
  /** Hears how many there are. */
  setProductsCount: (count: number) => void;
}

/** The products of the registration, inside the sign-up form. */
export const SignupProductsPicker = ({ setProductsCount }: Props) => {
  const registration = useRegistrationProducts();
  const { length } = registration.products;
  useEffect(() => setProductsCount(length), [setProductsCount, length]);
  return <ProductChoice {...registration} />;
};
