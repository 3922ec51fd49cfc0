using common;
using Servers.Game.Requests;
using Vandrix;

namespace Servers.Game.Stages;

/// <summary>What is told of a stage. The rest of the record is the client's own.</summary>
internal static class StageTexts
{
    private const int MostTags = 12, MostRules = 64;

    /// <summary>With its texts as they may be stored, and the one who has sent it as its builder.</summary>
    public static StageMakerStageInfo Clean(Call call, StageMakerStageInfo info)
    {
        KyMasterDataAllRecord limits = call.Tables.Parameter(vdx_Param_All_ID.STAGEMAKER_STAGE_INFO_LIMIT);
        info.stageName = PlayerText.Clean(call, info.stageName, (int)limits.param1);
        info.stageComment = PlayerText.Clean(call, info.stageComment, (int)limits.param2, mayHaveLines: true);
        Refuse.Unless(info.tags.Count <= MostTags && info.battleRules.Count <= MostRules);
        info.createUserId = call.Player.Id;
        info.createUserName = call.Player.User.name;
        return info;
    }
}
