/*
 * Fills a panel with one card's name, rarity, values and skill, and folds it open or shut. Show is
 * the way in: it closes the panel for the card already shown, otherwise it fills the texts through
 * SetData and, a frame later, measures the height and starts the tween if the panel was closed.
 * The tween's vertical scale drives the layout height each frame, in both directions. A card id of
 * 0 stands for closed, so Close and Init both reset it.
 */
namespace Main.Common;

/// <summary>Tells more about one of four cards in a row, and unfolds below them.</summary>
public sealed class CardParamPanel : Component
{
    private const int Slots = 4;

    /// <summary>Points to the card.</summary>
    public RectTransform imgArrow = null!;
    public TextLabel txtCardName = null!;
    public Image imgRarity = null!;
    public SceneObject txtPlus = null!;
    public TextLabel txtLimitBreak = null!;
    public Image imgAtkValue = null!, imgGrdValue = null!, imgLifValue = null!;
    public TextLabel txtAtkValue = null!, txtGrdValue = null!, txtLifValue = null!, txtSkillInfo = null!;
    public TextLabel txtSkillCoolDown = null!, txtSkillCast = null!;
    public UiEvent OnOpen = new(), OnClose = new();

    /// <summary>As large as the open panel.</summary>
    public RectTransform cardInfoSize = null!;

    /// <summary>The window and the row of cards in it, below which the panel opens.</summary>
    public RectTransform followWindow = null!;
    public SceneObject cardList = null!;
    public float adjustPositionY;

    /// <summary>A layout places the panel.</summary>
    public bool isNewLayout;

    private ScaleTween tcaleExttScaleExt = null!;
    private LayoutElement layoutElement = null!;
    /// <summary>
    /// The index is -1 while closed, because 0 is the first place in the row.
    /// </summary>
    private int m_cardId, m_cardIndex = -1;
    private float m_cardInfoSizeHeight, m_cardInfoSizeWidth;

    public bool IsOpen() => m_cardId != 0;
    public int GetOpendCardId() => m_cardId;

    /// <summary>Closes it at once.</summary>
    public void Init()
    {
        (m_cardId, m_cardIndex) = (0, -1);
        // The tween is stopped first, so that it cannot overwrite the flat scale. OnClose is not
        // raised here.
        tcaleExttScaleExt.Enabled = false;
        tcaleExttScaleExt.Value = new Vector3(1, 0, 1);
    }

    /// <summary>Opens it for a card, or closes it if it shows that one.</summary>
    /// <param name="cardIndex">the card's place in the row</param>
    public void Show(structure.CardInfo? cardInfo, int cardIndex)
    {
        if (cardInfo is null) return;
        // Both must match: the same card at another place in the row moves the arrow instead of
        // closing.
        if (cardInfo.cardId == m_cardId && cardIndex == m_cardIndex)
        {
            Close();
            return;
        }
        // Read before SetData, which sets the card id and so makes IsOpen true.
        bool wasOpen = IsOpen();
        SetData(cardInfo, cardIndex);
        OnOpen.Raise();
        // The new texts have been laid out by then.
        this.CallAfterOneFrame(() =>
        {
            m_cardInfoSizeHeight = cardInfoSize.Rect.Height;
            // A panel that is already open only changes its content; replaying would fold it flat
            // first.
            if (!wasOpen) tcaleExttScaleExt.PlayFromStart();
            if (!isNewLayout)
                ((RectTransform)Transform).AnchoredPosition = followWindow.AnchoredPosition
                    + ((RectTransform)cardList.Transform).AnchoredPosition
                    + new Vector2(-0.5f * followWindow.Rect.Width, adjustPositionY);
        });
    }

    public void SetData(structure.CardInfo cardInfo, int cardIndex)
    {
        (m_cardId, m_cardIndex) = (cardInfo.cardId, cardIndex);
        UpdateData(cardInfo);
        m_cardInfoSizeWidth = cardInfoSize.Rect.Width;
        // The middle of the card's quarter: with a width of 400, index 0 gives 50 and index 3
        // gives 350.
        imgArrow.AnchoredPosition = imgArrow.AnchoredPosition with { X = m_cardInfoSizeWidth * (cardIndex + 0.5f) / Slots };
    }

    /// <summary>
    /// Can be called alone to refresh the shown card: the arrow and the place in the row stay.
    /// </summary>
    public void UpdateData(structure.CardInfo cardInfo)
    {
        m_cardId = cardInfo.cardId;
        // Without a record the old texts stay, though the id is already the new one.
        if (KyMasterDataCard.Instance.GetRecordById(m_cardId) is not { } card) return;
        txtCardName.Text = card.Name();
        txtLimitBreak.Text = cardInfo.limitBreak.ToString();
        txtLimitBreak.SceneObject.SetActive(cardInfo.limitBreak > 0);
        txtPlus.SetActive(cardInfo.limitBreak > 0);
        YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(card.ImageRarity(), true)
            .Subscribe(sprite => imgRarity.Sprite = sprite)
            .BindTo(this);

        // Card count, exp and limit break reach these values only through the level worked out
        // here.
        KyMasterDataCard.CardParam values = KyMasterDataCard.Instance.GetParamById(m_cardId)[CardLevel.Of(m_cardId, cardInfo), 0];
        KyMasterDataAllRecord? most = KyMasterDataAll.GetById("HOME_CARD_PARAM_MAX");
        Show(txtAtkValue, imgAtkValue, values.Attack, most?.param1 ?? 0);
        Show(txtGrdValue, imgGrdValue, values.Defence, most?.param2 ?? 0);
        Show(txtLifValue, imgLifValue, values.Life, most?.param3 ?? 0);

        if (KyMasterDataCardSkill.Instance.GetRecordById(card.skill_id) is not { } skill) return;
        txtSkillInfo.Text = skill.Info();
        txtSkillCoolDown.Text = card.timer_skill_max.ToString();
        txtSkillCast.Text = skill.CastTime();
    }

    public void Close()
    {
        (m_cardId, m_cardIndex) = (0, -1);
        // IsOpen is already false for the listeners, while the panel has yet to fold.
        OnClose.Raise();
        tcaleExttScaleExt.PlayFromStart(forward: false);
    }

    protected override void CreationStep()
    {
        tcaleExttScaleExt = GetComponent<ScaleTween>()!;
        layoutElement = GetComponent<LayoutElement>()!;
    }

    /// <summary>What stands below makes room as the panel unfolds.</summary>
    protected override void AfterFrameStep() => layoutElement.PreferredHeight = m_cardInfoSizeHeight * Transform.LocalScale.Y;

    private static void Show(TextLabel text, Image gauge, float value, float most)
    {
        text.Text = $"{value,0:F0}";
        // A value of 300 against a most of 1200 fills a quarter.
        gauge.FillAmount = value / most;
    }
}
