package phone

import android.annotation.SuppressLint
import android.webkit.DownloadListener
import android.webkit.WebChromeClient
import com.facebook.react.ReactPackage
import com.facebook.react.ViewManagerOnDemandReactPackage
import com.facebook.react.bridge.Arguments
import com.facebook.react.bridge.ReactApplicationContext
import com.facebook.react.bridge.WritableMap
import com.facebook.react.uimanager.ThemedReactContext
import com.facebook.react.uimanager.UIManagerHelper
import com.facebook.react.uimanager.ViewManager
import com.facebook.react.uimanager.events.Event
import com.reactnativecommunity.webview.RNCWebView
import com.reactnativecommunity.webview.RNCWebViewManager
import com.reactnativecommunity.webview.RNCWebViewManagerImpl
import com.reactnativecommunity.webview.RNCWebViewWrapper

/**
 * Puts our web view in the place of the library's, which lets any page use camera and microphone and fill the phone's
 * downloads. React Native asks packages that make their views on demand before all others.
 */
class GuardedWebViewPackage : ReactPackage, ViewManagerOnDemandReactPackage {
  override fun createViewManagers(reactContext: ReactApplicationContext): List<ViewManager<in Nothing, in Nothing>> =
    emptyList()

  override fun getViewManagerNames(reactContext: ReactApplicationContext) = listOf(RNCWebViewManagerImpl.NAME)

  override fun createViewManager(
    reactContext: ReactApplicationContext,
    viewManagerName: String,
  ): ViewManager<in Nothing, in Nothing>? =
    if (viewManagerName == RNCWebViewManagerImpl.NAME) GuardedWebViewManager() else null
}

/** In milliseconds. So much later than the file the script may tell of the press that it is for. */
private const val DELAY = 1000L

private class GuardedWebViewManager : RNCWebViewManager() {
  private val library = RNCWebViewManagerImpl(true)

  override fun createViewInstance(context: ThemedReactContext): RNCWebViewWrapper =
    library.createViewInstance(context, GuardedWebView(context))

  /** The library reads this only on iOS. Here the script says by it whether the page may fill the phone's downloads. */
  override fun setHasOnFileDownload(view: RNCWebViewWrapper, value: Boolean) {
    (view.webView as GuardedWebView).mayDownload = value
  }
}

@SuppressLint("ViewConstructor")
private class GuardedWebView(context: ThemedReactContext) : RNCWebView(context) {
  private var given: WebChromeClient? = null
  private var waitingDownload: (() -> Unit)? = null

  var mayDownload = false
    set(value) {
      field = value
      if (value) waitingDownload?.invoke()
      waitingDownload = null
    }

  override fun setDownloadListener(listener: DownloadListener?) =
    super.setDownloadListener { url, userAgent, contentDisposition, mimetype, contentLength ->
      tellOfFile(url)
      val download: () -> Unit = {
        // Where the phone's download manager refuses a file, the library's listener would end the app.
        runCatching { listener?.onDownloadStart(url, userAgent, contentDisposition, mimetype, contentLength) }
      }
      if (mayDownload) return@setDownloadListener download()
      waitingDownload = download
      postDelayed({ waitingDownload = null }, DELAY)
    }

  /** The library does so only on iOS. Without it, a page that turns out to be a file would just stay blank. */
  private fun tellOfFile(url: String) {
    val surface = UIManagerHelper.getSurfaceId(themedReactContext)
    dispatchEvent(this, FileDownloadEvent(surface, RNCWebViewWrapper.getReactTagFromWebView(this), url))
  }

  override fun setWebChromeClient(client: WebChromeClient?) {
    given = client
    // Prepares the library's own.
    super.setWebChromeClient(client)
    if (client != null) super.setWebChromeClient(askingChromeClient(this, client))
  }

  /** The library changes the one that it has set. */
  override fun getWebChromeClient(): WebChromeClient? = given
}

private class FileDownloadEvent(surface: Int, view: Int, private val url: String) :
  Event<FileDownloadEvent>(surface, view) {
  override fun getEventName() = "topFileDownload"

  override fun canCoalesce() = false

  override fun getEventData(): WritableMap = Arguments.createMap().apply { putString("downloadUrl", url) }
}
