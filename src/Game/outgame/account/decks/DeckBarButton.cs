/*
 * Draws what the deck buttons of both rows share: number, icon, lock, selection and main mark.
 * Subclasses call ShowDeck from SetData and add their own tap handling.
 */
using Main.CacheData;
using Main.Common;

namespace Main.Account;

/// <summary>A deck in a <see cref="DeckBar{TButton, TItem}"/>. One that a higher level will open bears a lock.</summary>
public abstract class DeckBarButton<TItem> : FixedListPanelComponent<TItem>
{
    public TextLabel txtDeckNo = null!;
    public Image imgIcon = null!, imgMainDeck = null!;
    public SceneObject m_selected = null!, m_lock = null!;
    public LayoutElement layoutElement = null!;
    public Button btnSelect = null!;
    public Tweener tweener = null!;

    protected void ShowDeck(int deckIndex, int iconNo, bool isSelected, bool isMain)
    {
        bool isLocked = ObservableUserData.Deck.Get(deckIndex)!.IsLock();
        txtDeckNo.Text = $"{deckIndex + 1}";
        disposables.Add(YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(KyMasterDataUtility.DeckIconPath(iconNo), true)
            .Subscribe(sprite => imgIcon.Sprite = sprite));
        imgIcon.SceneObject.SetActive(!isLocked);
        m_lock.SetActive(isLocked);
        btnSelect.Interactable = !isLocked;
        // Works with the width that DeckBar sets: five decks at 128 give a row of 768, shared in
        // six parts, so the chosen button gets 256 and the others 128.
        layoutElement.FlexibleWidth = isSelected ? 2 : 1;
        m_selected.SetActive(isSelected);
        imgMainDeck.SceneObject.SetActive(isMain);
    }
}
