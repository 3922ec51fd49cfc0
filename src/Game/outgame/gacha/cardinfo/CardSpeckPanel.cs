/*
 * Shows the description of one card and unfolds it by playing its own scaler together with the
 * spacers of all rows, which make room for it. A tap reaches SwitchDisplay, which opens, refills
 * or closes the panel depending on currentCardId and isClosed. Open fills in the texts and places
 * the arrow before Unfold starts, one frame later.
 */
using System.Reactive.Disposables;
using Main.Account.DeckEdit;
using Main.CacheData;

namespace Main.Abatar.CardGacha;

/// <summary>Tells about one card of the exchange, and unfolds below the row in which it lies.</summary>
public sealed class CardSpeckPanel : Component
{
    public Image arrow = null!, rarity = null!;
    public TextLabel limitBreakPlus = null!, limitBreakCnt = null!, cardName = null!;
    public TextLabel skillExplanation = null!, coolDownTime = null!, castTime = null!;
    public UiEvent onOpen = new(), onClose = new();

    /// <summary>
    /// Assigning a new load disposes the one before, so a late rarity picture of the previous card
    /// cannot replace the current one.
    /// </summary>
    private readonly SerialDisposable m_load = new();
    private TweenScaleExt panelScaler = null!;
    private List<TweenScaleWithParentRect> spacerList = [];
    /// <summary>
    /// Kept after closing, so opening the same card again skips the refill.
    /// </summary>
    private int currentCardId;
    private bool isFirstTime = true, isClosed = true;

    /// <summary>Opens it for a card, or closes it if it shows that one.</summary>
    public void SwitchDisplay(int cardId, RectTransform cardTransform)
    {
        // With card 7 open, a tap on 7 closes the panel and a tap on 8 changes its content without
        // folding it.
        if (cardId != currentCardId || isClosed) Open(cardId, cardTransform);
        else Close();
    }

    public void Open(int cardId, RectTransform cardTransform)
    {
        onOpen.Raise();
        // The rows are looked up at the first opening and kept from then on.
        if (isFirstTime)
        {
            panelScaler = GetComponent<TweenScaleExt>()!;
            spacerList = GetScalerComponents();
            isFirstTime = false;
        }
        if (cardId != currentCardId)
        {
            SetInformation(cardId);
            SetArrowPosition(cardTransform);
            currentCardId = cardId;
        }
        // An open panel only gets new content; a closed one unfolds after a frame, and isClosed
        // stays true until then.
        if (isClosed) this.CallAfterOneFrame(() => Unfold(true));
    }

    public void Close()
    {
        onClose.Raise();
        if (!isClosed) Unfold(false);
    }

    public List<TweenScaleWithParentRect> GetScalerComponents() =>
        [.. Transform.Parent!.GetComponentsInChildren<CardSelectionComponent>().Select(static row => row.Spacer)];

    public void SetInformation(int cardId)
    {
        // For an unknown id the previous texts stay.
        if (KyMasterDataCard.Instance.GetRecordById(cardId) is not { } card) return;
        KyMasterDataCardSkillRecord? skill = KyMasterDataCardSkill.Instance.GetRecordById(card.skill_id);
        cardName.Text = card.Name();
        skillExplanation.Text = skill?.Info() ?? "";
        coolDownTime.Text = $"{card.timer_skill_max}";
        castTime.Text = skill?.CastTime() ?? "";
        m_load.Disposable = rarity.ShowLoaded(card.ImageRarity());

        int limitBreak = ObservableUserData.Card.Get(cardId)?.limitBreak ?? 0;
        limitBreakPlus.SceneObject.SetActive(limitBreak != 0);
        limitBreakCnt.SceneObject.SetActive(limitBreak != 0);
        limitBreakCnt.Text = $"{limitBreak}";
    }

    /// <summary>The arrow stands over the card's middle, wherever the card hangs.</summary>
    public void SetArrowPosition(RectTransform transform)
    {
        // Goes from the card's own space through world space to the panel's parent, then takes off
        // the panel's offset: 300 in the parent with the panel at 120 puts the arrow at 180. Its
        // height is kept.
        Vector3 card = transform.TransformPoint(new Vector3(transform.Rect.Center, 0));
        float across = Transform.Parent!.InverseTransformPoint(card).X - Transform.LocalPosition.X;
        arrow.Transform.LocalPosition = new Vector3(across, arrow.Transform.LocalPosition.Y, 0);
    }

    protected override void DestructionStep() => m_load.Dispose();

    private void Unfold(bool isOpen)
    {
        foreach (TweenScaleWithParentRect spacer in spacerList) spacer.PlayFromStart(isOpen);
        panelScaler.PlayFromStart(isOpen);
        // Changes as the animation starts, not when it ends, so a tap during the movement already
        // turns it round.
        isClosed = !isOpen;
    }
}
