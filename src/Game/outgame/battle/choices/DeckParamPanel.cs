/*
 * Shows what a deck makes of a hero as four numbers and four pairs of bars. The item's deck index
 * gives the card ids, Product multiplies the hero's values by the cards' at a given level, and
 * SetParamText spreads the three results over the labels and bars. The highest card level sets the
 * length of a full bar.
 */
using Main.CacheData;
using Main.Common;
using CardParam = Vandrix.KyMasterDataCard.CardParam;

namespace Main.Battle.Rank;

/// <summary>A hero's values times those of a deck's cards at their first level, beside what they would be at the highest.</summary>
public sealed class DeckParamPanel : FixedListPanelComponent<DeckParamItem>
{
    public TextLabel attack = null!, guard = null!, life = null!, speed = null!;
    public Image imgAttackMin = null!, imgGuardMin = null!, imgLifeMin = null!, imgSpeedMin = null!;
    public Image imgAttackMax = null!, imgGuardMax = null!, imgLifeMax = null!, imgSpeedMax = null!;

    /// <summary>For the shorter bar, for the longer one, and for a full one.</summary>
    private readonly CardParam[] paramList = new CardParam[3];

    public override void SetData(DeckParamItem item)
    {
        Item = item;
        SetData(DeckListPanel.CardsOf(ObservableUserData.Deck.Get(item.deckIndex)!));
    }

    /// <summary>
    /// Needs Item to be set already, because Product takes the hero from it.
    /// </summary>
    public void SetData(List<int> cardIdList)
    {
        // Both bars get the first-level product here, so they are equally long; SetParamText can
        // also be given records in which they differ.
        paramList[0] = paramList[1] = Product(cardIdList, level: 1);
        paramList[2] = Product(cardIdList, KyMasterDataAll.Instance.GetCardLevelMax());
        SetParamText(paramList);
    }

    public void SetParamText(CardParam[] records)
    {
        Show(attack, "0", imgAttackMin, imgAttackMax, Array.ConvertAll(records, static values => values.Attack));
        Show(guard, "0", imgGuardMin, imgGuardMax, Array.ConvertAll(records, static values => values.Defence));
        Show(life, "0", imgLifeMin, imgLifeMax, Array.ConvertAll(records, static values => values.Life));
        Show(speed, "0.00", imgSpeedMin, imgSpeedMax, Array.ConvertAll(records, static values => values.MoveSpeed));
    }

    private static void Show(TextLabel text, string format, Image minBar, Image maxBar, float[] values)
    {
        text.Text = values[0].ToString(format);
        // With 180 now and 360 at the highest level the bar is half full. A maximum of 0 gives an
        // empty bar instead of a division by zero.
        minBar.FillAmount = values[2] > 0 ? values[0] / values[2] : 0;
        maxBar.FillAmount = values[2] > 0 ? values[1] / values[2] : 0;
    }

    private CardParam Product(List<int> cardIds, int level)
    {
        KyMasterDataUtility.HeroParam hero = KyMasterDataUtility.GetHeroParam(Item.heroId);
        var product = new CardParam { Attack = hero.Attack, Defence = hero.Defence, Life = hero.Life, MoveSpeed = hero.MoveSpeed };
        // OfType drops ids without a record, so an empty place leaves the product unchanged. A
        // hero's attack of 100 with cards of 1.2 and 1.5 gives 180; without cards the hero's own
        // values remain.
        foreach (KyMasterDataCardRecord card in cardIds.Select(KyMasterDataCard.Instance.GetRecordById).OfType<KyMasterDataCardRecord>())
        {
            CardParam values = KyMasterDataCard.GetParamAt(card, level);
            product.Attack *= values.Attack;
            product.Defence *= values.Defence;
            product.Life *= values.Life;
            product.MoveSpeed *= values.MoveSpeed;
        }
        return product;
    }
}

/// <summary>A hero and one of the player's decks.</summary>
public sealed record DeckParamItem(int heroId, int deckIndex);
