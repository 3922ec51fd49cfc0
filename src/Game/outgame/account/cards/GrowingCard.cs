/*
 * Fills a cell from a card id: SetData looks the record up and hands it to Show, which subclasses
 * may override, or else displays the picture file of id 0 with an empty gauge.
 */
using Main.Common;

namespace Main.Account;

/// <summary>A card with how near it is to the level that it may reach. The item is its id.</summary>
public abstract class GrowingCard : FixedListPanelComponent<int>
{
    public Image imgCard = null!, imgStar = null!, imgLevel = null!;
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
        }
        else Show(card);
    }

    protected virtual void Show(KyMasterDataCardRecord card)
    {
        CardPictures.Show(card, imgCard, imgStar, disposables);
        KyMasterDataCardExp.LevelData grown = CardValues.LevelOf(card);
        txtLevel.Text = $"Lv {grown.level,2}/{grown.limitLevel,2}";
        // The cast keeps the fraction, so level 30 of 40 fills 0.75; a limit of 0 gives an empty
        // gauge instead of a division by zero.
        imgLevel.FillAmount = grown.limitLevel > 0 ? (float)grown.level / grown.limitLevel : 0;
    }
}
