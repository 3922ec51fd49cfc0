namespace Vandrix;

/// <summary>Who is warped far away in the middle of its action leaves its hatch behind.</summary>
public sealed class HatchRule : HeroRule
{
    private const float EffectDistance = 15;

    public override void Warp(Vector3 from)
    {
        bool isActing = Hero.IsHeroAction() || Hero.IsHeroActionAfter();
        if (Hero.IsVuvudiruStun() || !isActing || Vector3.Distance(from, Transform.Position) <= EffectDistance) return;
        string effect = $"fx_oa00_HA_start_{Control.CostumeNo:D2}";
        KyBattleFactory.CreateEffect(effect, from, Transform.Rotation, Vector3.One, selfManage: true);
    }
}
