/*
 * Shows received rewards one page at a time, either a page for each id or a page for each group of
 * equal ids. BeforeOpen blanks the page and loads the tables, ShowFirstPage settles the grouping,
 * and TurnPage then calls for page after page. Each page takes its entry out of the list or the
 * groups before ShowPage draws it, so HasMore tells what is still to come and thereby which button
 * appears.
 */
using System.Reactive.Disposables;

namespace Main.Windows;

/// <summary>Tells the player what has been received, a reward a page. The answer is true once the last one has been seen.</summary>
public sealed class SimpleRewardGet : BaseWindowCallback<SimpleRewardGet.Item, bool>
{
    private const string KEY_INFO = "$info", KEY_COUNT = "$count", KEY_TOTAL = "$total";

    public TextLabel m_txtTitle = null!, txtRewardName = null!;
    public Image imgReward = null!, imgRewardRarity = null!;
    public TextLabel txtRewardInfo = null!, txtAmount = null!;
    public Button btnNext = null!;
    public Tweener tweener = null!;
    private readonly SerialDisposable m_pictures = new();
    private List<IGrouping<int, int>> groupbys = [];

    private static string CountText => KyMasterDataText.GetText(TEXT_ID_MAIN.TX_SIMPLE_REWARD_GET_EXT);
    /// <summary>
    /// Must follow the same groupBy as ShowNextPage, because grouping empties rewardIdList and
    /// leaves the pages in groupbys alone.
    /// </summary>
    private bool HasMore => item.groupBy ? groupbys.Count > 0 : item.rewardIdList.Count > 0;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        btnNext.Click.Add(TurnPage);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(Item item)
    {
        m_txtTitle.Text = KyMasterDataText.GetText(item.Title);
        imgReward.Enabled = imgRewardRarity.Enabled = false;
        txtRewardName.Text = txtRewardInfo.Text = txtAmount.Text = "";
        btnNext.SceneObject.SetActive(false);
        btnClose!.SceneObject.SetActive(false);
        RewardPages.LoadTables().Subscribe(_ => ShowFirstPage(), error =>
        {
            Log.Exception(error);
            btnClose.SceneObject.SetActive(true);
        }).BindTo(this);
    }

    public void UpdateView()
    {
        KyMasterDataRewardRecord? reward = KyMasterDataReward.GetRecordById(item.rewardIdList[0]);
        // Removed before ShowPage, whose choice of button depends on what remains.
        item.rewardIdList.RemoveAt(0);
        ShowPage(reward, reward?.Info() ?? "", reward?.NumInt() ?? 0);
    }

    public void UpdateGroupByView()
    {
        IGrouping<int, int> group = groupbys[0];
        groupbys.RemoveAt(0);
        if (KyMasterDataReward.GetRecordById(group.Key) is not { } reward)
        {
            // An unknown reward still gets a page, though a blank one, so that the player can go
            // on to the groups behind it.
            ShowPage(null, "", 0);
            return;
        }
        // Two equal ids of a reward that holds 100 give a total of 200, shown both in the words
        // and as the amount.
        int total = group.Count() * reward.NumInt();
        string words = CountText
            .Replace(KEY_INFO, reward.Info(), StringComparison.Ordinal)
            .Replace(KEY_COUNT, reward.Value(), StringComparison.Ordinal)
            .Replace(KEY_TOTAL, $"{total:N0}", StringComparison.Ordinal);
        ShowPage(reward, words + reward.Unit(), total);
    }

    public override void OnBackKey() => RewardPages.PressShown(btnNext, btnClose!);

    public override void Close()
    {
        base.Close();
        // A hidden next button stands for the last page. It is hidden after a failed load too, so
        // closing then also answers true.
        if (!btnNext.SceneObject.ActiveSelf) DoSubmitDelegate(true);
    }

    protected override void DestructionStep() => m_pictures.Dispose();

    private void ShowFirstPage()
    {
        // Grouped pages build their words from this text; without it equal rewards get a page
        // each.
        if (string.IsNullOrEmpty(CountText)) item.groupBy = false;
        if (item.groupBy)
        {
            // The groups are built in full here and hold their own ids, which is why the source
            // list can be emptied next. Ids 5, 5, 8 become two pages, 5 with a count of 2 and 8
            // with 1.
            groupbys = [.. item.rewardIdList.GroupBy(static id => id)];
            item.rewardIdList.Clear();
        }
        ShowNextPage();
    }

    private void TurnPage()
    {
        OnOpen.Raise();
        tweener.PlayFromStart();
        ShowNextPage();
    }

    private void ShowNextPage()
    {
        // Reached with nothing left when the window was opened with an empty list: the page stays
        // blank and can be closed.
        if (!HasMore) RewardPages.ShowWayOn(btnNext, btnClose!, hasMore: false);
        else if (item.groupBy) UpdateGroupByView();
        else UpdateView();
    }

    private void ShowPage(KyMasterDataRewardRecord? reward, string words, int amount)
    {
        txtRewardName.Text = reward?.Name() ?? "";
        txtRewardInfo.Text = words;
        txtAmount.Text = RewardPages.Amount(amount);
        // Assigning the new pictures disposes of those of the page before.
        m_pictures.Disposable = RewardPages.ShowPicture(reward, imgReward, imgRewardRarity);
        RewardPages.ShowWayOn(btnNext, btnClose!, HasMore);
    }

    /// <summary>The rewards to show. The window takes them out of the list.</summary>
    /// <param name="Title">what they are for, where that is not plain to see</param>
    public record struct Item(bool groupBy, List<int> rewardIdList, TEXT_ID_MAIN Title = TEXT_ID_MAIN.TX_SIMPLE_REWARD_GET_TITLE)
    {
        /// <param name="groupBy">equal rewards share a page</param>
        public static Item Create(List<int> rewardIdList, bool groupBy) => new(groupBy, rewardIdList);
    }
}
