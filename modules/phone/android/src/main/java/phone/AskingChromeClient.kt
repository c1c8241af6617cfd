package phone

import android.app.AlertDialog
import android.graphics.Bitmap
import android.net.Uri
import android.os.Message
import android.view.View
import android.webkit.ConsoleMessage
import android.webkit.GeolocationPermissions
import android.webkit.PermissionRequest
import android.webkit.PermissionRequest.RESOURCE_AUDIO_CAPTURE
import android.webkit.PermissionRequest.RESOURCE_VIDEO_CAPTURE
import android.webkit.ValueCallback
import android.webkit.WebChromeClient
import android.webkit.WebView
import app.phone.R
import com.reactnativecommunity.webview.RNCWebView

internal fun askingChromeClient(page: RNCWebView, library: WebChromeClient): WebChromeClient {
  val hasFullScreen = library.javaClass.declaredMethods.any { it.name == "onShowCustomView" }
  return if (hasFullScreen) FullScreenChromeClient(page, library) else AskingChromeClient(page, library)
}

/** A client that has these methods makes Android offer the full screen for films. */
private class FullScreenChromeClient(page: RNCWebView, private val library: WebChromeClient) :
  AskingChromeClient(page, library) {
  override fun onShowCustomView(view: View, callback: CustomViewCallback) = library.onShowCustomView(view, callback)

  override fun onHideCustomView() = library.onHideCustomView()
}

/**
 * Lets a site use camera or microphone only if the person says yes to it, as iPhones do. All else stays with the
 * library's client: these are the methods that it has.
 */
private open class AskingChromeClient(private val page: RNCWebView, private val library: WebChromeClient) :
  WebChromeClient() {
  /** By site and question. A page that hears no could otherwise ask for ever. */
  private val answers = HashMap<Pair<Uri, Int>, Boolean>()
  private var dialog: AlertDialog? = null

  override fun onPermissionRequest(request: PermissionRequest) {
    val wantsCamera = RESOURCE_VIDEO_CAPTURE in request.resources
    val wantsMicrophone = RESOURCE_AUDIO_CAPTURE in request.resources
    val question =
      when {
        wantsCamera && wantsMicrophone -> R.string.may_page_film
        wantsCamera -> R.string.may_page_see
        wantsMicrophone -> R.string.may_page_hear
        else -> return library.onPermissionRequest(request)
      }
    val known = answers[request.origin to question]
    if (known == null) ask(request, question) else answer(request, known)
  }

  private fun ask(request: PermissionRequest, question: Int) {
    val activity = page.themedReactContext.currentActivity
    if (activity == null || dialog?.isShowing == true) return request.deny()
    val hear = { isAllowed: Boolean ->
      answers[request.origin to question] = isAllowed
      answer(request, isAllowed)
    }
    dialog =
      AlertDialog.Builder(activity)
        .setMessage(activity.getString(question, request.origin.host))
        .setPositiveButton(R.string.may_page_yes) { _, _ -> hear(true) }
        .setNegativeButton(R.string.may_page_no) { _, _ -> hear(false) }
        .setOnCancelListener { hear(false) }
        .show()
  }

  /** The library then asks for the phone's own permission, where the app doesn't have it yet. */
  private fun answer(request: PermissionRequest, isAllowed: Boolean) =
    if (isAllowed) library.onPermissionRequest(request) else request.deny()

  /** The page has gone. */
  override fun onPermissionRequestCanceled(request: PermissionRequest) {
    dialog?.dismiss()
  }

  override fun onCreateWindow(view: WebView, isDialog: Boolean, isUserGesture: Boolean, resultMsg: Message) =
    library.onCreateWindow(view, isDialog, isUserGesture, resultMsg)

  override fun onConsoleMessage(message: ConsoleMessage) = library.onConsoleMessage(message)

  override fun onProgressChanged(view: WebView, newProgress: Int) = library.onProgressChanged(view, newProgress)

  override fun onGeolocationPermissionsShowPrompt(origin: String, callback: GeolocationPermissions.Callback) =
    library.onGeolocationPermissionsShowPrompt(origin, callback)

  override fun onShowFileChooser(view: WebView, callback: ValueCallback<Array<Uri>>, params: FileChooserParams) =
    library.onShowFileChooser(view, callback, params)

  override fun getDefaultVideoPoster(): Bitmap? = library.defaultVideoPoster
}
