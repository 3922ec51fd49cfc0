namespace Vandrix;

/// <summary>Gives its hero a second model that can be shown in place of her own.</summary>
public sealed class KyBattleHeroSubstituteFactory : Component, IHeroComponent
{
    [TemplateField(Required = true)] private SceneObject subModel = null!;

    public SceneObject SubModel => subModel;

    public void Initialize(int heroId, int heroVariation)
    {
        var holder = new SceneObject("SubstituteModel");
        holder.Transform.SetParent(Transform, keepWorldPlacement: false);
        holder.AddComponent<KyBattleHeroSubstituteControl>().SetUp(GetComponent<KyBattleHeroControl>()!, heroId);
    }
}
