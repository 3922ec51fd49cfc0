/*
 * Setup draws a straw, takes the controls from a manual player and starts a chain of states that
 * FrameStep moves on by one running timer. First the straw is shown, then Execute hands on the
 * attack of the drawn row and branches into the leap, the knock-out, the shock or the way home.
 * EndSkill is the common way out: it gives the controls back, clears what is shown and sets
 * FINISH. The draw comes from the hero's synced random value, so copies on other clients follow
 * the same path without being told the result.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>The hero stands and draws one of four straws: a leap, a knock-out, a shock or the way home. All clients draw alike.</summary>
public sealed class KyBattleSkillRandomTactics : Component
{
    public const string EFFECT_OBJECT_NAME_SPARK = "fx_skill_choice_spark", EFFECT_OBJECT_NAME_FACE = "fx_skill_choice_face";
    public const string EFFECT_OBJECT_NAME_JUMP = "fx_skill_choice_jump", EFFECT_OBJECT_NAME_COFFIN = "fx_death_choice";

    private const KyBattleGuiFooter.SLIDE_OUT_TYPE Reason = KyBattleGuiFooter.SLIDE_OUT_TYPE.SLIDE_OUT_TYPE_RANDOM_TACTICS;
    private const float UsualJumpDelay = 1.8f, ReturnSeconds = 0.1f;

    /// <summary>
    /// The drawn index picks effect and skill together, so the order must be the same on all
    /// clients. With a synced value of 0.6 the index is (int)(0.6 * 4) = 2, the yellow straw and
    /// the shock.
    /// </summary>
    private static readonly (string Effect, MASTER_CARD_ID Skill)[] s_straws =
    [
        ("fx_skill_choice_red", CS_CHOICE_JUMP), ("fx_skill_choice_green", CS_CHOICE_DIE),
        ("fx_skill_choice_yellow", CS_CHOICE_SPARK), ("fx_skill_choice_blue", CS_CHOICE_RETURN),
    ];

    private KyBattleHeroControl owner = null!;
    private SceneObject? sparkEffect;
    private State state;
    private int selectedIndex = -1, cardId;
    /// <summary>
    /// The limits are all measured from the draw, since timer is not reset between states. With
    /// param1 = 1 and param3 = 2 the straw shows after 1 second and counts after 3; later limits
    /// are added to that 3.
    /// </summary>
    private float timer, showSelectedWaitTime, executeSkillWaitTime, showJumpEffectWaitTime, returnEffectWaitTime;
    private bool isUserInputDisabled, reserveDeath;
    private Vector3 reserveDeathOwnerPosition;

    private enum State { READY, WAIT_SHOW_SELECTED, WAIT_EXEC_TACTICS, WAIT_SHOW_JUMP_EFFECT, WAIT_HIDE_EFFECT, WAIT_RETURN_EFFECT, FINISH }

    public bool IsForceMotionChanging { get; private set; }

    /// <param name="skillParam">seconds until the straw is shown; -; seconds from then until it counts</param>
    public void Setup(KyBattleHeroControl heroControl, ref KySkillParamGrowth.Parameter skillParam, ref AttackParam attackParam)
    {
        owner = heroControl;
        showSelectedWaitTime = skillParam.param1;
        executeSkillWaitTime = skillParam.param1 + skillParam.param3;
        cardId = attackParam.card_id;
        StartSkill();
    }

    protected override void FrameStep()
    {
        if (state is State.READY or State.FINISH) return;
        // EndSkill does not leave the step, but no case below matches FINISH. A death counts here
        // just for a copy that waits for the drawn knock-out; for the others Execute looks at it.
        if (!KyBattleUtility.IsBattleRunning() || owner.IsVuvudiruStun() || HasFallenOtherwise()) EndSkill();
        // The last place where the copy was seen alive is kept for KnockOut, because the news of
        // the death may come before the coffin is due.
        if (reserveDeath && !owner.IsDead) reserveDeathOwnerPosition = owner.Transform.Position;
        // The timer stands still while the hero is frozen or respawning, so the waits grow by that
        // time. The checks above still run.
        if (owner.Hero.IsFreezeDebuff(false) || owner.Hero.IsRespawning()) return;
        timer += KyGameTimer.Game.deltaTime;
        switch (state)
        {
            case State.WAIT_SHOW_SELECTED:
                // Repeated at each step of this wait, so that a skill begun after the draw is
                // cancelled as well.
                owner.CancelSkill();
                if (timer > showSelectedWaitTime) ShowSelected();
                break;
            case State.WAIT_EXEC_TACTICS when timer > executeSkillWaitTime:
                Execute();
                break;
            case State.WAIT_SHOW_JUMP_EFFECT when timer > showJumpEffectWaitTime:
                SkillFx.At(owner.Transform.Position, Quaternion.Identity, EFFECT_OBJECT_NAME_JUMP);
                EndSkill();
                break;
            case State.WAIT_RETURN_EFFECT when timer > returnEffectWaitTime:
                EndSkill();
                break;
        }
    }

    /// <summary>The news of the drawn knock-out may reach a copy before its own time has come; then the show goes on.</summary>
    private bool HasFallenOtherwise() =>
        reserveDeath && owner.IsDead && !(state == State.WAIT_EXEC_TACTICS && owner.KillerObj == owner.Hero);

    private void StartSkill()
    {
        // Clears what an earlier run may have left: locked controls, a visible spark and the old
        // timer, which is not set to zero anywhere else before the new wait.
        EndSkill();
        selectedIndex = ShowFx.Draw(owner, s_straws.Length);
        SetUserInput(false);
        owner.CancelHeroAction();
        owner.CancelSkill();
        // A client where the hero is not the local player does not send the blow itself. It has to
        // expect a death that arrives from elsewhere, perhaps too early.
        reserveDeath = !owner.IsLocalPlayer && s_straws[selectedIndex].Skill == CS_CHOICE_DIE;
        if (owner.Is(MASTER_HERO_ID.KY00)) SkillFx.At(owner.Transform.Position, Quaternion.Identity, EFFECT_OBJECT_NAME_FACE);
        state = State.WAIT_SHOW_SELECTED;
    }

    /// <summary>
    /// May be called again when the show is already over: SetUserInput then finds nothing to give
    /// back, and Hide accepts null.
    /// </summary>
    private void EndSkill()
    {
        SetUserInput(true);
        selectedIndex = -1;
        timer = 0;
        state = State.FINISH;
        ShowFx.Hide(ref sparkEffect);
        IsForceMotionChanging = false;
    }

    private void SetUserInput(bool isEnabled)
    {
        // Goes on just for a real change: locking needs the flag clear, unlocking needs it set.
        // This keeps the footer and the stick from being switched twice, for instance when Shock
        // has unlocked them and EndSkill follows.
        if (isUserInputDisabled != isEnabled || !KyBattleController.IsManualPlayer(owner)) return;
        isUserInputDisabled = !isEnabled;
        if (isEnabled)
        {
            KyBattleGuiFooter.SlideIn(Reason);
            KyBattleController.EnableStickInputArea();
            return;
        }
        KyBattleGuiFooter.SlideOut(true, Reason);
        KyBattleDeckHeroManager.CancelSpecialSkill();
        KyBattleController.DisableStickInputArea();
    }

    private void ShowSelected()
    {
        string name = s_straws[selectedIndex].Effect;
        Vector3 none = Vector3.Zero, size = Vector3.One;
        owner.SendEffect(SkillFx.BodyOf(owner.Hero), name, ref none, ref none, ref size, 1, true, HeroAttachType.Position, 0, 0, "");
        // The word belongs to the camera of the player who steers this hero, so other clients see
        // the straw alone. The red straw's word is "fx_skill_choice_red_word".
        if (KyBattleController.IsManualPlayer(owner))
            owner.RegisterHeroRelatedEffect(SkillFx.Under(KyBattleController.GetBattleAnimationCameraTransform(), name + "_word", false));
        state = State.WAIT_EXEC_TACTICS;
    }

    private void Execute()
    {
        // Who has fallen meanwhile lies there, and neither leaps nor goes home.
        bool hasFallen = owner.IsDead && !reserveDeath;
        // A copy with reserveDeath set may already lie dead by the drawn knock-out and must still
        // get its coffin, so it does not count as fallen. A missing row ends the show too, which
        // unlocks the controls.
        if (hasFallen || KyMasterDataCardSkill.Instance.GetRecordById((int)s_straws[selectedIndex].Skill) is not { } record)
        {
            EndSkill();
            return;
        }
        KySkillParamGrowth growth = ShowFx.GrowthOf(owner, record);
        AttackParam attack = KyBattleUtility.CreateAttackParamFromSkillParam(owner, growth, 0, null, 1);
        KyBattleController.NotifySkillAttack(owner, ref attack, growth, null, owner.Hero);
        switch ((MASTER_CARD_ID)record.id)
        {
            case CS_CHOICE_JUMP:
                int slot = record.GetSkillIndex(SKILL_DELAYED_JUMP);
                // A slot below 1 means that the row brings no delay of its own. If the straw
                // counts after 3 seconds, the effect then comes at 3 + 1.8 = 4.8 seconds.
                showJumpEffectWaitTime = executeSkillWaitTime + (slot < 1 ? UsualJumpDelay : record.GetParameter(slot).param1);
                state = State.WAIT_SHOW_JUMP_EFFECT;
                break;
            case CS_CHOICE_DIE: KnockOut(); break;
            case CS_CHOICE_SPARK: Shock(); break;
            default: ReturnHome(record); break;
        }
    }

    private void KnockOut()
    {
        // The ray starts at the hero's height above the place, so the coffin stands on the ground
        // even if the hero was in the air.
        Vector3 place = ShowFx.GroundAt(reserveDeath ? reserveDeathOwnerPosition : owner.Transform.Position, owner.Hero.Height);
        if (owner.IsLocalPlayer)
        {
            // Owner and sender are both the hero, which matches the killer that HasFallenOtherwise
            // looks for on the copies. The card id is that of the played card, not of the drawn
            // row.
            var blow =
                new AttackParam { owner = owner.Hero, sender = owner.Hero, attr = ATK_ATTR.SKILL | ATK_ATTR.SUICIDE, card_id = cardId };
            blow.attr2 = ATK_ATTR_2.IGNORE_MUTEKI;
            // Asks for the full MaxHp, whatever health is left.
            blow.SetAndClampPower(owner.Hero.MaxHp);
            KyBattleController.NotifyAttack(owner, owner.Hero, ref blow, null);
        }
        EndSkill();
        SceneObject? effect = SkillFx.At(place, Quaternion.Identity, EFFECT_OBJECT_NAME_COFFIN);
        Transform? cot = effect != null ? effect.Transform.FindDeepChild("pt_skill_coffin") : null;
        if (cot == null) return;
        cot.SceneObject.Layer = LayerId.KillerObj;
        // The layer is lent to the coffin for the life of the effect and given back at its end, as
        // a pooled effect may be used again.
        if (effect!.TryGetComponent(out KyDestroyTimer? life)) life.OnEnd = () => cot.SceneObject.Layer = LayerId.Default;
    }

    private void Shock()
    {
        // FrameStep has no time limit for this state. The spark's own timer ends it through
        // EndSkill, while the checks at the top of FrameStep can end it sooner.
        state = State.WAIT_HIDE_EFFECT;
        SetUserInput(true);
        sparkEffect = KyBattleFactory.CreateEffect(
            EFFECT_OBJECT_NAME_SPARK, owner.Transform.Position, Quaternion.Identity, Vector3.One, 1, SkillFx.BodyOf(owner.Hero));
        if (sparkEffect != null && sparkEffect.TryGetComponent(out KyDestroyTimer? life)) life.OnEnd = EndSkill;
    }

    private void ReturnHome(KyMasterDataCardSkillRecord record)
    {
        Transform? home = KyBattleController.GetRespawnPoint(owner.Hero.GroupId, owner.RespawnPointId);
        if (home != null) owner.Warp(home.Position, home.Rotation, false);
        KyBattleController.CancelVandrixTarget(owner);
        if (KyBattleController.IsPlayerCameraOwner(owner))
            KyBattleController.Instance.m_CameraManager!.EnablePositionInterpolation(KyBattleParam.Instance.CAMERA_HERO_TELEPORT_INTER, false);
        owner.Hero.ForceSkill(record.skill_state, ReturnSeconds);
        IsForceMotionChanging = true;
        // Counted from the planned moment, not from now: with 3 seconds the end is at 3.1. As
        // timer is already past 3, a long frame can end the state at the very next step.
        returnEffectWaitTime = executeSkillWaitTime + ReturnSeconds;
        state = State.WAIT_RETURN_EFFECT;
    }
}
