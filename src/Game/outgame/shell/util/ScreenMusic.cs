using System.Reactive.Linq;

namespace Main.Common;

/// <summary>Gives the screens below its object music of their own. All others have the home's.</summary>
public sealed class ScreenMusic : Component
{
    /// <summary>Seconds on a screen until its music begins: whoever only passes through hears no change.</summary>
    private const float Patience = 0.8f;

    public string m_music = "";

    /// <summary>From now on the music goes with the player.</summary>
    public static void Follow(MainContentViewManager screens, Component owner) => screens.OnViewChangedAsObservable()
        .Select(MusicOf)
        .DistinctUntilChanged()
        .Select(static music => Streams.Timer(Patience).Select(_ => music))
        .Switch()
        .Subscribe(static music => KyAudioManager.PlayBgm(music))
        .BindTo(owner);

    private static string MusicOf(MainContentView? screen)
    {
        ScreenMusic? own = screen == null ? null : screen!.GetComponentInParent<ScreenMusic>(includeInactive: true);
        return own == null ? MainControl.HomeMusic : own!.m_music;
    }
}
