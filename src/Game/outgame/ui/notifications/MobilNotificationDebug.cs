namespace Vandrix;

/// <summary>A developer's button for trying <see cref="MobileNotification"/>, which has nothing to try on this platform.</summary>
public sealed class MobilNotificationDebug : Component
{
    public Button? button;
}
