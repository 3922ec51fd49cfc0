using Protocol;
using Servers.Storage;

namespace Servers.Tests.Clients;

// Whole games that only watch.
internal sealed partial class Party
{
    /// <summary>A client at home goes into the audience of the battle that a player is loading or fighting.</summary>
    /// <param name="allowed">the only user whom it may watch; 0 for all</param>
    public void Spectate(Client watcher, Client player, int allowed = 0)
    {
        string battleId = player.Ask(static () => WatchedGame.BattleId);
        Relay.Admit(battleId, [watcher.UserId]);
        byte[] room = player.Ask(static () => WatchedGame.Room());
        watcher.Do(
            (room, key: Relay.KeyOf(battleId, watcher.UserId), allowed),
            static seat => WatchedGame.Spectate(seat.room, seat.key, seat.allowed));
    }

    /// <summary>Opens the replay of a battle that has been reported, from whatever scene the client is in.</summary>
    /// <param name="change">makes another battle of its description</param>
    public void Replay(Client viewer, string battleId, bool isOnTable = false, Action<structure.BattleReplayInfo>? change = null)
    {
        using var store = new Store(Settings.DataFile);
        structure.BattleReplayInfo battle = store.Battles.Find(battleId)!.Info;
        change?.Invoke(battle);
        byte[] info = VdxSerializer.Encode(battle);
        viewer.Do((info, isOnTable), static replay => WatchedGame.Replay(replay.info, replay.isOnTable));
        UntilAll([viewer], static () => WatchedGame.HasChangedScene, "the replay's scene is open", LongestLoad);
    }

    /// <summary>The whole replay, at one of the slider's steps.</summary>
    /// <returns><see cref="WholeGame.Outcome"/></returns>
    public string WatchReplay(Client viewer, string battleId, int speedStep = WatchWidgets.UsualSpeed)
    {
        Replay(viewer, battleId);
        UntilAll([viewer], static () => KyBattleGuiBattleWatch.IsShow() && WholeGame.IsFighting, "the replay runs", LongestLoad);
        viewer.Do(speedStep, static step => KyBattleGuiBattleWatch.Instance.SpeedControlSlider.Value = step);
        return PlayToEnd(viewer)[0];
    }
}
