using System.Collections;
using battle;

namespace Vandrix;

/// <summary>The end is taken in once and confirmed by all; then the winners are presented.</summary>
public abstract partial class KyBattleManagerBase
{
    private const float EndRepeatInterval = 1;

    /// <summary>In seconds: those who watch confirm nothing, so they are told for a while yet how the lands stand.</summary>
    private const float LastLandSyncs = 3;

    /// <summary>The one costume with a result camera of its own.</summary>
    private const int OwnCameraCostume = 4;
    private const string OwnCameraShortName = "oa00_04";

    protected bool m_isReceivedGameEnd;

    /// <summary>Repeats the end, or that it was heard, until the relay confirms it.</summary>
    protected Routine? m_crSendGameEnd;

    private Routine? m_crGameResult;

    /// <summary>The HUD has made its finish call and lets the result cut begin.</summary>
    protected bool m_isIncreaseResultStep;
    protected bool m_isResultCutting, m_isResultCutEnd;

    /// <summary>On the host of an online battle only when all have confirmed the end.</summary>
    public bool IsReceivedGameEnd => m_isReceivedGameEnd;
    public bool IsGameResultCutting => m_isResultCutting;
    public bool IsGameResultCutEnd => m_isResultCutEnd;

    public void IncreaseResultStep() => m_isIncreaseResultStep = true;

    public void OnPshGameEndCallback(PshGameEnd aPacket) =>
        _onPshGameEnd((EGroupId)aPacket.winner is EGroupId.Blue or EGroupId.Red ? aPacket.winner : KyGameDefine.GAME_RESULT_DRAW);

    public void StartSendGameEnd(int aWinnerGroup)
    {
        StopSendGameEnd();
        if (!KyBattleManagerSwitcher.IsMultiBattle || !KyNetworkController.IsServer())
        {
            m_isReceivedGameEnd = true;
            return;
        }
        KyNetworkController.DisableRefusalHostCheck();
        m_crSendGameEnd =
            StartRoutine(KyBattleController.IsHost() ? StateSendGameEnd(aWinnerGroup) : StateSendReceivedGameEnd(aWinnerGroup));
    }

    /// <summary>
    /// A client that never confirms keeps the host from its result no longer than it would count as alive. While the host itself hears
    /// nothing, the others cannot know of the end either.
    /// </summary>
    public IEnumerator StateSendGameEnd(int aWinnerGroup)
    {
        var end = new PshGameEnd { winner = aWinnerGroup };
        var interval = new WaitSeconds(EndRepeatInterval);
        for (float waited = 0; ;)
        {
            KyNetworkController.SendPshGameEnd(end);
            yield return interval;
            if (!KyNetworkController.IsSilent()) waited += EndRepeatInterval;
            if (waited >= AliveTime) m_isReceivedGameEnd = true;
        }
    }

    public IEnumerator StateSendReceivedGameEnd(int aWinnerGroup)
    {
        var heard = new ReqReceivedGameEnd();
        var interval = new WaitSeconds(EndRepeatInterval);
        while (true)
        {
            KyNetworkController.SendReqReceivedGameEnd(heard);
            yield return interval;
        }
    }

    public virtual void OnResReceivedGameEndCallback(ResReceivedGameEnd aPacket)
    {
        KyNetworkController.StopSendHeartbeat();
        StopSendGameEnd();
    }

    public void OnPshAllReceivedGameEndCallback(PshAllReceivedGameEnd aPacket)
    {
        if (!IsGameEnded) return;
        StartRoutine(StopSyncLandLater());
        KyNetworkController.StopSendHeartbeat();
        m_isReceivedGameEnd = true;
        StopSendGameEnd();
    }

    /// <summary>Once: a host who was cut off at the end hears of it again from the one who has followed.</summary>
    protected void StartGameResult() => m_crGameResult ??= StartRoutine(StateGameResult());

    public IEnumerator StateGameResult()
    {
        KyBattleGuiUtility.CloseSkillRangeOwner(-1, true);
        while (!m_isIncreaseResultStep) yield return null;

        List<KyBattleHeroControl> winners = RankWinners();
        for (int place = 0; place < winners.Count; place++) winners[place].UpdateOtherWinAnimationFlagOnGameResult(place + 1);
        KyBattleHeroControl? first = winners.Count > 0 ? winners[0] : null;
        AnimationClip? clip = null;
        if (first != null) yield return LoadResultClip(first, loaded => clip = loaded);
        while (KyBattleTimeScaleManager.IsFreezeTime()) yield return null;

        StandDown();
        m_isResultCutting = true;
        m_isResultCutEnd = false;
        KyBattleController.NotifyGameResult(winners, clip);
        SuppressSleepTimeout? keepsAwake = GetComponent<SuppressSleepTimeout>();
        if (keepsAwake != null) keepsAwake.Unregister();
        LightWinners(first);

        if (KyBattleController.WinnerGroupId != (int)EGroupId.None)
        {
            float length = first != null && first.HeroParam.m_battleResultCutSceneTime > 0
                ? first.HeroParam.m_battleResultCutSceneTime
                : TimeParam.param3;
            for (float shown = 0; shown < length; shown += KyGameTimer.Game.deltaTime) yield return null;
        }
        m_isResultCutEnd = true;
    }

