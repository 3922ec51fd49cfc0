namespace Vandrix;

/// <summary>Lets the sign of a new attribute fly from its card to the player's name plate.</summary>
public sealed class KyBattleGuiAttributeChangeNaviEffect : Singleton<KyBattleGuiAttributeChangeNaviEffect>
{
    public Image m_imgIcon = null!;
    public PositionTween m_twPos = null!;
    public KyUguiTweenGroup m_twgrpPlay = new();
    public bool m_isEnableFromOffset, m_isEnableToOffset;
    public Vector3 m_fromOffset, m_toOffset;

    public static void Play(EAttributeType aAttr, Transform aFrom)
    {
        Transform? plateIcon = KyBattleGuiPlayerNameManager.GetAttributeIconTransformOwner();
        if (IsValid && plateIcon != null) Instance.Fly(aAttr, aFrom, plateIcon);
    }

    public void OnTweenEnd() => m_imgIcon.Enabled = false;

    protected override void CreationStep()
    {
        if (CheckInstance()) m_imgIcon.Enabled = false;
    }

    private void Fly(EAttributeType attribute, Transform from, Transform to)
    {
        m_twPos.From = Transform.InverseTransformPoint(from.Position) + (m_isEnableFromOffset ? m_fromOffset : Vector3.Zero);
        m_twPos.To = Transform.InverseTransformPoint(to.Position) + (m_isEnableToOffset ? m_toOffset : Vector3.Zero);
        KyBattleGuiResourceHolder.GetCardAtrributeSprite(attribute, sprite =>
        {
            m_imgIcon.ShowSprite(sprite);
            m_twPos.SetCurrentValueToStart();
            m_twPos.PlayFromStart();
            m_twgrpPlay.Play(true);
        });
    }
}
