using Main.Common;

namespace Vandrix;

/// <summary>The console that passes the time with little games.</summary>
public sealed class KyMiniGameManager : Singleton<KyMiniGameManager>
{
    /// <summary>What the console starts with.</summary>
    public sealed class LaunchSetting
    {
        public static LaunchSetting ArenaDefault => throw new NotSupportedException();
        public static LaunchSetting EnjoyDefault => throw new NotSupportedException();
    }

    public LaunchSetting Setting { set => throw new NotSupportedException(); }

    /// <param name="openType">the text id of the banner that was tapped, or 0</param>
    public void OpenFromBanner(int openType) => throw new NotSupportedException();
    public void SetVisible(FadeType fade, bool fromBanner) => throw new NotSupportedException();
}
