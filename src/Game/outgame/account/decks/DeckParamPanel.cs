/*
 * Sums the values of a cached deck's cards and shows them as three numbers and three bars.
 */
using Main.CacheData;
using Main.Common;

namespace Main.Account.DeckEdit;

/// <summary>What the cards of a deck add up to.</summary>
public sealed class DeckParamPanel : FixedListPanelComponent<int>
{
    public TextLabel txtAttack = null!, txtGuard = null!, txtLife = null!;
    public Image imgAttack = null!, imgGuard = null!, imgLife = null!;

    /// <param name="item">the deck's number</param>
    public override void SetData(int item)
    {
        Item = item;
        KyMasterDataCard.CardParam sums = CardValues.Sum(ObservableUserData.Deck.Get(item)!.SlotCards());
        sums.WriteSums(txtAttack, txtGuard, txtLife);
        // The bars fill against the same maximum record as in the card-changing window, so both
        // show a deck alike.
        sums.Fill(vdx_Param_All_ID.HOME_DECK_PARAM_MAX, imgAttack, imgGuard, imgLife);
    }
}
