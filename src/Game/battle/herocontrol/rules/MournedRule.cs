namespace Vandrix;

/// <summary>Wherever she falls, there is one who takes it to heart: his passive skill awaits its moment from now on.</summary>
public sealed class MournedRule : HeroRule
{
    public override void Die()
    {
        foreach (KyBattleHeroControl hero in KyBattleController.GetAllPlayer())
            if (hero.Rule is GlowingRule && hero.IsLocalPlayer) hero.Passive.Await();
    }
}
