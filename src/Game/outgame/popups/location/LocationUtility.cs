namespace Main;

/// <summary>Where the player is.</summary>
public static class LocationUtility
{
    public readonly record struct LocationInfo(double Latitude, double Longitude);
}
