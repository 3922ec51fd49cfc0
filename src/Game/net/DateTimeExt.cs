using System.Globalization;

namespace Network.WebSocket;

/// <summary>Dates of the server as its own numbers, and as players read them.</summary>
public static class DateTimeExt
{
    private static readonly string[] s_parts = ["yyyy", "MM", "dd", "HH", "mm", "ss"];

    // Dates "without end" lie beyond the numbers: they become the largest one.
    public static int ToUnixTime(this DateTime serverDatetime) =>
        int.CreateSaturating(SinceEpoch(serverDatetime) / TimeSpan.TicksPerSecond);
    public static long ToUnixTimeMilliseconds(this DateTime datetime) => SinceEpoch(datetime) / TimeSpan.TicksPerMillisecond;
    public static int ToUnixTimeDays(this DateTime serverDatetime) => (int)(SinceEpoch(serverDatetime) / TimeSpan.TicksPerDay);

    public static string Format01(this DateTime dt) => Write(dt, "yyyy/MM/dd HH:mm:ss");

    /// <summary>How long ago; the date after six days.</summary>
    public static string Format02(this DateTime dt) => Age(dt, 6);

    /// <summary>How long ago, as "3 h ago"; the date after a week.</summary>
    public static string Format03(this DateTime dt) => AgeBefore(dt, 7);

    /// <summary>What is left until then; "" for less than a minute.</summary>
    public static string Format04(this DateTime dt) => LeftUntil(dt, int.MaxValue);

    /// <summary>How long ago, as "3 h ago"; the date after 30 days.</summary>
    public static string Format05(this DateTime dt) =>
        IsJustNow(ServerDateTime.Now() - dt) ? KyTextSetter.GetCommonBeforeText() : AgeBefore(dt, 30);

    /// <summary>What is left until then; the date itself if that is more than a week.</summary>
    public static string Format06(this DateTime dt) => LeftUntil(dt, 7);

    public static string Format07(this DateTime dt) => Write(dt, "yyyy-MM-dd HH:mm:ss");
    public static string Format08(this DateTime dt) => Write(dt, "yyyy/MM/dd HH:mm");
    public static string Format09(this DateTime dt) => Write(dt, "yyyy/MM/dd");

    internal static string Age(DateTime dt, int maxDays)
    {
        TimeSpan age = ServerDateTime.Now() - dt;
        if (age.Days > maxDays) return dt.Format09();
        if (age.Days >= 1) return Words("", age.Days, KyTextSetter.GetDayText());
        return age.Hours < 1 ? Words("", age.Minutes, KyTextSetter.GetMinuteText()) : Words("", age.Hours, KyTextSetter.GetHourText());
    }

    /// <param name="minutesBefore">stands before minutes, where days and hours have the word for what is left</param>
    internal static string Left(TimeSpan span, string minutesBefore)
    {
        if (span.Days >= 1) return Words(KyTextSetter.GetLeftText(), span.Days, KyTextSetter.GetDayText());
        if (span.Hours >= 1) return Words(KyTextSetter.GetLeftText(), span.Hours, KyTextSetter.GetHourText());
        return span.Minutes < 1 ? "" : Words(minutesBefore, span.Minutes, KyTextSetter.GetMinuteText());
    }

    /// <summary>The words come as arguments, since looking them up may take the shared builder.</summary>
    internal static string Words(string before, int number, string after) => Sbt.i + before + number + after;

    private static string AgeBefore(DateTime dt, int maxDays)
    {
        TimeSpan age = ServerDateTime.Now() - dt;
        if (age.Days > maxDays) return dt.Format09();
        if (age.Days >= 1) return Words("", age.Days, KyTextSetter.GetDayBeforeText());
        if (age.Hours >= 1) return Words("", age.Hours, KyTextSetter.GetHourBeforeText());
        return Words("", age.Minutes, KyTextSetter.GetMinuteBeforeText());
    }

    internal static bool IsJustNow(TimeSpan age) => age is { Days: < 1, Hours: < 1, Minutes: < 1 };

    private static string LeftUntil(DateTime dt, int maxDays)
    {
        DateTime now = ServerDateTime.Now();
        if (dt <= now) return KyTextSetter.GetFinsihText();
        TimeSpan span = dt - now;
        return span.Days > maxDays ? Fill(dt, KyTextSetter.GetYYYYMMDDText()) : Left(span, KyTextSetter.GetLeftText());
    }

    private static long SinceEpoch(DateTime serverTime) => (serverTime - ServerDateTime.Epoch - ServerDateTime.Jst).Ticks;

    private static string Write(DateTime dt, string format) => dt.ToString(format, CultureInfo.InvariantCulture);

    /// <summary>An authored pattern: other letters than those of the date are words.</summary>
    private static string Fill(DateTime dt, string pattern)
    {
        foreach (string part in s_parts) pattern = pattern.Replace(part, Write(dt, part), StringComparison.Ordinal);
        return pattern;
    }
}
