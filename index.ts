// Expo's own set-up (asset addresses, error handling) comes before any code of ours.
import 'expo';
import './src/app/entry';
