/*
 * Draws a row of round dots, one for each page, with the current page's dot in white and the
 * others in dark grey.
 */
import { View } from 'react-native';

interface Props {
  totalPages: number;
  /** The first page is 0. */
  currentPage: number;
  dotSize?: number;
}

/** Which of a pager's pages is seen. */
export const PageDots = ({ totalPages, currentPage, dotSize = 6 }: Props) => {
  // A single page needs no dots, and a total of 0 ends here too.
  if (totalPages <= 1) return null;
  return (
    <View style={{ flexDirection: 'row', gap: 8 }}>
      {Array.from({ length: totalPages }, (_, page) => (
        <View
          key={page}
          style={{
            width: dotSize,
            height: dotSize,
            borderRadius: dotSize / 2,
            backgroundColor: page === currentPage ? 'white' : '#444',
          }}
        />
      ))}
    </View>
  );
};
