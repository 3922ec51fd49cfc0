namespace Vandrix;

/// <summary>The battle that begins next, and what its screens want to know of it.</summary>
public sealed partial class KyGameStatus
{
    private const int LongestReplay = 180;

    public EBattleMode m_battleMode = EBattleMode.Multi;

    /// <summary>Where the home scene opens after the battle.</summary>
    public EMenuDestination m_menuDestination;

    /// <summary>How the last ranked battle changed the player's rank, until the home scene has shown it.</summary>
    public RankBattleResult? rankBattleResult;
    public SingleGame? singleGame;
    public TrialGame? trialGame;
    public TutorialGame? tutorialGame;
    public ReplayGame? replayGame;

    /// <summary>The replays on the replay screen, in its order.</summary>
    public List<structure.BattleReplayInfo> replayInfoList = [];
    public BattleRoom? battleRoom;

    /// <summary>None outside the lobby's rooms.</summary>
    public LobbyRoom? lobbyRoom;
    public StageMakerStageData stageMakerStageData = new();
    public common.CompetitionRoom? compeRoom;

    public enum EBattleMode { Single = 1, Multi, Trial, Replay, Tutorial, Spectate, ARReplay, Lobby, StageMaker }

    public enum EMenuDestination { Top, Challenge, Trial, Replay, Competition, StageMakerMenu, Shop, SeasonShop }

    public EBattleMode battleMode
    {
        get => m_battleMode;
        set => m_battleMode = value;
    }

    public EMenuDestination menuDestination
    {
        get => m_menuDestination;
        set => m_menuDestination = value;
    }

    public static void ResetBattleMode() => Instance.replayGame = null;

    /// <summary>The player watches a battle in which not everybody may be watched.</summary>
    public static bool IsRestrictionSpetate() =>
        Instance.m_battleMode == EBattleMode.Spectate && Instance.battleRoom?.audienceCanWatchUserSet is not null;

    /// <summary>Whether somebody plays in the team of the one who may be watched. Only for restricted spectators.</summary>
    public static bool IsRestrictionSpetateSameTeam(int chatUserId)
    {
        if (Instance.battleRoom is not { audienceCanWatchUserSet: [int watched, ..] } room) return false;
        return HasBoth(room.team1) || HasBoth(room.team2);

        bool HasBoth(List<structure.Player> team) =>
            team.Exists(player => player.user?.userId == watched) && team.Exists(player => player.user?.userId == chatUserId);
    }

    public void AddReplayBattleInfo(List<structure.BattleReplayInfo> list) => replayInfoList.AddRange(list);
    public void ClearReplayBattleInfo() => replayInfoList.Clear();

    /// <summary>Not that of a custom battle which was longer than usual.</summary>
    public static bool CanPlayReplay(structure.BattleReplayInfo replay) =>
        replay is not { isCustom: true, ruleValues: [_, _, float seconds, ..] }
        || seconds <= (KyMasterDataAll.GetById(vdx_Param_All_ID.BT_TIME_PARAM)?.param2 ?? LongestReplay);

    /// <summary>The playable replay after this one comes next; after the last, and after an unknown one, the first.</summary>
    /// <returns>false: there is nothing to play</returns>
    public bool UpdateNextBattleInfo(string aBattleId)
    {
        if (string.IsNullOrEmpty(aBattleId)) return false;
        List<structure.BattleReplayInfo> playable = replayInfoList.FindAll(CanPlayReplay);
        if (playable.Count == 0) return false;
        int next = playable.FindLastIndex(replay => replay.battleId == aBattleId) + 1;
        replayGame = new ReplayGame(playable[next % playable.Count]);
        return true;
    }

    /// <summary>An online battle, as the server has announced it.</summary>
    /// <param name="hostId">the user whose client leads the battle</param>
    /// <param name="audienceCanWatchUserSet">none: the audience may watch everybody</param>
    public sealed class BattleRoom(
        string battleId,
        int stageId,
        int bgmId,
        int serverId,
        int port,
        int hostId,
        List<structure.Player> team1,
        List<structure.Player> team2,
            List<structure.Profile> audiences, common.BattleType battleType, int eventId, List<int>? audienceCanWatchUserSet)
    {
        public string battleId = battleId;
        public int stageId = stageId, bgmId = bgmId, serverId = serverId, port = port, hostId = hostId;
        public List<structure.Player> team1 = team1, team2 = team2;
        public List<structure.Profile> audiences = audiences;
        public common.BattleType battleType = battleType;
        public int eventId = eventId;
        public List<int>? audienceCanWatchUserSet = audienceCanWatchUserSet;
    }

