using Network.WebSocket;

namespace Servers.Game;

/// <summary>The calendar of all rules: a day begins at midnight on the server's clock, a week on Monday. Times are Unix seconds.</summary>
internal static class ServerDay
{
    private const int DaysOfWeek = 7;

    /// <summary>As the tables and the client's texts write times.</summary>
    public static DateTime WallClock(int time) => ServerDateTime.FromUnixTime(time);

    /// <summary>The day's number: that of the next day is one more.</summary>
    public static int Of(int time) => (WallClock(time) - ServerDateTime.Epoch).Days;

    public static int StartOf(int day) => ServerDateTime.Epoch.AddDays(day).ToUnixTime();

    /// <summary>
    /// Whether a day that was noted is so far ahead that only a wrong clock can have told it. One that is wrong by hours is let pass, so
    /// that nothing is paid twice.
    /// </summary>
    public static bool IsFarAhead(long day, int time) => day > Of(time) + 1;

    public static int EndOfDay(int time) => StartOf(Of(time) + 1);

    public static int EndOfWeek(int time)
    {
        int sinceMonday = (WallClock(time).DayOfWeek - DayOfWeek.Monday + DaysOfWeek) % DaysOfWeek;
        return StartOf(Of(time) - sinceMonday + DaysOfWeek);
    }

    /// <summary>Whether a time lies between two dates of a table. The end does not belong to them.</summary>
    public static bool IsBetween(long startTicks, long endTicks, int time) =>
        startTicks <= WallClock(time).Ticks && WallClock(time).Ticks < endTicks;
}
