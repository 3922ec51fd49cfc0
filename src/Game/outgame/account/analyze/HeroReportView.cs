/*
 * Ranks the heroes by one of five ratios and marks the best of each column. BeforeDisplay loads
 * the scores, works out the ratios and best flags for all battles and for the latest, and then
 * sorts. The drop-down and the toggle only change currentReportType or currentDataIndex and call
 * SortRecords, which reorders rows already worked out. The drop-down's option number serves as the
 * column everywhere, so HeroReportType, label and drdReportSize have to agree in order and size.
 */
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Util;
using structure;
using static Main.CacheData.ObservableMasterData;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Account.Analyze;

/// <summary>Ranks the heroes by how the player does with them: in all battles, or in the latest.</summary>
public sealed class HeroReportView : MainContentView
{
    /// <summary>
    /// The number of columns. It sizes the arrays in HeroReportItem.Data, which are indexed by
    /// HeroReportType, so it has to grow with that enum.
    /// </summary>
    public const int drdReportSize = 5;

    private static readonly TEXT_ID_MAIN[] label =
    [
        TX_MAIN_HERO_REPORT_VIEW_ITEM01_02, TX_MAIN_HERO_REPORT_VIEW_ITEM02_02, TX_MAIN_HERO_REPORT_VIEW_ITEM03_02,
        TX_MAIN_HERO_REPORT_VIEW_ITEM04_02, TX_MAIN_HERO_REPORT_VIEW_ITEM05_02,
    ];

    /// <summary>The first of the ranking.</summary>
    public Image imgHero = null!;
    public TextLabel txtHeroName = null!, txtReprtName = null!;
    public HeroReportPanel heroReportPanel = null!;
    public DropDown drdReportType = null!;
    public Toggle tglRecent = null!;
    private readonly SerialDisposable m_heroLoad = new();
    /// <summary>
    /// BeforeDisplay does not reset these, so a view shown again keeps its column and period.
    /// </summary>
    private int currentReportType, currentDataIndex;

    /// <summary>The share of all battles and of wins; knock-outs given, knock-outs taken and lands per battle.</summary>
    public enum HeroReportType { ACTIBITY, WIN, KILL, DEATH, PORTAL }

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams
        .WhenAll(
            Load<KyMasterDataHero>(),
            LoadText(TEXT_GROUP_INDEX.HERO),
            LoadText(TEXT_GROUP_INDEX.MAIN),
            ObservableUserData.GetHero(true),
            ObservableUserData.GetBattleScoreTotal(true))
        .ThenShow(_ =>
        {
            InitDropDown();
            // Has to run before SortRecords, which ranks by the ratios filled in here.
            InitRedords();
            SortRecords();
        });

    public void SortRecords()
    {
        // Has to come before the sorting: Shown picks its data by dataIndex, both for the ranking
        // here and for the row's texts.
        foreach (HeroReportItem row in heroReportPanel.DataSource) row.dataIndex = currentDataIndex;
        // The ranking is a list of its own, complete before Refill replaces the contents it was
        // read from. Equal ratios are settled by the share of battles. Heroes without a value sink
        // to the end, because null counts as the smallest.
        List<HeroReportItem> ranked =
        [
            .. heroReportPanel.DataSource
                .OrderByDescending(row => Merit(row.Shown, currentReportType))
                .ThenByDescending(static row => Merit(row.Shown, (int)HeroReportType.ACTIBITY)),
        ];
        heroReportPanel.ScrollView!.StopMovement();
        heroReportPanel.DataSource.Refill(ranked);
        heroReportPanel.ScrollTo(0);

        // With no rows at all, the player's main hero takes the place of the first.
        KyMasterDataHeroRecord? first = ranked.Count > 0 ? ranked[0].hero : KyMasterDataHero.GetById(ObservableUserData.User!.mainHeroId);
        txtReprtName.Text = KyMasterDataText.GetText(label[currentReportType]);
        txtHeroName.Text = first?.Name ?? "";
        // Assigning a new load disposes the one before it, so loads for earlier leaders do not
        // pile up.
        m_heroLoad.Disposable = imgHero.ShowLoaded(first?.UiManMenu());
        SceneObject frame = imgHero.Transform.Parent!.SceneObject;
        frame.SetActive(false);
        Streams.NextFrame().Subscribe(_ => frame.SetActive(true)).BindTo(this);
    }

    protected override void StartStep()
    {
        base.StartStep();
        drdReportType.ValueChanged.Add(option =>
        {
            currentReportType = option;
            SortRecords();
        });
        tglRecent.ValueChanged.Add(ShowRecent);
    }

    protected override void DestructionStep() => m_heroLoad.Dispose();

    /// <summary>The higher, the better; none comes last.</summary>
    private static float? Merit(HeroReportItem.Data data, int column) =>
        column == (int)HeroReportType.DEATH ? -data.values[column] : data.values[column];

    private void ShowRecent(bool isOn)
    {
        KyTutorialManager.Introduce(TutorialId.TUTORIAL_ID_HOME_HERO_RANKING_RECENT, this);
        HomeUtilBase.PlaySwitch(isOn);
        // The same numbering as in InitRedords: 0 for all battles, 1 for the latest.
        currentDataIndex = isOn ? 1 : 0;
        SortRecords();
    }

    private void InitDropDown()
    {
        if (drdReportType.Options.Count > 0) return;
        foreach (TEXT_ID_MAIN name in label) drdReportType.Options.Add((KyMasterDataText.GetText(name), null));
        drdReportType.RefreshShownValue();
    }

    private void InitRedords()
    {
        List<KyMasterDataHeroRecord> heroes = KyMasterDataHero.GetRecordListForDisplay();
        // Rows are made anew only when the number of heroes changes. Otherwise they may still
        // stand in the order of the last ranking, which does no harm, since InitData finds scores
        // by hero id.
        if (heroReportPanel.DataSource.Count != heroes.Count)
            heroReportPanel.DataSource.Refill(heroes.Select(static hero => new HeroReportItem(hero)));
        InitData(ObservableUserData.BattleScoreTotal, 0);
        InitData(ObservableUserData.BattleScoreRecent, 1);
    }

    private void InitData(CacheData<int, BattleScoreTotal> data, int dataIndex)
    {
        ObservableList<HeroReportItem> rows = heroReportPanel.DataSource;
        // The whole against which each hero's share is measured: 30 battles out of 120 give 25 for
        // ACTIBITY.
        int allBattleCount = data.List().Sum(static total => total.battleCount);
        // A fresh Data replaces the old one, so its flags start out false. A hero without scores
        // gets null in each column.
        foreach (HeroReportItem row in rows) row.data[dataIndex] = HeroReportItem.Data.Of(data.Get(row.hero.id), allBattleCount);
        for (int column = 0; column < drdReportSize; column++)
        {
            // Max skips null and gives null if no hero has a value. Deaths count negatively: 2 and
            // 3.5 per battle become -2 and -3.5, so 2 is the best. Heroes that tie for the best
            // are all flagged.
            float? best = rows.Max(row => Merit(row.data[dataIndex], column));
            foreach (HeroReportItem row in rows)
                row.data[dataIndex].bestFlags[column] = best is not null && Merit(row.data[dataIndex], column) == best;
        }
    }
}
