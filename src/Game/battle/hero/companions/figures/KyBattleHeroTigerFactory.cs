namespace Vandrix;

/// <summary>Gives its hero the mount that shows in her place while she dashes.</summary>
public sealed class KyBattleHeroTigerFactory : Component, IHeroComponent
{
    [TemplateField(Required = true)] private SceneObject tigerTemplate = null!;

    public SceneObject TigerTemplate => tigerTemplate;

    public void Initialize(int heroId, int heroVariation)
    {
        KyBattleHeroControl owner = GetComponent<KyBattleHeroControl>()!;
        var control = SkillFx.Under(SkillFx.BodyOf(owner.Hero), "fx_bn00_tiger").Part<KyBattleHeroTigerControl>();
        if (control != null) control.Setup(owner);
    }
}
