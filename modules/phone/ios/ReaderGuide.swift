import UIKit

/// Leads VoiceOver into the windows that the app draws over its screens, and back to where it was. The system takes them
/// for a part of the screen.
final class ReaderGuide {
  private struct Place {
    weak var element: NSObject?
    /// React Native uses the view of a deleted row again, for something else under another tag.
    let tag: Int?
  }

  /// By the windows' numbers.
  private var places: [Int: Place] = [:]

  private var focused: NSObject? {
    UIAccessibility.focusedElement(using: nil) as? NSObject
  }

  func remember(window: Int) {
    if UIAccessibility.isVoiceOverRunning, let element = focused {
      places[window] = Place(element: element, tag: viewOf(element)?.tag)
    }
  }

  /// A field that opened the keyboard has VoiceOver already.
  func lead(into content: UIView) {
    guard UIAccessibility.isVoiceOverRunning else {
      return
    }
    let isInside = focused.flatMap(viewOf)?.isDescendant(of: content) ?? false
    if !isInside, let first = firstElement(in: content) {
      UIAccessibility.post(notification: .layoutChanged, argument: first)
    }
  }

  /// A heading further down is that of a part.
  func leadToTitle(of screen: UIView) {
    guard UIAccessibility.isVoiceOverRunning else {
      return
    }
    let top = 0...(screen.bounds.height / 2)
    let title = firstView(in: screen) { view in
      view.accessibilityTraits.contains(.header) && top.contains(view.convert(view.bounds, to: screen).minY)
    }
    if let first = title.flatMap(firstElement) ?? firstElement(in: screen) {
      UIAccessibility.post(notification: .screenChanged, argument: first)
    }
  }

  /// One window may have opened another and be gone by now: then to what opened the first.
  func leadBack(window: Int) {
    for number in places.keys.sorted(by: >) where number <= window {
      guard let place = places[number], let element = place.element, viewOf(element)?.tag == place.tag,
        isOnScreen(element)
      else {
        continue
      }
      places = places.filter { $0.key < number }
      UIAccessibility.post(notification: .layoutChanged, argument: element)
      return
    }
  }
}

private func viewOf(_ element: NSObject) -> UIView? {
  if let view = element as? UIView {
    return view
  }
  return (element as? UIAccessibilityElement)?.accessibilityContainer as? UIView
}

private func isOnScreen(_ element: NSObject) -> Bool {
  var next = viewOf(element)
  guard next?.window != nil else {
    return false
  }
  while let view = next {
    if view.isHidden || view.accessibilityElementsHidden {
      return false
    }
    next = view.superview
  }
  return true
}

private func firstView(in view: UIView, where isIt: (UIView) -> Bool) -> UIView? {
  if view.isHidden || view.accessibilityElementsHidden {
    return nil
  }
  if isIt(view) {
    return view
  }
  for child in view.subviews {
    if let found = firstView(in: child, where: isIt) {
      return found
    }
  }
  return nil
}

private func firstElement(in view: UIView) -> Any? {
  if view.isHidden || view.accessibilityElementsHidden {
    return nil
  }
  if view.isAccessibilityElement {
    return view
  }
  if let text = view.accessibilityElements?.first {
    return text
  }
  for child in view.subviews {
    if let first = firstElement(in: child) {
      return first
    }
  }
  return nil
}
