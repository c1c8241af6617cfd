package phone

import com.facebook.react.modules.network.OkHttpClientProvider
import okhttp3.Interceptor

/**
 * The client takes every header but "Authorization" along to wherever a server redirects it. The member's token must
 * not leave the site, nor go on by "http:" from a secure one.
 */
private val tokenOnSite = Interceptor { chain ->
  val site = chain.call().request().url
  val request = chain.request()
  val isOnSite = request.url.host == site.host && (request.isHttps || !site.isHttps)
  chain.proceed(if (isOnSite) request else request.newBuilder().removeHeader("accessToken").build())
}

/** For the app's own requests and for its pictures, whose libraries ask React Native for a client when they start. */
internal fun keepTokenOnSite() {
  OkHttpClientProvider.setOkHttpClientFactory {
    OkHttpClientProvider.createClientBuilder().addNetworkInterceptor(tokenOnSite).build()
  }
}
