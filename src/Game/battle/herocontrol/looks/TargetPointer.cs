/*
 * Keeps what is set from outside, the target, the search area and whether an enemy is in it, and
 * draws the arrow from it. A derived class calls Follow from its AfterFrameStep with the owner's
 * place; Follow recolours the images, moves the mark, and shows or hides the arrow by
 * IsVisibleTargetUI. The derived class also supplies the colour, and calls HidePointer while its
 * owner is inactive.
 */
namespace Vandrix;

/// <summary>A mark on the ground that goes along with its owner and points an arrow at a target.</summary>
public abstract class TargetPointer : Component
{
    /// <summary>Whether the target is that of a normal attack or of an aimed skill.</summary>
    public enum TargetType { Normal, Skill }

    /// <summary>What turns to the target, and the line on it that grows with the distance.</summary>
    [TemplateField(Required = true)] protected RectTransform m_uiTransTargetPivot = null!, m_uiTransTargetDist = null!;

    /// <summary>What changes its colour when an enemy is in reach.</summary>
    [TemplateField] protected Image[] m_uiImageTargets = [];
    [TemplateField] protected Tweener? m_targetTweener;
    [TemplateField] protected float m_uiShadowOffsetY = 0.03f;
    [TemplateField] protected float m_uiTargetArrowDistOffset = -0.4f;

    protected KyBattleObject? m_targetObject;
    protected float m_targetRadius, m_searchAreaRadius, m_searchAreaOffset;
    protected TargetType m_targetType;
    protected bool m_isEnableSearchRange = true, m_isEnemyInSearchArea;
    /// <summary>
    /// Starts unlike m_isEnemyInSearchArea, so that the first Follow paints the images even if no
    /// enemy has come into reach.
    /// </summary>
    private bool m_isPreEnemyInSearchArea = true;

    public bool IsEnableSearchAreaUI => m_isEnableSearchRange;
    public float SearchRangeAreaUIRadius => m_searchAreaRadius;
    public float SearchRangeAreaUIOffset => m_searchAreaOffset;

    protected abstract Color PointerColor { get; }

    public void SetTarget(KyBattleObject? aTarget, float aRadius, TargetType aType)
    {
        m_targetObject = aTarget;
        m_targetRadius = aRadius;
        m_targetType = aType;
    }

    public virtual void EnableSearchAreaUI(bool isEnabled) => m_isEnableSearchRange = isEnabled;
    public void DisableSearchAreaUI() => EnableSearchAreaUI(false);
    public void SetIsEnemyInSearchArea(bool isInside) => m_isEnemyInSearchArea = isInside;
    /// <summary>
    /// An override must return false when m_targetObject is null, because Follow reads the target's
    /// position right after a true.
    /// </summary>
    public abstract bool IsVisibleTargetUI();

    protected override void StartStep()
    {
        HidePointer();
        m_uiTransTargetPivot.LocalRotation = Quaternion.Identity;
    }

    protected void HidePointer() => m_uiTransTargetPivot.SceneObject.SetActive(false);

    protected void Follow(Vector3 place)
    {
        if (m_isEnemyInSearchArea != m_isPreEnemyInSearchArea)
        {
            foreach (Image image in m_uiImageTargets) image.Color = PointerColor;
            m_isPreEnemyInSearchArea = m_isEnemyInSearchArea;
        }
        Transform.Position = place + Vector3.UnitY * m_uiShadowOffsetY;
        if (IsVisibleTargetUI()) PointAt(m_targetObject!.Transform.Position - place);
        else HidePointer();
    }

    private void PointAt(Vector3 way)
    {
        // The tween is played only as the arrow comes out of hiding, not at each step of
        // following.
        if (!m_uiTransTargetPivot.SceneObject.ActiveSelf)
        {
            m_uiTransTargetPivot.SceneObject.SetActive(true);
            KyGameUtility.PlayTweenBegining(m_targetTweener, forward: true);
        }
        // Height is dropped first, so that the length below is the distance on the ground.
        way.Y = 0;
        m_uiTransTargetPivot.LocalRotation = Maths.Euler(0, 0, -MathF.Atan2(way.X, way.Z) * Maths.RadiansToDegrees);
        // With an offset of -0.4, a target 5 away of radius 1 and a line that begins at 0.5, this
        // is -0.4 + 5 - 0.5 - 1 = 3.1. A target nearer than 1.9 gives a negative number, which
        // becomes 0 below.
        float length = m_uiTargetArrowDistOffset + way.Length() - m_uiTransTargetDist.AnchoredPosition.Y - m_targetRadius;
        m_uiTransTargetDist.SizeDelta = m_uiTransTargetDist.SizeDelta with { Y = MathF.Max(0, length) };
    }
}
