package app.tidewick;

import android.content.BroadcastReceiver;
import android.content.Context;
import android.content.Intent;
import android.media.AudioManager;
import android.view.KeyEvent;

/** Forwards the playback notification's buttons as headset keys, which the player handles. */
public class NotificationButtons extends BroadcastReceiver {
  @Override
  public void onReceive(Context context, Intent intent) {
    KeyEvent key = intent.getParcelableExtra(Intent.EXTRA_KEY_EVENT);
    AudioManager audio = (AudioManager) context.getSystemService(Context.AUDIO_SERVICE);
    if (key == null || audio == null) return;
    audio.dispatchMediaKeyEvent(key);
    audio.dispatchMediaKeyEvent(KeyEvent.changeAction(key, KeyEvent.ACTION_UP));
  }
}
