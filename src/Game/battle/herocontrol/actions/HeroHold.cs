using static Vandrix.KyBattleHeroControl;

namespace Vandrix;

/// <summary>Drives the moves that are held and released with the dash button.</summary>
public sealed class HeroHold(KyBattleHeroControl control) : HeroTopic(control)
{
    private static readonly int s_throwItemHash = Animator.StringToHash("ThrowItem");

    private List<KyHeroAction>? m_heroActions;
    private bool m_isHeroActionEnabled, m_isHeroActionEnabledLast;

    public IReadOnlyList<KyHeroAction>? All => m_heroActions;

    /// <summary>The computer lets go of the button to break the action off, not to carry it out.</summary>
    public bool IsHeroActionForceCancelForAI { get; private set; }

    /// <summary>The button is held. A frozen hero holds nothing.</summary>
    public bool IsHeroActionEnabled => m_isHeroActionEnabled && !Control.Freeze.IsFrozen;

    public bool IsHeroActionCharged => m_heroActions?.TrueForAll(static action => action.IsChargeComplete) ?? false;
    public bool InvalidHeroAction => m_heroActions?.Exists(static action => action.InvalidHeroAction) ?? false;
    public float HeroActionLocalTotalElapsedTime => m_heroActions is [var first, ..] ? first.LocalTotalElapsedTime : 0;

    private ReadOnlySpan<KyHeroAction> AllHeroActions => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(m_heroActions);

    public override void Forget(Moment moment)
    {
        if (moment != Moment.State || Hero.IsHeroAction()) return;
        foreach (KyHeroAction action in AllHeroActions) action.ResetTimer();
    }

    public T? Find<T>() where T : KyHeroAction
    {
        foreach (KyHeroAction action in AllHeroActions)
            if (action is T found) return found;
        return null;
    }

    public void SetInvalid(bool isInvalid)
    {
        foreach (KyHeroAction action in AllHeroActions) action.InvalidHeroAction = isInvalid;
    }

    /// <summary>The button is pressed, or let go to carry the action out.</summary>
    public void Press(bool isPressed) => m_isHeroActionEnabled = isPressed;

    /// <summary>The computer lets go of the button, and the action comes to nothing. Without a hold the next one is spared.</summary>
    public void BreakOff()
    {
        IsHeroActionForceCancelForAI = m_isHeroActionEnabledLast;
        m_isHeroActionEnabled = false;
    }

    /// <summary>Sets the button without a press or a release being noticed.</summary>
    public void SetHeroActionEnabled(bool isEnabled) => m_isHeroActionEnabled = m_isHeroActionEnabledLast = isEnabled;

    /// <summary>The actions that the hero had before give back what they have lent it.</summary>
    public void SetHeroAction(List<KyHeroAction> actions)
    {
        foreach (KyHeroAction old in AllHeroActions)
        {
            old.Cancel();
            old.Dispose();
        }
        m_heroActions = actions;
        if (Control.IsManual && Control.HeroReal.HeroActionParamGrowth.SkillParamLink is { } record)
            KyBattleController.ChangeHeroActionText(record.Info());
    }

    /// <summary>For the statistics of the player at this machine, which challenges ask for.</summary>
    public void CountUse()
    {
        if (!Control.IsManual) return;
        KyBattleController.AddHeroActionCount();
        Player.m_battlePlayerScore.AddHeroActionCount(1);
    }

    public bool CanHeroActionAttack() => !Hero.IsSpecialAttaking() && !Hero.IsSpecialTrigger() && !Control.Cards.IsRequested;

    public bool IsForceCancelHeroAction()
    {
        if (KyBattleController.IsGameEnded || InvalidHeroAction) return true;
        if (!Control.IsLocalPlayer) return false;
        return Rule.RefusesAction || Control.IsFrozenByDebuff || Hero.IsBerserkDebuff || Control.IsKnockedAbout
            || Hero.IsMidDamageTrigger() || Hero.IsLargeDamageTrigger() || Hero.IsUpperDamageTrigger();
    }

    public void BeginHeroAction()
    {
        Control.Aim.AbortSkillAll();
        Control.Aim.DropCardTarget();
        Control.Targets.ClearVandrixTarget();
        foreach (KyHeroAction action in AllHeroActions) action.Start();
    }

    public void CancelHeroAction()
    {
        foreach (KyHeroAction action in AllHeroActions) action.Cancel();
        IsHeroActionForceCancelForAI = false;
    }

