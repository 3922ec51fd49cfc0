/*
 * The common part of the windows that unfold below a row of cards. SetData remembers the card,
 * points the arrow at it and calls UpdateData, which fills in the texts, bars and rarity image.
 * Opening, closing and raising OnOpen and OnClose are left to the derived classes, which also set
 * m_CardId back to 0. The two buttons pass the current card on to editDeckView.
 */
using System.Reactive.Disposables;
using Main.CacheData;

namespace Main.Account.DeckEdit;

/// <summary>Unfolds below four cards and tells about one of them: what it is worth now and at its limit, and what its skill does.</summary>
public abstract class CardEditWindow : Component
{
    /// <summary>
    /// Places are counted from 0: the first card puts the arrow at 130, the third at 2 * 230 + 130
    /// = 590.
    /// </summary>
    private const float ArrowStart = 130, ArrowStep = 230;

    public RectTransform imgArrow = null!;
    public TextLabel txtCardName = null!, txtLimitBreak = null!;
    public Image imgRarity = null!;
    public SceneObject txtPlus = null!;

    /// <summary>Start: at the card's level. End: at the level that its limit break allows.</summary>
    public Image imgAtkLvStart = null!, imgAtkLvEnd = null!, imgGrdLvStart = null!, imgGrdLvEnd = null!;
    public Image imgLifLvStart = null!, imgLifLvEnd = null!;
    public TextLabel txtAtkValue = null!, txtGrdValue = null!, txtLifValue = null!;
    public TextLabel txtSkillInfo = null!, txtSkillCoolDown = null!, txtSkillCast = null!;
    public Button btnReinForceCard = null!, btnChangeCard = null!;
    public UiEvent OnOpen = new(), OnClose = new();
    public EditDeckView2 editDeckView = null!;

    private readonly SerialDisposable m_load = new();

    /// <summary>0 while it is closed.</summary>
    public int m_CardId { get; protected set; }

    /// <param name="cardIndex">the card's place in its row</param>
    public virtual void SetData(int cardId, int cardIndex)
    {
        // Has to be set before UpdateData, which takes no argument and looks the card up by this
        // id.
        m_CardId = cardId;
        imgArrow.AnchoredPosition = imgArrow.AnchoredPosition with { X = cardIndex * ArrowStep + ArrowStart };
        UpdateData();
    }

    /// <summary>
    /// Can be called again to refresh the same card, for example after its level has changed. An id
    /// without a master record, such as 0, leaves the former contents standing.
    /// </summary>
    public virtual void UpdateData()
    {
        if (KyMasterDataCard.Instance.GetRecordById(m_CardId) is not { } card) return;
        // A card that the player does not own counts as having no limit break, which hides the
        // number and its plus sign.
        int limitBreak = ObservableUserData.Card.Get(m_CardId)?.limitBreak ?? 0;
        txtCardName.Text = card.Name();
        txtLimitBreak.Text = $"{limitBreak}";
        txtLimitBreak.SceneObject.SetActive(limitBreak > 0);
        txtPlus.SetActive(limitBreak > 0);
        // The load for the card shown before is disposed by this assignment.
        m_load.Disposable = imgRarity.ShowLoaded(card.ImageRarity());
        ShowValues(card);

        KyMasterDataCardSkillRecord? skill = KyMasterDataCardSkill.Instance.GetRecordById(card.skill_id);
        txtSkillInfo.Text = skill?.Info() ?? "";
        // The cast drops the fraction: 12.9 is shown as 12.
        txtSkillCoolDown.Text = $"{(int)card.timer_skill_max}";
        txtSkillCast.Text = skill?.CastTime() ?? "";
    }

    protected override void CreationStep()
    {
        // The id is read at the moment of the click, so handlers added once serve whichever card
        // is shown then.
        btnReinForceCard.Click.Add(() => WithCard(editDeckView.ShowCardSpeck));
        btnChangeCard.Click.Add(() => WithCard(editDeckView.ShowChangeCard));
    }

    protected override void DestructionStep() => m_load.Dispose();

    /// <summary>The buttons can still be hit while the window closes.</summary>
    private void WithCard(Action<int> action)
    {
        if (m_CardId != 0) action(m_CardId);
    }

    /// <summary>
    /// Shows the card at two levels. Texts and Start bars take the present level, End bars the
    /// limit level. Both sets of bars are given the same maximum, so their lengths can be compared.
    /// The numbers are rounded, so 120.6 reads 121.
    /// </summary>
    private void ShowValues(KyMasterDataCardRecord card)
    {
        KyMasterDataCardExp.LevelData level = CardValues.LevelOf(card);
        KyMasterDataCard.CardParam now = KyMasterDataCard.GetParamAt(card, level.level);
        txtAtkValue.Text = $"{now.Attack,0:F0}";
        txtGrdValue.Text = $"{now.Defence,0:F0}";
        txtLifValue.Text = $"{now.Life,0:F0}";
        now.Fill(vdx_Param_All_ID.HOME_CARD_PARAM_MAX, imgAtkLvStart, imgGrdLvStart, imgLifLvStart);
        KyMasterDataCard.CardParam atLimit = KyMasterDataCard.GetParamAt(card, level.limitLevel);
        atLimit.Fill(vdx_Param_All_ID.HOME_CARD_PARAM_MAX, imgAtkLvEnd, imgGrdLvEnd, imgLifLvEnd);
    }
}
