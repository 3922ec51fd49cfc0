using System.Globalization;

namespace Network.WebSocket;

/// <summary>
/// The time on the server: its last time stamp and what has passed since. All dates that the game shows or compares are wall-clock
/// times of the server's zone, wherever the player is.
/// </summary>
public static class ServerDateTime
{
    /// <summary>Where time stamps begin to count, in UTC.</summary>
    public static readonly DateTime Epoch = new(1970, 1, 1);

    /// <summary>What the server's wall clock is ahead of UTC.</summary>
    public static readonly TimeSpan Jst = TimeSpan.FromHours(9);

    private static int serverUnixTime;

    /// <summary>When the time stamp came, by <see cref="Clock"/>.</summary>
    private static double atStart;

    /// <summary>It only runs forward, whatever becomes of the device's own, and does so while the device sleeps.</summary>
    private static double Clock => Streams.RealTime.Seconds + Time.SecondsAsleep;

    /// <summary>The last time stamp; 0 before the first one.</summary>
    public static int ServerUnixTime => serverUnixTime;

    /// <summary>For each packet that bears a time stamp.</summary>
    public static void SetServerUnixTime(int unixTimeSec) => (serverUnixTime, atStart) = (unixTimeSec, Clock);

    /// <summary>The device's own time until the server has told it.</summary>
    public static DateTime Now()
    {
        if (serverUnixTime == 0) return FromUnixTime((int)DateTimeOffset.UtcNow.ToUnixTimeSeconds());
        double milliseconds = (Clock - atStart + serverUnixTime) * 1000;
        return FromUnixTimeMilliseconds((long)Math.Round(milliseconds, MidpointRounding.AwayFromZero));
    }

    public static DateTime Today() => Now().Date;
    public static DateTime FromUnixTime(int serverUnixTime) => FromUnixTimeMilliseconds(serverUnixTime * 1000L);
    public static DateTime FromUnixTimeMilliseconds(long serverUnixTime) =>
        Epoch + Jst + TimeSpan.FromTicks(serverUnixTime * TimeSpan.TicksPerMillisecond);

    /// <summary>Dates of the tables, which are in the server's zone already.</summary>
    public static DateTime FromUnixTimeTicks(long dateTimeTicks) => new(dateTimeTicks);

    /// <summary>The time of day, in whole seconds.</summary>
    public static TimeSpan TimeSpanFromDateTimeTicks(long dateTimeTicks)
    {
        DateTime time = FromUnixTimeTicks(dateTimeTicks);
        return new TimeSpan(time.Hour, time.Minute, time.Second);
    }

    public static DateTime FromDateYMDHMS(int year, int month, int day, int hour, int minute, int second) =>
        new(year, month, day, hour, minute, second);

    /// <summary><see cref="DateTime.MinValue"/> for what is no date.</summary>
    public static DateTime FromString(string yyyymmddhhmmss) =>
        DateTime.TryParse(yyyymmddhhmmss, CultureInfo.InvariantCulture, out DateTime time) ? time : DateTime.MinValue;

    public static string DateFormat(DateTime dt) => dt.Format01();
    public static string DateFormat(int unixTime) => DateFormat(FromUnixTime(unixTime));

    /// <summary>How long ago, rounded up; the date after a day.</summary>
    public static string FromUnixTimeFormat(DateTime dt)
    {
        TimeSpan age = Now() - dt;
        if (age.Days >= 1) return dt.Format01();
        if (age.Hours >= 1) return DateTimeExt.Words("", age.Hours + 1, KyTextSetter.GetHourBeforeText());
        return DateTimeExt.IsJustNow(age)
            ? KyTextSetter.GetCommonBeforeText()
            : DateTimeExt.Words("", age.Minutes + 1, KyTextSetter.GetMinuteBeforeText());
    }

    public static string FromUnixTimeFormat(int serverUnixTime) => FromUnixTimeFormat(FromUnixTime(serverUnixTime));

    /// <summary>The age of a post; its date after a week.</summary>
    public static string SNSViewTime(int serverUnixTime) => DateTimeExt.Age(FromUnixTime(serverUnixTime), 7);

    /// <summary>What is left; "" for less than a minute.</summary>
    public static string SNSViewTimeLeft(TimeSpan ts) => DateTimeExt.Left(ts, minutesBefore: "");

    public static string SNSViewTimeLeft(int serverUnixTime) => SNSViewTimeLeft(FromUnixTime(serverUnixTime) - Now());

    /// <param name="serverUnixTime">not seconds but ticks, as the tables hold dates</param>
    public static string SNSViewTimeLeft(long serverUnixTime) => SNSViewTimeLeft(FromUnixTimeTicks(serverUnixTime) - Now());
}
