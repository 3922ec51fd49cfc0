/*
 * Shows one challenge with its rule, stage, cleared mark and bots. BeforeDisplay loads the tables,
 * texts and the player's data first and then calls Fill, which looks everything up at once and
 * does not wait for anything but the stage picture.
 */
using System.Reactive.Disposables;
using Main.CacheData;
using Main.Common;
using static Main.CacheData.ObservableMasterData;

namespace Main.Battle.Single;

/// <summary>One challenge: its task, its stage and its opponents.</summary>
public sealed class SingleBattleInfoView : MainContentView
{
    public TextLabel m_title = null!, m_rule = null!, m_stageName = null!;
    public Image m_stage = null!;
    public SceneObject m_clear = null!;
    public BotTeamList m_bots = null!;

    /// <summary>
    /// Assigning a new load disposes the one before, so a late picture of an earlier stage cannot
    /// replace the current one.
    /// </summary>
    private readonly SerialDisposable m_picture = new();

    public override bool UseMainArgs() => true;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
        Load<KyMasterDataHero>(),
        Load<KyMasterDataCard>(),
        Load<KyMasterDataSingleBot>(),
        LoadText(TEXT_GROUP_INDEX.SINGLE),
        ObservableUserData.GetCard(useCache: true),
        ObservableUserData.GetDeck(useCache: true),
        ObservableUserData.GetSingleBoard(useCache: true))
        .ThenShow(_ => Fill(MainViewArgs.Instance.SingleHeroId, MainViewArgs.Instance.SingleChallengeNo));

    protected override void DestructionStep() => m_picture.Dispose();

    private void Fill(int heroId, int number)
    {
        // Hero and number must name an existing row, since the record is used without a check. A
        // missing stage is allowed for and gives an empty name.
        KyMasterDataSingleChallengeRecord challenge = KyMasterDataSingleChallenge.Instance.GetRecordByKey(heroId, number)!;
        KyMasterDataArenaStageInfoRecord? stage = KyMasterDataArenaStageInfo.GetById(challenge.stage_id);
        m_title.Text = string.Format(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_SINGLE_CHALLENGE_NUMBER), number + 1);
        m_clear.SetActive(ObservableUserData.IsClearSingleBattle(heroId, number));
        m_rule.Text = challenge.GetRuleText();
        m_stageName.Text = stage?.name() ?? "";
        m_picture.Disposable = m_stage.ShowLoaded(stage?.Banner);
        m_bots.SetData(heroId, number);
    }
}
