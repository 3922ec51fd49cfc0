using common;
using Main.CacheData;
using Main.Common;
using Network.WebSocket;

namespace Game.Tests;

/// <summary>A link into a room, for a player whose competition is on.</summary>
public sealed class InvitedDuringCompetitionTests
{
    [Test]
    public void Who_is_bound_to_a_competition_is_told_so()
    {
        using var player = new Collector();
        int now = ServerDateTime.Now().ToUnixTime();
        ObservableUserData.UpdateJoinCompe(new CompetitionRoom
        {
            roomId = 5,
            isJoined = true,
            competitionStartTime = now - 60,
            competitionTermMinutes = 60,
            competitionState = CompetitionState.STATE_BATTLE,
        });
        Assert.That(ObservableUserData.CanPlayCompetitionBattleOnly(), Is.True);
        player.Walk("link vdxtwrpelupelu-game://open?Type=InviteCustomBattle&RoomId=12&RankMatchMode=0\nwait 60");
        Assert.That(Main.InviteBattle.CanInvoke, Is.False, "the invitation is used up");
        Assert.That(OutgameDialogManager.Instance.IsShow(), Is.True, "a notice is shown");
        player.Walk("until @MAIN.TX_COMPE_ERROR_COMPE_STARTED");
    }
}
