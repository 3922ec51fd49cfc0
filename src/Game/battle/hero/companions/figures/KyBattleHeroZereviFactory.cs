/*
 * Places the figure's effect under the given parent and connects its control with the hero's
 * animator and state behaviours. The hero must already have his animator, as its behaviours are
 * collected here.
 */
namespace Vandrix;

/// <summary>Gives its hero the figure inside which he walks during his special.</summary>
public sealed class KyBattleHeroZereviFactory : Component, IHeroComponent
{
    [TemplateField(Required = true)] public SceneObject m_templateZerevi = null!;
    [TemplateField(Required = true)] public Transform m_parentTransform = null!;

    public void Initialize(int heroId, int heroVariation)
    {
        KyBattleHeroControl owner = GetComponent<KyBattleHeroControl>()!;
        Animator animator = owner.Hero.animator!;
        var control = SkillFx.Under(m_parentTransform, "fx_pj00_zerevi").Part<KyBattleHeroZereviControl>();
        if (control == null) return;

        control.SetUp(owner, animator.GetBehaviours<KyBattleStateMachineBehaviour>(), animator, m_templateZerevi);
        // Set after SetUp, so the hero's control receives a figure that is already connected;
        // without a control in the effect it is left as it was.
        owner.ZereviControl = control;
    }
}
