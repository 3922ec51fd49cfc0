/*
 * Copies the cards of a draw or an exchange from MainViewArgs into a queue before display, and
 * shows the first when OnViewComplate fires. SetCardInfo takes a card off the queue and starts a
 * chain: load the caption, turn the card, Present the captions, wait for the tweens, free btnNext.
 * Next repeats this until the queue is empty, and ShowResult then changes to the result view.
 * tmpDisposable holds the running chain, so that a new card, a skip or the end of the view cuts it
 * off. StartStep must run before ClearCaptions, because it finds canvasGroup.
 */
using System.Collections;
using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Util;
using Main.World;
using structure;
using static Main.CacheData.ObservableMasterData;

namespace Main.Abatar.CardGacha;

/// <summary>Turns the cards of a draw or an exchange face up, one after another, and then gives way to the result.</summary>
public sealed class GachaCardView : MainContentView
{
    private const string RarityCaption = "Main/MenuAbatarRoot/ui_Main_MenuAbatarRoot_RarityText";
    private const int CardVoices = 83;

    /// <summary>The groups of the tweens: for every card, for those below the top rarity, and for those of it.</summary>
    private const int EveryGroup = 0, CommonGroup = 1, RareGroup = 2;

    public SceneObject imgNew = null!;
    public Image imgGainRarity0 = null!;
    public SceneObject imgLight = null!;
    public TextLabel txtCardPage = null!, txtGetCount = null!;
    public Button btnNext = null!, btnSkip = null!;

    /// <summary>The frame of a card below the top rarity, and of one of it.</summary>
    public SceneObject imgFE01 = null!, imgFE02 = null!;
    public CardGachaResultView cardGachaResultView = null!;
    public MultipleGachaResultView multipleGachaResultView = null!;
    public float transitionDuration = 0.6f;

    /// <summary>Those that are still to be shown.</summary>
    private readonly List<CardInfo> cards = [];
    private readonly SerialDisposable tmpDisposable = new();
    private Tweener[] twnResultRoot = [];
    private CanvasGroup canvasGroup = null!;
    /// <summary>
    /// totalCardCount is the number of copies, not entries, that come after the card on show:
    /// counts of 3, 1 and 2 start it at 6 and take it to 3, 2 and 0.
    /// </summary>
    private int totalCardCount, cardId;
    private bool isSingle;

