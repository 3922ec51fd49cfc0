namespace Vandrix;

/// <summary>The marks under a hero: its shadow, the ring of its attack range, and the arrow to its target.</summary>
public sealed class KyBattleHeroTargetUI : TargetPointer
{
    [TemplateField(Required = true)] private RectTransform m_uiTransSearchRange = null!;

    /// <summary>By how much the ring's picture is wider than the ring.</summary>
    [TemplateField] private float m_uiSearchRangeTexSpace = 1.3f;

    private KyBattleObject? m_pivotObject;
    private float m_searchAreaRatio = 1;

    protected override Color PointerColor =>
        m_isEnemyInSearchArea ? KyColorDefine.GetTargetUIEngageColor() : KyColorDefine.GetTargetUINormalColor();

    public void Initialize(KyBattleHero battleHero, int heroId, int costumeNo, bool isScalingShadow)
    {
        KyBattleHeroShadow? shadow = GetComponentInChildren<KyBattleHeroShadow>(includeInactive: true);
        if (shadow != null)
            shadow.InitializeAsync(battleHero, (MASTER_HERO_ID)heroId, costumeNo, isScalingShadow);
    }

    public void Initialize(KyBattleHeroVaride secondBody)
    {
        KyBattleHeroShadowVaride? shadow = GetComponentInChildren<KyBattleHeroShadowVaride>(includeInactive: true);
        if (shadow != null) shadow.InitializeAsync(secondBody);
    }

    /// <summary>The marker stands beside its hero, so that it does not turn with it.</summary>
    public void SetPivot(KyBattleObject aTarget)
    {
        m_pivotObject = aTarget;
        Transform.Parent = aTarget.Transform.Parent;
    }

    public override void EnableSearchAreaUI(bool isEnabled)
    {
        base.EnableSearchAreaUI(isEnabled);
        m_uiTransSearchRange.SceneObject.SetActive(isEnabled);
    }

    public void SetSearchRangeUISize(float aRange, float aOffset, float sizeRatio)
    {
        m_searchAreaRadius = aRange;
        m_searchAreaOffset = aOffset;
        m_searchAreaRatio = sizeRatio;
        m_uiTransSearchRange.SizeDelta = new Vector2((2 * aRange + m_uiSearchRangeTexSpace) * sizeRatio);
    }

    /// <summary>The player sees its own arrow, and those of others who are about to hit it.</summary>
    public override bool IsVisibleTargetUI()
    {
        if (m_targetObject == null) return false;
        bool isThreat = m_targetType == TargetType.Skill || m_isEnemyInSearchArea;
        return KyBattleController.IsManualPlayer(m_pivotObject) || (isThreat && KyBattleController.IsManualPlayer(m_targetObject));
    }

    protected override void AfterFrameStep()
    {
        if (m_pivotObject == null) return;
        bool isShown = m_pivotObject.SceneObject.ActiveInHierarchy;
        m_uiTransSearchRange.SceneObject.SetActive(isShown && m_isEnableSearchRange);
        if (!isShown)
        {
            HidePointer();
            return;
        }
        Follow(m_pivotObject.Transform.Position);
        Vector3 centre = m_pivotObject.Transform.Forward * (m_searchAreaOffset * m_searchAreaRatio);
        m_uiTransSearchRange.LocalPosition = new Vector3(centre.X, centre.Z, 0);
    }
}
