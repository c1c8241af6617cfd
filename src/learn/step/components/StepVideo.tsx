/*
 * Shows the step's video and reacts when it ends. The end is recorded first, then the step is
 * reloaded, and where the settings ask for it, the step completes itself after a delay. The player
 * can be replaced by a custom component, which receives the same callback along with the watched
 * state.
 */
import { useIsFocused } from '@react-navigation/native';
import { useWindowDimensions, View, type ViewStyle } from 'react-native';
import { EmbeddedVideoPlayer, type EmbeddedVideoPlayerProps } from '@/content/players/EmbeddedVideoPlayer';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { getVideoInfo } from '@/lib/videoInfo';
import { heightOf16By9 } from '@/lib/videoSize';
import { useTheme } from '@/ui/theme';
import type { Step } from '../types';

const videoStyle: ViewStyle = { position: 'relative', backgroundColor: '#000' };

type StatusHandler = (event: { nativeEvent: { data: string } }) => void;

interface PlayerProps extends Pick<EmbeddedVideoPlayerProps, 'url' | 'width' | 'height' | 'controls' | 'autoPlay'> {
  /**
   * A function that returns the handler, not the handler itself; Player calls it while rendering.
   */
  videoCallback: () => StatusHandler;
}

function Player({ url, width, height, controls, autoPlay, videoCallback }: PlayerProps) {
  // Where no id is found in the address, the address itself serves as the id.
  const video = getVideoInfo(url);
  return (
    <View style={videoStyle}>
      <EmbeddedVideoPlayer
        {...{ width, height, controls, autoPlay }}
        id={video.id || url}
        url={video.url}
        videoCallback={videoCallback()}
      />
    </View>
  );
}

/** The video whose end lets the learner go on. */
export function StepVideo({ step, onComplete }: { step: Step; onComplete: () => void }) {
  const { viewModel, videoWatched, setVideoWatched, showVideo } = step;
  const { global } = useTheme();
  const { width } = useWindowDimensions();
  const isNavActive = useIsFocused();
  // Without video settings, controls and autoplay are simply undefined.
  const settings = viewModel.settings.video ?? {};

  const onStatus: StatusHandler = ({ nativeEvent }) => {
    // Other player events are ignored, and so is a replay: once watched, another end neither
    // reloads nor completes.
    if (nativeEvent.data !== 'ENDED' || videoWatched) return;
    setVideoWatched();
    // Its cookie now tells the site that the video was watched.
    step.reload();
    // The delay is given in seconds: a setting of 3 waits 3000 ms, and a missing one waits 0.
    if (settings.shown === 'AFTER' && settings.shown_after_lesson_video_auto_complete) {
      // Leaving the screen doesn't call this off.
      setTimeout(
        () => step.complete('complete'),
        1000 * Number(settings.shown_after_lesson_video_auto_complete_delay ?? 0),
      );
    }
  };
  // The step chooses the names of two props, so a custom component finds the completion handler
  // and the style under the names its kind uses.
  return (
    <HookComponent
      Default={Player}
      Custom={getExternalCodeSetup()[step.hookApi].VideoProgressionComponent}
      {...step.slotProps.video}
      {...{ [step.propNames.onComplete]: onComplete, [step.propNames.videoStyle]: videoStyle }}
      {...{ global, width, isNavActive, showVideo, videoWatched, setVideoWatched }}
      url={viewModel.videoUrl ?? ''}
      height={heightOf16By9(width)}
      controls={settings.show_controls}
      autoPlay={settings.auto_start}
      videoCallback={() => onStatus}
    />
  );
}
