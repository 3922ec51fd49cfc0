using common;
using Servers.Content;
using Servers.Game.Battles;
using Servers.Game.Requests;
using structure;
using Vandrix;
using static common.BattleRegulation.RegulationType;
using Result = packet.Result;

namespace Servers.Game.Matching;

/// <summary>What the host of a custom room has chosen, as far as the tables offer it.</summary>
/// <param name="IsStageMaker">the stage is one that a player has published</param>
internal sealed record CustomRules(
    BattleRegulationList List, int StageId, bool IsRandomStage, int BgmId, int MaxAudience, bool IsStageMaker)
{
    private const int UsualTeam = 3, LargeTeam = 5;

    /// <summary>Refuses the request when it asks for a stage, a rule or a value that no screen offers.</summary>
    public static CustomRules Read(Call call, BattleRegulationList? wished, int stageId, bool isRandomStage, bool isStageMaker)
    {
        Tables tables = call.Tables;
        if (isStageMaker) return ReadOnBuiltStage(call, wished, stageId);
        KyMasterDataArenaStageInfoRecord stage = Refuse.UnlessThere(tables.Stages.GetRecordById(stageId));
        Refuse.Unless(KyMasterDataArenaStageInfo.IsOpen(stage, ServerDay.WallClock(call.Now)), Result.ERROR_OUT_OF_TERM);
        Refuse.Unless(
            isRandomStage || stageId != Main.Battle.Custom.StageComponent.collabStageId
                || call.Player.Icons.All().Contains(Main.Battle.Custom.StageComponent.collabIconId),
            Result.ERROR_NOT_PERMISSION);

        BattleRegulationList list = ReadRules(tables, wished, stage.team_members);
        List<KyMasterDataArenaStageRecord> tunes = tables.ArenaStages.recordList;
        int tune = (tunes.Find(row => row.stage_id == stageId) ?? tunes[0]).bgm_id;
        return new CustomRules(list, stageId, isRandomStage, tune, SeatsForAudience(tables, list), IsStageMaker: false);
    }

    /// <summary>A restricted account may meet its friends, unless their rules keep it out.</summary>
    public void Admit(Call call) => Refuse.Unless(
        !List.IsOn(SYSTEM_RESTRICT_USER_REJECTED) || !call.Operations.IsRestricted(call.Player.Id), Result.ERROR_RESTRICT_USER_REJECTED);

    /// <summary>Computer players take the free places of both teams if the host has said so.</summary>
    public BattlePlan Plan(Tables tables, List<Player> blue, List<Player> red, Random chance)
    {
        if (List.IsOn(SYSTEM_BOT)) new ComputerPlayers(tables, List).Fill(blue, red, chance);
        Teams.Seat(blue, red);
        return new BattlePlan(BattleType.BATTLE_TYPE_CUSTOM, 0, StageId, BgmId, [.. blue, .. red])
        {
            RuleValues = Teams.RuleValues(List),
            IsStageMaker = IsStageMaker,
        };
    }

    /// <summary>The stage has the music of its surroundings, and room for larger teams where its builder has made it for them.</summary>
    private static CustomRules ReadOnBuiltStage(Call call, BattleRegulationList? wished, int stageId)
    {
        Storage.PublishedStage stage = Stages.StageRequests.FindByNumber(call, stageId);
        bool isLarge = call.Tables.Parameter(vdx_Param_All_ID.STAGEMAKER_ENABLED_NEW_FEATURE).param3 > 0
            && wished?.Enabled(TEAM_MEMBERS)?.valueInt == LargeTeam;
        BattleRegulationList list = ReadRules(call.Tables, wished, isLarge ? LargeTeam : UsualTeam);
        int tune = call.Tables.Surroundings.Find(stage.Info.baseStageId)?.bgm_id ?? 0;
        return new CustomRules(list, stageId, false, tune, SeatsForAudience(call.Tables, list), IsStageMaker: true);
    }

    /// <summary>The rules that are on. Refuses the request when one is not offered, or has a value that is not.</summary>
    public static BattleRegulationList ReadOffered(Tables tables, BattleRegulationList? wished, bool isForCompetition)
    {
        tables.CustomRules.recordList.ForEach(static row => row.ValuesToList());
        var list = new BattleRegulationList();
        foreach (BattleRegulation rule in wished?.regulations.Where(static rule => rule.enabled) ?? [])
        {
            Refuse.Unless(list.Enabled(rule.type) is null && tables.CustomRules.Find((int)rule.type) is { default_idx: >= 0 } row
                && row.values.Contains(rule.ToFloatValue()) && !(isForCompetition && row.invalid_compe > 0));
            list.regulations.Add(rule);
        }
        return list;
    }

    /// <inheritdoc cref="ReadOffered"/>
    /// <param name="teamMembers">how many the stage is for</param>
    public static BattleRegulationList ReadRules(Tables tables, BattleRegulationList? wished, int teamMembers)
    {
        var others = new BattleRegulationList();
        others.regulations.AddRange(wished?.regulations.Where(static rule => rule.type != TEAM_MEMBERS) ?? []);
        BattleRegulationList list = ReadOffered(tables, others, isForCompetition: false);
        list.regulations.Add(new BattleRegulation { type = TEAM_MEMBERS, enabled = true, valueInt = teamMembers });
        return list;
    }

    private static int SeatsForAudience(Tables tables, BattleRegulationList list) => list.Enabled(SYSTEM_MAX_AUDIENCE)?.valueInt
        ?? (int)(tables.CustomRules.Find((int)SYSTEM_MAX_AUDIENCE)?.DefaultValue() ?? 0);
}
