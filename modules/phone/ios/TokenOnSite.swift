import Foundation

/// Whether WordPress may take the address for one of its REST interface. In a query PHP also takes "rest.route".
private func isRoute(_ url: URL?) -> Bool {
  guard let address = url?.absoluteString.removingPercentEncoding else {
    return true
  }
  return address.range(of: "/wp-json|rest.route", options: [.regularExpression, .caseInsensitive]) != nil
}

/// Lends its method to the downloads of the library for pictures, which have none for redirects.
private class RedirectedDownload: NSObject {
  @objc(URLSession:task:willPerformHTTPRedirection:newRequest:completionHandler:)
  func follow(
    _ session: URLSession,
    task: URLSessionTask,
    response: HTTPURLResponse,
    request: URLRequest,
    completionHandler: @escaping (URLRequest?) -> Void
  ) {
    var next = request
    let site = task.originalRequest?.url
    let isOnSite = next.url?.host == site?.host && (next.url?.scheme == "https" || site?.scheme != "https")
    if !isOnSite || isRoute(next.url) {
      next.setValue(nil, forHTTPHeaderField: "accessToken")
    }
    completionHandler(next)
  }
}

/// iOS takes a picture's headers along to wherever a server redirects it. The member's token must not leave the site,
/// nor go on by "http:" from a secure one, nor to a REST route, which would obey it. React Native's own requests lose
/// all headers on a redirect.
func keepTokenOnSite() {
  let question = #selector(RedirectedDownload.follow)
  guard let download = NSClassFromString("SDWebImageDownloaderOperation"),
    let answer = class_getInstanceMethod(RedirectedDownload.self, question) else {
    return
  }
  class_addMethod(download, question, method_getImplementation(answer), method_getTypeEncoding(answer))
}
