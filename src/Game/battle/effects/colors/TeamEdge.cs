namespace Vandrix;

/// <summary>The edge of an area in its team's colour. An enemy's has teeth, for those who cannot tell red from blue.</summary>
[Requires(typeof(ParticleRenderer))]
public sealed class TeamEdge : Component
{
    public Material? Friend, Enemy;

    public void Adapt(EGroupId group)
    {
        KyBattleHeroControl? own = KyBattleController.IsValid ? KyBattleController.GetManualPlayer() : null;
        EGroupId viewer = own == null ? EGroupId.Blue : (EGroupId)own.Hero.GroupId;
        GetComponent<ParticleRenderer>()!.SharedMaterial = group == viewer ? Friend : Enemy;
    }
}
