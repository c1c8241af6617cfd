import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { use, type ComponentType } from 'react';
import { useTranslation } from '@/i18n';
import { getPlatformSettings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { getImageSettings } from '@/ui/images/profileImages';
import { ListRowContext } from '@/ui/react/listRow';
import { RowPlaceContext } from '@/ui/react/rowInView';
import { useTheme } from '@/ui/theme';
import { getNavigationService } from '../service';

/** What every replaced part gets, wherever it stands. A sheet over the screens counts to the screen below it. */
const useCommonInputs = () => {
  const { t } = useTranslation();
  const { global, colors } = useTheme();
  const navigation = use(NavigationContext) ?? getNavigationService().getNavigator();
  const route = use(NavigationRouteContext) ?? getNavigationService().getCurrentRoute();
  return {
    t,
    global,
    colors,
    navigation,
    route,
    config: useAppSelector((state) => state.config),
    settings: useAppSelector(getPlatformSettings),
    settingsForAccessControl: useAppSelector((state) => state.settings.settings),
    ...useAppSelector(getImageSettings),
  };
};

const CustomPart = ({ Part, inputs }: { Part: ComponentType<any>; inputs: object }) => {
  const given = Object.entries(inputs).filter(([, input]) => input !== undefined);
  // Lists reuse their rows, and what a part has in its own state belongs to the record that it was drawn for.
  const record = use(ListRowContext);
  // A record without an id is known by its place alone. Conversations reuse no rows, and their places shift.
  const isKnown = record === undefined || typeof record === 'string' || typeof record === 'number';
  const key = isKnown ? record : use(RowPlaceContext);
  return <Part key={key} {...useCommonInputs()} {...Object.fromEntries(given)} />;
};

/** Draws a part of custom code, which may rely on the common inputs where its place gives it none of its own. */
export const drawCustomPart = (Part: ComponentType<any>, inputs: object) => <CustomPart Part={Part} inputs={inputs} />;
