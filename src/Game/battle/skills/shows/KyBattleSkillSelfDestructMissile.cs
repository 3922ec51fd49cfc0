/*
 * Setup hangs the warning on the hero and enters ALERT; after param1 seconds StartMissile enters
 * MISSILE and lets the corks fly from an effect that follows the hero. The warning stays up until
 * StopEffects hides both effects and sets FINISH. That method is the common end, reached by time,
 * by the cork effect's own timer, or by the owner's death, a daze or the end of the battle.
 */
namespace Vandrix;

/// <summary>The shaken cask: first it rattles on the hero's back, then corks fly all round.</summary>
public sealed class KyBattleSkillSelfDestructMissile : Component
{
    public const string EFFECT_OBJECT_NAME_MISSILE1 = "fx_skill_missile01", EFFECT_OBJECT_NAME_MISSILE2 = "fx_skill_missile02";
    public const string EFFECT_OBJECT_NAME_ALERT1 = "fx_skill_missile_alert01", EFFECT_OBJECT_NAME_ALERT2 = "fx_skill_missile_alert02";

    private static readonly string[] s_corks =
        ["pt_missile_red", "pt_missile_blue", "pt_missile_yellow", "pt_missile_pink", "pt_missile_purple"];

    private KyBattleHeroControl owner = null!;
    private SceneObject? alertEffect, missileEffect;
    private float missileStartTime, missileEndTime, timer;
    private State state;

    private enum State { READY, ALERT, MISSILE, FINISH }

    private bool IsOwnCard => owner.Is(MASTER_HERO_ID.MC00);

    /// <param name="skillParam">seconds of warning</param>
    public void Setup(KyBattleHeroControl heroControl, ref KySkillParamGrowth.Parameter skillParam)
    {
        owner = heroControl;
        missileStartTime = skillParam.param1;
        // Clears the effects of an earlier use. It leaves the state at FINISH, so ALERT must be
        // set after it.
        StopEffects();
        alertEffect = SkillFx.Under(owner.Transform, IsOwnCard ? EFFECT_OBJECT_NAME_ALERT2 : EFFECT_OBJECT_NAME_ALERT1, selfManage: false);
        timer = 0;
        state = State.ALERT;
    }

    protected override void FrameStep()
    {
        if (state is not (State.ALERT or State.MISSILE)) return;
        timer += KyGameTimer.Game.deltaTime;
        if (!KyBattleUtility.IsBattleRunning() || owner.IsDead || owner.IsVuvudiruStun()) StopEffects();
        else if (state == State.MISSILE && timer >= missileEndTime) StopEffects();
        else if (state == State.ALERT && timer >= missileStartTime) StartMissile();
    }

    private void StopEffects()
    {
        // The pool may hand the effect to another hero, whose end is not ours.
        if (missileEffect != null && missileEffect.TryGetComponent(out KyDestroyTimer? life)) life.OnEnd = null;
        ShowFx.Hide(ref alertEffect);
        ShowFx.Hide(ref missileEffect);
        state = State.FINISH;
    }

    private void StartMissile()
    {
        state = State.MISSILE;
        string name = IsOwnCard ? EFFECT_OBJECT_NAME_MISSILE2 : EFFECT_OBJECT_NAME_MISSILE1;
        missileEffect = SkillFx.At(owner.Transform.Position, Quaternion.Identity, name);
        if (missileEffect == null) return;
        if (missileEffect.TryGetComponent(out KyDestroyTimer? life))
        {
            life.OnEnd = StopEffects;
            // timer runs on from Setup, so the end includes the warning: 2 seconds of warning and
            // 3 of corks give 5.
            missileEndTime = missileStartTime + life.DestroyTime;
        }
        missileEffect.GetOrAddComponent<KyAttachPosition>().AttachTransform = owner.Transform;
        // The checkers serve nothing but the sound, so none are added without a player for it.
        if (!missileEffect.TryGetComponent(out KyBattleFxPlaySe? sePlayer)) return;
        foreach (Transform? cork in s_corks.Select(missileEffect.Transform.Find))
            if (cork != null)
                cork.SceneObject.GetOrAddComponent<KyBattleSkillSelfDestructMissileCollisionChecker>().OnCollide = _ => sePlayer.PlaySe();
    }
}
