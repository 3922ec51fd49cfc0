/*
 * Shows one listed battle and starts its replay, plain or in AR. SetData fills scores, date, kind
 * and both teams, and sizes the row by the larger team. A click has to pass CheckPlayable, and the
 * AR button then asks for its terms. Run loads the stage first if a player built it; both ways end
 * in Play, which hands the replay over through KyGameStatus and changes the scene.
 */
using System.Reactive.Linq;
using common;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using Main.World;
using Network.WebSocket;
using structure;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Battle.Replay;

/// <summary>A listed battle: its kind, date, lands and teams, and the buttons that play it.</summary>
public sealed class ReplayComponent : FixedListPanelComponent<BattleReplayInfo>
{
    /// <summary>
    /// TeamSizeRule is an index into ruleValues, and LargeTeam is the value looked for there.
    /// </summary>
    private const int TeamSizeRule = 9, LargeTeam = 5;

    /// <summary>Blue, and red.</summary>
    public Image imgScore01 = null!, imgScore02 = null!;
    public PlayerList playerList01 = null!, playerList02 = null!;
    public TextLabel txtBattleDate = null!, txtBattleType = null!;

    /// <summary>It is higher than a team by the margin.</summary>
    public RectTransform playerInfoRectTrans = null!;
    public float playerInfoRootMargin, playerItemBaseHeight;
    public LayoutGroup teamInfoLayout = null!;
    public Button btnReplay = null!, btnARReplay = null!;

    public static bool _canPlayReplay(BattleReplayInfo replay) => KyGameStatus.CanPlayReplay(replay);

    /// <summary>
    /// A missing record counts as switched off, just as a param1 of 0 does.
    /// </summary>
    public static bool IsARReplayEnabled() => KyMasterDataAll.GetById(vdx_Param_All_ID.AR_CONFIG) is { param1: not 0 };

    public override void SetData(BattleReplayInfo item)
    {
        Item = item;
        disposables.Add(imgScore01.ShowLoaded(KyMasterDataUtility.GetNumPath(item.blueTeamLandCount)));
        disposables.Add(imgScore02.ShowLoaded(KyMasterDataUtility.GetNumPath(item.redTeamLandCount)));
        txtBattleDate.Text = ServerDateTime.FromUnixTime(item.date).Format03();
        txtBattleType.Text = KindOf(item);
        playerList01.SetData(TeamOf(item, EGroupId.Blue));
        playerList02.SetData(TeamOf(item, EGroupId.Red));
        MakeRoomFor(Math.Max(playerList01.DataSource.Count, playerList02.DataSource.Count));
    }

    public void RunARReplay() => Run(isArReplay: true);

    /// <summary>
    /// Play runs only after the stage has been stored in KyGameStatus. A failed load ends in a
    /// dialog with no change of scene, and Defer turns an exception thrown while the load is being
    /// started into the same failure.
    /// </summary>
    public void RunStageMakerReplay(bool isArReplay) => Observable
        .Defer(() => KyStageMakerUtility.LoadStageInfoAndStageDataAsync(Item.stageId, true, false))
        .Subscribe(stage =>
        {
            KyGameStatus.Instance.stageMakerStageData.SetData(stage.Data, stage.Info, KyStageMakerDefine.ReturnPlace.Main);
            Play(isArReplay);
        }, _ => TellOfMissingStage())
        .BindTo(this);

    protected override void StartStep()
    {
        btnARReplay.SceneObject.SetActive(IsARReplayEnabled());
        // The check is part of the stream: a battle that fails it shows a message and the click
        // goes no further. The AR terms are thus not asked for a replay that cannot run.
        btnReplay.OnClickUniqueAsObservable().Where(_ => CheckPlayable()).Subscribe(_ => Run(isArReplay: false)).BindTo(this);
        btnARReplay.OnClickUniqueAsObservable().Where(_ => CheckPlayable()).Subscribe(_ => AskForARTerms()).BindTo(this);
    }

