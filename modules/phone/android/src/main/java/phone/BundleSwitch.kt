package phone

import android.content.Context
import android.content.pm.PackageManager
import android.net.Uri
import java.io.File

private const val ACTIVE = "activeBundle"

internal fun notesOf(context: Context) = context.getSharedPreferences("phone", Context.MODE_PRIVATE)

/**
 * Which script the app runs: the shipped one, or a downloaded one in builds that say "switchesBundles" in their
 * manifest. No other build ever runs code that did not come with it.
 */
internal class BundleSwitch(private val context: Context) {
  private val notes = notesOf(context)

  private val isAllowed: Boolean
    get() =
      context.packageManager
        .getApplicationInfo(context.packageName, PackageManager.GET_META_DATA)
        .metaData
        ?.getBoolean("switchesBundles") == true

  /** An update of the app may not fit an older script, so each build has its own choice. */
  private val activeKey: String
    get() = "$ACTIVE:${context.packageManager.getPackageInfo(context.packageName, 0).lastUpdateTime}"

  private fun fileKey(name: String) = "bundle:$name"

  val active: String
    get() = if (isAllowed) notes.getString(activeKey, "").orEmpty() else ""

  val activeFile: String?
    get() = notes.getString(fileKey(active), null)?.takeIf { File(it).exists() }

  fun register(name: String, fileUri: String) {
    check(isAllowed) { "This build runs only its own script" }
    notes.edit().putString(fileKey(name), Uri.parse(fileUri).path).commit()
  }

  fun activate(name: String) {
    check(name.isEmpty() || isAllowed && notes.contains(fileKey(name))) { "No bundle \"$name\"" }
    notes.edit().putString(activeKey, name).commit()
  }
}
