package phone

import com.facebook.react.modules.network.OkHttpClientProvider
import java.io.IOException
import java.net.ConnectException
import java.net.ProtocolException
import java.net.SocketTimeoutException
import java.util.concurrent.TimeUnit.SECONDS
import okhttp3.HttpUrl
import okhttp3.Interceptor

/** The names of WordPress's REST interface in a path and in a query, where PHP also takes "rest.route". */
private val restName = Regex("wp-json|rest.route", RegexOption.IGNORE_CASE)

private val HttpUrl.isRoute
  get() = (pathSegments + queryParameterNames).any(restName::matches)

/**
 * The client takes every header but "Authorization" along to wherever a server redirects it. The member's token must
 * not leave the site, nor go on by "http:" from a secure one, nor from a picture to a REST route, which would obey it.
 */
private val tokenOnSite = Interceptor { chain ->
  val site = chain.call().request().url
  val request = chain.request()
  val isOnSite = request.url.host == site.host && (request.isHttps || !site.isHttps)
  val mayKeep = isOnSite && (site.isRoute || !request.url.isRoute)
  chain.proceed(if (mayKeep) request else request.newBuilder().removeHeader("accessToken").build())
}

/** In nanoseconds. What breaks sooner went to a connection that the site had closed already. */
private const val STALE = 500_000_000L

/**
 * When a connection breaks, the client sends a request once more by itself, also a message that the site is working on.
 * It doesn't after a ProtocolException.
 */
private val sentOnce = Interceptor { chain ->
  val start = System.nanoTime()
  try {
    chain.proceed(chain.request())
  } catch (error: IOException) {
    val maySendAgain = chain.request().method == "GET" || System.nanoTime() - start < STALE
    throw if (maySendAgain) error else ProtocolException(error.message)
  }
}

/**
 * React Native reports a dead address as a timeout. As a lost network, the app asks again after a change of network. So it
 * does after what the client doesn't expect and would end the app over, as where the phone keeps the app off the network.
 */
private val deadAsOffline = Interceptor { chain ->
  try {
    chain.proceed(chain.request())
  } catch (error: Exception) {
    throw if (error is IOException && error !is SocketTimeoutException) error else ConnectException(error.message)
  }
}

/** For the app's own requests and for its pictures, whose libraries ask React Native for a client when they start. */
internal fun keepTokenOnSite() {
  OkHttpClientProvider.setOkHttpClientFactory {
    OkHttpClientProvider.createClientBuilder()
      // Without it, a dead address of the site holds up the next one for two minutes.
      .connectTimeout(10, SECONDS)
      .addInterceptor(deadAsOffline)
      .addNetworkInterceptor(tokenOnSite)
      .addNetworkInterceptor(sentOnce)
      .build()
  }
}