    /// <summary>
    /// Custom battles are split by who built the stage, enjoy battles by whether the stage is two
    /// on two. An unlisted type gives an empty text instead of an exception.
    /// </summary>
    private static string KindOf(BattleReplayInfo battle) => battle.battleType switch
    {
        BattleType.BATTLE_TYPE_RANKING => GetText(TX_MAIN_BATTLE_UI_BATTLE_ARENA),
        BattleType.BATTLE_TYPE_CUSTOM =>
            GetText(battle.isStageMaker ? TX_MAIN_BATTLE_UI_STAGEMAKER_BATTLE : TX_MAIN_BATTLE_UI_CUSTOM_BATTLE),
        BattleType.BATTLE_TYPE_ENJOY =>
            GetText(KyMasterDataArenaStageInfo.Is2on2Stage(battle.stageId) ? TX_MAIN_BATTLE_2ON2 : TX_MAIN_BATTLE_UI_ENJOY_BATTLE),
        BattleType.BATTLE_TYPE_COMPETITION => GetText(TX_MAIN_BATTLE_UI_COMPETITION),
        _ => "",
    };

    /// <summary>With empty places up to the size of a team.</summary>
    private static List<BattleReplayPlayer> TeamOf(BattleReplayInfo battle, EGroupId side)
    {
        // Five places need all three conditions. ElementAtOrDefault gives 0 when ruleValues is too
        // short for the index, so such a battle falls back to the usual size.
        bool isLarge = KyStageMakerUtility.IsEnable5vs5And7Portal()
            && battle.isCustom
            && (int)battle.ruleValues.ElementAtOrDefault(TeamSizeRule) == LargeTeam;
        // FindAll makes a new list, so the empty places added below do not get into
        // battle.players. A team that already exceeds the size is not cut.
        List<BattleReplayPlayer> team = battle.players.FindAll(player => player.groupId == (int)side);
        while (team.Count < (isLarge ? LargeTeam : KyMasterDataUtility.BATTLE_ROOM_TEAM_MEMBER_NUM))
            team.Add(new BattleReplayPlayer { groupId = (int)side });
        return team;
    }

    private void MakeRoomFor(int members)
    {
        // There is one gap fewer than there are members: with a height of 100, a spacing of 10 and
        // 3 members it is 3 * 100 + 2 * 10 = 320, to which the margin is added.
        float height = playerItemBaseHeight * members + teamInfoLayout.Spacing.Y * (members - 1);
        playerInfoRectTrans.SizeDelta = playerInfoRectTrans.SizeDelta with { Y = height + playerInfoRootMargin };
    }

    private bool CheckPlayable()
    {
        if (_canPlayReplay(Item)) return true;
        OutgameDialogManager.Instance.ShowInfomationDialog(GetText(TX_HOME_COMMON_ERROR), GetText(TX_ERROR_REPLAY_CANT_PLAY), null, null);
        return false;
    }

    private void AskForARTerms()
    {
        // Agreement is saved as 1 and asked for once. A refusal saves nothing, so the next click
        // asks again.
        if (KySave.LoadHomeValue(ESaveId.HomeARCorePrivacy, 0) > 0)
        {
            RunARReplay();
            return;
        }
        WindowsManager.Instance.Show<ARCoreTermDialog, bool>(hasAgreed =>
        {
            if (!hasAgreed) return;
            KySave.SaveHomeValue(ESaveId.HomeARCorePrivacy, 1);
            RunARReplay();
        });
    }

    private void Run(bool isArReplay)
    {
        if (Item.isStageMaker) RunStageMakerReplay(isArReplay);
        else Play(isArReplay);
    }

    private void Play(bool isArReplay)
    {
        MainContentViewManager.Instance.SetBlocking(true);
        HeroManager.Instance.DestroyCurrentHomeHero();
        // Mode and replay have to be set before the scene changes, because the call that changes
        // it is given neither.
        KyGameStatus.Instance.battleMode = isArReplay ? KyGameStatus.EBattleMode.ARReplay : KyGameStatus.EBattleMode.Replay;
        KyGameStatus.Instance.replayGame = new KyGameStatus.ReplayGame(Item);
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Game, isShowTips: false);
    }

    /// <summary>
    /// The message belongs to a text group of its own, which is loaded before the dialog asks for
    /// it.
    /// </summary>
    private void TellOfMissingStage() => ObservableMasterData.LoadText(TEXT_GROUP_INDEX.STAGEMAKER)
        .Subscribe(static _ => KyStageMakerUtility.ShowInfomationDialog(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_DIALOG_FAILED_GET_STAGE_DATA))
        .BindTo(this);
}
