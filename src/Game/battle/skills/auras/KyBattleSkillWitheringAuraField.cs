/*
 * Keeps a set of debuffs alive on the heroes inside by sending the same list at each short beat
 * and again on exit. Initialize fills that list once; Beat and OnObjectExit both go through
 * WorkOn, which filters the target and sends.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>Lowers attack, defence and speed, and once more for the full time when a hero leaves.</summary>
public sealed class KyBattleSkillWitheringAuraField : AuraField
{
    private const float HitInterval = 0.1f;

    private readonly List<float> paramsBufferForRangeOut = [];
    private float hitIntarvalTimer;

    protected override bool SparesTheInvincible => true;

    public static bool IsAffected(KyBattleHeroControl targetObject) => targetObject.Hero.HasBuffDebuffBySkillId(SP_SKILL17);

    public void Initialize(KyBattleHeroControl heroControl, float attackDefenceDownRate, float speedDownRate, float debuffDuration)
    {
        Initialize(heroControl, HitInterval);
        paramsBufferForRangeOut.AddEffect(SKILL_DOWN_ATTACK, debuffDuration, attackDefenceDownRate);
        paramsBufferForRangeOut.AddEffect(SKILL_DOWN_DEFENCE, debuffDuration, attackDefenceDownRate);
        paramsBufferForRangeOut.AddEffect(SKILL_DOWN_SPEED, debuffDuration, speedDownRate);
        // The same id that IsAffected looks up on a target.
        paramsBufferForRangeOut.Add((int)SP_SKILL17);
    }

    /// <summary>By the game's clock, and without catching up.</summary>
    protected override void Beat()
    {
        hitIntarvalTimer += KyGameTimer.Game.deltaTime;
        // The timer must pass the interval, and restarts from zero: frames of 0.04 seconds hit on
        // the third, at 0.12, and the surplus 0.02 is dropped.
        if (hitIntarvalTimer <= HitInterval) return;
        foreach (ObjectWrapper inside in Wrappers) WorkOn(inside);
        hitIntarvalTimer = 0;
    }

    protected override void OnObjectExit(ObjectWrapper targetObjectWrapper)
    {
        // An exit sends nothing once the battle manager or the hero is gone.
        if (KyBattleManagerSwitcher.IsValid && heroControl != null) WorkOn(targetObjectWrapper);
    }

    protected override void WorkOn(ObjectWrapper inside)
    {
        KyBattleHeroControl target = inside.TargetObject;
        if (target != null && target.IsLocalPlayer && !target.IsDead) Send(target, new AttackParam { param = paramsBufferForRangeOut });
    }
}
