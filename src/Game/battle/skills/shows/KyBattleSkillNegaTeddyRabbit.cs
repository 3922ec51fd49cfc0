/*
 * Setup puts a colour filter under the hero's body, adds a rabbit for EX00, and restarts the
 * clock. AfterFrameStep then keeps the rabbit at the hero's position while the skill is active.
 * Inactivate ends both effects early.
 */
namespace Vandrix;

/// <summary>The rag rabbit: its holder sees the world in softer colours, and one hero has it sit beside her.</summary>
public sealed class KyBattleSkillNegaTeddyRabbit : Component
{
    public const string TeddyRabbitEffectName = "fx_skill_teddy", ColorFilterEffectName = "fx_skill_teddy_color_filter";

    private KyBattleHeroControl heroControl = null!;
    private SceneObject? teddyFxObj, colorFilterObj;
    private float lifeTime = 20, timer;
    private bool isActive;

    /// <param name="skillParam">seconds</param>
    public void Setup(KyBattleHeroControl heroControl, ref KySkillParamGrowth.Parameter skillParam)
    {
        this.heroControl = heroControl;
        if (heroControl.Is(MASTER_HERO_ID.EX00))
            ShowFx.Replace(ref teddyFxObj, SkillFx.At(heroControl.Transform.Position, Quaternion.Identity, TeddyRabbitEffectName));
        // Hangs from the body and so moves with it, unlike the rabbit, which is placed in the
        // world and has to be moved each frame.
        ShowFx.Replace(ref colorFilterObj, SkillFx.Under(SkillFx.BodyOf(heroControl.Hero), ColorFilterEffectName, selfManage: false));
        KyBattleUtility.AdaptColorFilterOwner(colorFilterObj, heroControl.UserId, heroControl.Hero.GroupId, aDisableInReplay: true);
        timer = 0;
        isActive = true;
        lifeTime = skillParam.param1;
    }

    public void Inactivate()
    {
        // A second call does nothing, as the first has already given up both effects.
        if (!isActive) return;
        InactivateFx(teddyFxObj);
        InactivateFx(colorFilterObj);
        teddyFxObj = colorFilterObj = null;
        timer = 0;
        isActive = false;
    }

    public static void InactivateFx(SceneObject? fxObj) => ShowFx.End(fxObj);

    protected override void AfterFrameStep()
    {
        if (!isActive) return;
        isActive = timer < lifeTime;
        // Only the position is copied, so the rabbit does not turn with the hero.
        if (teddyFxObj != null) teddyFxObj.Transform.Position = heroControl.Transform.Position;
        timer += KyGameTimer.Game.deltaTime;
    }
}
