/*
 * Asks for the first tab before each display; a later tab that the player chose stays, since
 * Init(0) then changes nothing.
 */
using System.Reactive.Linq;
using Main.Common;

namespace Gallery;

/// <summary>All components in their states.</summary>
public sealed class ComponentsView : MainContentView
{
    public TabButtonPanel Tabs = null!;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        Tabs.Init(0);
        return Observable.Return(true);
    }
}
