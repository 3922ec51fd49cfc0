namespace Vandrix;

/// <summary>Covers both sides of the picture when its rectangle lies further right than up. It decides once.</summary>
public sealed class KyBattleGuiBlackenLeftRight : Component
{
    public RectTransform m_rectTransform = null!;
    public Image m_blackImageLeft = null!, m_blackImageRight = null!;

    protected override void CreationStep()
    {
        bool isWide = m_rectTransform.AnchoredPosition.X > m_rectTransform.AnchoredPosition.Y;
        m_blackImageLeft.SceneObject.SetActive(isWide);
        m_blackImageRight.SceneObject.SetActive(isWide);
    }
}
