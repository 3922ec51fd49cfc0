using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>A box before a gun that holds the heroes at whom the gun's skill is aimed.</summary>
public abstract class GatlingField<TData> : KyBattleSkillFieldBase<KyBattleHeroPreciseColliderWrapper, TData>
{
    protected KyBattleSkillGatlingGunHolder.KyBattleSkillGatlingGunContext context = null!;

    /// <summary>Takes a hero in at the owner's word. A message and a record may name the same one, who enters once.</summary>
    public void Admit(KyBattleHeroPreciseColliderWrapper hero)
    {
        IsManualMode = true;
        if (!Contain(hero)) TryAdd(hero);
    }

    public void Dismiss(KyBattleHeroPreciseColliderWrapper hero)
    {
        IsManualMode = true;
        TryRemove(hero);
    }

    /// <summary>The newcomers enter first, so that a gun which changes its target does not stop in between.</summary>
    public void AdmitOnly(List<KyBattleHeroPreciseColliderWrapper> heroes)
    {
        IsManualMode = true;
        foreach (KyBattleHeroPreciseColliderWrapper hero in heroes) Admit(hero);
        for (int i = Wrappers.Count - 1; i >= 0; i--)
            if (!heroes.Contains(Wrappers[i].TargetObject)) TryRemove(Wrappers[i].TargetObject);
    }

    protected override bool IsValidTarget(KyBattleHeroPreciseColliderWrapper targetObject)
    {
        if (targetObject.HeroControl == null || targetObject.HeroControl.Hero.Hp < 1 || context.HeroControl == null) return false;

        KyBattleHero target = targetObject.HeroControl.Hero, owner = context.HeroControl.Hero;
        return (MASTER_CARD_ID)context.Record.target switch
        {
            TARGET_ENEMY => target.GroupId != owner.GroupId,
            TARGET_FRIEND => target.GroupId == owner.GroupId,
            TARGET_ME => target == owner,
            TARGET_EXCEPT_SELF => target != owner,
            _ => true,
        };
    }
}
