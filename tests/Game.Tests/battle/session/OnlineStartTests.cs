using battle;

namespace Game.Tests;

public sealed class OnlineStartTests
{
    [TestCase(EGroupId.Blue)]
    [TestCase(EGroupId.Red)]
    public void The_host_shows_the_stage_for_six_seconds_then_its_own_team_and_the_other_and_counts_down(EGroupId side)
    {
        using var online = new OnlineBattle(side);
        KyBattleManagerBase manager = online.Manager;
        online.Until(() => manager.CanProcessPacket && KySceneManager.Instance.IsOpened(), "the stage is shown");
        Assert.That(manager.AllPlayerList.Select(static hero => hero.BattlePlayer.m_userType),
            Is.EqualTo(new[] { EUserType.Owner, EUserType.Cpu, EUserType.Cpu, EUserType.Cpu }));
        Assert.That(KySave.LoadSuspendBattleAndLost());
        Assert.That(online.Until(() => manager.IsTeamAppearance, "the teams appear"), Is.EqualTo(6).Within(0.2));

        online.Until(() => manager.IsPlayTeamCameraBlue || manager.IsPlayTeamCameraRed, "a team is presented");
        Assert.That(manager.IsPlayTeamCameraBlue, Is.EqualTo(side == EGroupId.Blue));
        online.Until(() => manager.IsPlayTeamCameraBlue != (side == EGroupId.Blue), "the other team is presented");
        online.Until(() => manager.IsCountdown, "the countdown begins");
        Assert.That(online.Until(() => manager.IsGameStarted, "the battle starts"), Is.EqualTo(3).Within(0.2));

        manager.OnPshGameCountdownCallback(new PshGameCountdown { countdown = 0.5f });
        Assert.That((manager.IsCountdown, manager.IsTeamAppearance, manager.GameTimer), Is.EqualTo((false, false, 180f)),
            "a late countdown changes nothing");
    }

    [Test]
    public void The_teams_appear_a_second_after_the_last_player_is_ready()
    {
        const int Guest = 77;
        using var online = new OnlineBattle(EGroupId.Blue, guestId: Guest);
        KyBattleManagerBase manager = online.Manager;
        online.Until(() => manager.CanProcessPacket, "the host has loaded");
        float lateAt = Time.UnscaledNow + 10;
        online.Until(() => Time.UnscaledNow > lateAt, "ten seconds have passed");
        Assert.That((manager.IsTeamAppearance, manager.GetPrepareWaitPlayerNum()), Is.EqualTo((false, 1)));

        for (int stranger = 1; stranger <= 10; stranger++) manager.OnPshGameReadyCallback(new PshGameReady { userId = stranger });
        manager.OnPshGameReadyCallback(new PshGameReady { userId = Guest });
        Assert.That(online.Until(() => manager.IsTeamAppearance, "the teams appear"), Is.EqualTo(1).Within(0.1));
    }

    [Test]
    public void A_host_whose_end_nobody_confirms_goes_on_after_the_alive_time()
    {
        using var online = new OnlineBattle(EGroupId.Blue);
        online.Until(() => online.Manager.IsGameStarted, "the battle starts");
        online.Manager.StartSendGameEnd((int)EGroupId.Blue);
        float alive = KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_TIMEOUT_PARAM)?.param1 ?? 10;
        Assert.That(online.Until(() => online.Manager.IsReceivedGameEnd, "the host stops waiting"), Is.EqualTo(alive).Within(1.1));
    }
}
