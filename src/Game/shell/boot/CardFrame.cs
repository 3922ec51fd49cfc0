namespace Boot;

/// <summary>What lies over a card's picture: the frame of its rarity and the sign of its attribute.</summary>
public sealed class CardFrame : Component
{
    public Image m_frame = null!, m_attribute = null!;

    /// <summary>From N to UR; fire, water, tree.</summary>
    public Sprite[] m_frames = [], m_attributes = [];

    public void Show(KyMasterDataCardRecord card)
    {
        m_frame.Sprite = m_frames[Math.Clamp(card.star_max - KyMasterDataCard.RARITY_N, 0, m_frames.Length - 1)];
        m_attribute.Sprite = m_attributes.ElementAtOrDefault(card.attr_type / (int)EAttributeType.Fire - 1);
        m_attribute.Enabled = m_attribute.Sprite != null;
    }
}
