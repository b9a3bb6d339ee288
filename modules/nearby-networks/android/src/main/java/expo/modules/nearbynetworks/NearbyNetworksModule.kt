package expo.modules.nearbynetworks

import android.annotation.SuppressLint
import android.content.Context
import android.location.LocationManager
import android.net.wifi.WifiManager
import android.os.Build
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** The Wi-Fi networks around the phone, which Android names only while its location service is on. */
class NearbyNetworksModule : Module() {
  private val context: Context
    get() = appContext.reactContext?.applicationContext ?: throw Exceptions.ReactContextLost()

  override fun definition() = ModuleDefinition {
    Name("NearbyNetworks")

    AsyncFunction<List<String>>("names") { names() }

    AsyncFunction<Boolean>("isLocationOn") { isLocationOn() }
  }

  /** Those of the system's last scan. Without the location permission Android throws, and the promise is rejected. */
  @SuppressLint("MissingPermission")
  @Suppress("DEPRECATION")
  private fun names(): List<String> {
    val wifi = context.getSystemService(Context.WIFI_SERVICE) as WifiManager
    return wifi.scanResults.map { it.SSID.orEmpty() }
  }

  private fun isLocationOn(): Boolean {
    val location = context.getSystemService(Context.LOCATION_SERVICE) as LocationManager
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.P) return location.isLocationEnabled
    return listOf(LocationManager.GPS_PROVIDER, LocationManager.NETWORK_PROVIDER).any { location.isProviderEnabled(it) }
  }
}
