/*
 * Looks up a mission's row in one of three master tables, chosen by its type, and brings the
 * columns into one record, so that the mission list need not know the table. A missing row or any
 * other type gives null, which callers must handle. PERSONAL and GUILD rows also need the mission
 * itself, for its accept date and for the subject in its title.
 */
using Network.WebSocket;
using Kind = structure.Mission.Type;

namespace Main.Sns.Mission;

/// <summary>What the tables tell of a mission, whichever of them has its row.</summary>
internal sealed record MissionFacts(MASTER_MISSION_ID Group, string Title, string Info, int Goal, int RewardId, bool IsShowCount)
{
    /// <summary>Of an event whose end the player is told.</summary>
    public DateTime? End { get; private init; }

    /// <summary>The addresses of a picture, and of the page that it opens.</summary>
    public (string Picture, string Page) Banner { get; private init; } = ("", "");
    public bool IsInvitation { get; private init; }

    /// <returns>none when its row is missing</returns>
    public static MissionFacts? Of(structure.Mission mission) => mission.missionType switch
    {
        Kind.PERSONAL or Kind.GUILD when KyMasterDataMission.GetRecordById(mission.missionId) is { } row => Of(row, mission),
        Kind.ALL when KyMasterDataMissionForAll.GetRecordById(mission.missionId) is { } row => Of(row),
        Kind.RANDOM when KyMasterDataRandomMission.GetRecordById(mission.missionId) is { } row =>
            new MissionFacts(row.Type, row.text_title(), row.GetInfoText(), row.param0, row.reward00, row.IsShowCount),
        _ => null,
    };

    private static MissionFacts Of(KyMasterDataMissionRecord row, structure.Mission mission)
    {
        (DateTime start, DateTime end) = row.Term(mission.accept_date);
        // Compares calendar years, not time passed: a term from 31 December to 1 January counts as
        // 1, one from 1 January to 31 December as 0. At or over the limit the event is treated as
        // having no end.
        bool hasEnd = row.Type == MASTER_MISSION_ID.TYPE_EVENT && end.Year - start.Year < KyMasterDataMission.HIDE_LIMITE_DATE_YEAR;
        string title = row.GetTitleTextAsGuildShortName(mission.addSubject);
        return new MissionFacts(row.Type, title, row.GetInfoText(), row.param0, row.reward00, row.IsShowCount)
        {
            End = hasEnd ? end : null,
            Banner = (row.PathWebBanner, row.URL),
            IsInvitation = row.mission_type == (int)MASTER_MISSION_ID.TYPE_SNS_INVITE,
        };
    }

    /// <summary>
    /// The end is taken from the row alone; neither an accept date nor the year limit plays a part.
    /// </summary>
    private static MissionFacts Of(KyMasterDataMissionForAllRecord row) =>
        new(row.Type, row.text_title(), row.GetInfoText(), row.param0, row.reward00, row.IsShowCount)
        {
            End = row.Type == MASTER_MISSION_ID.TYPE_EVENT ? ServerDateTime.FromUnixTimeTicks(row.end_day) : null,
            Banner = (row.PathWebBanner, row.URL),
        };
}
