/*
 * Makes a second body follow a hero's animator. It follows in two ways: onUpdate copies speed,
 * gait and shared flags in each update, while OnOwnerStateEnter, hooked into the hero's state
 * behaviours by Setup, lets Follow turn an entered state into a trigger or a cross-fade. BindModel
 * waits for the animator and connects the event receivers, and until it is done IsReady is false.
 * Whoever sets OnStateEnterCallback hears of a state after Follow has acted on it.
 */
using System.Collections;

namespace Vandrix;

/// <summary>The body of the figure that a hero walks in. It answers each state of his second form with its own plain one.</summary>
[StepOrder(20)]
public sealed class KyBattleHeroZerevi : KyBattleHeroBase
{
    private const float CardTransition = 0.1f;

    /// <summary>
    /// Copied by value in onUpdate. The damage flags are missing here because Follow sets them just
    /// before their trigger.
    /// </summary>
    private static readonly int[] s_sharedFlags =
    [
        bool_attackHash, bool_stanHash, bool_downHash, bool_deadHash, bool_heroskill_jdHash, bool_moveHash, bool_dashHash,
        bool_touch_wallHash, bool_gamestartHash, bool_airHash, bool_forced_idleHash,
    ];

    public KyAdjustPositionByState? m_adjustPos;

    private KyBattleHero? ownerHero;
    private Routine? initializeCoroutine;
    private KyBattleHeroAnimation? heroAnim;
    private Animator ownerAnimator = null!;

    /// <summary>Told of each state that the hero enters, after the figure has followed.</summary>
    public Action<StateInfo>? OnStateEnterCallback { get; set; }

    public void Setup(KyBattleHero hero, KyBattleStateMachineBehaviour[] behaviours, Animator heroAnimator,
        KvBattleHeroAnimationEventReceiver receiver, KvBattleHeroCustomEventReceiver customReceiver)
    {
        ownerHero = hero;
        ownerAnimator = heroAnimator;
        foreach (KyBattleStateMachineBehaviour behaviour in behaviours) behaviour.SetOnStateEnter(OnOwnerStateEnter);
        initializeCoroutine = StartRoutine(BindModel(receiver, customReceiver));
    }

    /// <summary>
    /// The routine field is also null before Setup, so heroAnim has to be checked as well.
    /// </summary>
    public bool IsReady() => heroAnim != null && initializeCoroutine is null;
    /// <summary>
    /// Read from this figure's own model, not from the hero, so the answer can differ from the
    /// hero's state for a few frames.
    /// </summary>
    public int GetStateHash() => Model.GetShownState().ShortNameHash;
    public int GetStateTagHash() => Model.GetShownState().TagHash;
    public bool IsTag(int hash) => GetStateTagHash() == hash;
    public bool IsName(int hash) => GetStateHash() == hash;
    public bool IsSpecialSkillStart() => IsName(SpecialSkill_StartHash);
    public bool IsSpecialSkillLoop() => IsName(SpecialSkill_LoopHash);
    public bool IsSpecialSkillEnd() => IsName(SpecialSkill_EndHash);

    protected override void onUpdate()
    {
        base.onUpdate();
        if (ownerHero == null || animator == null) return;

        // Comes before the stop check, so the speed still reaches the figure while gait and flags
        // hold their last values.
        animator.Speed = ownerAnimator.Speed;
        if (ownerHero.ShouldStopAnimator()) return;

        SetGait(ownerHero, deltaTime);
        foreach (int flag in s_sharedFlags) animator.SetBool(flag, ownerAnimator.GetBool(flag));
    }

