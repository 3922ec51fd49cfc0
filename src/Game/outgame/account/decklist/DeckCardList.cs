using Main.CacheData;
using Main.Common;

namespace Main.Account.DeckList;

/// <summary>The four cards of a listed deck.</summary>
public sealed class DeckCardList : FixedListPanel<DeckCard, int>
{
    public void SetData(int deckIndex)
    {
        DataSource = ObservableUserData.Deck.List()[deckIndex].SlotCards();
        UpdateItems();
    }

    public void UpdateItem(int cardIndex, int cardId)
    {
        DataSource[cardIndex] = cardId;
        UpdateItems();
    }
}

/// <summary>One of them, with how far it is from its limit.</summary>
public sealed class DeckCard : FixedListPanelComponent<int>
{
    public Image imgCard = null!, imgStar = null!, imgLevel = null!;
    public Boot.CardFrame m_frame = null!;
    public TextLabel txtLevel = null!;

    public override void SetData(int item)
    {
        Item = item;
        KyMasterDataCardRecord? card = KyMasterDataCard.Instance.GetRecordById(item);
        imgStar.SceneObject.SetActive(card is not null);
        txtLevel.SceneObject.SetActive(card is not null);
        if (card is null)
        {
            disposables.Add(imgCard.ShowLoaded(KyMasterDataCard.Instance.GetFileById(0)));
            imgLevel.FillAmount = 0;
            return;
        }

        KyMasterDataCardExp.LevelData level = CardValues.LevelOf(card);
        CardPictures.Show(card, imgCard, imgStar, disposables);
        m_frame.Show(card);
        txtLevel.Text = $"Lv {level.level,2}/{level.limitLevel,2}";
        imgLevel.FillAmount = level.limitLevel == 0 ? 0 : (float)level.level / level.limitLevel;
    }
}
