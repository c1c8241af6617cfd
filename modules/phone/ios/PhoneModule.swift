import AppTrackingTransparency
import ExpoModulesCore
import UIKit
import WebKit

private let lastCrash = "phone.lastCrash"
private var nextCrashHandler: NSUncaughtExceptionHandler?

public class PhoneModule: Module {
  private let reader = ReaderGuide()

  public func definition() -> ModuleDefinition {
    Name("Phone")

    OnCreate {
      rememberCrashes()
      keepStatusBarFromScreens()
      keepTokenOnSite()
      keepDownloadsOutOfBackup()
    }

    Function("takeNativeCrash") { () -> String? in
      let message = UserDefaults.standard.string(forKey: lastCrash)
      UserDefaults.standard.removeObject(forKey: lastCrash)
      return message
    }

    Events("onShake")

    OnStartObserving {
      for name in shakes {
        NotificationCenter.default.addObserver(self, selector: #selector(self.tellShake), name: name, object: nil)
      }
    }

    OnStopObserving {
      for name in shakes {
        NotificationCenter.default.removeObserver(self, name: name, object: nil)
      }
    }

    // The web views keep cookies of their own beside those of the app's requests.
    AsyncFunction("clearCookies") { (promise: Promise) in
      HTTPCookieStorage.shared.removeCookies(since: .distantPast)
      let store = WKWebsiteDataStore.default()
      store.removeData(ofTypes: [WKWebsiteDataTypeCookies], modifiedSince: .distantPast) { promise.resolve(nil) }
    }
    .runOnQueue(.main)

    AsyncFunction("requestTracking") { (promise: Promise) in
      ATTrackingManager.requestTrackingAuthorization { status in promise.resolve(status == .authorized) }
    }
    .runOnQueue(.main)

    AsyncFunction("rememberReader") { (window: Int) in
      self.reader.remember(window: window)
    }
    .runOnQueue(.main)

    AsyncFunction("leadReaderInto") { (viewTag: Int) in
      if let content = self.appContext?.findView(withTag: viewTag, ofType: UIView.self) {
        self.reader.lead(into: content)
      }
    }
    .runOnQueue(.main)

    AsyncFunction("leadReaderToTitle") {
      if let screen = self.appContext?.utilities?.currentViewController()?.view {
        self.reader.leadToTitle(of: screen)
      }
    }
    .runOnQueue(.main)

    AsyncFunction("leadReaderBack") { (window: Int) in
      self.reader.leadBack(window: window)
    }
    .runOnQueue(.main)

    Function("isFontAvailable") { (fontName: String) -> Bool in
      UIFont.familyNames.contains(fontName) || UIFont(name: fontName, size: 12) != nil
    }
    Function("getAllAvailableFonts") { () -> [String] in
      UIFont.familyNames.flatMap { UIFont.fontNames(forFamilyName: $0) }
    }

    Function("registerBundle") { (name: String, fileUri: URL) in try BundleSwitch.register(name, file: fileUri) }
    Function("setActiveBundle") { (name: String) in try BundleSwitch.activate(name) }
    Function("getActiveBundle") { () -> String in BundleSwitch.active }
  }

  @objc private func tellShake() {
    sendEvent("onShake")
  }
}

/// A crashing process can't run its script any more: the next start tells of it.
private func rememberCrashes() {
  guard nextCrashHandler == nil else {
    return
  }
  nextCrashHandler = NSGetUncaughtExceptionHandler() ?? { _ in }
  NSSetUncaughtExceptionHandler { exception in
    let message = "\(exception.name.rawValue): \(exception.reason ?? "")\n\(exception.callStackSymbols.joined(separator: "\n"))"
    UserDefaults.standard.set(message, forKey: lastCrash)
    UserDefaults.standard.synchronize()
    nextCrashHandler?(exception)
  }
}

/// Whole courses would fill the owner's iCloud, though they can be downloaded again. These are the folders that the
/// script puts the site's files and its films' posters into.
private func keepDownloadsOutOfBackup() {
  let documents = FileManager.default.urls(for: .documentDirectory, in: .userDomainMask).first
  for name in ["shared", "thumbnails"] {
    guard var folder = documents?.appendingPathComponent(name, isDirectory: true) else {
      continue
    }
    var values = URLResourceValues()
    values.isExcludedFromBackup = true
    try? FileManager.default.createDirectory(at: folder, withIntermediateDirectories: true)
    try? folder.setResourceValues(values)
  }
}

private class ChildlessController: UIViewController {
  override var childForStatusBarStyle: UIViewController? { nil }
  override var childForStatusBarHidden: UIViewController? { nil }
}

/// The root view controller gives the status bar the look that the app has set. But the library for the app's screens
/// makes iOS ask the screen in front instead, which only knows whether the phone itself is light or dark.
private func keepStatusBarFromScreens() {
  let questions = [
    #selector(getter: UIViewController.childForStatusBarStyle),
    #selector(getter: UIViewController.childForStatusBarHidden)
  ]
  for question in questions {
    guard let answer = class_getInstanceMethod(ChildlessController.self, question) else {
      continue
    }
    class_addMethod(
      ExpoRootViewController.self, question, method_getImplementation(answer), method_getTypeEncoding(answer))
  }
}

extension Notification.Name {
  static let phoneShaken = Notification.Name("phoneShaken")
}

/// In debug builds React Native puts its own method in the place of the window's below, and tells of shakes itself.
private let shakes = [Notification.Name.phoneShaken, Notification.Name("RCTShowDevMenuNotification")]

extension UIWindow {
  override open func motionEnded(_ motion: UIEvent.EventSubtype, with event: UIEvent?) {
    if motion == .motionShake {
      NotificationCenter.default.post(name: .phoneShaken, object: nil)
    }
    super.motionEnded(motion, with: event)
  }
}
