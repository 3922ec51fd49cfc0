/*
 * Sends the card screen's requests (growth, limit break, recycling of spare copies) and stores the
 * answers in the cached user data. Growth and limit breaks share one path: chargedCardInfo is
 * raised first, then Reinforce sends it beside the confirmed baseCardInfo and ends either in a
 * callback or in TakeBack. m_isWaiting marks the time between request and answer. A limit break
 * also blocks the manager until FrameStep, through AwaitFlash, finds the flash over.
 */
using System.Globalization;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Util;
using Main.Windows;
using message;
using Network.WebSocket;
using structure;

namespace Main.Abatar.CardGacha;

// What the screen asks of the server: growth, limit breaks and the trade of spare copies.
public sealed partial class CardInfoView
{
    private const string FlashTemplate = "Home/UI/Account/Flash00", FlashClip = "Rebirth_RewardRoot";
    private const int FlashStartFrames = 5;

    private SceneObject? imgLimitBreaking;
    private ClipPlayer? limitBreakAnim;
    private bool isLimitBreakAnim;

    /// <summary>The working copy is with the server.</summary>
    private bool m_isWaiting;

    /// <summary>The flash of a limit break; none before the first one.</summary>
    public SceneObject? LimitBreakingObject => imgLimitBreaking;

    /// <summary>Raised when the server has not taken a card's growth.</summary>
    public UiEvent OnReinforceFailed { get; } = new();

    /// <summary>
    /// The caches are written inside the stream, so a subscriber that gets the answer already finds
    /// the new card and tickets in them.
    /// </summary>
    public static IObservable<ResRecycleCard> ObservableRecycleCard(int cardId) =>
        ObservableSocket.Request(new ReqRecycleCard { cardId = cardId }).Do(static answer =>
        {
            ObservableUserData.Card.Put(answer.forUpdate!);
            ObservableUserData.Ticket.Put(answer.ticketInfo!);
            FooterMenu.Instance.SetRedrawFlgViewCard();
        });

    /// <summary>Asks at once that the card become the working copy. All who listen get the one answer.</summary>
    public IObservable<ResReinforceCard> CreateReinforceCardRequest()
    {
        // The target is copied here, so later changes to chargedCardInfo do not reach a request
        // already made.
        var request = new ReqReinforceCard { from = baseCardInfo, to = Protocol.VdxSerializer.Copy(chargedCardInfo) };
        var shared = ObservableSocket.Request(request).Do(static answer =>
        {
            ObservableUserData.User!.battleExp = answer.battleExp;
            ObservableUserData.Card.Put(answer.cardInfo!);
            FooterMenu.Instance.SetRedrawFlgViewCard();
            MainControl.Instance.PlayerInfo().UpdateView();
        }).PublishLast();
        // Connecting subscribes to the request without waiting for a listener; PublishLast then
        // replays the one answer or error to those who subscribe later.
        shared.Connect().BindTo(this);
        return shared;
    }

    public void RecycleUR() => AskToRecycle(
        TEXT_ID_MAIN.TX_MAIN_HERO_CARD_UR_RECYCLE_CONFIRM,
        () => AskToRecycle(TEXT_ID_MAIN.TX_MAIN_HERO_CARD_UR_RECYCLE_CONFIRM_FA, Recycle));

    private void Reinforce(Action<CardInfo> done, Action? failed = null)
    {
        m_isWaiting = true;
        CreateReinforceCardRequest().Subscribe(answer =>
        {
            // Cleared before the callback, so that whatever done starts is not turned away as a
            // second request.
            m_isWaiting = false;
            done(answer.cardInfo!);
        }, error =>
        {
            m_isWaiting = false;
            // Runs before TakeBack, which may return early; a limit break lifts its blocking here
            // in either case.
            failed?.Invoke();
            TakeBack(error);
            OnReinforceFailed.Raise();
        }).BindTo(this);
    }

    /// <summary>After a refusal the cards are asked for anew before they are shown next: the server knows them otherwise.</summary>
    private void TakeBack(Exception error)
    {
        if (UnknownOutcome.BeginAnew(error)) return;
        ObservableUserData.Card.LastUpdate = DateTime.MinValue;
        // Drops the raise that was made ahead of the answer: a card sent with limit break 3 goes
        // back to the confirmed 2.
        TakeAsBase(baseCardInfo!);
        MainControl.Instance.PlayerInfo().UpdateView();
    }

    private void BreakLimit()
    {
        if (m_isWaiting) return;
        Manager.SetBlocking(true);
        // Raised before the server agrees, because Reinforce sends the working copy as the wanted
        // state.
        chargedCardInfo.limitBreak++;
        isLimitBreakAnim = false;
        Reinforce(OnLimitBroken, () => Manager.SetBlocking(false));
    }

    private void OnLimitBroken(CardInfo card)
    {
        HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_CARD_LIMITBREAK00);
        ShowFlash();
        TakeAsBase(card);
        // AwaitFlash takes a clip that is not playing for one that has ended, so FrameStep must
        // not ask before the flash had some frames to start.
        Streams.Frames(FlashStartFrames).Subscribe(_ => isLimitBreakAnim = true).BindTo(this);
        KyTutorialManager.Introduce(TutorialId.TUTORIAL_ID_HOME_LIMIT_BREAK, this);
    }

    private void ShowFlash()
    {
        if (imgLimitBreaking != null)
        {
            // No play call is made here; switching the reused object off and on sets the flash
            // going again.
            imgLimitBreaking.SetActive(false);
            imgLimitBreaking.SetActive(true);
            return;
        }
        ObservableResources.LoadAsset<SceneObject>(FlashTemplate).Subscribe(template =>
        {
            if (template == null) return;
            imgLimitBreaking = Copy(template, Transform);
            imgLimitBreaking.Transform.SiblingIndex = 0;
            limitBreakAnim = imgLimitBreaking.GetComponent<ClipPlayer>();
        }).BindTo(this);
    }

    private void AwaitFlash()
    {
        // Waits only while the clip exists and plays. Without a player or clip it goes on at once,
        // so a missing flash does not keep the screen blocked.
        if (limitBreakAnim != null && limitBreakAnim[FlashClip] is not null && limitBreakAnim.IsPlaying) return;
        cardImage.SetLimitBreak(chargedCardInfo.limitBreak);
        isLimitBreakAnim = false;
        if (imgLimitBreaking != null) imgLimitBreaking.SetActive(false);
        Manager.SetBlocking(false);
    }

    private void AskToRecycle(TEXT_ID_MAIN question, Action yes)
    {
        KyMasterDataAllRecord settings = KyMasterDataAll.GetRequired(vdx_Param_All_ID.UR_RECYCLE_SETTINGS);
        // param1 is the id of a reward record, whose value is the number of tickets named in the
        // question; without a record it is 0.
        int tickets = KyMasterDataReward.GetRecordById((int)settings.param1)?.value ?? 0;
        OutgameDialogManager.Instance.ShowConfirmCancelDialog(
            KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_CONFIRM),
            string.Format(CultureInfo.InvariantCulture, KyMasterDataText.GetText(question), Card.Name(), (int)settings.param2, tickets),
            yes,
            KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_EXCHANGE),
            KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_STOP),
            cancelAction: null);
    }

    private void Recycle() => ObservableRecycleCard(baseCardInfo!.cardId).HoldTaps().Subscribe(answer =>
    {
        TakeAsBase(answer.forUpdate!);
        WindowsManager.Instance.Show<SimpleRewardGet, SimpleRewardGet.Item>(SimpleRewardGet.Item.Create([answer.rewardId], groupBy: true));
    }, TakeBack).BindTo(this);
}
