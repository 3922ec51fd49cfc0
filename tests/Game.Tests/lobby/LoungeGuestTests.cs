using common;
using Vandrix;

namespace Game.Tests;

/// <summary>How this client shows the hero of another player.</summary>
public sealed class LoungeGuestTests
{
    private const int Mira = 901;

    [Test]
    public void A_guest_who_falls_silent_while_unseen_shows_again()
    {
        using BattleStage lounge = LoungeStage.Enter();
        KyLobbyMain.Instance.m_pushManager.AddPlayerList.Add(new LobbyPlayer
        {
            userId = Mira,
            heroId = (int)MASTER_HERO_ID.GN_MG00,
            statusInfo = new LobbyPlayerStatusInfo { userId = Mira, status = LobbyPlayerStatus.LOBBY_PLAYER_STATUS_JOIN },
        });
        lounge.Until(static () => KyBattleController.GetPlayerHero(Mira) is var found && found != null && found.Hero.IsReady(), "she comes", 30);
        var hero = (KyLobbyHeroControl)KyBattleController.GetPlayerHero(Mira)!;
        hero.OnReceiveFirstSync();
        hero.IsReceivedFirstSync = hero.IsRemoteInvisible = true;
        lounge.Wait(0.5f);
        Assert.That(hero.Hero.IsInvisible(), "she dashes");
        lounge.Wait(2);
        Assert.That(hero.Hero.IsInvisible(), Is.False);
    }
}
