using Main.Common;

namespace Vandrix;

/// <summary>The console that passes the time with little games.</summary>
public sealed class KyMiniGameManager : Singleton<KyMiniGameManager>
{
    /// <summary>What the console starts with.</summary>
    public sealed class LaunchSetting
    {
        public static LaunchSetting ArenaDefault => throw new NotSupportedException();
    }

    public LaunchSetting Setting { set => throw new NotSupportedException(); }

    public void SetVisible(FadeType fade, bool fromBanner) => throw new NotSupportedException();
}
