/*
 * Shows one card with its level, values, skill and copies, and keeps it twice: baseCardInfo as
 * confirmed and chargedCardInfo as the working copy that may run ahead. BeforeDisplay loads the
 * data and has Prepare set up both from MainViewArgs; later server answers come in through
 * TakeAsBase. Both ways end in Redraw, which first sets the controls for a card below its limit
 * and then calls SetCardInfo, which overrides them at the limit. FrameStep polls the limit break
 * flash and follows changes of the panel's height.
 */
using System.Reactive.Linq;
using Main.Account;
using Main.CacheData;
using Main.Common;
using Main.World;
using structure;
using static Main.CacheData.ObservableMasterData;
using LevelData = Vandrix.KyMasterDataCardExp.LevelData;

namespace Main.Abatar.CardGacha;

/// <summary>One card in detail, below its large picture: here it gains levels and limit breaks, and spare copies are traded.</summary>
public sealed partial class CardInfoView : MainContentView
{
    /// <summary>Stands on the panel, and tells the copies that the next limit break takes.</summary>
    public RectTransform limitInfoRoot = null!, InfoPanel = null!;
    public TextLabel txtAquiredCount = null!, txtRequireCount = null!, txtLimitBreakable = null!, txtPar = null!;
    public Image imgLine = null!;
    public SceneObject imgLimitBreakable = null!;

    public TextLabel txtCardLevel00 = null!, txtCardLevelMax00 = null!, txtCardExpNumerator00 = null!, txtCardExpDenominator00 = null!;
    public Image imgCardExpBar00 = null!;

    /// <summary>What the next level takes; hidden where there is none.</summary>
    public SceneObject m_experience = null!;
    public TextLabel m_skillName = null!, m_skillInfo = null!;

    /// <summary>What the last level has added.</summary>
    public PlayTweeners twnCardParamUp = null!;
    public TextLabel txtCardUpAttack = null!, txtCardUpGuard = null!, txtCardUpLife = null!;

    /// <summary>01: as the screen was opened. 02: as the card has grown since.</summary>
    public Image imgAttack01 = null!, imgAttack02 = null!, imgGuard01 = null!, imgGuard02 = null!, imgLife01 = null!, imgLife02 = null!;
    public TextLabel txtAttack01 = null!, txtAttack02 = null!, txtGuard01 = null!, txtGuard02 = null!, txtLife01 = null!, txtLife02 = null!;

    public SceneObject imgLockButtonRootByNotOwn = null!, imgLockButtonRootByLimit = null!, imgLockButtonRootByShort = null!;
    public TextLabel m_limitReason = null!;
    public Button btnLvUp = null!, btnLvUpMax = null!, btnLimitBreak = null!, btnRecycleUR = null!;
    public SceneObject recycleUIRoot = null!;
    public Button btnZoomCard = null!, btnZoomCard2 = null!;
    public MainContentView m_zoomView = null!;

    /// <summary>As the server has confirmed it; none for a card that the player lacks.</summary>
    private CardInfo? baseCardInfo;

    /// <summary>As it is shown, and is to be.</summary>
    private CardInfo chargedCardInfo = new();
    /// <summary>
    /// Set only when drawn with init. ShowValues compares against it to choose between the plain
    /// and the raised labels, so it has to outlast every later redraw of the same visit.
    /// </summary>
    private KyMasterDataCard.CardParam initCardParam;

    /// <summary>The values that were shown last.</summary>
    private KyMasterDataCard.CardParam? tmpCardParam;
    /// <summary>
    /// The height that was laid out last; FrameStep moves things only when the panel differs from
    /// it.
    /// </summary>
    private float m_panelHeight;

    private static CardImageControl cardImage => CardImageControl.Instance;
    /// <summary>
    /// Relies on BeforeDisplay, which lets no id without a master record through to Prepare.
    /// </summary>
    private KyMasterDataCardRecord Card => KyMasterDataCard.Instance.GetRecordById(chargedCardInfo.cardId)!;
    /// <summary>
    /// Worked out anew at each access from the working copy, so it follows changes of exp, copies
    /// and limit break.
    /// </summary>
    private LevelData Level => LevelAt(chargedCardInfo.exp);

