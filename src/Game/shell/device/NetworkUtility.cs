namespace Vandrix;

/// <summary>Addresses as the device's network needs them.</summary>
public static class NetworkUtility
{
    /// <summary>Only one kind of phone has to translate them.</summary>
    public static string ResolveIPv4Address(string ipv4) => ipv4;
}
