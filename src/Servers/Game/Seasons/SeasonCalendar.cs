using Network.WebSocket;
using Servers.Content;
using Vandrix;

namespace Servers.Game.Seasons;

/// <summary>The seasons on the server's clock, by the same rule as on the clients'.</summary>
internal static class SeasonCalendar
{
    public static KyMasterDataSeason.SeasonInfo? At(Tables tables, int time) => tables.Seasons.At(ServerDay.WallClock(time).Ticks);

    /// <summary>The season for which battles count now.</summary>
    public static KyMasterDataSeason.SeasonInfo? Open(Call call) => At(call.Tables, call.Now) is { IsOpen: true } open ? open : null;

    /// <summary>Of those that have begun, and those that the table names.</summary>
    public static KyMasterDataSeasonRecord? Find(Call call, int id)
    {
        call.Tables.Seasons.ContinueUntil(ServerDay.WallClock(call.Now).Ticks);
        return call.Tables.Seasons.GetRecordById(id);
    }

    /// <param name="date">of a table</param>
    public static int TimeOf(long date) => new DateTime(date).ToUnixTime();
}
