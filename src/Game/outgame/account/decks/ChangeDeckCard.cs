/*
 * Previews and makes the change of putting one card into a slot of one or several decks. Opening
 * clears the pending changes and draws the main deck. A click on a slot records or withdraws a
 * change, a click on a deck button switches decks, and both end in SetDeckInfo, which redraws
 * everything from the cached deck plus its pending change. Changes to other decks are kept while
 * switching. The cached decks are written only in Submit, which then answers the caller and closes
 * the window.
 */
using System.Reactive.Disposables;
using Main.Account;
using Main.CacheData;
using Main.Common;

namespace Main.Windows;

/// <summary>
/// Puts a card into a slot of one deck or several, and shows what that changes. It is opened with a deck's number and the card, and
/// answers whether it has changed a cached deck.
/// </summary>
public sealed class ChangeDeckCard : BaseWindowCallback<(int, int), bool>
{
    /// <summary>The images of a value.</summary>
    private const int HigherBar = 0, LowerBar = 1, UpMark = 2, DownMark = 3;

    public ChangeDeckCard_DeckButtonList scrollableDeckButtonList = null!;
    public float autoScrollTarget;
    public ChangeDeckCard_CardList cardList = null!;

    /// <summary>Tells that the deck has the card already.</summary>
    public PlayTweeners imgBlockChange = null!;
    public TextLabel txtAttack = null!, txtGuard = null!, txtLife = null!;

    /// <summary>For a value that rises, and for one that falls.</summary>
    public Color[] colUpDown = [];
    /// <summary>
    /// Each array needs four images in the order of the constants above: higher bar, lower bar, up
    /// mark, down mark.
    /// </summary>
    public Image[] imgAttack = [], imgGuard = [], imgLife = [];
    public TextLabel[] txtSkillName = [];
    public Image imgCardRep = null!, imgRarityRep = null!;
    public Boot.CardFrame m_frame = null!;
    public TextLabel txtLevelRep = null!, txtLimitBreakRep = null!, m_cardName = null!;
    public Button btnSubmit = null!;

    /// <summary>For each deck that is to get the card: the slot, and what lies in it.</summary>
    private readonly Dictionary<int, (int Slot, int CardId)> changes = [];
    /// <summary>
    /// Holds the loads of the new card's pictures, apart from those of the slots.
    /// </summary>
    private readonly CompositeDisposable m_loads = [];
    /// <summary>
    /// The shown deck's cards as cached, without the pending change.
    /// </summary>
    private List<int> cardIdList = [];
    private int currentDeckIndex, currentCardId, mainDeckIndex;
    private Color paramTextClor;

    public void UpdateDeckIndex(int deckIndex)
    {
        if (deckIndex == currentDeckIndex) return;
        currentDeckIndex = deckIndex;
        SetDeckInfo();
    }

    /// <summary>Chooses the slot, or takes that choice back.</summary>
    public void ClickCardAtDeck(int cardIdx)
    {
        // Remove drops the deck's change whatever its slot, so a deck has one at most. With slot 1
        // pending, a click on 1 leaves none, while a click on 2 leaves only slot 2.
        bool wasChosen = changes.Remove(currentDeckIndex, out var change) && change.Slot == cardIdx;
        if (!wasChosen) changes[currentDeckIndex] = (cardIdx, cardIdList[cardIdx]);
        SetDeckInfo();
    }

    public void SetDeckInfo()
    {
        scrollableDeckButtonList.SetData(mainDeckIndex, currentDeckIndex);
        cardIdList = ObservableUserData.Deck.Get(currentDeckIndex)!.SlotCards();
        // This is -1 if the deck lacks the card. Otherwise no slot can be chosen, which keeps the
        // window from putting the card into the same deck twice.
        int usingIdx = cardIdList.IndexOf(currentCardId);
        // -1 matches no slot, so without a pending change the preview equals the cached deck.
        int replaced = changes.TryGetValue(currentDeckIndex, out var change) ? change.Slot : -1;
        cardList.DataSource = [.. cardIdList.Select((id, slot) => new CardItem
        {
            cardId = slot == replaced ? currentCardId : id,
            isReplace = slot == replaced,
            isUsing = slot == usingIdx,
            interactable = usingIdx < 0,
        })];
        cardList.UpdateItems();
        foreach ((int slot, CardItem card) in cardList.DataSource.Index()) txtSkillName[slot].Text = SkillOf(card.cardId);

        imgBlockChange.SceneObject.SetActive(usingIdx >= 0);
        if (usingIdx >= 0) imgBlockChange.Play();
        ShowSums(CardValues.Sum(cardIdList), CardValues.Sum(cardList.DataSource.Select(static card => card.cardId)));
        // Counts the changes of all decks, so the button can stay usable on a deck that has none.
        btnSubmit.Interactable = changes.Count > 0;
    }

