using System.Collections;
using static Vandrix.KyGameStatus;

namespace Boot;

/// <summary>A trial or a challenge that begins without the boot scene: for the command line, tests and benchmarks.</summary>
/// <param name="Challenge">the number on the hero's board; none for a trial</param>
public sealed record DirectBattle(int? Challenge)
{
    /// <summary>The hero's file name, such as "an00".</summary>
    public string Hero { get; init; } = "an00";

    /// <summary>Card ids; where there are fewer than four, the usual cards fill the deck.</summary>
    public IReadOnlyList<int> Cards { get; init; } = [];

    /// <summary>How far the deck's cards have grown.</summary>
    public int CardLevel { get; init; } = 1;

    /// <summary>None: chance decides.</summary>
    public int? Seed { get; init; }

    /// <summary>
    /// The arena's file name, such as "st04", or a stage of pieces such as "harbour"; none: the challenge's own. A trial has but one.
    /// </summary>
    public string? Arena { get; init; }

    /// <summary>A stage of pieces in place of an arena, and the id of what lies around it.</summary>
    public (KyStageMakerStageSaveData Stage, int Surroundings)? Built { get; init; }

    /// <summary>Brings the managers that outlive scenes, waits for their tables, and opens the battle scene.</summary>
    /// <param name="withTables">called when the tables are there, before the battle reads them</param>
    public void Start(Action? withTables = null)
    {
        BootContent content = BootContent.Bring();
        content.StartRoutine(Prepare(content, withTables));
    }

    private static void Enter(EBattleMode mode, int? seed)
    {
        if (seed is not null) Randoms.Seed(seed.Value);
        KyGameStatus.Instance.battleMode = mode;
        KySceneManager.Instance.LoadScene(KySceneNameDefine.Game);
    }

    private IEnumerator Prepare(BootContent content, Action? withTables)
    {
        while (!content.IsReady() || !KyMasterDataSingleChallenge.Instance.IsReady() || !KyMasterDataSingleBot.Instance.IsReady()
            || !KyMasterDataStageMakerStage.Instance.IsReady())
            yield return null;
        withTables?.Invoke();
        KyGameStatus.Instance.stageMakerStageData.Clear();
        KyMasterDataStageMakerStageRecord? ground = GroundOf(Arena);
        if (Built is { } built) Choose(built.Stage, built.Surroundings);
        else if (ground is not null) yield return LoadBuilt(content, ground);
        int hero = KyMasterDataHero.GetRecordByShortName(Hero)?.id ?? throw new ArgumentException($"There is no hero {Hero}.");
        var deck = new structure.BattleDeckInfo { card1 = Card(0), card2 = Card(1), card3 = Card(2), card4 = Card(3) };
        if (Challenge is { } challenge)
        {
            if (Arena is not null && ground is null)
                KyMasterDataSingleChallenge.Instance.GetRecordByKey(hero, challenge)?.stage_id = IdOf(Arena);
            KyGameStatus.Instance.singleGame = new SingleGame(hero, 0, challenge, deck, []);
            BootLogin.SignIn().Subscribe(_ => Enter(EBattleMode.Single, Seed)).BindTo(content);
            yield break;
        }
        KyGameStatus.Instance.trialGame = new TrialGame(hero, 0, deck, KySceneNameDefine.Boot);
        BootLogin.MakeUpPlayer();
        Enter(EBattleMode.Trial, Seed);
    }

    /// <summary>What lies around a stage of pieces that players begin with.</summary>
    private static KyMasterDataStageMakerStageRecord? GroundOf(string? stage) =>
        KyMasterDataStageMakerStage.Instance.GetRecordList().Find(row => Path.GetFileName(row.map_data_file) == stage);

    private static IEnumerator LoadBuilt(BootContent content, KyMasterDataStageMakerStageRecord ground)
    {
        bool isDone = false;
        YbAssetBundleLoaderEx.LoadAssetAsObservable<TextAsset>(ground.map_data_file, useMemoryCache: false).Subscribe(map =>
        {
            Choose(map == null ? null : KyStageMakerUtility.ByteArrayToStageSaveData(map.Bytes), ground.id);
            isDone = true;
        }).BindTo(content);
        while (!isDone) yield return null;
    }

    private static void Choose(KyStageMakerStageSaveData? stage, int surroundings)
    {
        var info = new common.StageMakerClientStageInfo { stageInfo = new() { baseStageId = surroundings } };
        KyGameStatus.Instance.stageMakerStageData.SetData(stage, info, KyStageMakerDefine.ReturnPlace.Main);
    }

    private static int IdOf(string arena) => KyMasterDataArenaStageInfo.Instance.GetRecordList().Find(row => row.file == arena)?.id
        ?? throw new ArgumentException($"There is no arena {arena}.");

    private structure.CardInfo Card(int slot)
    {
        int id = slot < Cards.Count ? Cards[slot] : KyBootSceneManager.UsualCard(slot);
        return KyMasterDataCard.Instance.GetRecordById(id) is null
            ? throw new ArgumentException($"There is no card {id}.")
            : new() { cardId = id, exp = KyMasterDataCardExp.Instance.GetExpByLevel(id, CardLevel) };
    }
}
