namespace Vandrix;

/// <summary>A card's picture on a board, on a plate of its attribute's colour.</summary>
public sealed class KyBattleGuiBattleInfoBoardCard : YbComponent
{
    public KyUguiImageBgFgPair m_imgBgFgCard = new();
    private KyMasterDataCardRecord? m_cardRecordLink;

    /// <summary>The last one that was shown; it outlasts its picture.</summary>
    public KyMasterDataCardRecord? CardRecordLink => m_cardRecordLink;

    public bool IsValid() => m_cardRecordLink is not null;
    public bool IsLoadComplete() => m_imgBgFgCard.IsLoadComplete();
    public Sprite? GetCardSprite() => m_imgBgFgCard.SpriteFg;
    public void Clear() => m_imgBgFgCard.Clear();

    public void LoadAsync(KyMasterDataCardRecord? aCardRecord)
    {
        if (aCardRecord is null)
        {
            Clear();
            return;
        }
        m_cardRecordLink = aCardRecord;
        Color ground = KyColorDefine.GetColorAttribute((EAttributeType)aCardRecord.attr_type);
        m_imgBgFgCard.LoadAsync(aCardRecord.DeckImage(), ground, Color.White, true, null);
    }

    protected override void _onDestroy()
    {
        m_imgBgFgCard.Dispose();
        m_cardRecordLink = null;
    }
}
