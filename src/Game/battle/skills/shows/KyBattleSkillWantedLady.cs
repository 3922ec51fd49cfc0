/*
 * Setup starts the notices at the hero's place and ends the copy from an earlier use.
 * AfterFrameStep counts the time; when it is up, just isActive drops, the effect is left alone and
 * a later Inactivate does nothing. If the game stops before that, Inactivate stops the particles
 * and ends the effect.
 */
namespace Vandrix;

/// <summary>Notices about a lost cat flutter down where the card was played; one hero brings far more of them.</summary>
public sealed class KyBattleSkillWantedLady : Component
{
    public const string EFFECT_OBJECT_NAME = "fx_skill_wanted_", LIMITED_CHILD_HIERARCHY = "pt_skill_wanted_01";
    public const string NOT_TM00_EFFECT_OBJECT_NAME = EFFECT_OBJECT_NAME + "01", TM00_EFFECT_OBJECT_NAME = EFFECT_OBJECT_NAME + "02";
    public const int LIMITED_VALUE = 20, UNLIMITED_VALUE = 400;

    private SceneObject? wantedLadyFxObj;
    private float lifeTime = 20, timer;
    private bool isActive;

    /// <param name="skillParam">seconds</param>
    public void Setup(KyBattleHeroControl heroControl, ref KySkillParamGrowth.Parameter skillParam)
    {
        bool isOwnCard = heroControl.Is(MASTER_HERO_ID.TM00);
        string name = isOwnCard ? TM00_EFFECT_OBJECT_NAME : NOT_TM00_EFFECT_OBJECT_NAME;
        ShowFx.Replace(ref wantedLadyFxObj, SkillFx.At(heroControl.Transform.Position, Quaternion.Identity, name));
        timer = 0;
        isActive = true;
        lifeTime = skillParam.param1;
        if (wantedLadyFxObj == null) return;
        // Set before the particles are started below. From quality level 3 on up to 400 notices
        // may be in the air, below that 20.
        if (isOwnCard) ShowFx.LimitParticles(wantedLadyFxObj, LIMITED_CHILD_HIERARCHY, LIMITED_VALUE, UNLIMITED_VALUE);
        foreach (ParticleSystem particles in wantedLadyFxObj.GetComponentsInChildren<ParticleSystem>(includeInactive: true))
        {
            // A pooled copy may still hold notices from its last use.
            particles.Clear(false);
            particles.Play(false);
        }
    }

    public void Inactivate()
    {
        if (!isActive) return;
        InactivateFx(wantedLadyFxObj);
        wantedLadyFxObj = null;
        timer = 0;
        isActive = false;
    }

    /// <summary>
    /// Keeps no state, so it works for any effect handed in, and null is accepted.
    /// </summary>
    public static void InactivateFx(SceneObject? fxObj)
    {
        if (fxObj == null) return;
        foreach (ParticleSystem particles in fxObj.GetComponentsInChildren<ParticleSystem>()) particles.Stop(false);
        ShowFx.End(fxObj);
    }

    protected override void AfterFrameStep()
    {
        if (!isActive) return;
        if (!KyBattleController.IsGameRunning) Inactivate();
        else isActive = timer < lifeTime;
        timer += KyGameTimer.Game.deltaTime;
    }
}
