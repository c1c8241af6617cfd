/*
 * Draws the course's picture with the header bar over it and keeps the status bar readable on top.
 * CoverImageStatusBarController reports a style for the picture; it is kept in state for the
 * header's buttons and also handed to the hook that follows the scrolling. The header's right side
 * goes through HookComponent with the course and the look.
 */
import { useState } from 'react';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { CoverImageHeader } from '@/ui/cover/CoverImageHeader';
import { CoverImageStatusBarController } from '@/ui/cover/CoverImageStatusBarController';
import { useCoverStatusBar } from '@/ui/cover/useCoverStatusBar';
import { StatusBarManager, type BarStyle } from '@/ui/device/statusBar';
import type { AnimatedNumber } from '@/ui/header';
import { HEADERHEIGHT, NAV_HEIGHT, useTheme } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import type { FullCourse } from '../fullViewModel';
import { CourseHeaderRight } from './CourseHeaderRight';

/**
 * The cover's height grows smoothly from here with the title's length, not by whole lines. A third
 * of it, about 103, is the scroll range.
 */
const LEAST_HEIGHT = 310;

/** How far the page scrolls until the header bar is solid. */
export const SCROLL_RANGE = LEAST_HEIGHT / 3;

/** A long title needs more of the cover. */
export const useCoverHeight = (title: string) =>
  LEAST_HEIGHT + (title.length / 12) * (useTheme().typography.appHeaderTitle.scale / 5);

/**
 * The height comes from the screen, which also sizes the first part of its page by it. Both need
 * the same number, or the status card would sit wrongly on the cover.
 */
interface Props extends ScreenInputs<'CoursesSingleScreen'> {
  courseVM: FullCourse;
  height: number;
  scrollY: AnimatedNumber;
  accessHeader: boolean;
  isShowingOpenCourseForGuestUser: boolean;
  completionPageLoading: boolean;
}

/**
 * The header's own wrapper lets guests through, because CourseHeaderRight applies the rule for
 * guests itself.
 */
const ownGuestRule = { actionOnGuestLogin: 'showAlways' } as const;

/** A course's picture under its header bar, and the status bar's style over it. */
export function CourseCover({ navigation, route, height, scrollY, accessHeader, ...right }: Props) {
  const { coverUrl, title } = right.courseVM;
  const look = useLook();
  const config = useAppSelector((state) => state.config);
  // Dark holds until the picture's style has been reported.
  const [coverStyle, setCoverStyle] = useState<BarStyle>(StatusBarManager.darkStyle);
  const setBarStyle = useCoverStatusBar(scrollY, SCROLL_RANGE + HEADERHEIGHT + NAV_HEIGHT);
  const takeStyle = (style: BarStyle) => {
    setCoverStyle(style);
    setBarStyle(style);
  };
  // With the URL as its key the controller starts afresh for another picture. The header's buttons
  // take the cover's style while they lie over it, and the configured default after that.
  return (
    <>
      <CoverImageStatusBarController
        key={coverUrl}
        image={coverUrl}
        backgroundColor={look.colors.coursesBg}
        onSetStatusStyle={takeStyle}
      />
      <CoverImageHeader
        {...{ navigation, route, title, height, accessHeader }}
        source={coverUrl}
        enableGradient={coverUrl !== ''}
        backgroundColor={look.colors.coursesBg}
        y={scrollY}
        scrollRange={SCROLL_RANGE}
        headerRightAuthWrapperProps={ownGuestRule}
        renderHeaderRight={(bar) => (
          <HookComponent
            Default={CourseHeaderRight}
            Custom={getExternalCodeSetup().courseSingleApi.HeaderRightComponent}
            {...bar}
            {...look}
            {...right}
            contentStyle={bar.withUnderlay ? coverStyle : StatusBarManager.getDefaultStyle(config)}
          />
        )}
      />
    </>
  );
}
