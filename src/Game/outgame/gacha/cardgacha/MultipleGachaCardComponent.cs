/*
 * Shows one card of a draw as a tile, from an item that pairs the drawn card with the player's own
 * record. SetData fills the whole tile and can be called again for the same item once its record
 * has been renewed. A tap passes the card on through MainViewArgs and opens the result view of a
 * single card.
 */
using Main.Common;
using static Vandrix.KyMasterDataUtility;

namespace Main.Abatar.CardGacha;

/// <summary>The tile of one drawn card. A tap shows that card alone.</summary>
public sealed class MultipleGachaCardComponent : CustomListViewItem<MultipleGachaCardItem>
{
    public Image imgCard = null!, imgRarity = null!;
    public Boot.CardFrame m_frame = null!;
    public TextLabel txtLimitBreak = null!, txtCardLevel = null!;
    public PlayTweeners isNew = null!;
    public SceneObject imgShining = null!;
    public TextLabel txtAquiredCount = null!, txtRequireCount = null!, txtPar = null!, txtGetCount = null!, txtTextWindow01 = null!;
    public Image colTextWindow00 = null!, colTextWindow01 = null!;
    public Button btnCardInfo = null!;
    public CardGachaResultView cardGachaResultView = null!;

    public override void SetData(MultipleGachaCardItem item)
    {
        Item = item;
        structure.CardInfo owned = item.ownCardInfo;
        disposables.Add(imgCard.ShowLoaded(item.cardMaster.DeckImage()));
        disposables.Add(imgRarity.ShowLoaded(item.cardMaster.ImageRarity()));
        m_frame.Show(item.cardMaster);
        // The card is new if all owned copies come from this draw: 3 drawn and 3 owned shows the
        // sign, 3 drawn and 4 owned does not.
        isNew.SceneObject.SetActive(owned.count == item.cardInfo.count);
        if (owned.count == item.cardInfo.count) isNew.Play();
        txtLimitBreak.Text = $"{owned.limitBreak}";
        txtLimitBreak.ShowParent(owned.limitBreak > 0);
        txtCardLevel.Text = $"{item.after.level}";
        txtAquiredCount.Text = $"{item.after.acquiredCount}";
        txtRequireCount.Text = DrawResults.RequiredCopies(owned, item.after);
        txtGetCount.Text = $"{item.cardInfo.count}";
        // Marked while the card's growth allows a higher limit break than it has: 1 against 2 is
        // marked, 2 against 2 is not.
        ShowBreakable(owned.limitBreak < item.after.limitBreak);
    }

    protected override void StartStep()
    {
        base.StartStep();
        btnCardInfo.OnClickUnique(_ =>
        {
            // Written before Show, so that the view finds the card when it opens. Item and Index
            // are read at the tap, as a tile can change its item.
            MainViewArgs.Instance.CardId = Item.cardInfo.cardId;
            MainViewArgs.Instance.GachaCardIndex = Index;
            cardGachaResultView.Show();
        }).BindTo(this);
    }

    private void ShowBreakable(bool isBreakable)
    {
        foreach (TextLabel label in (ReadOnlySpan<TextLabel>)[txtAquiredCount, txtPar, txtRequireCount, txtTextWindow01])
            label.Color = isBreakable ? LIMIT_BREAK_COLOR02 : LIMIT_BREAK_COLOR00;
        txtTextWindow01.Text = isBreakable ? LIMIT_BREAK_TEXT02 : LIMIT_BREAK_TEXT01;
        colTextWindow01.Color = isBreakable ? LIMIT_BREAK_BG1_COLOR02 : LIMIT_BREAK_BG1_COLOR01;
        colTextWindow00.Color = isBreakable ? LIMIT_BREAK_BG2_COLOR02 : LIMIT_BREAK_BG2_COLOR01;
        imgShining.SetActive(isBreakable);
    }
}
