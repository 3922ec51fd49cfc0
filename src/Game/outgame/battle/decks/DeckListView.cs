/*
 * Fills the deck list before each display and, once a deck is chosen, opens the screen that suits
 * the battle mode. The mode and the host flags are read from the screens' arguments at that
 * moment, so they must be set before GoOn.
 */
using Main.Common;

namespace Main.Battle.Common;

/// <summary>The choice of a deck, and the screen that follows it on each way into a battle.</summary>
public sealed class DeckListView : MainContentView
{
    public DeckListPanel panel = null!;
    public Single.FriendDeckListView m_teamMates = null!;
    public Custom.StageListView m_stages = null!;
    public BattleRoomIdView m_roomNumber = null!;
    public Rank.ArenaRoomView m_arenaRoom = null!;
    public Rank.WaitingRankMatch m_waiting = null!;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        panel.SetData();
        return base.BeforeDisplay(preview);
    }

    /// <summary>A deck has been chosen.</summary>
    public void GoOn()
    {
        MainViewArgs args = MainViewArgs.Instance;
        // The arena arm with the room condition must stand before the plain one, which would
        // otherwise catch room matches too. Hosts go on to set up a room, guests to enter its
        // number; other modes open nothing.
        MainContentView? next = args.BattleViewMode switch
        {
            BattleViewMode.SINGLE => m_teamMates,
            BattleViewMode.CUSTOM => args.CustomRoomHost ? m_stages : m_roomNumber,
            BattleViewMode.ARENA when args.ArenaRoomMatch => args.ArenaRoomHost ? m_arenaRoom : m_roomNumber,
            BattleViewMode.ARENA => m_waiting,
            _ => null,
        };
        if (next != null) next.Show();
    }
}
