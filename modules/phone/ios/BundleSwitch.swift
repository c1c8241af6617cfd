import Foundation

/// Which script the app runs: the shipped one, or a downloaded one in builds that say "SwitchesBundles" in their
/// Info.plist. No other build ever runs code that did not come with it.
public enum BundleSwitch {
  struct Refused: LocalizedError {
    let errorDescription: String?
  }

  private static let notes = UserDefaults.standard

  private static var isAllowed: Bool {
    Bundle.main.object(forInfoDictionaryKey: "SwitchesBundles") as? Bool == true
  }

  /// An update of the app may not fit an older script, so each build has its own choice.
  private static var activeKey: String {
    "phone.activeBundle:\(Bundle.main.object(forInfoDictionaryKey: "CFBundleVersion") ?? "")"
  }

  private static func fileKey(_ name: String) -> String {
    "phone.bundle:\(name)"
  }

  static var active: String {
    isAllowed ? notes.string(forKey: activeKey) ?? "" : ""
  }

  /// Asked by the app delegate at each start.
  public static var activeURL: URL? {
    // The folder moves with each update of the app, so only the file's name is kept.
    guard let name = notes.string(forKey: fileKey(active)),
      let documents = FileManager.default.urls(for: .documentDirectory, in: .userDomainMask).first else {
      return nil
    }
    let file = documents.appendingPathComponent(name)
    return FileManager.default.fileExists(atPath: file.path) ? file : nil
  }

  static func register(_ name: String, file: URL) throws {
    guard isAllowed else {
      throw Refused(errorDescription: "This build runs only its own script")
    }
    notes.set(file.lastPathComponent, forKey: fileKey(name))
  }

  static func activate(_ name: String) throws {
    guard name.isEmpty || isAllowed && notes.object(forKey: fileKey(name)) != nil else {
      throw Refused(errorDescription: "No bundle \"\(name)\"")
    }
    notes.set(name, forKey: activeKey)
  }
}