    public void SetRepCardnfo()
    {
        KyMasterDataCardRecord card = KyMasterDataCard.Instance.GetRecordById(currentCardId)!;
        int limitBreak = ObservableUserData.Card.Get(currentCardId)?.limitBreak ?? 0;
        // Clear ends the earlier loads but leaves the collection usable; after Dispose it would
        // end each newly added load at once.
        m_loads.Clear();
        CardPictures.Show(card, imgCardRep, imgRarityRep, m_loads);
        m_frame.Show(card);
        m_cardName.Text = card.Name();
        txtLevelRep.Text = "Lv " + CardValues.LevelOf(card).level;
        txtLimitBreakRep.Text = $"{limitBreak}";
        txtLimitBreakRep.Transform.Parent!.SceneObject.SetActive(limitBreak > 0);
    }

    /// <summary>The lower of the two values lies before the higher one, whose colour tells the direction.</summary>
    public void FillAmount(Image[] bars, float paramBefore, float paramAfter, float paramMax, TextLabel txtParam)
    {
        // If a value rises from 300 to 450 with a maximum of 1000, the higher bar fills to 0.45 in
        // the rising colour and the lower one to 0.3, so the strip between them is the gain. If
        // nothing changes, the higher bar and the marks are hidden and the lower bar alone shows
        // the value.
        bool rises = paramAfter > paramBefore, falls = paramAfter < paramBefore;
        Color colour = rises ? colUpDown[0] : falls ? colUpDown[1] : paramTextClor;
        txtParam.Color = bars[HigherBar].Color = colour;
        bars[HigherBar].FillAmount = MathF.Max(paramBefore, paramAfter) / paramMax;
        bars[LowerBar].FillAmount = MathF.Min(paramBefore, paramAfter) / paramMax;
        bars[HigherBar].SceneObject.SetActive(rises || falls);
        bars[UpMark].Transform.Parent!.SceneObject.SetActive(rises || falls);
        bars[UpMark].SceneObject.SetActive(rises);
        bars[DownMark].SceneObject.SetActive(falls);
    }

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        btnSubmit.Click.Add(Submit);
        // Must be read before the first FillAmount, which recolours this label; it is the colour
        // for unchanged values of all three labels.
        paramTextClor = txtAttack.Color;
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen((int, int) item)
    {
        // Has to come before SetDeckInfo, which would otherwise preview changes from the last
        // opening.
        changes.Clear();
        (mainDeckIndex, currentCardId) = item;
        currentDeckIndex = mainDeckIndex;
        SetDeckInfo();
        SetRepCardnfo();
    }

    /// <summary>
    /// Waits a frame because ScrollTo reckons with the row's width and the buttons' positions,
    /// which the layout must have settled.
    /// </summary>
    protected override void BeforeOpen() =>
        this.CallAfterOneFrame(() => scrollableDeckButtonList.ScrollTo(currentDeckIndex, autoScrollTarget));

    protected override void DestructionStep() => m_loads.Dispose();

    private static string SkillOf(int cardId) => KyMasterDataCard.Instance.GetRecordById(cardId) is { } card
        ? KyMasterDataCardSkill.Instance.GetRecordById(card.skill_id)?.Info() ?? ""
        : "";

    private void ShowSums(KyMasterDataCard.CardParam before, KyMasterDataCard.CardParam after)
    {
        KyMasterDataAllRecord full = KyMasterDataAll.GetRequired(vdx_Param_All_ID.HOME_DECK_PARAM_MAX);
        after.WriteSums(txtAttack, txtGuard, txtLife);
        FillAmount(imgAttack, before.Attack, after.Attack, full.param1, txtAttack);
        FillAmount(imgGuard, before.Defence, after.Defence, full.param2, txtGuard);
        FillAmount(imgLife, before.Life, after.Life, full.param3, txtLife);
    }

    private void Submit()
    {
        // Only the slot matters here: the same new card goes into each deck that has a change.
        foreach ((int deckNo, (int slot, _)) in changes) ObservableUserData.Deck.Get(deckNo)!.SetSlot(slot, currentCardId);
        DoSubmitDelegate(changes.Count > 0);
        Close();
    }
}
