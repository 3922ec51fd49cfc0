using System.Collections;
using static Vandrix.TEXT_ID_NETWORK;

namespace Vandrix;

// Whose machine sleeps during the game loses the hero once and then waits; who does it too often is sent home.
public sealed partial class KyBattleManager
{
    private const string SuspendedDialog = "BATTLE_NETWORK_ERROR_SUSPEND_RETURN", PenaltyDialog = "BATTLE_SLOWUPDATE_ERROR";
    private const int PenaltySkillId = (int)MASTER_CARD_ID.CS_PENALTY_STUN, FramesToSettle = 3, DeadlyBlows = 10, MostKnockOuts = 30;
    private const float DefaultPenaltyTime = 10, PenaltyTolerance = 0.1f;

    /// <summary>
    /// In seconds after waking: what was sent before the sleep arrives no later, and a silent relay is waited for no longer.
    /// </summary>
    private const float LatestOldNews = 0.5f, LongestWaitForNews = 10;

    /// <summary>Slow frames prolong the penalty to no more than this many times its length: some machines never run smoothly.</summary>
    private const int LongestPenalty = 3;

    private int m_suspendCount, m_shortSuspendCount;

    /// <summary>The last pause or waking, on the clock that goes on during sleep.</summary>
    private double m_suspendTimer;
    private float m_inputPenaltyTimer, m_inputPenaltyLength;
    private bool m_isEnableSuspendPenaltyForCustomBattle;

    public override float InputPenaltyTimer => m_inputPenaltyTimer;
    public override float InputPenaltyLength => m_inputPenaltyLength;

