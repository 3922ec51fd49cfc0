/*
 * Ties a ground shadow to the second body, supplying that body to the base class and deciding in
 * each late frame whether the shadow is seen.
 */
namespace Vandrix;

/// <summary>The shadow of a hero's second body.</summary>
public sealed class KyBattleHeroShadowVaride : GroundShadow
{
    public KyBattleHeroVaride? m_parentHero;

    protected override KyBattleHeroBase? Body => m_parentHero;
    protected override bool IsBodyReady => m_parentHero!.IsReady();

    public void InitializeAsync(KyBattleHeroVaride battleHero)
    {
        // Must precede Begin, because IsBodyReady reads the body without a null check.
        m_parentHero = battleHero;
        Begin();
    }

    protected override void AfterFrameStep()
    {
        if (m_attachTrans == null || m_parentHero == null) return;
        bool isSeen = IsNearCamera && m_parentHero.SceneObject.ActiveSelf && !m_parentHero.IsDeading();
        // A body that is far off, inactive or dying is not projected at all.
        m_image!.Enabled = isSeen && Project(m_attachTrans, m_parentHero.m_IsGrounded, m_parentHero.m_GroundNormal, m_baseScale);
    }
}
