using common;
using Vandrix;

namespace Game.Tests;

/// <summary>How this client shows the hero of another player.</summary>
public sealed class LoungeGuestTests
{
    private const int Mira = 901, Ben = 902;

    [Test]
    public void A_guest_who_falls_silent_while_unseen_shows_again()
    {
        using BattleStage lounge = LoungeStage.Enter();
        Invite(Mira);
        lounge.Until(static () => IsThere(Mira), "she comes", 30);
        var hero = (KyLobbyHeroControl)KyBattleController.GetPlayerHero(Mira)!;
        hero.OnReceiveFirstSync();
        hero.IsReceivedFirstSync = hero.IsRemoteInvisible = true;
        lounge.Wait(0.5f);
        Assert.That(hero.Hero.IsInvisible(), "she dashes");
        lounge.Wait(2);
        Assert.That(hero.Hero.IsInvisible(), Is.False);
    }

    [Test]
    public void Who_arrives_while_the_same_hero_leaves_has_its_sounds_and_effects()
    {
        using BattleStage lounge = LoungeStage.Enter();
        Invite(Mira);
        lounge.Until(static () => IsThere(Mira), "she comes", 30);
        lounge.Wait(1);
        Invite(Ben);
        lounge.Step(2);
        ((KyBattleManagerLobby)KyBattleController.BattleManager!).LeavePlayer(Mira);
        lounge.Until(static () => IsThere(Ben), "he comes", 30);
        lounge.Wait(1);
        Assert.That(KyAudioManager.GetLength("vo_mg00_taunt00"), Is.Positive);
        Assert.That(KyBattleFactory.IsEffectTemplateContains("fx_mg00_special_01"));
    }

    [Test]
    public void A_guests_ball_of_yarn_follows_her_colour()
    {
        using BattleStage lounge = LoungeStage.Enter();
        Invite(Mira, MASTER_HERO_ID.DB00);
        lounge.Until(static () => IsThere(Mira), "she comes", 30);
        lounge.Wait(1);
        KyHeroApplyTeamColor.TeamColor ball = KyBattleController.GetPlayerHero(Mira)!
            .GetComponentsInChildren<KyHeroApplyTeamColor>(includeInactive: true)
            .Single(static part => part.Name.StartsWith("fx_db00_action_01", StringComparison.Ordinal)).EmissionColor;
        KyLobbyTeamColorChanger.ChangeTeamColor(EGroupId.Red, Mira);
        Assert.That(ball.TargetRenderer!.Tint, Is.EqualTo(ball.RedTeamColor));
        KyLobbyTeamColorChanger.ChangeTeamColor(EGroupId.Blue, Mira);
        Assert.That(ball.TargetRenderer!.Tint, Is.EqualTo(ball.BlueTeamColor));
    }

    private static void Invite(int userId, MASTER_HERO_ID hero = MASTER_HERO_ID.GN_MG00) =>
        KyLobbyMain.Instance.m_pushManager.AddPlayerList.Add(new LobbyPlayer
        {
            userId = userId,
            heroId = (int)hero,
            statusInfo = new LobbyPlayerStatusInfo { userId = userId, status = LobbyPlayerStatus.LOBBY_PLAYER_STATUS_JOIN },
        });

    private static bool IsThere(int userId)
    {
        KyBattleHeroControl? hero = KyBattleController.GetPlayerHero(userId);
        return hero != null && hero.Hero.IsReady();
    }
}
