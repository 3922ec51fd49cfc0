using Boot;
using Servers.Relay;
using structure;

namespace Game.Tests;

/// <summary>Leads a host with computer players through the start that all online battles share, over the relay.</summary>
internal sealed class OnlineBattle : IDisposable
{
    private const string RoomId = "room";
    private static readonly int[] s_heroes = [1010, 1020, 1030, 1040];

    /// <param name="guestId">of a second human in the red team, who never comes</param>
    public OnlineBattle(EGroupId ownSide, common.BattleType type = common.BattleType.BATTLE_TYPE_RANKING, int? guestId = null)
    {
        new DirectBattle(Challenge: 0).Start();
        Battle.Until(static () => KyGameStatus.Instance.battleMode == KyGameStatus.EBattleMode.Single, "the player is logged in");
        KyGameStatus status = KyGameStatus.Instance;
        status.battleMode = KyGameStatus.EBattleMode.Multi;

        List<Player> players = [.. s_heroes.Select(Bot)];
        Player own = players[ownSide == EGroupId.Blue ? 0 : 2];
        (own.user, own.isBot) = (status.user, false);
        if (guestId is { } guest) (players[3].user!.userId, players[3].isBot) = (guest, false);
        int[] humans = [.. players.Where(static player => !player.isBot).Select(static player => player.user!.userId)];
        Battle.Relay.Open(RoomId, humans, BattleTerms.Open);
        int key = Battle.Relay.KeyOf(RoomId, status.userId);
        status.battleRoom =
            new KyGameStatus.BattleRoom(RoomId, 1, 0, key, Battle.Relay.Port, status.userId, players[..2], players[2..], [], type, 0, null);

        Battle.Until(static () => KyBattleManagerSwitcher.battleManager != null, "the battle scene is open");
        Battle.Step();
        Manager.StopAllRoutines();                  // this class stands in for the online manager's own start
        Manager.StartBattleFromLobby(status.battleRoom);
    }

    public BattleStage Battle { get; } = new();
    public KyBattleManagerBase Manager => Battle.Manager;

    /// <returns>the seconds that it took</returns>
    public float Until(Func<bool> condition, string what, float seconds = 30)
    {
        float start = Time.UnscaledNow;
        Battle.Until(() =>
        {
            Battle.Network.Advance(Stage.Frame);
            Battle.Relay.Tick(TimeSpan.FromSeconds(Battle.Network.Seconds));
            return condition();
        }, what, seconds);
        return Time.UnscaledNow - start;
    }

    public void Dispose() => Battle.Dispose();

    private static Player Bot(int heroId, int place) => new()
    {
        user = new User { userId = 100 + place, name = $"Bot {place}" },
        playerIndex = place + 1,
        groupId = place / 2 + 1,
        groupIndex = place % 2 + 1,
        heroInfo = new HeroInfo { heroId = heroId },
        isBot = true,
        cpuLevel = 1,
    };
}