    protected void _onPshGameEnd(int aWinnerGroupId)
    {
        if (m_isReceivedGameEnd) return;
        m_isReceivedGameEnd = true;
        m_syncGame?.isEnded = true;
        KyNetworkController.SetHeaderPlayerState(structure.HeaderPlayerState.GAME_END);
        KyBattleController.NotifyGameEnd(aWinnerGroupId);
        StartGameResult();
    }

    private static bool HasWon(KyBattleHeroControl hero) => GroupOf(hero) == KyBattleController.WinnerGroupId;

    private static bool AreWinnersRankedByScore() => KyBattleManagerSwitcher.IsMultiBattle || KyBattleController.IsReplayOrSpectate();

    private static IEnumerator LoadResultClip(KyBattleHeroControl winner, Action<AnimationClip?> receiver)
    {
        KyBattlePlayer player = winner.BattlePlayer;
        bool hasOwnCamera = AreWinnersRankedByScore() && winner.HeroId == (int)MASTER_HERO_ID.OA00
            && player.m_playerInfoLink?.heroInfo?.costumeNo == OwnCameraCostume;
        string shortName = hasOwnCamera ? OwnCameraShortName : player.m_battleHeroReal.HeroRecordLink.file;
        bool isDelivered = false;
        KyBattleFactory.LoadHeroResultCameraAnimation(shortName, winner.OtherWinAnimation, clip =>
        {
            receiver(clip);
            isDelivered = true;
        });
        while (!isDelivered) yield return null;
    }

    private static IEnumerator StopSyncLandLater()
    {
        yield return RelayWaits.Seconds(LastLandSyncs);
        KyBattleController.StopSyncLand();
    }

    private static void LightWinners(KyBattleHeroControl? first)
    {
        Quaternion? rotation = null;
        float power = 1;
        if (first != null)
        {
            KyBattleHeroParam param = first.HeroParam;
            if (param.m_isWinLightOverride) rotation = first.Transform.Rotation * Maths.Euler(param.m_winLightRot);
            if (param.m_isWinLightPowerOverride) power = param.m_winLightPower;
        }
        if (KyBattleController.WinnerGroupId == (int)EGroupId.Blue)
            KyBattleController.AdaptDirectionalLightRotationWinBlue(rotation, power);
        if (KyBattleController.WinnerGroupId == (int)EGroupId.Red) KyBattleController.AdaptDirectionalLightRotationWinRed(rotation, power);
    }

    private List<KyBattleHeroControl> RankWinners()
    {
        if (AreWinnersRankedByScore())
        {
            return
            [
                .. m_allPlayerList.Where(HasWon)
                    .OrderByDescending(static hero => hero.BattlePlayer.m_battlePlayerScore.BattleScore())
                    .ThenByDescending(static hero => hero.BattlePlayer.m_battlePlayerScore.KillCount)
                    .ThenBy(PlayerIndexOf),
            ];
        }
        bool isCelebrated = KyBattleManagerSwitcher.IsTutorialBattle || (KyBattleController.IsPlayerWon() && IsChallengeSuccess);
        return isCelebrated && m_player != null ? [m_player, .. m_listOtherPlayer.Where(HasWon)] : [];
    }

    private void StandDown()
    {
        foreach (KyBattleHeroControl hero in m_allPlayerList)
        {
            hero.IsHeroActionEnabled = false;
            hero.Hero.ClearBuffDebuff();
        }
        foreach (KyBattleHeroControl hero in m_allPlayerList)
            if (!HasWon(hero)) hero.GameLose();
    }

    /// <summary>
    /// What this client has told as the host, nobody has heard: the others play on under another host, and so does the player. Should they
    /// have ended meanwhile, the relay tells it.
    /// </summary>
    private void TakeBackUnheardEnd()
    {
        if (!IsGameEnded || m_isReceivedGameEnd || IsServerHost) return;
        StopSendGameEnd();
        m_crGameResult?.Stop();
        m_crGameResult = null;
        m_syncGame!.isEnded = false;
        KyNetworkController.SetHeaderPlayerState(structure.HeaderPlayerState.IN_BATTLE);
        WatchForRefusal();
    }

    private void StopSendGameEnd()
    {
        m_crSendGameEnd?.Stop();
        m_crSendGameEnd = null;
    }
}
