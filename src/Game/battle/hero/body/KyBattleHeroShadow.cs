/*
 * Shows a hero's ground shadow, either the shared image or a replacement object chosen by hero and
 * costume. InitializeAsync must run first: it stores the hero, picks the replacement and starts
 * the shadow. After that, AfterFrameStep works out the scale and visibility each time it runs, and
 * Lay adds the turn and shape of the one hero with a special outline. Switching on and off goes
 * through SetShadowEnable, which acts on the replacement if there is one.
 */
namespace Vandrix;

/// <summary>The shadow of a hero; some heroes and costumes have an object of their own in its place.</summary>
public sealed class KyBattleHeroShadow : GroundShadow
{
    public KyBattleHero? m_parentHero;

    /// <summary>The first one that fits counts.</summary>
    public List<SwitchShadowHeroInfo> m_switchShadowHeroInfo = [];

    private SceneObject? m_switchShadowObject;
    private bool m_isScaling;
    private MASTER_HERO_ID heroId = MASTER_HERO_ID.KZ_TEST;

    protected override KyBattleHeroBase? Body => m_parentHero;
    protected override bool IsBodyReady => m_parentHero!.IsReady();

    /// <summary>
    /// The hero id is tested first, so for other heroes m_parentHero is not touched here.
    /// </summary>
    private bool HasSpecialShape => heroId == MASTER_HERO_ID.BN00 && m_parentHero!.IsShowSpecialShadowShape();

    /// <param name="isScaling">the shadow grows with its hero</param>
    public void InitializeAsync(KyBattleHero battleHero, MASTER_HERO_ID heroId, int costumeNo, bool isScaling)
    {
        m_parentHero = battleHero;
        m_isScaling = isScaling;
        this.heroId = heroId;
        // Find stops at the first fit. If that entry has no ShadowObject the image stays in use,
        // and later entries are not tried.
        SwitchShadowHeroInfo? own = m_switchShadowHeroInfo.Find(info => info.Fits((int)heroId, costumeNo));
        if (own is not null && own.ShadowObject != null)
        {
            m_switchShadowObject = own.ShadowObject;
            // Must be done here, because SetShadowEnable leaves the image alone once a replacement
            // is set.
            if (m_image != null) m_image.Enabled = false;
        }
        SetShadowEnable(true);
        Begin();
    }

    public void SetShadowEnable(bool isEnable)
    {
        if (m_switchShadowObject != null) m_switchShadowObject.SetActive(isEnable);
        else if (m_image != null) m_image.Enabled = isEnable;
    }

    protected override void AfterFrameStep()
    {
        if (m_attachTrans == null || m_parentHero == null) return;
        KyBattleHero hero = m_parentHero;
        // A bone scaled to zero hides the shadow, unless the special shape is showing.
        if (m_attachTrans.WorldScale == Vector3.Zero && !HasSpecialShape)
        {
            SetShadowEnable(false);
            return;
        }
        // With a base scale of 1.5, a rate of 1 and a hero scaled to 2, this gives 3 when
        // m_isScaling is set and 1.5 when not.
        float scale = m_baseScale * hero.ShadowScaleRate * (m_isScaling ? hero.Transform.LocalScale.X : 1);
        if (heroId == MASTER_HERO_ID.BM00 && hero.IsSpecialSkillEnd() && m_trans is RectTransform rectTransform)
            rectTransform.LowerLeftOffset = rectTransform.UpperRightOffset = Vector2.Zero;

        bool isSeen = IsNearCamera && hero.Hp > 0 && hero.SceneObject.ActiveSelf;
        // Project is skipped when the hero is far from the camera, knocked out or inactive.
        SetShadowEnable(isSeen && Project(m_attachTrans, hero.m_IsGrounded, hero.m_GroundNormal, scale));
    }

    protected override void Lay(Vector3 place, Vector3 groundNormal, float scale)
    {
        base.Lay(place, groundNormal, scale);
        if (!HasSpecialShape) return;
        // Set after the base has laid the shadow, so that these values stand. A hero yaw of 90
        // becomes a local Z of -90.
        m_trans.LocalRotation = Maths.Euler(0, 0, -m_parentHero!.Transform.LocalEulerAngles.Y);
        m_trans.LocalScale = m_parentHero.GetCurrentShadowShape() * scale;
    }

    /// <summary>A shadow of its own for a hero in a costume; a negative number stands for any.</summary>
    [TemplateRecord]
    public sealed class SwitchShadowHeroInfo
    {
        public int HeroId, CostumeNo;
        public SceneObject? ShadowObject;

        /// <summary>
        /// HeroId 5 with CostumeNo -1 fits hero 5 in any costume. An entry with both negative fits
        /// everyone and so hides the entries after it.
        /// </summary>
        public bool Fits(int heroId, int costumeNo) => (HeroId < 0 || HeroId == heroId) && (CostumeNo < 0 || CostumeNo == costumeNo);
    }
}
