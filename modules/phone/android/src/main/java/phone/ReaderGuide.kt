package phone

import android.view.View
import android.view.ViewGroup
import android.view.accessibility.AccessibilityManager
import android.view.accessibility.AccessibilityNodeInfo
import androidx.core.view.accessibility.AccessibilityNodeInfoCompat
import java.lang.ref.WeakReference
import java.util.TreeMap

/**
 * Leads TalkBack into the windows that the app draws over its screens, and back to where it was. The system takes them
 * for a part of the screen.
 */
internal class ReaderGuide {
  /** By the windows' numbers. */
  private val places = TreeMap<Int, WeakReference<View>>()

  fun remember(window: Int, screen: View) {
    if (!screen.context.getSystemService(AccessibilityManager::class.java).isTouchExplorationEnabled) return
    val view = first(screen) { it.isAccessibilityFocused } ?: return
    places[window] = WeakReference(view)
  }

  /** A field that opened the keyboard has TalkBack already. */
  fun leadInto(content: View) {
    if (!content.context.getSystemService(AccessibilityManager::class.java).isTouchExplorationEnabled) return
    if (first(content) { it.isAccessibilityFocused } == null) first(content, ::speaks)?.let(::focus)
  }

  /** A heading further down is that of a part. */
  fun leadToTitle(screen: View) {
    if (!screen.context.getSystemService(AccessibilityManager::class.java).isTouchExplorationEnabled) return
    val title = first(screen) { isHeading(it) && topOf(it) in 0..screen.height / 2 } ?: first(screen, ::speaks)
    title?.let(::focus)
  }

  /** One window may have opened another and be gone by now: then to what opened the first. */
  fun leadBack(window: Int) {
    for (number in places.headMap(window, true).keys.sortedDescending()) {
      val view = places[number]?.get() ?: continue
      if (!isOnScreen(view)) continue
      places.tailMap(number, true).clear()
      focus(view)
      return
    }
  }
}

private fun isHidden(view: View) =
  view.importantForAccessibility == View.IMPORTANT_FOR_ACCESSIBILITY_NO_HIDE_DESCENDANTS

private fun isOnScreen(view: View) =
  view.isAttachedToWindow && view.isShown && generateSequence(view) { it.parent as? View }.none(::isHidden)

private fun first(view: View, isIt: (View) -> Boolean): View? {
  if (view.visibility != View.VISIBLE || isHidden(view)) return null
  if (isIt(view)) return view
  if (view !is ViewGroup) return null
  return (0 until view.childCount).firstNotNullOfOrNull { first(view.getChildAt(it), isIt) }
}

private fun speaks(view: View): Boolean {
  // A web view has none before its page is there.
  val node = view.createAccessibilityNodeInfo() ?: return false
  return !node.text.isNullOrEmpty() || !node.contentDescription.isNullOrEmpty()
}

private fun isHeading(view: View) =
  view.createAccessibilityNodeInfo()?.let { AccessibilityNodeInfoCompat.wrap(it).isHeading } ?: false

private fun topOf(view: View) = IntArray(2).also(view::getLocationInWindow)[1]

private fun focus(view: View) {
  view.performAccessibilityAction(AccessibilityNodeInfo.ACTION_ACCESSIBILITY_FOCUS, null)
}
