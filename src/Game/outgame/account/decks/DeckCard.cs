/*
 * Draws a card by its id, either in a slot of the edited deck or as the picture of a drag. SetData
 * combines the card's master record with what the player holds of it. Only a card with a button
 * reacts to input: a click goes to the editor with slot and id, and a long press raises an event.
 */
using Main.CacheData;
using Main.Common;

namespace Main.Account.DeckEdit;

/// <summary>A card of the deck. Without a button it is the picture that follows a dragging finger.</summary>
public sealed class DeckCard : FixedListPanelComponent<int>
{
    private const float NoDragSeconds = 1;

    public Image imgCard = null!, imgRarity = null!;
    public Boot.CardFrame m_frame = null!;
    public TextLabel txtLevel = null!, txtLimitBrake = null!;
    public UiEvent OnLongPress = new();
    public SceneObject m_ImgBrakeableTemplate = null!, m_ImgBrakeableTemplateLow = null!;
    public Transform m_ImgBrakeableParent = null!;
    public Button? btnSelect;
    public EditDeckView2 editDeckView2 = null!;
    public ObservableLongPointerDownTrigger m_ObservableLongPointerDownTrigger = null!;
    public DeckCardListDragSupport m_DeckCardListDragSupport = null!;

    private SceneObject? m_ImgBrakeable;

    public Button? BtnSelect => btnSelect;

    public override void SetData(int item)
    {
        Item = item;
        KyMasterDataCardRecord? card = KyMasterDataCard.Instance.GetRecordById(item);
        // A slot whose id has no record shows no picture and can't be clicked.
        if (btnSelect != null) btnSelect.Interactable = card is not null;
        if (card is null) imgCard.Enabled = imgRarity.Enabled = false;
        else
        {
            CardPictures.Show(card, imgCard, imgRarity, disposables);
            m_frame.Show(card);
        }

        // A card that the player doesn't hold is reckoned with a blank CardInfo instead of
        // failing.
        structure.CardInfo held = ObservableUserData.Card.Get(item) ?? new();
        KyMasterDataCardExp.LevelData level = KyMasterDataCardExp.Instance.GetLevelInfoByExp(item, held.count, held.exp, held.limitBreak);
        txtLevel.Text = level.level > 0 ? CardTexts.Level(level.level) : "";
        txtLimitBrake.Text = CardTexts.LimitBreak(held.limitBreak);
        SceneObject mark = CardMarks.ByQuality(m_ImgBrakeableTemplate, m_ImgBrakeableTemplateLow);
        // The mark shows while the held limit break is below the one in the level data, for
        // example 1 against 2. The instance is kept in the field, passed by ref, for the next
        // call.
        CardMarks.Show(ref m_ImgBrakeable, held.limitBreak < level.limitBreak, mark, m_ImgBrakeableParent);
    }

    protected override void StartStep()
    {
        if (btnSelect == null) return;
        btnSelect.Click.Add(() => editDeckView2.ClickCardAtDeck(Index, Item));
        m_ObservableLongPointerDownTrigger.OnLongPointerDownAsObservable().Subscribe(_ =>
        {
            // The finger is still down after a long press, so dragging is switched off for a
            // second to keep its next movement from starting a drag.
            m_DeckCardListDragSupport.Enabled = false;
            Streams.Timer(NoDragSeconds).Subscribe(_ => m_DeckCardListDragSupport.Enabled = true).BindTo(this);
            // Set before the event, so that its listeners find the pressed card there.
            MainViewArgs.Instance.CardId = Item;
            OnLongPress.Raise();
        }).BindTo(this);
    }
}
