/*
 * Setup starts one timer for two things with separate flags: the petals that follow the owner, and
 * the flowers that ShowRoseEffect lays down for SL00. Death or a daze ends the petals alone, while
 * the flowers go on until the time is up. StopSkill ends both, and FrameStep calls it at the end
 * of the time or of the battle. FrameStep also compares the owner's place with that of the last
 * step to notice leaps.
 */
namespace Vandrix;

/// <summary>Petals leak from a basket behind the hero; one hero also leaves flowers for those it knocks out.</summary>
public sealed class KyBattleSkillRoseRoad : Component
{
    public const string EFFECT_OBJECT_NAME_ROSE = "fx_skill_rose", EFFECT_OBJECT_NAME_PETAL = "fx_skill_rose_petal";
    /// <summary>
    /// Squared, to spare the root: a move of more than 30 units in one step counts as a leap.
    /// </summary>
    public const float WARP_THRESHOLD_SQR = 900;

    private KyBattleHeroControl owner = null!;
    private bool isPetalEffectEnable, isRoseEffectEnable;
    private float skillTime, skillTimer;
    private Vector3 prePosition;
    private ParticleSystem[] particleSystems = [];

    /// <param name="skillParam">seconds</param>
    public void Setup(KyBattleHeroControl owner, ref KySkillParamGrowth.Parameter skillParam)
    {
        this.owner = owner;
        skillTime = skillParam.param1;
        skillTimer = 0;
        // Must come before the list is filled anew, or the emitters of an earlier use could no
        // longer be reached and stopped.
        StopPetals();
        isPetalEffectEnable = true;
        isRoseEffectEnable = owner.Is(MASTER_HERO_ID.SL00);
        prePosition = owner.Transform.Position;
        SceneObject? petals = ShowFx.AtHero(owner, EFFECT_OBJECT_NAME_PETAL);
        // The flags and the timer are already set, so flowers still work when there is no petal
        // effect.
        if (petals == null) return;
        var attachment = petals.GetOrAddComponent<KyAttachPosition2>();
        attachment.AttachTransform = owner.Transform;
        attachment.FollowParam.isFloorTracking = true;
        particleSystems = petals.GetComponentsInChildren<ParticleSystem>();
    }

    public void ShowRoseEffect(KyBattleHeroControl deadPlayer)
    {
        if (isRoseEffectEnable && deadPlayer != owner) ShowFx.AtFallen(deadPlayer, owner, EFFECT_OBJECT_NAME_ROSE);
    }

    /// <summary>No petals are strewn along a leap.</summary>
    public void PauseForWarp()
    {
        if (!isPetalEffectEnable) return;
        ForPetals(static particles => particles.Pause());
        // The list is read when the call runs, not now. If StopPetals has emptied it in between,
        // nothing is started again.
        this.CallAfterOneFrame(() => ForPetals(static particles => particles.Play()));
    }

    public void DisableRoseEffect() => isRoseEffectEnable = false;

    public void StopSkill()
    {
        StopPetals();
        DisableRoseEffect();
    }

    protected override void FrameStep()
    {
        if (!isPetalEffectEnable && !isRoseEffectEnable) return;
        skillTimer += KyGameTimer.Game.deltaTime;
        if (!KyBattleUtility.IsBattleRunning() || skillTime <= skillTimer) StopSkill();
        else if (isPetalEffectEnable && (owner.IsDead || owner.IsVuvudiruStun())) StopPetals();
        else if (Vector3.DistanceSquared(owner.Transform.Position, prePosition) > WARP_THRESHOLD_SQR) PauseForWarp();
        prePosition = owner.Transform.Position;
    }

    private void StopPetals()
    {
        ForPetals(static particles => particles.Stop());
        particleSystems = [];
        isPetalEffectEnable = false;
    }

    private void ForPetals(Action<ParticleSystem> command)
    {
        // An emitter may have gone with its effect while it was still in the list.
        foreach (ParticleSystem particles in particleSystems)
            if (particles != null) command(particles);
    }
}
