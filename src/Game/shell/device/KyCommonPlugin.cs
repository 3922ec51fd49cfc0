using System.Globalization;

namespace Vandrix;

/// <summary>
/// What a phone would do beside the game. Here a gamepad rumbles, no other application is installed, and maps are on the web.
/// </summary>
public static class KyCommonPlugin
{
    private const long BattleStartMilliseconds = 500;

    public static bool CanOpenApplication(string aApplicationId) => false;
    public static bool OpenApplication(string aApplicationId) => false;

    public static bool OpenMapApplication(string aApplicationId, double aLatitude, double aLongitude) => Application.Machine.OpenAddress(
        string.Create(CultureInfo.InvariantCulture, $"https://www.openstreetmap.org/?mlat={aLatitude}&mlon={aLongitude}"));

    public static void VibrateOnBattleStart() => Vibrate(BattleStartMilliseconds);

    /// <param name="aUnit">milliseconds</param>
    public static void Vibrate(long aUnit) => Application.Machine.Rumble(aUnit / 1000f);

    /// <param name="aPattern">milliseconds of rest and of rumbling by turns, played once</param>
    public static void VibrateByPattern(long[] aPattern)
    {
        long start = 0;
        for (int i = 0; i + 1 < aPattern.Length; i += 2)
        {
            long length = aPattern[i + 1];
            start += aPattern[i];
            Streams.Timer(start / 1000f, Streams.RealTime).Subscribe(_ => Vibrate(length));
            start += length;
        }
    }

    /// <summary>Only one kind of phone has numbered patterns.</summary>
    public static void VibrateById(int aId) { }
}