    private static CardImageControl cardImage => CardImageControl.Instance;
    private static MainViewArgs Args => MainViewArgs.Instance;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
            Load<KyMasterDataCard>(), Load<KyMasterDataCardSkill>(), Load<KyMasterDataCardExp>(), Load<KyMasterDataTicket>(),
            LoadText(TEXT_GROUP_INDEX.CARD), LoadText(TEXT_GROUP_INDEX.MAIN), ObservableUserData.GetCard(useCache: true))
        .ThenShow(_ =>
        {
            Prepare();
        });

    /// <summary>
    /// Needs a card in the queue: Next checks for one, and the first call counts on what Prepare
    /// put there.
    /// </summary>
    public void SetCardInfo()
    {
        ClearCaptions();
        CardInfo drawn = cards[0];
        cards.RemoveAt(0);
        totalCardCount -= drawn.count;
        cardId = drawn.cardId;
        // A card without a master record is treated as RARITY_N, so that it still gets a caption
        // and a sound.
        int rarity = KyMasterDataCard.Instance.GetRecordById(cardId)?.star_max ?? KyMasterDataCard.RARITY_N;
        btnNext.Interactable = false;
        // The chain below is subscribed before it is assigned, so the old one has to end first, or
        // it could still change the captions of the new card.
        tmpDisposable.Disposable = null;
        tmpDisposable.Disposable = YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>($"{RarityCaption}{rarity:D2}", true)
            .Do(caption => imgGainRarity0.Sprite = caption)
            .SelectMany(_ => cardImage.ShowCardFrontAsObservable(cardId, drawn.limitBreak, effect: true))
            .Do(_ => Present(drawn, rarity))
            .SelectMany(_ => Streams.FromRoutine(WaitTweener))
            .Subscribe(static _ => { }, _ => btnNext.Interactable = true);
    }

    public IEnumerator WaitTweener()
    {
        // Looping tweens would hold this up for good and are passed over, as are those that
        // Present left disabled. Waiting for the rest in turn takes as long as the slowest.
        foreach (Tweener tween in twnResultRoot)
            while (tween.IsActiveAndEnabled && tween.Style == LoopStyle.Once) yield return null;
        btnNext.Interactable = true;
    }

    protected override void StartStep()
    {
        Transform captions = imgGainRarity0.Transform.Parent!;
        canvasGroup = captions.GetComponent<CanvasGroup>()!;
        twnResultRoot = [.. captions.GetComponentsInChildren<Tweener>(), .. imgLight.Transform.Parent!.GetComponentsInChildren<Tweener>()];
        // They stay still until Present starts those that fit the card.
        foreach (Tweener tween in twnResultRoot) tween.Enabled = false;
        base.StartStep();
        btnNext.OnClickUnique(_ => Next()).BindTo(this);
        btnSkip.OnClickUnique(_ => ShowResult(isOneCard: false)).BindTo(this);
        OnViewComplate.Add(SetCardInfo);
        ClearCaptions();
        HideInvalidBackKeyMessage = BtnBack2BtnOther = true;
    }

    /// <summary>The back key turns the page, also while a card is on its way. Dialogs and windows get it first.</summary>
    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        btnNext.Click.Raise();
        return Observable.Return(false);
    }

    protected override void DestructionStep() => tmpDisposable.Dispose();

    private static SoundSeMain SoundOf(int rarity) => rarity switch
    {
        KyMasterDataCard.RARITY_R => SoundSeMain.SE_UI_CARDGACHA_RESULT01,
        KyMasterDataCard.RARITY_SR => SoundSeMain.SE_UI_CARDGACHA_RESULT02,
        KyMasterDataCard.RARITY_UR => SoundSeMain.SE_UI_CARDGACHA_RESULT03,
        _ => SoundSeMain.SE_UI_CARDGACHA_RESULT00,
    };

    private void Prepare()
    {
        ClearCaptions();
        cards.Clear();
        if (Args.FromExchangeCard) cards.Add(Args.ResExchangeCard!.forUpdate!);
        else cards.AddRange(Args.ResPlayCardGacha!.forEffect);
        totalCardCount = cards.Sum(static card => card.count);
        // An exchange is single whatever its count. A draw is single only with one entry of one
        // copy: one entry with a count of 3 still leads to multipleGachaResultView.
        isSingle = Args.FromExchangeCard || cards is [{ count: 1 }];
        txtCardPage.Text = $"{totalCardCount}";
        txtCardPage.ShowParent(!isSingle);
        txtGetCount.ShowParent(!isSingle);
        btnSkip.SceneObject.SetActive(!isSingle);
        btnNext.Interactable = false;
        cardImage.imgHideHero.SetActive(true);
    }

    private void ClearCaptions()
    {
        canvasGroup.Alpha = 0;
        imgFE01.SetActive(false);
        imgFE02.SetActive(false);
        imgGainRarity0.SceneObject.SetActive(false);
        imgNew.SetActive(false);
        txtGetCount.Text = "";
    }

    private void Present(CardInfo drawn, int rarity)
    {
        bool isTop = rarity >= KyMasterDataCard.RARITY_UR;
        imgGainRarity0.SceneObject.SetActive(true);
        txtCardPage.Text = $"{totalCardCount}";
        // A drawn card is new if the player owns just the copies of this draw: 2 drawn and 2 owned
        // is new, 2 drawn and 5 owned is not. The owned count must therefore already include the
        // draw.
        imgNew.SetActive(Args.FromExchangeCard ? Args.BeforeExchange is null : drawn.count == ObservableUserData.Card.Get(cardId)?.count);
        foreach (Tweener tween in twnResultRoot)
        {
            tween.Enabled = false;
            // For a top card groups 0 and 2 play, for another one 0 and 1. The rest stay disabled,
            // which also keeps WaitTweener from waiting for them.
            if (tween.TweenGroup != EveryGroup && tween.TweenGroup != (isTop ? RareGroup : CommonGroup)) continue;
            if (tween is CountTextTween counter && !isSingle) (counter.From, counter.To) = (0, drawn.count);
            // Back to the first frame, since the same tweens have already run for the card before.
            tween.Sample(0, finished: false);
            tween.PlayFromStart();
        }
        imgFE01.SetActive(!isTop);
        imgFE02.SetActive(isTop);
        HeroManager.Instance.currentHomeHero.PlayVoice(CardVoices);
        HomeUtilBase.PlaySeStatic(SoundOf(rarity));
    }

    private IObservable<Unit> Next()
    {
        if (cards.Count == 0) return ShowResult(isSingle);
        SetCardInfo();
        return Observable.Return(Unit.Default);
    }

    private IObservable<Unit> ShowResult(bool isOneCard)
    {
        // Skipping stops the current card at once, while a single card may finish its chain behind
        // the effect.
        if (!isOneCard) tmpDisposable.Disposable = null;
        return HomeTransitionEffect.Instance.ShowAndWaitEffect(transitionDuration, null, isForce: true).Do(_ =>
        {
            // The view may be destroyed while the effect is awaited.
            if (this == null) return;
            tmpDisposable.Disposable = null;
            HeroManager.Instance.currentHomeHero.ChangeHeroVisibility(false);
            if (isOneCard) cardImage.FrontToBack();
            else cardImage.Hide(1);
            (isOneCard ? cardGachaResultView : (MainContentView)multipleGachaResultView).ShowNoStack();
        });
    }
}
