using System.Reactive;
using Network.WebSocket;

namespace Vandrix;

/// <summary>The ranked seasons, the earliest first.</summary>
public sealed class KyMasterDataSeason : MasterTable<KyMasterDataSeason, KyMasterDataSeasonList>
{
    /// <summary>The phases of a season: it counts, it counts more, points are added up, the ranking stands.</summary>
    public enum State { OPEN, OPEN_BOOST, TOTALING, RANKED }

    /// <summary>A season and the phase that it is in.</summary>
    public sealed class SeasonInfo(KyMasterDataSeasonRecord season, State state)
    {
        public KyMasterDataSeasonRecord season = season;
        public State state = state;

        public bool IsOpen => state is State.OPEN or State.OPEN_BOOST;
    }

    public static List<KyMasterDataSeasonRecord> GetAllRecords() => UpToNow().recordList;
    public static KyMasterDataSeasonRecord? GetRecordById(int id) => UpToNow().GetRecordById(id);

    /// <summary>The season of this moment; null between two seasons. Of several it is the one that began first.</summary>
    public static SeasonInfo? GetCurrentSeason() => Rows.At(ServerDateTime.Now().Ticks);

    /// <summary>The same as long as battles count for it.</summary>
    public static SeasonInfo? GetCurrentRankedSeason() => GetCurrentSeason() is { IsOpen: true } season ? season : null;

    /// <summary>Whether somebody of this battle rank can go into ranked battles with a team of their own.</summary>
    public static bool IsTeamMatching(int rank) => Rows.AllowsTeams(rank, ServerDateTime.Now());

    protected override void _onCompleteLoad(bool aIsSuccess)
    {
        if (aIsSuccess) Rows.recordList = [.. Rows.recordList.OrderBy(static season => season.start00)];
    }

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Season";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);

    private static KyMasterDataSeasonList UpToNow()
    {
        Rows.ContinueUntil(ServerDateTime.Now().Ticks);
        return Rows;
    }
}

public sealed class KyMasterDataSeasonList : MasterList<KyMasterDataSeasonRecord>
{
    private readonly RowIndex<int, KyMasterDataSeasonRecord> m_byId = new(static row => row.id);

    public KyMasterDataSeasonRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);

    /// <param name="now">in ticks of the server's clock</param>
    public KyMasterDataSeason.SeasonInfo? At(long now)
    {
        ContinueUntil(now);
        foreach (KyMasterDataSeasonRecord season in recordList)
            if (season.StateAt(now) is { } state) return new KyMasterDataSeason.SeasonInfo(season, state);
        return null;
    }

    public bool AllowsTeams(int rank, DateTime now)
    {
        if (At(now.Ticks) is not { season: var season, state: var state }) return true;
        bool isLimited = season.team_matching_limit_team != 0 && rank >= season.team_matching_limit_param;
        return !isLimited || (int)state >= season.team_matching_limit;
    }

    /// <summary>Adds the repetitions of the last season, up to one that has not ended.</summary>
    public void ContinueUntil(long now)
    {
        if (recordList.Count == 0 || now < recordList[^1].end02) return;
        int first = recordList.FindLastIndex(static season => season.repeat_months > 0);
        if (first < 0) return;
        while (recordList[^1].end02 <= now) recordList.Add(recordList[first].Repeated(recordList.Count - first));
    }
}

public sealed class KyMasterDataSeasonRecord : MasterRecord
{
    [Id] public int id;
    [TextOf(TEXT_GROUP_INDEX.SEASON)] public int title;

    /// <summary>When the four phases begin, and when the last one ends.</summary>
    [Date] public long start00, start01, end00, end01, end02;

    /// <summary>Read by nobody.</summary>
    public string banner_url00 = "", banner_url01 = "", banner_url02 = "", url = "";

    /// <summary>The group of rows in the table of place rewards.</summary>
    public int reward00;

    /// <summary>The group of rows in the table of rank rewards.</summary>
    public int reward01;

    [Names(typeof(MASTER_SEASON_ID), "TEAM_MATCHING_LIMIT_")] public int team_matching_limit;

    /// <summary>From which battle rank on it holds.</summary>
    [Names(typeof(structure.BattleRank), "BATTLE_RANK_")] public int team_matching_limit_param;

    /// <summary>Whether it holds at all.</summary>
    [Flag] public int team_matching_limit_team;

    /// <summary>Read by nobody.</summary>
    public int team_matching_limit_hero_rol_param, team_matching_limit_hero_role, start_image_url;

    /// <summary>The web address of the picture that tells players of their new ranks; without it nobody is told.</summary>
    [TextOf(TEXT_GROUP_INDEX.SEASON)] public int start_rank_reset_image_url;

    /// <summary>For the last row: after so many months it comes again, for ever, each time with the next id.</summary>
    [Between(0, 12)] public int repeat_months;

    /// <summary>"{0}" in the text is the season's number; the pre-season has 0.</summary>
    public string Title() => KyMasterDataText.GetText(TEXT_GROUP_INDEX.SEASON, title).Replace("{0}", $"{id - 1}", StringComparison.Ordinal);

    /// <summary>Whether battles count for this season.</summary>
    public bool IsInSeason(KyMasterDataSeason.SeasonInfo? seasonInfo) => seasonInfo is { IsOpen: true } && seasonInfo.season.id == id;

    /// <summary>A day that a month lacks becomes its last.</summary>
    internal KyMasterDataSeasonRecord Repeated(int times)
    {
        long Later(long date) => new DateTime(date).AddMonths(times * repeat_months).Ticks;
        var season = (KyMasterDataSeasonRecord)MemberwiseClone();
        season.id += times;
        season.repeat_months = 0;
        (season.start00, season.start01) = (Later(start00), Later(start01));
        (season.end00, season.end01, season.end02) = (Later(end00), Later(end01), Later(end02));
        return season;
    }

    internal KyMasterDataSeason.State? StateAt(long now) =>
        now < start00 ? null
        : now < start01 ? KyMasterDataSeason.State.OPEN
        : now < end00 ? KyMasterDataSeason.State.OPEN_BOOST
        : now < end01 ? KyMasterDataSeason.State.TOTALING
        : now < end02 ? KyMasterDataSeason.State.RANKED : null;
}
