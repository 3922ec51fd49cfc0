/*
 * Spawns the fx_si00_varide effect at the hero's position, binds its control part to the hero in
 * Initialize, and disposes of that control when this component is destroyed. SetUp runs before the
 * control is published on the owner and before the second body's animation is read from it.
 */
namespace Vandrix;

/// <summary>Gives its hero a second body, which goes when the hero does.</summary>
public sealed class KyBattleHeroVarideFactory : Component, IHeroComponent
{
    [TemplateField(Required = true)] private SceneObject m_TemplateVaride = null!;

    private KyBattleHeroVarideControl? m_control;

    public SceneObject TemplateVaride => m_TemplateVaride;

    public void Initialize(int heroId, int heroVariation)
    {
        KyBattleHeroControl owner = GetComponent<KyBattleHeroControl>()!;
        m_control = SkillFx.At(owner.Hero.Transform.Position, Quaternion.Identity, "fx_si00_varide", selfManage: true)
            .Part<KyBattleHeroVarideControl>();
        // Without the control part nothing is bound, and DestructionStep then has nothing to
        // dispose of.
        if (m_control == null) return;

        m_control.SetUp(owner);
        owner.VarideControl = m_control;
        KyBattleHeroAnimation events = m_control.HeroVaride.HeroAnimation;
        if (events.SceneObject.TryGetComponent(out KyHeroFaceTextureController? face)) events.SetFacialReciver(face);
        m_control.InitializeBeforeSetPlayer(KyBattleFactory.GetEffectTemplate("fx_si00_varide_ui_container"));
    }

    protected override void DestructionStep()
    {
        if (m_control != null) m_control.Dispose();
    }
}
