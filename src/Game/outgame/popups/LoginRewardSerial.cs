/*
 * Pages through the campaigns it is opened with, currentPage being the place in that list.
 * BeforeOpen blanks the page and loads the tables, then UpdateView fills in banner, period, days
 * and closing text; TurnPage moves on by one and fills it again. UpdateView clears the page first,
 * so a campaign without a table row does not show the content of the page before.
 */
using System.Globalization;
using System.Reactive.Disposables;
using Main.CacheData;
using Main.Sns;
using message;
using Network.WebSocket;

namespace Main.Windows;

/// <summary>Shows how far the player has come in the login campaigns of seven days, a campaign a page.</summary>
public sealed class LoginRewardSerial : BaseWindow<List<ResGetHighlight.RewardLoginSerial>>
{
    public RawImage imgBanner = null!;
    public LayoutElement bannerBox = null!;
    public TextLabel txtPeriod = null!, txtLastReward = null!;
    public SceneObject periodBox = null!, lastRewardBox = null!;
    public LoginRewardSerial_List componentList = null!;
    public Button btnNext = null!;
    private readonly SerialDisposable m_banner = new();
    private int currentPage;

    /// <summary>The first and the last day of a campaign.</summary>
    public static (DateTime First, DateTime Last) PeriodOf(KyMasterDataRewardSerialRecord row, long firstDate)
    {
        // An event has its bounds in the table; other campaigns run for period days from the
        // player's own first date.
        bool isEvent = row.Type == MASTER_REWARD_ID.SERIAL_EVENT00;
        DateTime start = isEvent ? new DateTime(row.start) : ServerDateTime.FromUnixTime((int)firstDate);
        DateTime end = isEvent ? new DateTime(row.end) : start.AddDays(row.period);
        // The end is exclusive, so a second is taken off to land on the last day: from midnight on
        // the 1st with a period of 7, the end is midnight on the 8th and Last is 23:59:59 on the
        // 7th.
        return (start, end.AddSeconds(-1));
    }

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        btnNext.Click.Add(TurnPage);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(List<ResGetHighlight.RewardLoginSerial> item)
    {
        currentPage = 0;
        // This also leaves the close button showing, so the window can be left if loading fails.
        ClearPage();
        RewardPages.LoadTables(ObservableMasterData.Load<KyMasterDataRewardSerial>())
            .Subscribe(_ => UpdateView(), Log.Exception)
            .BindTo(this);
    }

    public void UpdateView()
    {
        ClearPage();
        if (currentPage >= item.Count) return;
        // Set before the row is looked up, so that an unknown campaign gives an empty page that
        // can still be left. With two campaigns, page 0 gets the next button and page 1 the close
        // button.
        RewardPages.ShowWayOn(btnNext, btnClose!, currentPage + 1 < item.Count);
        ResGetHighlight.RewardLoginSerial campaign = item[currentPage];
        if (KyMasterDataRewardSerial.GetRecordById(campaign.id) is not { } row) return;

        string banner = row.banner == 0 ? "" : MainUtility.ReplaceWebViewURL(TEXT_GROUP_INDEX.REWARD, row.banner);
        m_banner.Disposable = imgBanner.ShowFromWeb(banner, bannerBox);
        ShowPeriod(PeriodOf(row, campaign.first_date));
        // Days are numbered from 0 to match reward_index: at 2, days 0 and 1 show as received and
        // day 2 as today's.
        ShowDays([.. row.Days().Select((rewardId, index) => new LoginRewardSerialItem(index, rewardId, campaign.reward_index))]);
        txtLastReward.Text = row.text == 0 ? "" : KyMasterDataText.GetText(TEXT_GROUP_INDEX.REWARD, row.text);
        lastRewardBox.SetActive(txtLastReward.Text.Length > 0);
    }

    public override void OnBackKey() => RewardPages.PressShown(btnNext, btnClose!);

    protected override void DestructionStep() => m_banner.Dispose();

    private static string Written(DateTime day) => day.ToString("yyyy/MM/dd", CultureInfo.InvariantCulture);

    private void TurnPage()
    {
        foreach (Tweener tween in tweeners) tween.PlayFromStart();
        OnOpen.Raise();
        currentPage++;
        UpdateView();
    }

    private void ClearPage()
    {
        // Setting null disposes of the previous page's banner before another is asked for.
        m_banner.Disposable = null;
        imgBanner.Enabled = false;
        periodBox.SetActive(false);
        lastRewardBox.SetActive(false);
        ShowDays([]);
        RewardPages.ShowWayOn(btnNext, btnClose!, hasMore: false);
    }

    private void ShowPeriod((DateTime First, DateTime Last) period)
    {
        string words = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_SERIAL_LOGIN_PERIOD);
        txtPeriod.Text = string.Format(CultureInfo.InvariantCulture, words, Written(period.First), Written(period.Last));
        periodBox.SetActive(true);
    }

    private void ShowDays(List<LoginRewardSerialItem> days)
    {
        componentList.DataSource = days;
        componentList.UpdateItems();
    }
}
