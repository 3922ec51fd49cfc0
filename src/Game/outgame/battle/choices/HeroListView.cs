using Main.Common;

namespace Main.Battle.Rank;

/// <summary>The choice of a hero for a rank match, for a scene that does not go by the main hero.</summary>
public sealed class HeroListView : MainContentView
{
    public HeroListPanel panel = null!;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        panel.SetData();
        return base.BeforeDisplay(preview);
    }
}
