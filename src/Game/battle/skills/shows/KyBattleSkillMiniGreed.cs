/*
 * StartSkill shows an emblem for the two special heroes at once and, after a delay, lets
 * ShowGreedEffect bring out the dog that matches the owner. The hero tests and the biting time are
 * stored in fields by StartSkill, so it has to run before the two show methods. The dog's bullets
 * do the harm, and its box colliders limit for how long.
 */
namespace Vandrix;

/// <summary>Lets a terrier off the lead, which nips whoever is in its way. Two heroes have dogs of their own.</summary>
public sealed class KyBattleSkillMiniGreed : Component
{
    public const string EFFECT_OBJECT_NAME_EMBLEM_CM = KyBattleSkillPoisonGuyArea.CM00_ICON_EFFECT_NAME;
    public const string EFFECT_OBJECT_NAME_EMBLEM_PG = KyBattleSkillPoisonGuyArea.PG00_ICON_EFFECT_NAME;
    public const string EFFECT_OBJECT_NAME_GREED = "fx_skill_greed_01", EFFECT_OBJECT_NAME_GREED_CM = "fx_skill_greed_02";
    public const string EFFECT_OBJECT_NAME_GREED_PG = "fx_skill_greed_03";

    private KyBattleHeroControl owner = null!;
    private bool isCM, isPG;
    private float disableColliderTime;

    /// <param name="skillParam">seconds until it runs; -; seconds for which it nips</param>
    public void StartSkill(KyBattleHeroControl heroControl, KySkillParamGrowth skillParamGrowth,
        ref KySkillParamGrowth.Parameter skillParam)
    {
        owner = heroControl;
        isCM = owner.Is(MASTER_HERO_ID.AT_CM00);
        isPG = owner.Is(MASTER_HERO_ID.PG00);
        disableColliderTime = skillParam.param3;
        ShowEmblemEffect();
        this.CallAfterTime(skillParam.param1, () => ShowGreedEffect(skillParamGrowth));
    }

    public void ShowEmblemEffect()
    {
        if (isCM || isPG) ShowFx.AtChest(owner, isCM ? EFFECT_OBJECT_NAME_EMBLEM_CM : EFFECT_OBJECT_NAME_EMBLEM_PG);
    }

    public void ShowGreedEffect(KySkillParamGrowth skillParamGrowth)
    {
        SceneObject? dog =
            ShowFx.AtHero(owner, isCM ? EFFECT_OBJECT_NAME_GREED_CM : isPG ? EFFECT_OBJECT_NAME_GREED_PG : EFFECT_OBJECT_NAME_GREED);
        if (dog == null) return;
        // The bullets get their owner and skill values before the colliders are switched on below.
        foreach (KyBattleSkillBullet bite in dog.GetComponentsInChildren<KyBattleSkillBullet>())
            bite.Setup(owner, skillParamGrowth, null, 0, 0);
        ShowFx.EndWithGame(dog);
        // Zero or less means no time limit: the colliders are left as the effect has them.
        if (disableColliderTime <= 0) return;
        Collider[] jaws = dog.GetComponentsInChildren<BoxCollider>();
        YbUtility.SetColliderEnabledArray(true, jaws);
        // Counted from the dog's appearance: with param1 at 0.5 and param3 at 2, biting ends 2.5
        // seconds after the start. The array is captured, so the timer touches this dog only.
        this.CallAfterTime(disableColliderTime, () => YbUtility.SetColliderEnabledArray(false, jaws));
    }
}