    /// <summary>A card of the top rarity with all its limits broken, of which the player has copies to spare.</summary>
    public static bool IsTargetOfRecycleUR(CardInfo userCardInfo)
    {
        KyMasterDataAll all = KyMasterDataAll.Instance;
        // The switch counts as on from 1 up to but not including 2; without the setting's record
        // the answer is false.
        return KyMasterDataAll.GetById(vdx_Param_All_ID.UR_RECYCLE_AVAILABLE) is { param1: >= 1 and < 2 }
            && KyMasterDataCard.Instance.GetRecordById(userCardInfo.cardId) is { star_max: KyMasterDataCard.RARITY_UR }
            && userCardInfo.limitBreak >= all.GetLimitBreakMax()
            && all.GetLimitBreakNum(KyMasterDataCard.RARITY_UR, all.GetLimitBreakMax()) < userCardInfo.count;
    }

    public override bool UseMainArgs() => true;

    /// <summary>
    /// All loads must finish before the card is looked up. An unknown id yields no value, so
    /// Prepare does not run for it. The picture step reads chargedCardInfo only after Prepare has
    /// filled it, and holds back the ready signal until the card's back is shown.
    /// </summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
            Load<KyMasterDataAccount>(), Load<KyMasterDataHero>(), Load<KyMasterDataHeroLevel>(),
            Load<KyMasterDataCard>(), Load<KyMasterDataCardSkill>(), Load<KyMasterDataCardExp>(),
            LoadText(TEXT_GROUP_INDEX.MAIN), LoadText(TEXT_GROUP_INDEX.CARD), LoadText(TEXT_GROUP_INDEX.COMMON),
            ObservableUserData.GetCard(true))
        .Where(static _ => KyMasterDataCard.Instance.GetRecordById(MainViewArgs.Instance.CardId) is not null)
        .ThenShow(() => Prepare(MainViewArgs.Instance.CardId))
        .SelectMany(isReady => MainViewArgs.Instance.ShowCardImage
            ? cardImage.ShowCardBackAsObservable(chargedCardInfo.cardId, chargedCardInfo.limitBreak).Select(static _ => true)
            : Observable.Return(isReady));

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        // Comes before any clean-up, so that a refused step back, while the charge button is held,
        // leaves picture and charging as they are.
        if (CanStay(preview) && chargeButton.IsLongPointerDown()) return Observable.Return(false);
        if (preview == null || MainViewArgs.Instance.HideCardImage) cardImage.Hide(1);
        ShowCharging(false);
        MainControl.Instance.PlayerInfo().UpdateView();
        return base.OnBackButton(preview);
    }

    /// <param name="init">these are the values against which growth is shown</param>
    public void SetCardInfo(CardInfo cardInfo, KyMasterDataCardRecord card, LevelData levelData, bool init)
    {
        // A card at level 0 is shown with the values of level 1.
        KyMasterDataCard.CardParam values = KyMasterDataCard.GetParamAt(card, Math.Max(1, levelData.level));
        ShowCopies(cardInfo, levelData);
        ShowValues(values, init);
        txtCardLevel00.Text = $"{levelData.level}";
        txtCardLevelMax00.Text = $"{levelData.limitLevel}";
        UpdateEnergyBar(levelData);
        ShowRises(values);
        // At the limit this undoes what Redraw has set up for levelling. SetLimitBreakInfo comes
        // last, as it hides the level buttons and puts the limit break button or a lock in their
        // place.
        if (levelData.level == levelData.limitLevel)
        {
            ShowCharging(false);
            btnLvUpMax.Interactable = btnLvUp.Interactable = true;
            SetLimitBreakInfo(cardInfo);
        }
        recycleUIRoot.SetActive(IsTargetOfRecycleUR(cardInfo));
    }

    /// <summary>At the limit the bar is full.</summary>
    public void UpdateEnergyBar(LevelData levelData)
    {
        txtCardExpNumerator00.Text = $"{levelData.acquiredExp}";
        txtCardExpDenominator00.Text = $"{levelData.requireExp}";
        m_experience.SetActive(levelData.requireExp > 0);
        // The limit is tested first, so no division takes place where requireExp can be 0. Below
        // it the cast keeps the fraction: 50 of 200 fills 0.25 of the bar.
        imgCardExpBar00.FillAmount = levelData.level == levelData.limitLevel ? 1 : (float)levelData.acquiredExp / levelData.requireExp;
    }

    /// <summary>The card is at its limit: it can be broken, or there is nothing to do.</summary>
    public void SetLimitBreakInfo(CardInfo cardInfo)
    {
        // Level.limitBreak is how far the card may go now, Level.maxLimitBreak how far it can go
        // at all. With 2 and 4, a card at 1 gets the button, a card at 2 gets the lock with the
        // limit text, and a card at 4, where both are 4, gets the text for the highest.
        bool isBreakable = cardInfo.limitBreak < Level.limitBreak;
        ShowLevelButtons(false);
        imgLockButtonRootByShort.SetActive(false);
        btnLimitBreak.SceneObject.SetActive(isBreakable);
        imgLockButtonRootByLimit.SetActive(!isBreakable);
        m_limitReason.Text = KyMasterDataText.GetText(cardInfo.limitBreak < Level.maxLimitBreak
            ? TEXT_ID_MAIN.TX_CARD_LOCK_LIMIT
            : TEXT_ID_MAIN.TX_CARD_LOCK_HIGHEST);
    }

    protected override void StartStep()
    {
        base.StartStep();
        ListenToCharging();
        btnLimitBreak.Click.Add(BreakLimit);
        btnRecycleUR.OnClickUnique(_ => RecycleUR()).BindTo(this);
        btnZoomCard.Click.Add(m_zoomView.Show);
        btnZoomCard2.Click.Add(m_zoomView.Show);
    }

    protected override void FrameStep()
    {
        // Stands before the return below, because the flash must be polled in frames where the
        // height has not changed too.
        if (isLimitBreakAnim) AwaitFlash();
        // An exact comparison is enough, as the stored value is the very one read earlier. It
        // starts at 0, so the first real height triggers the layout.
        if (InfoPanel.Rect.Height == m_panelHeight) return;
        m_panelHeight = InfoPanel.Rect.Height;
        // Lifts the limit info by its own height plus the panel's: 40 and 300 give Y 340.
        limitInfoRoot.AnchoredPosition = limitInfoRoot.AnchoredPosition with { Y = limitInfoRoot.Rect.Height + m_panelHeight };
        // For a card the player lacks only the info is moved; the picture's position stays.
        if (baseCardInfo is null) return;
        foreach (CardImage place in (ReadOnlySpan<CardImage>)[cardImage.backCardImage, cardImage.frontToBackImage])
            if (place.tweenPosFixer != null) place.tweenPosFixer.FixPosition(baseCardInfo.cardId);
    }

    /// <summary>
    /// Both labels get the text and exactly one is shown. The unrounded values decide: 100.3
    /// against 100 shows the raised label, though it reads 100.
    /// </summary>
    private static void ShowValue(TextLabel plain, TextLabel raised, float value, float initial)
    {
        plain.Text = raised.Text = $"{value:f0}";
        plain.SceneObject.SetActive(value <= initial);
        raised.SceneObject.SetActive(value > initial);
    }

    /// <summary>
    /// Subtracts the whole parts, so the rise matches whole-number steps: 10.9 to 11.1 gives +1,
    /// while 10.1 to 10.9 gives 0 and hides the label.
    /// </summary>
    private static void ShowRise(TextLabel text, float value, float before)
    {
        int rise = (int)value - (int)before;
        text.Text = $"+{rise}";
        text.SceneObject.SetActive(rise > 0);
    }

    /// <summary>
    /// Takes exp as an argument so that other amounts can be tried; copies and limit break still
    /// come from the working copy.
    /// </summary>
    private LevelData LevelAt(int exp) =>
        KyMasterDataCardExp.Instance.GetLevelInfoByExp(chargedCardInfo.cardId, chargedCardInfo.count, exp, chargedCardInfo.limitBreak);

    private void Prepare(int cardId)
    {
        baseCardInfo = ObservableUserData.Card.Get(cardId);
        chargedCardInfo = baseCardInfo is null ? new CardInfo { cardId = cardId } : Protocol.VdxSerializer.Copy(baseCardInfo);
        isAutoCharging = false;
        // With nothing to compare to, ShowRises takes the first values as their own predecessors
        // and announces no rise on opening.
        tmpCardParam = null;
        // The flash object outlives a visit, so one left from the card shown before is put away.
        if (imgLimitBreaking != null) imgLimitBreaking.SetActive(false);
        KyMasterDataCardSkillRecord? skill = KyMasterDataCardSkill.Instance.GetRecordById(Card.skill_id);
        m_skillName.Text = skill?.Name() ?? "";
        m_skillInfo.Text = skill?.Info() ?? "";
        Redraw(init: true);
    }

    /// <summary>Takes a card as the server's word, and shows it with what can be done to it next.</summary>
    private void TakeAsBase(CardInfo card)
    {
        baseCardInfo = card;
        // The base must stay a separate object, since TakeBack returns to it after the working
        // copy was raised. Drawing without init keeps the values from the opening, so growth is
        // still measured from there.
        chargedCardInfo = Protocol.VdxSerializer.Copy(card);
        Redraw(init: false);
    }

    /// <summary>
    /// The order matters: everything is first set for a card below its limit, with level buttons
    /// only if it is owned. SetCardInfo has to come last, because at the limit it replaces these
    /// settings.
    /// </summary>
    private void Redraw(bool init)
    {
        imgEnergyBar.SetActive(false);
        imgLockButtonRootByNotOwn.SetActive(baseCardInfo is null);
        imgLockButtonRootByLimit.SetActive(false);
        btnLimitBreak.SceneObject.SetActive(false);
        ShowLevelButtons(baseCardInfo is not null);
        btnLvUpMax.Interactable = btnLvUp.Interactable = true;
        InitChargeExp(0);
        SetCardInfo(chargedCardInfo, Card, Level, init);
    }

    private void ShowLevelButtons(bool areShown)
    {
        btnLvUpMax.SceneObject.SetActive(areShown);
        btnLvUp.SceneObject.SetActive(areShown);
    }

    private void ShowCopies(CardInfo card, LevelData level)
    {
        bool isBreakable = card.limitBreak < level.limitBreak;
        imgLimitBreakable.SetActive(isBreakable);
        txtAquiredCount.Text = $"{level.acquiredCount}";
        // At the highest limit break no further copies are asked for, so a dash stands in place of
        // the number.
        txtRequireCount.Text = card.limitBreak < level.maxLimitBreak ? $"{level.requireCount}" : "-";
        txtLimitBreakable.Text = isBreakable ? KyMasterDataUtility.LIMIT_BREAK_TEXT02 : KyMasterDataUtility.LIMIT_BREAK_TEXT01;
        foreach (Graphic part in (ReadOnlySpan<Graphic>)[txtLimitBreakable, txtAquiredCount, imgLine, txtPar, txtRequireCount])
            part.Color = isBreakable ? KyMasterDataUtility.LIMIT_BREAK_COLOR02 : KyMasterDataUtility.LIMIT_BREAK_COLOR01;
    }

    private void ShowValues(KyMasterDataCard.CardParam values, bool init)
    {
        // Must run before the comparisons below, which then find equal values and show the plain
        // labels. The 01 bars are filled only here, so they keep the opening values while the 02
        // bars grow past them.
        if (init)
        {
            initCardParam = values;
            values.Fill(vdx_Param_All_ID.HOME_CARD_PARAM_MAX, imgAttack01, imgGuard01, imgLife01);
        }
        values.Fill(vdx_Param_All_ID.HOME_CARD_PARAM_MAX, imgAttack02, imgGuard02, imgLife02);
        ShowValue(txtAttack01, txtAttack02, values.Attack, initCardParam.Attack);
        ShowValue(txtGuard01, txtGuard02, values.Defence, initCardParam.Defence);
        ShowValue(txtLife01, txtLife02, values.Life, initCardParam.Life);
    }

    private void ShowRises(KyMasterDataCard.CardParam values)
    {
        KyMasterDataCard.CardParam before = tmpCardParam ?? values;
        // Stored before the early return, so a fall is remembered too: after a refused growth from
        // 100 to 120, the step back shows nothing, and the next rise counts from 100 again.
        tmpCardParam = values;
        // Compares whole parts as ShowRise does, so the animation does not play when all three
        // labels would be hidden.
        if ((int)values.Attack <= (int)before.Attack && (int)values.Defence <= (int)before.Defence && (int)values.Life <= (int)before.Life)
            return;
        ShowRise(txtCardUpAttack, values.Attack, before.Attack);
        ShowRise(txtCardUpGuard, values.Defence, before.Defence);
        ShowRise(txtCardUpLife, values.Life, before.Life);
        twnCardParamUp.Play();
    }
}
