using System.Reactive.Disposables;
using Main.Sns;
using static Main.CacheData.ObservableMasterData;

namespace Main.Windows;

/// <summary>Tells of the gems that campaigns have brought, one by one, and how many each has left.</summary>
public sealed class BmCompetitionRewardWindow : BaseWindow<List<structure.BmCompetitionReward>>
{
    private const string GemsIcon = "Icon/ui_reward_type_0010";

    /// <summary>The campaign's banner.</summary>
    public RawImage imageWeb = null!;
    public LayoutElement bannerBox = null!;
    public Image imgReward = null!;
    public TextLabel txtRewardInfo = null!, txtBmRemaining = null!, txtBmLimit = null!;

    /// <summary>Shown instead of the close button as long as there are more.</summary>
    public Button btnNext = null!;

    /// <summary>Plays for each of them.</summary>
    public Tweener tweener = null!;

    private readonly SerialDisposable m_pictures = new();

    /// <summary>What a tap on the shown button does. The window ends only with the last reward.</summary>
    public override void OnBackKey() => RewardPages.PressShown(btnNext, btnClose!);

    public override void Close()
    {
        if (item.Count > 0) ShowNext();
        else base.Close();
    }

    public void UpdateView()
    {
        structure.BmCompetitionReward reward = item[0];
        item.RemoveAt(0);
        if (KyMasterDataBmCompetition.GetRecordById(reward.id) is not { } campaign)
        {
            item.Clear();
            RewardPages.ShowWayOn(btnNext, btnClose!, hasMore: false);
            // The window may be just about to open.
            Streams.NextFrame().Subscribe(_ => Close()).BindTo(this);
            return;
        }
        string banner = MainUtility.ReplaceWebViewURL(TEXT_GROUP_INDEX.MAIN, campaign.image);
        m_pictures.Disposable = new CompositeDisposable(imageWeb.ShowFromWeb(banner, bannerBox), imgReward.ShowLoaded(GemsIcon));
        txtRewardInfo.Text = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_BMCOMPETITION_REWARD_NAME)
            .Replace("#value", $"{reward.bitMoney:N0}", StringComparison.Ordinal);
        txtBmRemaining.Text = $"{Math.Max(0, campaign.bm - reward.bitMoneyTotal - reward.bitMoney):N0}";
        txtBmLimit.Text = $"{campaign.bm:N0}";
        RewardPages.ShowWayOn(btnNext, btnClose!, hasMore: item.Count > 0);
    }

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        btnNext.Click.Add(ShowNext);
        SceneObject.SetActive(false);
    }

    /// <summary>Without its tables the window is empty and can be closed.</summary>
    protected override void BeforeOpen(List<structure.BmCompetitionReward> item)
    {
        imgReward.Enabled = false;
        Streams.WhenAll(Load<KyMasterDataBmCompetition>(), LoadText(TEXT_GROUP_INDEX.MAIN)).Subscribe(
            _ => UpdateView(),
            _ =>
            {
                item.Clear();
                RewardPages.ShowWayOn(btnNext, btnClose!, hasMore: false);
            }).BindTo(this);
    }

    protected override void DestructionStep() => m_pictures.Dispose();

    private void ShowNext()
    {
        OnOpen.Raise();
        tweener.PlayFromStart();
        if (item.Count > 0) UpdateView();
    }
}
