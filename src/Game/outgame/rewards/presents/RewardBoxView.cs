/*
 * Loads the present box, opens presents and tells what came out. BeforeDisplay fetches tables,
 * then banners, then the box, and keeps presents and event rewards in two lists, from which
 * ShowPresents draws the rows, the take-all button and the home's count. OnTakeReward handles its
 * answer to the end, but an event reward goes in steps that the caller must join:
 * ObservableOpenGpsReward, then UpdateGpsRewardList to drop its row. MissionPanel calls the static
 * GetReward too, so that must not rely on this view's lists.
 */
using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;
using static Vandrix.MASTER_REWARD_ID;

namespace Main.Sns.RewardBox;

/// <summary>The present box: what the server keeps for the player, and the rewards that are given at the place of an event.</summary>
public sealed class RewardBoxView : MainContentView
{
    public RewardBoxList m_RewardBoxList = null!;

    /// <summary>Its parent is shown while there are presents.</summary>
    public Button m_ButtonTakeAll = null!;

    /// <summary>Says that no present waits.</summary>
    public SceneObject m_ObjectNoData = null!;

    /// <summary>
    /// Keyed by the id of the event's record. A failed download is stored as null, so
    /// GetBannerImage answers the same for it as for an unknown id.
    /// </summary>
    private readonly Dictionary<int, Texture?> m_gpsRewardBanners = [];
    private List<structure.RewardBox> m_RewardBoxs = [], m_RewardGps = [];

    private static SNSHomeView Home => MainControl.Instance.SNSViewControl.Home;

