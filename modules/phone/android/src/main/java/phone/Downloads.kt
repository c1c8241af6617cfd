package phone

import android.annotation.TargetApi
import android.app.DownloadManager
import android.app.Notification
import android.app.NotificationChannel
import android.app.NotificationManager
import android.app.PendingIntent
import android.content.ContentUris
import android.content.ContentValues
import android.content.Context
import android.content.Intent
import android.net.Uri
import android.os.Build
import android.os.Environment
import android.provider.MediaStore
import android.webkit.MimeTypeMap
import java.io.File

private const val CHANNEL = "downloads"

/** Copies a file to the phone's downloads and tells of it, as a browser does. A copy that is there already will do. */
internal fun saveToDownloads(context: Context, fileUri: String) {
  val file = File(requireNotNull(Uri.parse(fileUri).path))
  val type =
    MimeTypeMap.getSingleton().getMimeTypeFromExtension(file.extension.lowercase()) ?: "application/octet-stream"
  if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.Q) addToDownloads(context, file, type)
  else copyToDownloads(context, file, type)
}

/** Before version 10 the folder is open to every app that may write, and the system tells of what was put there. */
@Suppress("DEPRECATION")
private fun copyToDownloads(context: Context, file: File, type: String) {
  val folder = Environment.getExternalStoragePublicDirectory(Environment.DIRECTORY_DOWNLOADS)
  val names = generateSequence(1) { it + 1 }.map { if (it == 1) file.name else "$it-${file.name}" }
  val copy = names.map { File(folder, it) }.first { !it.exists() || it.length() == file.length() }
  if (!copy.exists()) file.copyTo(copy)
  context
    .getSystemService(DownloadManager::class.java)
    .addCompletedDownload(copy.name, copy.name, true, type, copy.path, copy.length(), true)
}

@TargetApi(Build.VERSION_CODES.Q)
private fun addToDownloads(context: Context, file: File, type: String) {
  val resolver = context.contentResolver
  val downloads = MediaStore.Downloads.EXTERNAL_CONTENT_URI
  val isSame = "${MediaStore.MediaColumns.DISPLAY_NAME} = ? AND ${MediaStore.MediaColumns.SIZE} = ?"
  val sameAs = arrayOf(file.name, file.length().toString())
  val copies = resolver.query(downloads, arrayOf(MediaStore.MediaColumns._ID), isSame, sameAs, null)
  val present = copies?.use { if (it.moveToFirst()) it.getLong(0) else null }
  if (present != null) return tellOfDownload(context, file.name, ContentUris.withAppendedId(downloads, present), type)

  val entry = ContentValues()
  entry.put(MediaStore.MediaColumns.DISPLAY_NAME, file.name)
  entry.put(MediaStore.MediaColumns.MIME_TYPE, type)
  val copy = requireNotNull(resolver.insert(downloads, entry))
  try {
    requireNotNull(resolver.openOutputStream(copy)).use { to -> file.inputStream().use { it.copyTo(to) } }
  } catch (error: Exception) {
    resolver.delete(copy, null, null)
    throw error
  }
  tellOfDownload(context, file.name, copy, type)
}

@TargetApi(Build.VERSION_CODES.Q)
private fun tellOfDownload(context: Context, name: String, copy: Uri, type: String) {
  val open = Intent(Intent.ACTION_VIEW)
  open.setDataAndType(copy, type)
  open.addFlags(Intent.FLAG_GRANT_READ_URI_PERMISSION)
  val id = copy.hashCode()
  val notification =
    Notification.Builder(context, CHANNEL)
      .setSmallIcon(android.R.drawable.stat_sys_download_done)
      .setContentTitle(name)
      .setContentIntent(PendingIntent.getActivity(context, id, open, PendingIntent.FLAG_IMMUTABLE))
      .setAutoCancel(true)
      .build()
  val notifications = context.getSystemService(NotificationManager::class.java)
  notifications.createNotificationChannel(
    NotificationChannel(CHANNEL, "Downloads", NotificationManager.IMPORTANCE_LOW),
  )
  notifications.notify(id, notification)
}
