using common;
using Servers.Content;
using Servers.Game.Requests;
using Vandrix;
using static common.BattleRegulation.RegulationType;
using Result = packet.Result;

namespace Servers.Game.Matching;

/// <summary>What the host of a custom room has chosen, as far as the tables offer it.</summary>
internal sealed record CustomRules(BattleRegulationList List, int StageId, bool IsRandomStage, int BgmId, int MaxAudience)
{
    /// <summary>Refuses the request when it asks for a stage, a rule or a value that no screen offers.</summary>
    public static CustomRules Read(Call call, BattleRegulationList? wished, int stageId, bool isRandomStage, bool isStageMaker)
    {
        Refuse.Unless(!isStageMaker, Result.ERROR_STAGE_UNPUBLISHED);
        Tables tables = call.Tables;
        KyMasterDataArenaStageInfoRecord stage = Refuse.UnlessThere(tables.Stages.GetRecordById(stageId));
        Refuse.Unless(KyMasterDataArenaStageInfo.IsOpen(stage, ServerDay.WallClock(call.Now)), Result.ERROR_OUT_OF_TERM);
        Refuse.Unless(
            isRandomStage || stageId != Main.Battle.Custom.StageComponent.collabStageId
                || call.Player.Icons.All().Contains(Main.Battle.Custom.StageComponent.collabIconId),
            Result.ERROR_NOT_PERMISSION);

        tables.CustomRules.recordList.ForEach(static row => row.ValuesToList());
        var list = new BattleRegulationList();
        foreach (BattleRegulation rule in wished?.regulations.Where(static rule => rule.enabled && rule.type != TEAM_MEMBERS) ?? [])
        {
            Refuse.Unless(list.Enabled(rule.type) is null && tables.CustomRules.Find((int)rule.type) is { default_idx: >= 0 } row
                && row.values.Contains(rule.ToFloatValue()));
            list.regulations.Add(rule);
        }
        list.regulations.Add(new BattleRegulation { type = TEAM_MEMBERS, enabled = true, valueInt = stage.team_members });

        int audience = list.Enabled(SYSTEM_MAX_AUDIENCE)?.valueInt
            ?? (int)(tables.CustomRules.Find((int)SYSTEM_MAX_AUDIENCE)?.DefaultValue() ?? 0);
        List<KyMasterDataArenaStageRecord> tunes = tables.ArenaStages.recordList;
        return new CustomRules(list, stageId, isRandomStage, (tunes.Find(row => row.stage_id == stageId) ?? tunes[0]).bgm_id, audience);
    }

    /// <summary>A restricted account may meet its friends, unless their rules keep it out.</summary>
    public void Admit(Call call) => Refuse.Unless(
        !List.IsOn(SYSTEM_RESTRICT_USER_REJECTED) || !call.Operations.IsRestricted(call.Player.Id), Result.ERROR_RESTRICT_USER_REJECTED);
}