    /// <summary>Takes a reward's answer into the player's data, and tells the player what was received.</summary>
    public static void GetReward(structure.RewardOverwrite? rewardOverwrite, List<int> rewardIdList)
    {
        rewardOverwrite.UpdateCache();
        // Ids without a row are dropped here, but the message below goes by the id list: a single
        // unknown id still gives the accepted heading, with no lines under it.
        KyMasterDataRewardRecord[] rewards = [.. rewardIdList.Select(KyMasterDataReward.GetRecordById).OfType<KyMasterDataRewardRecord>()];
        ShowEffects(rewards);
        string message = rewardIdList.Count > 0
            ? ReceiptSummary.Of(rewards)
            : KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_REWARD_NOT_ACCEPTABLE);
        OutgameDialogManager.Instance.ShowInfomationDialog(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_INFO), message, null, null);
    }

    /// <summary>
    /// The order matters: the banners are chosen from the event table, so that must be loaded
    /// before they are downloaded, and the rows need both when the box arrives.
    /// </summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => RewardData.CheckContent()
        .SelectMany(static _ => RewardData.LoadWith(
            ObservableUserData.GetHighlight(useCache: true),
            ObservableMasterData.Load<KyMasterDataRewardGps>(),
            ObservableMasterData.Load<KyMasterDataExItemProfileLabel>(),
            ObservableMasterData.Load<KyMasterDataRewardLoginStraight>(),
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.REWARD)))
        .SelectMany(_ => Streams.WhenAll(ObservableMasterData.LoadInformation(), DownloadAllGpsRewardBannersAsObservable()))
        .SelectMany(static _ => ObservableSocket.Request(new ReqGetRewardBox()))
        .ThenShow(answer =>
        {
            (m_RewardBoxs, m_RewardGps) = (answer.rewardBoxList, answer.rewardBoxGpsList);
            ShowPresents();
        });

    public IObservable<Unit> DownloadAllGpsRewardBannersAsObservable()
    {
        m_gpsRewardBanners.Clear();
        // LastOrDefaultAsync gives one value after all downloads have ended, and also when there
        // are no events, so the wait in BeforeDisplay goes on either way.
        return KyMasterDataRewardGps.GetAvailableRecords()
            .Select(record => DownloadBannerAsObservable(record).Do(banner => m_gpsRewardBanners[record.id] = banner).AsUnit())
            .Merge()
            .LastOrDefaultAsync();
    }

    /// <summary>A banner that cannot be loaded is none.</summary>
    public static IObservable<Texture?> DownloadBannerAsObservable(KyMasterDataRewardGpsRecord record)
    {
        string url = MainUtility.ReplaceWebViewURL(TEXT_GROUP_INDEX.REWARD, record.banner_img);
        Log.Info("download banner url : " + url);
        // An error would end the merged stream and with it the display; turned into null, it costs
        // only this banner.
        return WebTextureCache.Instance.LoadTextureAsObservable(url, false).Catch(Observable.Return<Texture?>(null));
    }

    public Texture? GetBannerImage(int recordId) => m_gpsRewardBanners.GetValueOrDefault(recordId);

    /// <summary>The server decides which of them it opens. The others stay.</summary>
    public void OnTakeReward(IList<long> rewardBoxIdList)
    {
        var request = new ReqOpenRewardBox();
        request.rewardBoxIdList.AddRange(rewardBoxIdList);
        ObservableSocket.Request(request).HoldTaps().Subscribe(answer =>
        {
            // Asked for 5, 6 and 7 and answered with 5 and 7, this finds those two, and 6 stays.
            // If none was opened, the empty id list makes GetReward say so.
            List<structure.RewardBox> opened = m_RewardBoxs.FindAll(present => answer.rewardBoxIdList.Contains(present.id));
            GetReward(answer.rewardOverwrite, opened.ConvertAll(static present => present.rewardId));
            m_RewardBoxs.RemoveAll(opened.Contains);
            ShowPresents();
        }, static error => UnknownOutcome.BeginAnew(error)).BindTo(this);
    }

    /// <summary>
    /// Brings the player's data up to date but shows no message or effects, and the row stays until
    /// UpdateGpsRewardList is called.
    /// </summary>
    public IObservable<ResOpenRewardBox> ObservableOpenGpsReward(long rewardBoxId, LocationUtility.LocationInfo info) => ObservableSocket
        .Request(new ReqOpenRewardBox { rewardBoxIdList = { rewardBoxId }, latitude = info.Latitude, longitude = info.Longitude })
        .Do(answer =>
        {
            answer.rewardOverwrite.UpdateCache();
            ShowTakeAll();
        });

    /// <summary>Lets the home show that one reward was received.</summary>
    public void UpdateHomeInformation(int rewardId)
    {
        if (KyMasterDataReward.GetRecordById(rewardId) is { } reward) ShowEffects([reward]);
    }

    public void UpdateGpsRewardList(long recivedBoxId)
    {
        m_RewardGps.RemoveAll(present => present.id == recivedBoxId);
        m_RewardBoxList.SetData(m_RewardBoxs, m_RewardGps, ObservableUserData.Highlight);
        ShowTakeAll();
    }

    protected override void StartStep()
    {
        base.StartStep();
        OnViewComplate.Add(() => KyTutorialManager.Introduce(structure.TutorialId.TUTORIAL_ID_HOME_PRESENT_BOX, this));
        // The ids are read at the press, so presents loaded or taken since the start are accounted
        // for.
        m_ButtonTakeAll.OnClickUnique(_ => OnTakeReward(m_RewardBoxs.ConvertAll(static present => present.id))).BindTo(this);
    }

    private static void ShowEffects(KyMasterDataRewardRecord[] rewards)
    {
        if (rewards.Any(static reward => reward.Type == TYPE_CARD)) OnReceivingCard();
        if (rewards.Count(static reward => reward.Type == TYPE_TMR) is > 0 and var boxes) OnReceivingTimeReward(boxes);
        if (rewards.Any(static reward => reward.Type is TYPE_MONEY or TYPE_EXP)) MainControl.Instance.PlayerInfo().UpdateView();
    }

    private static void OnReceivingCard() => FooterMenu.Instance.SetRedrawFlgViewCard();

    private static void OnReceivingTimeReward(int count)
    {
        // Adds to the saved number, so several claims pile up: 2 saved and 3 received give 5.
        KySave.SaveHomeValue(ESaveId.HomeNewTimeRewardNum, KySave.LoadHomeValue(ESaveId.HomeNewTimeRewardNum, 0) + count);
        Home.UpdateTimeReward(true);
    }

    private void ShowPresents()
    {
        m_RewardBoxList.SetData(m_RewardBoxs, m_RewardGps, ObservableUserData.Highlight);
        ShowTakeAll();
        // Event rewards are not part of this count, so dropping one in UpdateGpsRewardList leaves
        // it unchanged.
        Home.UpdateRewardBox(m_RewardBoxs.Count);
    }

    private void ShowTakeAll()
    {
        // The button sends only presents, so event rewards do not show it. With no present and one
        // event reward, both the button and the empty notice are hidden.
        m_ButtonTakeAll.Transform.Parent!.SceneObject.SetActive(m_RewardBoxs.Count > 0);
        m_ObjectNoData.SetActive(m_RewardBoxs.Count + m_RewardGps.Count == 0);
    }
}
