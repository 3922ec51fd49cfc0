/*
 * Shows one slot with its number and phrase, and opens the list of phrases when it is tapped.
 */
using Main.Common;

namespace Main.Account.Phrase;

/// <summary>A phrase, and the way to change it.</summary>
public sealed class PhraseSlotComponent : FixedListPanelComponent<PhraseSlotItem>
{
    public TextLabel txtIndex = null!, txtPhrase = null!;
    public Button btnSelect = null!;
    public PhraseSlotView PhraseSlotView = null!;

    public override void SetData(PhraseSlotItem item)
    {
        Item = item;
        txtIndex.Text = string.Format(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_PHRASE_NUMBER), item.displayIdx);
        txtPhrase.Text = item.record?.message() ?? "";
    }

    protected override void StartStep() => btnSelect.Click.Add(() =>
    {
        // Noted before the list opens, as the pick comes back as a bare phrase id. It must be
        // slotIdx, because displayIdx starts again at 1 in each panel.
        PhraseSlotView.SetSelectPhraseSlotIdx(Item.slotIdx);
        AccountControl.Instance.PhraseListView.Show();
    });
}