    /// <summary>A room of the lobby.</summary>
    public sealed class LobbyRoom
    {
        public long roomId;
        public common.ChatType roomType = common.ChatType.CHAT_TYPE_PRIVATE;
        public string? roomName;

        /// <summary>What others need to enter.</summary>
        public string? password;
        public int hostUserId;

        public bool IsHostUser() => Main.CacheData.ObservableUserData.User is { } user && user.userId == hostUserId;
    }

    public sealed class RankBattleResult(bool isMostRankUp, bool isMostSeasonRankUp, bool isRankUp, bool isRankDown)
    {
        /// <summary>Higher than ever, and higher than ever in this season.</summary>
        public bool isMostRankUp = isMostRankUp, isMostSeasonRankUp = isMostSeasonRankUp;
        public bool isRankUp = isRankUp, isRankDown = isRankDown;
    }

    /// <summary>A challenge against the computer.</summary>
    public sealed class SingleGame(
        int heroId, int costumeId, int challengNo, structure.BattleDeckInfo deckInfo, List<structure.FriendDeckInfo> friendList)
    {
        public int heroId = heroId, costumeId = costumeId, challengNo = challengNo;
        public structure.BattleDeckInfo deckInfo = deckInfo;
        public List<structure.FriendDeckInfo> friendList = friendList;
    }

    /// <summary>A battle to try out a hero and a deck.</summary>
    /// <param name="sourceSceneName">the scene to go back to</param>
    public sealed class TrialGame(int heroId, int costumeId, structure.BattleDeckInfo deckInfo, string sourceSceneName)
    {
        public int heroId = heroId, costumeId = costumeId;
        public structure.BattleDeckInfo deckInfo = deckInfo;
        public string sourceSceneName = sourceSceneName;
    }

    public sealed class TutorialGame(
        bool updateTutorialState, bool skipIfPlayed, int heroId, int costumeId, structure.BattleDeckInfo deckInfo)
    {
        public bool updateTutorialState = updateTutorialState, skipIfPlayed = skipIfPlayed;
        public int heroId = heroId, costumeId = costumeId;
        public structure.BattleDeckInfo deckInfo = deckInfo;

        /// <summary>The scene to go back to.</summary>
        public string? sourceSceneName;
        public int tutorialId;
    }

    /// <summary>A replay to play.</summary>
    public sealed class ReplayGame(structure.BattleReplayInfo replayInfo)
    {
        public structure.BattleReplayInfo replayInfo = replayInfo;

        /// <summary>None until they are loaded.</summary>
        public List<structure.BattleReplayData>? replayDataList;

        /// <summary>Copies them.</summary>
        public void SetReplayDataList(List<structure.BattleReplayData> list) => replayDataList = [.. list];
    }

    /// <summary>A player-made stage to battle on.</summary>
    public sealed class StageMakerStageData
    {
        public bool IsUseStageMakerStage;
        public KyStageMakerStageSaveData? StageSaveData;
        public common.StageMakerClientStageInfo? ClientStageInfo;

        /// <summary>Where the player goes afterwards.</summary>
        public KyStageMakerDefine.ReturnPlace ReturnPlace;
        public Texture? StageBanner;

        public void SetData(
            KyStageMakerStageSaveData? stageSaveData,
            common.StageMakerClientStageInfo? clientStageInfo,
            KyStageMakerDefine.ReturnPlace returnPlace) =>
            (StageSaveData, ClientStageInfo, ReturnPlace, IsUseStageMakerStage) = (stageSaveData, clientStageInfo, returnPlace, true);

        public void Clear() =>
            (IsUseStageMakerStage, StageBanner, StageSaveData, ClientStageInfo, ReturnPlace) =
                (false, null, null, null, KyStageMakerDefine.ReturnPlace.Main);
    }
}
