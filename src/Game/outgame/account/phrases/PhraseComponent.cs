/*
 * Shows one phrase with an icon for its kind and marks for locked and in use, and hands a tap on
 * to PhraseListView.Choose, which ends the choice.
 */
using Main.Common;

namespace Main.Account.Phrase;

/// <summary>A phrase in the list.</summary>
public sealed class PhraseComponent : CustomListViewItem<PhraseItem>
{
    public TextLabel txtPhrase = null!;
    public Image imgIcon = null!, imgLockd = null!, imgUsing = null!;
    public Button btnSelect = null!;
    public PhraseListView phraseListView = null!;

    public override void SetData(PhraseItem item)
    {
        Item = item;
        txtPhrase.Text = item.record.message();
        disposables.Add(imgIcon.ShowLoaded((MASTER_EXITEM_ID)item.record.type switch
        {
            MASTER_EXITEM_ID.TO_ALL => "Icon/ui_icon_Greeting",
            MASTER_EXITEM_ID.TO_FRIEND => "Icon/ui_icon_Strategy",
            _ => null,
        }));
        imgLockd.SceneObject.SetActive(item.isLocked);
        imgUsing.SceneObject.SetActive(item.isUsing);
    }

    protected override void StartStep() => btnSelect.Click.Add(() =>
    {
        // Item is read at the tap and not when the handler is added, so a row that has since got
        // other data chooses its present phrase.
        if (!Item.isLocked) phraseListView.Choose(Item.record.id);
    });
}
