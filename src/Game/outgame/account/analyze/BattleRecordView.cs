/*
 * Shows fifteen totals of the player's online battles, summed over one hero or over all of them.
 * BeforeDisplay loads the master data, texts, type icons and scores, then builds the drop-down,
 * selects a hero and fills the list. Later choices go through the handler set in StartStep, which
 * only sums the cached scores again. heroId2Idx links heroes to options, so it has to be rebuilt
 * together with the drop-down's options.
 */
using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using structure;
using static Main.CacheData.ObservableMasterData;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Account.Analyze;

/// <summary>What the player has done in all online battles, with one hero or with all.</summary>
public sealed class BattleRecordView : MainContentView
{
    private const int AllHeroes = 0;

    /// <summary>
    /// The order here is the order of the rows. Each label has to stay beside the function that
    /// reads its number.
    /// </summary>
    private static readonly (TEXT_ID_MAIN Label, Func<BattleScoreTotal, double> Of)[] s_totals =
    [
        (TX_MAIN_GLAPH_VIEW_LOG_ITEM01, static total => total.battleCount),
        (TX_MAIN_GLAPH_VIEW_LOG_ITEM02, static total => total.winCount),
        (TX_MAIN_GLAPH_VIEW_LOG_ITEM03, static total => total.bestPlayerCount),
        (TX_MAIN_GLAPH_VIEW_LOG_ITEM04, static total => total.captureCount),
        (TX_MAIN_GLAPH_VIEW_LOG_ITEM05, static total => total.killCount),
        (TX_MAIN_GLAPH_VIEW_LOG_ITEM06, static total => total.killAssistCount),
        (TX_MAIN_GLAPH_VIEW_LOG_ITEM07, static total => total.assistCount),
        (TX_MAIN_GLAPH_VIEW_LOG_ITEM08, static total => total.cardSkillCount),
        (TX_MAIN_GLAPH_VIEW_LOG_ITEM09, static total => total.specialSkillCount),
        (TX_MAIN_GLAPH_VIEW_LOG_ITEM10, static total => total.sentDamage),
        (TX_MAIN_GLAPH_VIEW_LOG_ITEM11, static total => total.heal),
        (TX_MAIN_GLAPH_VIEW_LOG_ITEM12, static total => total.movingDistance),
        (TX_MAIN_GLAPH_VIEW_LOG_ITEM13, static total => total.expandingAreaTimeSeconds),
        (TX_MAIN_GLAPH_VIEW_LOG_ITEM14, static total => total.deathCount),
        (TX_MAIN_GLAPH_VIEW_LOG_ITEM15, static total => total.receivedDamage),
    ];

    public BattleRecordPanel battleRecordPanel = null!;
    public DropDown drdHero = null!;

    /// <summary>The drop-down's option for each hero.</summary>
    private readonly Dictionary<int, int> heroId2Idx = [];
    private readonly Dictionary<int, Sprite?> typeSpriteMap = [];

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams
        .WhenAll(
            Load<KyMasterDataHero>().SelectMany(_ => LoadHeroTypeIcon()),
            LoadText(TEXT_GROUP_INDEX.HERO),
            LoadText(TEXT_GROUP_INDEX.MAIN),
            ObservableUserData.GetHero(true),
            ObservableUserData.GetBattleScoreTotal(true))
        .ThenShow(_ =>
        {
            // A hero id handed over in MainViewArgs goes first; 0 there means none, and the
            // player's main hero is taken.
            int heroId = MainViewArgs.Instance.ConfirmHeroId is not 0 and var chosen ? chosen : ObservableUserData.User!.mainHeroId;
            InitHeroDropDown();
            // A hero without an option falls back to option 0, the first in the drop-down. The
            // list is then filled from the option really selected, whether or not setting it
            // raised ValueChanged.
            drdHero.SetValueWithScroll(heroId2Idx.GetValueOrDefault(heroId));
            SetRecords(HeroOf(drdHero.Value));
        });

    /// <param name="heroId">0 for all</param>
    public void SetRecords(int heroId)
    {
        List<BattleScoreTotal> rows =
            ObservableUserData.BattleScoreTotal.List().FindAll(row => heroId == AllHeroes || row.heroId == heroId);
        // Each total is summed over the rows left and shown without decimals, in groups of
        // thousands: rows of 1200 and 34 give 1,234. With no rows each total is 0.
        battleRecordPanel.DataSource.Refill(
            s_totals.Select(total => new BattleRecordItem(KyMasterDataText.GetText(total.Label), $"{rows.Sum(total.Of):N0}")));
    }

    protected override void StartStep()
    {
        base.StartStep();
        drdHero.ValueChanged.Add(option =>
        {
            SetRecords(HeroOf(option));
            drdHero.SetScrollPosition();
        });
    }

    /// <summary>
    /// Looks the map up backwards. An option that is not in it yields the default pair, whose key 0
    /// equals AllHeroes.
    /// </summary>
    private int HeroOf(int option) => heroId2Idx.FirstOrDefault(pair => pair.Value == option).Key;

    /// <summary>
    /// Loads one icon per hero type, and only for types not yet in typeSpriteMap, so a later
    /// display reuses what is there. LastOrDefaultAsync gives exactly one value even when there is
    /// nothing to load, which WhenAll can wait for.
    /// </summary>
    private IObservable<Unit> LoadHeroTypeIcon() => KyMasterDataHero.GetRecordListForDisplay()
        .DistinctBy(static hero => hero.hero_type)
        .Where(hero => !typeSpriteMap.ContainsKey(hero.hero_type) && hero.UiIcon() is not null)
        .ToList()
        .Select(hero => YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(hero.UiIcon()!, true)
            .Do(icon => typeSpriteMap[hero.hero_type] = icon))
        .Merge()
        .AsUnit()
        .LastOrDefaultAsync();

    private void InitHeroDropDown()
    {
        List<KyMasterDataHeroRecord> heroes = KyMasterDataHero.GetRecordListForDisplay();
        // One option per hero and one for all heroes: with 20 heroes a finished drop-down has 21,
        // and is left as it is.
        if (drdHero.Options.Count == heroes.Count + 1) return;
        drdHero.Options.Clear();
        heroId2Idx.Clear();
        foreach (KyMasterDataHeroRecord hero in heroes) AddOption(hero.id, hero.Name, typeSpriteMap.GetValueOrDefault(hero.hero_type));
        // Added last, so that its place is the number of heroes and the heroes keep places from 0.
        AddOption(AllHeroes, KyMasterDataText.GetText(TX_MAIN_GLAPH_VIEW_LOG_ALL_HERO), null);
        drdHero.RefreshShownValue();
    }

    private void AddOption(int heroId, string name, Sprite? icon)
    {
        // The count before the option is added is the place it will get, so this has to come
        // before Add.
        heroId2Idx[heroId] = drdHero.Options.Count;
        drdHero.Options.Add((name, icon));
    }
}
