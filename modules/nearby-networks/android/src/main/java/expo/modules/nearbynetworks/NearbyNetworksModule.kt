package expo.modules.nearbynetworks

import android.annotation.SuppressLint
import android.content.BroadcastReceiver
import android.content.Context
import android.content.Intent
import android.content.IntentFilter
import android.location.LocationManager
import android.net.wifi.WifiManager
import android.os.Build
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.functions.Coroutine
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import kotlinx.coroutines.CompletableDeferred
import kotlinx.coroutines.withTimeoutOrNull

/** A scan of all channels takes a few seconds. */
private const val PATIENCE = 8000L

/** The Wi-Fi networks around the phone, which Android names only while its location service is on. */
class NearbyNetworksModule : Module() {
  private val context: Context
    get() = appContext.reactContext?.applicationContext ?: throw Exceptions.ReactContextLost()

  override fun definition() = ModuleDefinition {
    Name("NearbyNetworks")

    AsyncFunction("accessPoints") Coroutine { -> accessPoints() }

    AsyncFunction<Boolean>("isLocationOn") { isLocationOn() }
  }

  /** Each one that was heard; a hidden network has no name. Without the location permission Android throws, and the promise is rejected. */
  @SuppressLint("MissingPermission")
  @Suppress("DEPRECATION")
  private suspend fun accessPoints(): List<Map<String, Any>> {
    val wifi = context.getSystemService(Context.WIFI_SERVICE) as WifiManager
    scan(wifi)
    return wifi.scanResults.map { mapOf("name" to it.SSID.orEmpty(), "level" to it.level) }
  }

  /** Android allows an app only a few scans in two minutes; in between its last results are all there is. */
  @Suppress("DEPRECATION")
  private suspend fun scan(wifi: WifiManager) {
    val done = CompletableDeferred<Unit>()
    val receiver = object : BroadcastReceiver() {
      override fun onReceive(context: Context, intent: Intent) {
        done.complete(Unit)
      }
    }
    context.registerReceiver(receiver, IntentFilter(WifiManager.SCAN_RESULTS_AVAILABLE_ACTION))
    try {
      if (wifi.startScan()) withTimeoutOrNull(PATIENCE) { done.await() }
    } finally {
      context.unregisterReceiver(receiver)
    }
  }

  private fun isLocationOn(): Boolean {
    val location = context.getSystemService(Context.LOCATION_SERVICE) as LocationManager
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.P) return location.isLocationEnabled
    return listOf(LocationManager.GPS_PROVIDER, LocationManager.NETWORK_PROVIDER).any { location.isProviderEnabled(it) }
  }
}
