/*
 * Shows one card in a row and reports taps and long presses on it. SetData may run again and again
 * with other items, and sets picture, frame, level and marks from the player's data each time.
 * StartStep subscribes the input handlers, which read Item and m_CardId when they fire and so act
 * on the card that the cell holds by then. Either gesture also takes the card off the shared list
 * of new cards.
 */
using Main.CacheData;
using Main.Common;

namespace Main.Account.DeckEdit;

/// <summary>A card of the list, with its level and its marks.</summary>
public sealed class CardListCell : FixedListPanelComponent<CardListCellItem>
{
    private static readonly Vector2 s_newPlace = new(-70, -40), s_usingPlace = new(0, -25);

    public Image imgCard = null!, imgRarity = null!;
    public Boot.CardFrame m_frame = null!;
    public TextLabel txtLevel = null!, txtLimitBrake = null!;

    public SceneObject m_ImgNewTemplate = null!, m_ImgSelectedTemplate = null!, m_ImgUsingTemplate = null!, m_ImgLockTemplate = null!;
    public SceneObject m_ImgBrakeableTemplate = null!, m_ImgBrakeableTemplateLow = null!;
    public Transform m_ImgNewParent = null!, m_ImgSelectedParent = null!, m_ImgUsingParent = null!, m_ImgLockParent = null!;
    public Transform m_ImgBrakeableParent = null!;

    /// <summary>For cards that the player has, and lacks.</summary>
    public Color imgEnableColor, imgDisableColor;
    public Button btnSelect = null!;
    public UiEvent OnLongPress = new();
    public ObservableLongPointerDownTrigger m_ObservableLongPointerDownTrigger = null!;

    /// <summary>
    /// Each stays null until its mark is first shown; CardMarks.Show fills it in.
    /// </summary>
    private SceneObject? _ImgNew, _ImgSelected, _ImgUsing, _ImgBrakeable, _ImgLock;
    private int m_CardId = -1;
    /// <summary>
    /// Handed over by ref and used again at each fill.
    /// </summary>
    private KyMasterDataCardExp.LevelData m_LevelData = new();

    public int CardId => m_CardId;

    public bool ImgNewEnable
    {
        // A mark that was never made counts as hidden.
        get => _ImgNew != null && _ImgNew.ActiveSelf;
        set => CardMarks.Show(ref _ImgNew, value, m_ImgNewTemplate, m_ImgNewParent, s_newPlace);
    }

    public bool ImgSelectedEnable { set => CardMarks.Show(ref _ImgSelected, value, m_ImgSelectedTemplate, m_ImgSelectedParent); }
    public bool ImgUsingEnable { set => CardMarks.Show(ref _ImgUsing, value, m_ImgUsingTemplate, m_ImgUsingParent, s_usingPlace); }
    public bool ImgLock { set => CardMarks.Show(ref _ImgLock, value, m_ImgLockTemplate, m_ImgLockParent); }

    /// <summary>
    /// The quality level picks the template only when the mark is first made; after that the same
    /// copy is used.
    /// </summary>
    public bool ImgBrakeableEnable
    {
        set => CardMarks.Show(
            ref _ImgBrakeable, value, CardMarks.ByQuality(m_ImgBrakeableTemplate, m_ImgBrakeableTemplateLow), m_ImgBrakeableParent);
    }

    public override void SetData(CardListCellItem item)
    {
        Item = item;
        m_CardId = item.cardId;
        KyMasterDataCardRecord? card = KyMasterDataCard.Instance.GetRecordById(m_CardId);
        // An id without a record cannot be tapped, and its picture is emptied below.
        btnSelect.Interactable = card is not null;
        if (card is null)
        {
            imgCard.Sprite = null;
            imgCard.Color = imgRarity.Color = imgDisableColor;
            return;
        }

        CardPictures.Show(card, imgCard, imgRarity, disposables);
        m_frame.Show(card);
        ShowGrowth(card);
        ImgSelectedEnable = item.isSelected;
        ImgUsingEnable = item.deckPos != 0;
        ImgNewEnable = ObservableUserData.DeckNewCardIdList.Contains(m_CardId);
    }

    public void SetMainArgCardId() => MainViewArgs.Instance.CardId = m_CardId;

    protected override void StartStep()
    {
        btnSelect.OnClickUnique(_ =>
        {
            Item.OnClickCard?.Invoke(m_CardId, Index);
            MarkAsSeen();
        }).BindTo(this);
        m_ObservableLongPointerDownTrigger.OnLongPointerDownAsObservable().Subscribe(_ =>
        {
            // The id is stored before the event is raised, so that listeners can read it from
            // MainViewArgs.
            SetMainArgCardId();
            OnLongPress.Raise();
            MarkAsSeen();
        }).BindTo(this);
    }

    private void ShowGrowth(KyMasterDataCardRecord card)
    {
        structure.CardInfo? held = ObservableUserData.Card.Get(m_CardId);
        // A card without an entry counts as no copies and no limit break.
        int copies = held?.count ?? 0, limitBreak = held?.limitBreak ?? 0;
        KyMasterDataCardExp.Instance.GetLevelInfoByExp(ref m_LevelData, card, copies, held?.exp ?? 0, limitBreak);

        bool isOwned = copies != 0;
        txtLevel.Text = isOwned ? CardTexts.Level(m_LevelData.level) : "";
        txtLimitBrake.Text = CardTexts.LimitBreak(limitBreak);
        txtLevel.Transform.Parent!.SceneObject.SetActive(isOwned);
        imgCard.Color = imgRarity.Color = isOwned ? imgEnableColor : imgDisableColor;
        // m_LevelData must be filled first, as above. A card at limit break 1 gets the mark when
        // the level data says 3, and loses it on reaching 3.
        ImgBrakeableEnable = isOwned && limitBreak < m_LevelData.limitBreak;
        // Only a card that the player lacks can be locked: best rank 3 against get_rank 5 locks
        // it, 5 against 5 does not. The user has to be loaded by the time such a card is shown.
        ImgLock = !isOwned && (int)ObservableUserData.User!.mostBattleRank < card.get_rank;
    }

    private void MarkAsSeen()
    {
        // Cards without the mark skip the search of the list.
        if (!ImgNewEnable) return;
        ImgNewEnable = false;
        // RemoveAll also drops duplicates, so the mark does not return at the next SetData.
        ObservableUserData.DeckNewCardIdList.RemoveAll(id => id == m_CardId);
    }
}
