package phone

import android.content.Context
import android.graphics.Typeface
import android.hardware.SensorManager
import android.net.ConnectivityManager
import android.net.NetworkCapabilities
import android.os.Build
import android.util.Log
import android.view.View
import android.webkit.CookieManager
import android.webkit.WebSettings
import com.facebook.react.common.ShakeDetector
import expo.modules.kotlin.Promise
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import me.leolin.shortcutbadger.ShortcutBadger

private const val LAST_CRASH = "lastCrash"

class PhoneModule : Module() {
  private val context: Context
    get() = requireNotNull(appContext.reactContext)
  private val bundles by lazy { BundleSwitch(context) }
  private val reader = ReaderGuide()
  private val screen: View?
    get() = appContext.currentActivity?.window?.decorView
  private val shakes = ShakeDetector({ sendEvent("onShake") })

  override fun definition() = ModuleDefinition {
    Name("Phone")

    OnCreate { rememberCrashes() }

    Function("takeNativeCrash") {
      val notes = notesOf(context)
      notes.getString(LAST_CRASH, null).also { notes.edit().remove(LAST_CRASH).apply() }
    }

    Events("onShake")
    OnStartObserving { shakes.start(context.getSystemService(Context.SENSOR_SERVICE) as SensorManager) }
    OnStopObserving { shakes.stop() }

    // The web views and the app's own requests share these cookies.
    AsyncFunction("clearCookies") { promise: Promise ->
      CookieManager.getInstance().removeAllCookies { promise.resolve(null) }
    }.runOnQueue(Queues.MAIN)

    AsyncFunction("getWebViewUserAgent") { WebSettings.getDefaultUserAgent(context) }.runOnQueue(Queues.MAIN)

    AsyncFunction("setSoftInputMode") { mode: Int ->
      appContext.currentActivity?.window?.setSoftInputMode(mode)
    }.runOnQueue(Queues.MAIN)

    AsyncFunction("setRecentsScreenshotEnabled") { isEnabled: Boolean ->
      if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.TIRAMISU) {
        appContext.currentActivity?.setRecentsScreenshotEnabled(isEnabled)
      }
    }.runOnQueue(Queues.MAIN)

    AsyncFunction("rememberReader") { window: Int ->
      screen?.let { reader.remember(window, it) }
    }.runOnQueue(Queues.MAIN)

    AsyncFunction("leadReaderInto") { viewTag: Int ->
      screen?.findViewById<View>(viewTag)?.let(reader::leadInto)
    }.runOnQueue(Queues.MAIN)

    AsyncFunction("leadReaderToTitle") {
      screen?.let(reader::leadToTitle)
    }.runOnQueue(Queues.MAIN)

    AsyncFunction("leadReaderBack") { window: Int -> reader.leadBack(window) }.runOnQueue(Queues.MAIN)

    AsyncFunction("saveToDownloads") { fileUri: String -> saveToDownloads(context, fileUri) }
    Function("removeBadge") { ShortcutBadger.removeCount(context) }

    Function("isNetworkSuspended") { isNetworkSuspended() }

    // Android answers with its default font where it has none of that name.
    Function("isFontAvailable") { fontName: String ->
      Typeface.create(fontName, Typeface.NORMAL) != Typeface.DEFAULT
    }

    Function("registerBundle") { name: String, fileUri: String -> bundles.register(name, fileUri) }
    Function("setActiveBundle") { name: String -> bundles.activate(name) }
    Function("getActiveBundle") { bundles.active }
  }

  /** A crashing process can't run its script any more: the next start tells of it. */
  private fun rememberCrashes() {
    val notes = notesOf(context)
    val next = Thread.getDefaultUncaughtExceptionHandler()
    Thread.setDefaultUncaughtExceptionHandler { thread, error ->
      notes.edit().putString(LAST_CRASH, Log.getStackTraceString(error)).commit()
      next?.uncaughtException(thread, error)
    }
  }

  private fun isNetworkSuspended(): Boolean {
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.P) return false
    val networks = context.getSystemService(ConnectivityManager::class.java)
    // Some phones with Android 11 throw here.
    val abilities = runCatching { networks.getNetworkCapabilities(networks.activeNetwork) }.getOrNull()
    return abilities?.hasCapability(NetworkCapabilities.NET_CAPABILITY_NOT_SUSPENDED) == false
  }
}
