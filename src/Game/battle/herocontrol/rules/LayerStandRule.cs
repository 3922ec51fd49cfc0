namespace Vandrix;

/// <summary>The figure that the hero's special calls also comes along when the hero arrives, and when it has won.</summary>
public sealed class LayerStandRule : HeroRule
{
    public override void Arrive()
    {
        KyBattleSkillLayerStand? stand = CreateLayerStand();
        if (stand != null) stand.RespawnEffect();
    }

    public override void StandAsWinner(int rank)
    {
        KyBattleSkillLayerStand? stand = rank == 1 ? CreateLayerStand() : null;
        if (stand != null) stand.Win1Effect();
    }

    private KyBattleSkillLayerStand? CreateLayerStand()
    {
        SceneObject? effect = SkillFx.At(Transform.Position, Transform.Rotation, "fx_la00_special_en", selfManage: true);
        if (effect == null) return null;
        KyBattleUtility.AdaptTeamColor(effect, Hero.GroupColorId);
        return effect.GetComponent<KyBattleSkillLayerStand>();
    }
}
