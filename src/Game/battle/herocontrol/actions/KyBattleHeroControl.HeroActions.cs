/*
 * Runs the hero's list of actions through press, hold and release. UpdateHeroAction lets
 * FollowActionButton compare the button with its last noticed state; a press is passed to the
 * body, and entering the state makes ActionHeroAction start the actions, while a release ends or
 * cancels them. During the hold, skill events are passed to the actions before these are updated.
 * Freezing hides the button and so leads to a cancel. The owner sends the end of the hold, and a
 * copy gets its place and time through EndHeroAction.
 */
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// Drives the moves that are held and released with the dash button.
public partial class KyBattleHeroControl
{
    private static readonly int s_throwItemHash = Animator.StringToHash("ThrowItem");

    /// <summary>The button is held. A frozen hero holds nothing.</summary>
    public bool IsHeroActionEnabled
    {
        // The raw flag survives the freeze, so the thaw can look like a new press to
        // FollowActionButton.
        get => m_isHeroActionEnabled && !m_isFreezeing;
        set => m_isHeroActionEnabled = value;
    }

    /// <summary>
    /// An empty list counts as charged, as TrueForAll holds for it; a missing list does not.
    /// </summary>
    public bool IsHeroActionCharged => m_heroActions?.TrueForAll(static action => action.IsChargeComplete) ?? false;
    public bool InvalidHeroAction => m_heroActions?.Exists(static action => action.InvalidHeroAction) ?? false;
    public float HeroActionLocalTotalElapsedTime => m_heroActions is [var first, ..] ? first.LocalTotalElapsedTime : 0;

    /// <summary>
    /// A missing list gives an empty span, so the loops need no null test. The list must not grow
    /// or shrink while such a span is in use.
    /// </summary>
    private ReadOnlySpan<KyHeroAction> AllHeroActions => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(m_heroActions);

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
        if (IsManual && ActionSkill.SkillParamLink is { } record) KyBattleController.ChangeHeroActionText(record.Info());
    }

    public bool CanHeroActionAttack() => !m_hero.IsSpecialAttaking() && !m_hero.IsSpecialTrigger() && m_requestCardSlot < 0;

    public bool IsForceCancelHeroAction()
    {
        // These two reasons hold for owner and copy alike; what follows is judged by the owner
        // alone.
        if (KyBattleController.IsGameEnded || InvalidHeroAction) return true;
        if (!IsLocalPlayer) return false;
        return m_ar00ForceHADisable || IsFrozenByDebuff || m_hero.IsBerserkDebuff || IsKnockedAbout
            || m_hero.IsMidDamageTrigger() || m_hero.IsLargeDamageTrigger() || m_hero.IsUpperDamageTrigger();
    }

    public void BeginHeroAction()
    {
        Aim.AbortSkillAll();
        Aim.DropCardTarget();
        Targets.ClearVandrixTarget();
        foreach (KyHeroAction action in AllHeroActions) action.Start();
    }

    public void CancelHeroAction()
    {
        foreach (KyHeroAction action in AllHeroActions) action.Cancel();
        IsHeroActionForceCancelForAI = false;
    }

    /// <summary>The release. A copy takes the place and the time of the hold from its owner.</summary>
    public virtual void EndHeroAction(Vector3 fromPosition, Vector3 toPosition, float remoteElapsedTime)
    {
        if (!IsFinite(fromPosition + toPosition) || !float.IsFinite(remoteElapsedTime)) return;
        float held = 0;
        foreach (KyHeroAction action in AllHeroActions)
        {
            // Read before End and sent by the owner afterwards: with several actions it is the
            // time of the last one, with none it is 0.
            held = action.LocalTotalElapsedTime;
            if (IsLocalPlayer) action.End(held, Position, toPosition);
            else action.End(remoteElapsedTime, fromPosition, toPosition);
        }
        if (IsLocalPlayer) KyNetworkControllerHub.SendActionEndHeroAction(Position, toPosition, held, UserId, 0);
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

    protected void UpdateHeroAction(float dt)
    {
        // Followed even for a hero without actions, since the body is told of the press as well.
        FollowActionButton();
        if (m_heroActions is not { Count: > 0 }) return;
        bool isJustAfter = m_hero.IsPreHeroActionAfter() && !m_hero.IsSkillAttacking() && !m_hero.IsSpecialAttaking();
        if (IsInOrAfterHeroAction || m_hero.IsHeroActionStart() || isJustAfter) ProcessActionSkillTimeline();
        foreach (KyHeroAction action in AllHeroActions) action.Update(dt);

        // Something else has taken the hero out of its hold.
        if (!m_hero.IsPreHeroAction() || !m_hero.TrigChangeStateTag()) return;
        // For the owner, a button still held shows that the hold was broken off, not released.
        // Elsewhere the cancel is kept to replays and spectating after the game's end.
        if (IsLocalPlayer ? IsHeroActionEnabled : KyBattleController.IsReplayOrSpectate() && KyBattleController.IsGameEnded)
            CancelHeroAction();
    }

    protected void FixedUpdateHeroAction(float dt)
    {
        foreach (KyHeroAction action in AllHeroActions) action.FixedUpdate(dt);
    }

    private void FollowActionButton()
    {
        bool isForced = IsForceCancelHeroAction();
        if (isForced) m_isHeroActionEnabled = false;
        bool isHeld = IsHeroActionEnabled;
        // While an item is thrown the last state is left as it was, so the change is noticed when
        // the throw is over. A forced cancel does not wait.
        if (isHeld == m_isHeroActionEnabledLast || (!isForced && m_hero.IsName(s_throwItemHash))) return;
        m_isHeroActionEnabledLast = isHeld;
        m_hero.HeroAction(isHeld);
        FindHeroAction<KyHeroActionTrunkControl>()?.HeroAction(isHeld);
        if (isHeld) return;
        // The -1 passed as time has no effect, because the owner's End takes the held time. A copy
        // fails CanReleaseHeroAction and cancels instead.
        if (isForced || !CanReleaseHeroAction()) CancelHeroAction();
        else EndHeroAction(Position, Position + Transform.Forward * HeroActionTargetPositionOffestLength, -1);
    }

    private bool CanReleaseHeroAction() =>
        IsLocalPlayer && !m_isFreezeing && CanHeroActionAttack() && KyBattleController.IsGameRunning && m_hero.IsHeroAction()
        && !(IsEnableAI && IsHeroActionForceCancelForAI);

    private void ProcessActionSkillTimeline()
    {
        foreach (HeroSkillTrig trigger in m_trigSkills) SendToHeroActions(trigger);
        foreach (HeroSkillTrig trigger in m_trigSpecialSkills) SendToHeroActions(trigger);
    }

    private void SendToHeroActions(HeroSkillTrig trigger)
    {
        foreach (KyHeroAction action in AllHeroActions) action.SendSkill(trigger.index, trigger.atk_rate, trigger.atk_attr);
    }

    private void ActionHeroAction(float dt)
    {
        if (m_heroActions is not { Count: > 0 } || m_isFreezeing || !m_hero.TrigChangeStateTag()) return;
        ResetStateFlag();
        // The button may be up again by the time the state is reached, and then nothing starts,
        // save for the owner of a TK_JT00.
        if (IsHeroActionEnabled || (Is(TK_JT00) && IsLocalPlayer)) BeginHeroAction();
    }

    /// <summary>Being in the table of handlers, it keeps the hero from walking.</summary>
    private static void ActionHeroActionAfter(float dt) { }
}
