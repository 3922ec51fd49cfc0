/*
 * Fills a window from the server's answer to an opened time reward, while a reveal animation
 * blocks the screen. BeforeOpen starts the loads and Fill runs once all of them are in,
 * independently of the reveal, which starts with OnOpen. The block is taken and released only
 * through SetRevealing, and the end of the animation, Close and OnClose all release it. Close
 * hands the caller m_IsOpenOtherWindow, which only ShowCardScreen sets to true.
 */
using System.Reactive.Disposables;
using Main.CacheData;
using Main.Common;
using message;
using static Vandrix.KyMasterDataUtility;

namespace Main.Windows;

/// <summary>Shows the card and the experience out of a time reward. The result is whether the card's screen follows.</summary>
public sealed class TimeRewardCardGet : BaseWindowCallback<ResOpenTimeReward, bool>
{
    public TextLabel txtCardName = null!, txtCardSubText = null!, txtLimitBreak = null!, txtCardLevel = null!;
    public Image imgCard = null!, imgRarity = null!;
    public SceneObject imgLimitBreakable = null!, isNew = null!;
    public TextLabel txtAquiredCount = null!, txtRequireCount = null!, txtLimitBreakable = null!, txtPar = null!;
    public CountTextTween txtBattleExp = null!, txtBattleExpTotal = null!, txtPlayerExp = null!;
    public AlphaTween twnInfo00 = null!;

    /// <summary>Nothing can be touched while it plays.</summary>
    public Tweener m_reveal = null!;
    public Button btnCardInfo = null!;

    private readonly CompositeDisposable m_loads = [];
    private bool m_IsOpenOtherWindow, m_isRevealing;

    public override void Close()
    {
        SetRevealing(false);
        // The flag must be final by now: ShowCardScreen sets it before it calls Close, and other
        // ways of closing leave it false.
        DoSubmitDelegate(m_IsOpenOtherWindow);
        base.Close();
    }

    protected override void StartStep()
    {
        base.StartStep();
        btnCardInfo.Click.Add(ShowCardScreen);
        m_reveal.Finished.Add(() => SetRevealing(false));
        OnOpen.Add(() =>
        {
            SetRevealing(true);
            m_reveal.PlayFromStart();
        });
        OnClose.Add(() => SetRevealing(false));
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(ResOpenTimeReward item)
    {
        // The window object is used again, so a true from an earlier opening would otherwise be
        // reported once more.
        m_IsOpenOtherWindow = false;
        // Cancels the loads of the opening before, both the master data and the pictures that Fill
        // adds to the same collection.
        m_loads.Clear();
        m_loads.Add(Streams.WhenAll(
            ObservableMasterData.Load<KyMasterDataCard>(),
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.CARD),
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
            ObservableUserData.GetCard(useCache: true)).Subscribe(_ => Fill(), static _ => { }));
    }

    protected override void DestructionStep() => m_loads.Dispose();

    private static void Count(CountTextTween counter, int to)
    {
        (counter.From, counter.To) = (0, to);
        counter.PlayFromStart();
    }

    private void SetRevealing(bool isRevealing)
    {
        // Several events may end one reveal. Passing on changes only means that the manager gets
        // one release for each block, and none from a window that did not block.
        if (m_isRevealing == isRevealing) return;
        m_isRevealing = isRevealing;
        MainContentViewManager.Instance.SetBlocking(isRevealing);
    }

    private void Fill()
    {
        // An answer may come without a card; then only the experience and the flags below are set.
        if (item.cardInfo is { } owned && KyMasterDataCard.Instance.GetRecordById(owned.cardId) is { } card)
        {
            m_loads.Add(imgCard.ShowLoaded(card.DeckImage()));
            m_loads.Add(imgRarity.ShowLoaded(card.ImageRarity()));
            txtCardName.Text = card.Name();
            ShowGrowth(owned);
        }
        isNew.SetActive(item.addCnt == 0);
        Count(txtBattleExp, item.addBattleExp);
        // With 120 gained and a bonus of 30, the counter above runs to 120 and this one to 150.
        Count(txtBattleExpTotal, item.addBattleExp + item.addBattleExpPrime);
        Count(txtPlayerExp, item.addUserExp);

        // A level's window follows this one.
        btnCardInfo.Interactable = item.levels.Count == 0 && MainControl.Instance.cardGachaResultView != null;
        txtCardSubText.SceneObject.SetActive(btnCardInfo.Interactable);
        twnInfo00.PlayFromStart();
        MainControl.Instance.PlayerInfo().UpdateView();
    }

    private void ShowGrowth(structure.CardInfo card)
    {
        var growth = KyMasterDataCardExp.Instance.GetLevelInfoByExp(card.cardId, card.count, card.exp, card.limitBreak);
        // The card's own limit break is compared with the one its growth record allows: at 1 of 2
        // it can be broken, at 2 of 2 it cannot.
        bool isBreakable = card.limitBreak < growth.limitBreak;
        imgLimitBreakable.SetActive(isBreakable);
        txtLimitBreak.Text = $"{card.limitBreak}";
        txtLimitBreak.Transform.Parent!.SceneObject.SetActive(card.limitBreak > 0);
        txtCardLevel.Text = $"{growth.level}";
        txtAquiredCount.Text = $"{growth.acquiredCount}";
        // At the highest limit break there is no further count to reach, hence the dash.
        txtRequireCount.Text = card.limitBreak < growth.maxLimitBreak ? $"{growth.requireCount}" : "-";
        txtLimitBreakable.Text = isBreakable ? LIMIT_BREAK_TEXT02 : LIMIT_BREAK_TEXT01;
        foreach (TextLabel label in new[] { txtLimitBreakable, txtAquiredCount, txtPar, txtRequireCount })
            label.Color = isBreakable ? LIMIT_BREAK_COLOR02 : LIMIT_BREAK_COLOR01;
    }

    /// <summary>
    /// Runs only from btnCardInfo, which Fill makes interactable only if cardGachaResultView
    /// exists; the null-forgiving call at the end rests on that. The answer is stored before the
    /// screen is shown, so that it is there to be read.
    /// </summary>
    private void ShowCardScreen()
    {
        m_IsOpenOtherWindow = true;
        MainViewArgs.Instance.ResOpenTimeReward = item;
        Close();
        MainControl.Instance.cardGachaResultView!.Show();
    }
}
