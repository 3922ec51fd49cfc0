/*
 * Makes a thousand players once for each view and lists all or only the followed ones. The lists
 * share the same Player objects, so a change of IsFollowed counts at the next choice of a tab.
 */
using System.Reactive.Linq;
using Main.Common;

namespace Gallery;

/// <summary>The list, with a tab for all players and one for those who are followed.</summary>
public sealed class PlayerListView : MainContentView
{
    public ManyPlayers List = null!;
    public TabButtonPanel Tabs = null!;
    private readonly Player[] _players = Make();

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        Tabs.Init(0);
        // Init does not report its tab, so the list is filled here, which also filters it anew at
        // each display.
        Choose(Tabs.CurrentTabIndex);
        return Observable.Return(true);
    }

    public void Choose(int tab) =>
        List.DataSource = new ObservableList<Player>(tab == 0 ? _players : _players.Where(static p => p.IsFollowed));

    private static Player[] Make()
    {
        string[] first = ["夜行者", "晴空", "海圖", "風車", "燈塔", "遠望", "信號", "石階"], second = ["阿莫", "測量隊", "小隊長", "訓練員", "旅人"];
        // With 8 first and 5 second parts, a name comes back after 40 players.
        return [.. Enumerable.Range(1, 1000).Select(i => new Player(i, first[i % first.Length] + second[i % second.Length]))];
    }
}
