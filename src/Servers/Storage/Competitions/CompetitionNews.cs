using common;
using Protocol;

namespace Servers.Storage;

/// <summary>What is said in competitions, and what their battles bring.</summary>
internal sealed class CompetitionNews(Database database)
{
    /// <param name="readers">the team that may read it; none: everybody</param>
    public void Add(int competition, ChatMessage message, CompetitionTeam readers) => database.Run(
        $"INSERT INTO competition_messages (competition, team, record) VALUES ({competition}, {(int)readers}, {VdxSerializer.Encode(message)})");

    /// <summary>The latest ones, in the order in which they were written.</summary>
    /// <param name="team">of the reader; TEAM_ALL reads everything</param>
    public List<ChatMessage> Messages(int competition, CompetitionTeam team, int limit)
    {
        bool readsAll = team == CompetitionTeam.TEAM_ALL;
        List<ChatMessage> latest = database.Rows(
            $"""
            SELECT record FROM competition_messages WHERE competition = {competition} AND ({readsAll} OR team IN (0, {(int)team}))
                ORDER BY id DESC LIMIT {limit}
            """,
            static row => VdxSerializer.Decode<ChatMessage>(row.GetFieldValue<byte[]>(0)));
        latest.Reverse();
        return latest;
    }

    public void Add(int competition, CompeBattleLog battle) => database.Run(
        $"""
        INSERT INTO competition_battles (competition, blue_lands, red_lands, log)
            VALUES ({competition}, {battle.blueTeamLandCount}, {battle.redTeamLandCount}, {VdxSerializer.Encode(battle)})
        """);

    /// <summary>The latest ones, in the order in which they have ended.</summary>
    public List<CompeBattleLog> Battles(int competition, int limit)
    {
        List<CompeBattleLog> latest = database.Rows(
            $"SELECT log FROM competition_battles WHERE competition = {competition} ORDER BY id DESC LIMIT {limit}",
            static row => VdxSerializer.Decode<CompeBattleLog>(row.GetFieldValue<byte[]>(0)));
        latest.Reverse();
        return latest;
    }

    /// <summary>The lands of all battles, and how many battles each team has won.</summary>
    public (int BlueLands, int RedLands, int BlueWins, int RedWins) Totals(int competition) => database.Rows(
        $"""
        SELECT ifnull(sum(blue_lands), 0), ifnull(sum(red_lands), 0), ifnull(sum(blue_lands > red_lands), 0),
            ifnull(sum(red_lands > blue_lands), 0) FROM competition_battles WHERE competition = {competition}
        """,
        static row => (row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3)))[0];
}