    private static KyMasterDataAllRecord? PenaltyTerms => KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_PENALTY);

    private static bool IsSlowFrame =>
        KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_PENALTY_FPSDOWN) is { param1: > 0 } gap && Time.PictureDelta >= gap.param1;

    private bool CanPunish => IsGameStarted && !IsGameEnded && !IsInTrouble;

    public IEnumerator StateWaitPenaltyEnd(CommonDialog dialog)
    {
        float length = PenaltyTerms?.param5 ?? DefaultPenaltyTime;
        CommonDialogProgressBar bar = dialog.AddProgressBar();
        bar.SetSeperatorText("/");
        bar.SetMaxValue($"{length:#0}");
        bar.SetTargetValue(1, $"{length:#0}");
        bar.SetCurrentValue(1);
        if (m_player != null)
        {
            yield return WaitForSmoothFrames();
            yield return KnockOutOwnHero(m_player);
        }
        yield return CountPenaltyDown(bar, length);
        m_isCheckLongUpdateInterval = false;
        dialog.CloseAsObservable().Subscribe().BindTo(this);
        ResetInputPenalty();
    }

    public void SetInputPenalty(float aTime)
    {
        m_inputPenaltyTimer = m_inputPenaltyLength = aTime;
        KyBattleController.DisableStickInput();
        if (m_player == null) return;
        KyBattleHero hero = m_player.Hero;
        if (!hero.HasBuffDebuffBySkillId(PenaltySkillId)) hero.AddBuffDebuff(NewPenaltyStun(m_player));
        foreach (KyBattleObjectBuffDebuff stun in hero.GetBuffDebuffListBySkillId(PenaltySkillId))
        {
            stun.Duration = aTime;
            stun.LastTime = stun.PreLastTime = 0;
        }
    }

    public void ResetInputPenalty()
    {
        m_inputPenaltyTimer = m_inputPenaltyLength = 0;
        KyBattleController.EnableStickInput();
        if (m_player != null) m_player.Hero.RemoveBuffDebuffBySkillId(PenaltySkillId);
    }

    protected override void PauseStep(bool isPaused)
    {
        base.PauseStep(isPaused);
        if (!KyNetworkController.IsOnline() || IsGameEnded || m_isIncreaseResultStep || !_isEnableSuspendPenalty()) return;
        if (isPaused)
        {
            if (!m_isCheckLoadTimeOut) m_suspendCount++;
            m_suspendTimer = Time.SecondsWithSleep;
        }
        else if (m_suspendCount >= 1) JudgeSuspension();
    }

    private static KyBattleObjectBuffDebuff? NewPenaltyStun(KyBattleHeroControl own)
    {
        var skill = new KySkillParamGrowth();
        KyMasterDataCardSkillRecord? row = KyMasterDataCardSkill.Instance.GetRecordById(PenaltySkillId);
        skill.SetParamAndCalcGrowth(row, 1, 0, KySkillParamGrowth.Type.Skill, PenaltySkillId);
        return KyBattleUtility.CreateBattleObjectBuffDebuffFromSkill(own.Hero.GetBuffDebuffIndex(), skill, 0, own.UserId,
            EBuffDebuffArea.Personal, row?.area_shape ?? 0, null, ESkillSourceType.Other, own);
    }

    private bool _isEnableSuspendPenalty() => m_isEnableSuspendPenaltyForCustomBattle || !KyGameUtility.IsCustomBattle();

    private void JudgeSuspension()
    {
        double now = Time.SecondsWithSleep;
        if (now - m_suspendTimer < (PenaltyTerms?.param1 ?? 0))
        {
            m_suspendCount--;
            m_shortSuspendCount++;
        }
        m_suspendTimer = now;

        int limit = (int)(PenaltyTerms?.param3 ?? 1), shortLimit = (int)(PenaltyTerms?.param2 ?? 0);
        if (m_suspendCount >= limit || (shortLimit > 0 && m_shortSuspendCount >= shortLimit))
        {
            if (m_isExitBattle) return;
            KyNetworkController.LeaveBattle();
            SendHome(SuspendedDialog, TX_ERROR_GAME_SUSPEND_TITLE, TX_ERROR_GAME_SUSPEND_BODY, TX_ERROR_GAME_SUSPEND_RETURN);
        }
        else if (!m_isCheckLongUpdateInterval)
        {
            m_isCheckLongUpdateInterval = true;
            ShowDialog(PenaltyDialog, TX_ERROR_GAME_SUSPEND_PENALTY_TITLE, TX_ERROR_GAME_SUSPEND_PENALTY_BODY)
                .Subscribe(dialog => StartRoutine(StateWaitPenaltyEnd(dialog)))
                .BindTo(this);
        }
    }

    private IEnumerator WaitForSmoothFrames()
    {
        float begin = Time.UnscaledNow;
        for (int unsettled = 0; CanPunish && (IsSlowFrame || unsettled > 0) && Time.UnscaledNow - begin < LongestWaitForNews;)
        {
            unsettled = IsSlowFrame ? FramesToSettle : unsettled - 1;
            yield return null;
        }
    }

    /// <summary>Ends when the hero is back. Until the host has handed it over, it is a copy that no blow here can harm.</summary>
    private IEnumerator KnockOutOwnHero(KyBattleHeroControl own)
    {
        KyBattleHero hero = own.Hero;
        yield return WaitForNewsOfTimeOut(own);
        for (int tries = 0; tries < MostKnockOuts; tries++)
        {
            while (CanPunish && !IsOwnHeroKnockedOut() && !CanBeStruck(own)) yield return null;
            if (!CanPunish) yield break;
            if (IsOwnHeroKnockedOut()) break;

            var blow = new AttackParam { owner = hero, sender = hero, attr = ATK_ATTR.SUSPEND_PENALTY };
            blow.SetAndFixOverflowPower((float)DeadlyBlows * hero.MaxHp);
            KyBattleController.NotifyAttack(own, hero, ref blow, null);
            yield return null;
            yield return null;
        }
        while (hero.Hp < 1 && !IsGameEnded && !m_isGameLost && !m_isExitBattle) yield return null;
    }

    /// <summary>
    /// Whether the host has taken the hero meanwhile shows in what comes first: the news of it, after which the return would undo an
    /// earlier fall, or anything else, which the relay passes on only to those it has not given up.
    /// </summary>
    private IEnumerator WaitForNewsOfTimeOut(KyBattleHeroControl own)
    {
        float wokenAt = Time.UnscaledNow;
        while (CanPunish && own.IsLocalPlayer && !KyNetworkController.IsConnectionLost())
        {
            float awake = Time.UnscaledNow - wokenAt;
            bool isHeard = KyNetworkController.GetHeartbeatTimer() < awake - LatestOldNews;
            if (isHeard) yield break;
            if (awake > LongestWaitForNews)
            {
                ShowTimeOut();
                yield break;
            }
            yield return null;
        }
    }

    /// <summary>A hero that an enemy has felled meanwhile has to come back first.</summary>
    private static bool CanBeStruck(KyBattleHeroControl own) =>
        own.IsLocalPlayer && !KyNetworkController.IsConnectionLost() && own.Hero.Hp > 0 && !own.Hero.IsMutekiNotHide(true);

    private bool IsOwnHeroKnockedOut() => m_player != null && m_player.Hero.Hp < 1
        && m_player.BattlePlayer.GetLastDeathRecord() is { m_deathReason: battle.DEATH_REASON.SUSPEND_PENALTY };

    /// <summary>Only smooth play counts: a slow frame begins it anew, and so does a blow that lands late.</summary>
    private IEnumerator CountPenaltyDown(CommonDialogProgressBar bar, float length)
    {
        float begin = Time.UnscaledNow, start = begin;
        for (int unsettled = 0; CanPunish;)
        {
            if (IsOwnHeroKnockedOut()) start = Time.UnscaledNow;
            bool canProlong = Time.UnscaledNow - begin < length * (LongestPenalty - 1);
            if (canProlong && (IsSlowFrame || unsettled > 0))
            {
                start = Time.UnscaledNow;
                unsettled = IsSlowFrame ? FramesToSettle : unsettled - 1;
            }
            float left = length - (Time.UnscaledNow - start);
            bar.SetTargetValue(left / length, $"{MathF.Max(0, MathF.Ceiling(left)):#0}");
            if (left < 0) yield break;
            if (left > m_inputPenaltyTimer + PenaltyTolerance && m_player != null && m_player.BattlePlayer.IsOwner()) SetInputPenalty(left);
            yield return null;
        }
    }

    private void UpdateInputPenalty()
    {
        if (m_inputPenaltyTimer <= 0) return;
        m_inputPenaltyTimer -= KyGameTimer.System.deltaTime;
        if (m_inputPenaltyTimer <= 0) ResetInputPenalty();
    }
}
