/*
 * Turns the response of a draw into one item per card, joining the drawn card with its energy, its
 * master record and the player's own record.
 */
using Main.CacheData;
using Main.Common;
using structure;

namespace Main.Abatar.CardGacha;

/// <summary>A tile for each card of a draw.</summary>
public sealed class MultipleGachaCardPanel : CustomTileView<MultipleGachaCardComponent, MultipleGachaCardItem>
{
    public void SetData(message.ResPlayCardGacha res)
    {
        DataSource.BeginUpdate();
        DataSource.Clear();
        // Zip pairs by position and ends with the shorter list: 10 cards with 9 energies give 9
        // tiles.
        foreach ((CardInfo drawn, int energy) in res.forEffect.Zip(res.addBbattleExp))
        {
            // The owned record must already exist and include this draw.
            CardInfo owned = ObservableUserData.Card.Get(drawn.cardId)!;
            DataSource.Add(new MultipleGachaCardItem
            {
                ownCardInfo = owned,
                cardInfo = drawn,
                battleExp = energy,
                cardMaster = KyMasterDataCard.Instance.GetRecordById(drawn.cardId)!,
                before = DrawResults.GrowthOf(owned, lessExp: drawn.exp),
                after = DrawResults.GrowthOf(owned),
            });
        }
        DataSource.EndUpdate();
        ScrollTo(0);
    }
}

/// <summary>One drawn card, and the player's own record of it.</summary>
public sealed class MultipleGachaCardItem
{
    public required CardInfo ownCardInfo, cardInfo;
    public int battleExp;
    public required KyMasterDataCardRecord cardMaster;
    /// <summary>
    /// The growth without this draw's experience, and with it. UpdateData renews only the second.
    /// </summary>
    public required KyMasterDataCardExp.LevelData before, after;
}