    /// <summary>
    /// Maps a hero state to the trigger that leads the figure to its own counterpart. Null sends
    /// Follow on to its next test.
    /// </summary>
    private static int? TriggerFor(int state) => state switch
    {
        SpecialSkill_StartHash => trg_sp_skillHash,
        SpecialSkill_EndHash => trg_sp_skill_endHash,
        GameWin2ndHash => trg_gamewin2ndHash,
        GameWin3rdHash => trg_gamewin3rdHash,
        Respawn_ArHash => trg_respawnHash,
        Capture_Start_ArHash => trg_captureHash,
        Capture_Fail_ArHash => trg_capture_failHash,
        Capture_Success_ArHash => trg_capture_successHash,
        Taunt_ArHash => trg_tauntHash,
        LargeDamage_ArHash => trg_large_damageHash,
        MidDamage_ArHash => trg_mid_damageHash,
        UpperDamage_ArHash => trg_upper_damageHash,
        Dash_Attack_ArHash => trg_dash_attackHash,
        Dash_Damage_ArHash => trg_dash_damageHash,
        Jump_ArHash => trg_jumpHash,
        _ => null,
    };

    /// <summary>
    /// Gives the figure's own start state for a card. Follow uses it just to see whether the figure
    /// is already there; the start itself is triggered.
    /// </summary>
    private static int? CardStartFor(int state) => state switch
    {
        Skill_Start01_ArHash => Skill_Start01Hash,
        Skill_Start02_ArHash => Skill_Start02Hash,
        Skill_Start01_Air_ArHash => Skill_Start01_AirHash,
        _ => null,
    };

    /// <summary>
    /// Gives the figure's own state for a card's action, which Follow fades to directly, without a
    /// trigger.
    /// </summary>
    private static int? CardFor(int state) => state switch
    {
        Skill_FrontAttack00_ArHash => Skill_FrontAttack00Hash,
        Skill_FrontAttack01_ArHash => Skill_FrontAttack01Hash,
        Skill_AreaAttack_ArHash => Skill_AreaAttackHash,
        Skill_LongAttack_ArHash => Skill_LongAttackHash,
        Skill_Support_ArHash => Skill_SupportHash,
        Skill_Guard_ArHash => Skill_GuardHash,
        Skill_Set_ArHash => Skill_SetHash,
        _ => null,
    };

    private IEnumerator BindModel(KvBattleHeroAnimationEventReceiver receiver, KvBattleHeroCustomEventReceiver customReceiver)
    {
        // Yields at least once even if the animator is already there. Otherwise the routine could
        // end inside StartRoutine, and Setup would then store it over the null set below, leaving
        // IsReady false for good.
        do yield return null;
        while (animator == null);

        heroAnim = animator.SceneObject.GetOrAddComponent<KyBattleHeroAnimation>();
        heroAnim.SetParentBehaviour(this);
        heroAnim.SetEventReciver(receiver);
        heroAnim.SetCustomReceiver(customReceiver);
        heroAnim.SetFootstepParam(heroAnim.Transform);
        initializeCoroutine = null;
    }

    private void OnOwnerStateEnter(StateInfo state)
    {
        if (animator == null || ownerHero == null) return;

        if (m_adjustPos != null) m_adjustPos.SetState(state.ShortNameHash);
        Follow(state, ownerHero);
        OnStateEnterCallback?.Invoke(state);
    }

    private void Follow(StateInfo state, KyBattleHero hero)
    {
        int hash = state.ShortNameHash;
        // The tests run from triggers to damage to card starts to card actions, and the first
        // match wins. A state that matches none, such as plain walking, is left to the flags and
        // gait of onUpdate.
        if (TriggerFor(hash) is { } trigger) Model.SetTrigger(trigger);
        else if (hash is Damege00Hash or DamageUpHash or DamageDownHash)
        {
            // The direction flags must be in place before the trigger, since they describe the
            // blow that it plays.
            bool_damage_up = hero.bool_damage_up;
            bool_damage_down = hero.bool_damage_down;
            trg_damage();
        }
        else if (CardStartFor(hash) is { } start && !IsName(start))
        {
            // Type and event type go first, so that the trigger finds the hero's current card and
            // not the previous one.
            param_skill_type = hero.param_skill_type;
            param_skill_event_type = hero.param_skill_event_type;
            trg_skill();
        }
        else if (CardFor(hash) is { } card) Model.CrossFade(card, CardTransition, 0, state.NormalizedTime, state.NormalizedTime);
    }
}
