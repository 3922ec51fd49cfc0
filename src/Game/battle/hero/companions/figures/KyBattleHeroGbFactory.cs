/*
 * When its hero is initialized, places the companion's effect under the hero's body and, if that
 * effect carries a KyBattleHeroGbControl, hands it the hero's control and this component, from
 * which GbTemplate can be read.
 */
namespace Vandrix;

/// <summary>Gives its hero the companion whom he calls for his special.</summary>
public sealed class KyBattleHeroGbFactory : Component, IHeroComponent
{
    [TemplateField(Required = true)] private SceneObject gbTemplate = null!;

    public SceneObject GbTemplate => gbTemplate;

    public void Initialize(int heroId, int heroVariation)
    {
        KyBattleHeroControl owner = GetComponent<KyBattleHeroControl>()!;
        var control = SkillFx.Under(SkillFx.BodyOf(owner.Hero), "fx_bg00_gb", selfManage: false).Part<KyBattleHeroGbControl>();
        if (control != null) control.Setup(owner, this);
    }
}
