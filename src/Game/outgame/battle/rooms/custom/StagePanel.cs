using Main.CacheData;
using Main.Common;
using Network.WebSocket;

namespace Main.Battle.Custom;

/// <summary>The stages that are open now, and a draw for each size of team that has stages to draw from.</summary>
public sealed class StagePanel : CustomListView<StageComponent, StageItem>
{
    private static readonly int[] s_teamSizes = [3, 2];

    public void SetData()
    {
        DateTime now = ServerDateTime.Now();
        IEnumerable<StageItem> stages = KyMasterDataArenaStageInfo.Instance.GetRecordList()
            .Where(stage => IsOffered(stage, now))
            .Select(static stage => new StageItem(isRandom: false, stage.team_members, stage));
        IEnumerable<StageItem> draws = s_teamSizes
            .Where(static size => KyMasterDataArenaStageInfo.GetRecordByRandom(size) is not null)
            .Select(static size => new StageItem(isRandom: true, size, stage: null));
        DataSource = new(stages.Concat(draws));
    }

    private static bool IsOffered(KyMasterDataArenaStageInfoRecord stage, DateTime now) => (MASTER_ARENA_ID)stage.custom_flg switch
    {
        MASTER_ARENA_ID.STAGE_LIST_HIDE => false,
        MASTER_ARENA_ID.STAGE_LIST_ADMIN => ObservableUserData.IsOperationAccount(),
        MASTER_ARENA_ID.STAGE_LIST_DATETIME => KyMasterDataArenaStageInfo.isDateSpan(stage, now),
        _ => true,
    };
}

/// <summary>A stage, or the draw among those for teams of one size.</summary>
public sealed record StageItem(bool isRandom, int teamMembers, KyMasterDataArenaStageInfoRecord? stage);