    /// <summary>The release. A copy takes the place and the time of the hold from its owner.</summary>
    public void EndHeroAction(Vector3 fromPosition, Vector3 toPosition, float remoteElapsedTime)
    {
        if (!IsFinite(fromPosition + toPosition) || !float.IsFinite(remoteElapsedTime)) return;
        float held = 0;
        foreach (KyHeroAction action in AllHeroActions)
        {
            held = action.LocalTotalElapsedTime;
            if (Control.IsLocalPlayer) action.End(held, Position, toPosition);
            else action.End(remoteElapsedTime, fromPosition, toPosition);
        }
        if (Control.IsLocalPlayer) KyNetworkControllerHub.SendActionEndHeroAction(Position, toPosition, held, Control.UserId, 0);
        IsHeroActionForceCancelForAI = false;
    }

    /// <summary>Hands what the owner's action has decided to the copy's action of the same number.</summary>
    public void SendSkillSyncForHeroAction(
        int skillNumber, Vector3 position, Vector3 to, float attackRate, int attribute, int targetId, int targetType)
    {
        if (!IsFinite(position + to) || !float.IsFinite(attackRate)) return;
        foreach (KyHeroAction action in AllHeroActions)
            if (action.ActionTypeNumber == skillNumber) action.SendSkillForSync(position, to, attackRate, attribute, targetId, targetType);
    }

    public void UpdateHeroAction(float dt)
    {
        FollowActionButton();
        if (m_heroActions is not { Count: > 0 }) return;
        bool isJustAfter = Hero.IsPreHeroActionAfter() && !Hero.IsSkillAttacking() && !Hero.IsSpecialAttaking();
        if (Control.IsInOrAfterHeroAction || Hero.IsHeroActionStart() || isJustAfter) ProcessActionSkillTimeline();
        foreach (KyHeroAction action in AllHeroActions) action.Update(dt);

        // Something else has taken the hero out of its hold.
        if (!Hero.IsPreHeroAction() || !Hero.TrigChangeStateTag()) return;
        if (Control.IsLocalPlayer ? IsHeroActionEnabled : KyBattleController.IsReplayOrSpectate() && KyBattleController.IsGameEnded)
            CancelHeroAction();
    }

    public void FixedUpdateHeroAction(float dt)
    {
        foreach (KyHeroAction action in AllHeroActions) action.FixedUpdate(dt);
    }

    private void FollowActionButton()
    {
        bool isForced = IsForceCancelHeroAction();
        if (isForced) m_isHeroActionEnabled = false;
        bool isHeld = IsHeroActionEnabled;
        if (isHeld == m_isHeroActionEnabledLast || (!isForced && Hero.IsName(s_throwItemHash))) return;
        m_isHeroActionEnabledLast = isHeld;
        Hero.HeroAction(isHeld);
        Control.FindHeroAction<KyHeroActionTrunkControl>()?.HeroAction(isHeld);
        if (isHeld) return;
        if (isForced || !CanReleaseHeroAction()) CancelHeroAction();
        else EndHeroAction(Position, Position + Transform.Forward * HeroActionTargetPositionOffestLength, -1);
    }

    private bool CanReleaseHeroAction() =>
        Control.IsLocalPlayer && !Control.Freeze.IsFrozen && CanHeroActionAttack() && KyBattleController.IsGameRunning && Hero.IsHeroAction()
        && !(Control.IsEnableAI && IsHeroActionForceCancelForAI);

    private void ProcessActionSkillTimeline()
    {
        foreach (HeroSkillTrig trigger in Control.Triggers.Skills) SendToHeroActions(trigger);
        foreach (HeroSkillTrig trigger in Control.Triggers.Specials) SendToHeroActions(trigger);
    }

    private void SendToHeroActions(HeroSkillTrig trigger)
    {
        foreach (KyHeroAction action in AllHeroActions) action.SendSkill(trigger.index, trigger.atk_rate, trigger.atk_attr);
    }

    public void ActionHeroAction(float dt)
    {
        if (m_heroActions is not { Count: > 0 } || Control.Freeze.IsFrozen || !Hero.TrigChangeStateTag()) return;
        Control.ResetStateFlag();
        if (IsHeroActionEnabled || (Rule.ActsUnheld && Control.IsLocalPlayer)) BeginHeroAction();
    }

    /// <summary>Being in the table of handlers, it keeps the hero from walking.</summary>
    public static void ActionHeroActionAfter(float dt) { }
}
