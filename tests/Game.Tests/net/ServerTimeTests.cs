/*
 * Checks the server's clock and the wording of dates around one fixed moment, noon of 15 November
 * 2023 at the server. The set-up loads the common texts, which takes two steps of the stage, and
 * then stamps the clock with that moment. The clock tests let frames or a pause go by and read the
 * time again, while the wording tests shift the fixed noon by an age or a time left and compare
 * the strings. Clock and texts are reached through static members, so the tests rely on the set-up
 * and on the stamp being cleared afterwards.
 */
using Network.WebSocket;

namespace Game.Tests;

/// <summary>The server's clock, and times in words.</summary>
public sealed class ServerTimeTests
{
    /// <summary>
    /// The stamp counts in UTC, where it is 03:00; nine hours on top of that give the server's
    /// noon.
    /// </summary>
    private const int Noon = 1_700_017_200;             // 2023-11-15 12:00 at the server
    private static readonly DateTime s_noon = new(2023, 11, 15, 12, 0, 0);
    private TableStage _stage = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new TableStage();
        _stage.Put("MasterData/vdx_Text_Common_cn_t", new KyMasterDataTextList());      // the built-in words
        _ = new SceneObject("Texts", typeof(KyMasterDataText));
        KyMasterDataText.RequestLoad(TEXT_GROUP_INDEX.COMMON);
        _stage.Step(2);
        ServerDateTime.SetServerUnixTime(Noon);
    }

    [TearDown]
    public void End()
    {
        // 0 takes the stamp away, so that no later test inherits it through the static clock.
        ServerDateTime.SetServerUnixTime(0);
        _stage.Dispose();
    }

    [Test]
    public void Clock_goes_on_from_the_last_time_stamp()
    {
        Assert.That(ServerDateTime.Now(), Is.EqualTo(s_noon));
        _stage.Step(45);
        // 45 frames of a thirtieth of a second make 1.5 seconds.
        Assert.That(ServerDateTime.Now(), Is.EqualTo(s_noon.AddMilliseconds(1500)));
        Assert.That(ServerDateTime.Today(), Is.EqualTo(s_noon.Date));
        Application.SetPaused(true);
        _stage.Step();
        Application.SetPaused(false, sleptSeconds: 36_000);
        _stage.Step();
        Assert.That(ServerDateTime.Now(), Is.EqualTo(s_noon.AddHours(10)).Within(TimeSpan.FromSeconds(3)), "the machine has slept");
        // Without a stamp the clock falls back on the machine's UTC plus nine hours.
        ServerDateTime.SetServerUnixTime(0);
        Assert.That(ServerDateTime.Now(), Is.EqualTo(DateTime.UtcNow.AddHours(9)).Within(TimeSpan.FromSeconds(30)));
    }

    [Test]
    public void Numbers_and_dates_become_each_other()
    {
        // 32400 seconds are nine hours, so this stamp is midnight at the server.
        Assert.That(ServerDateTime.FromUnixTime(-32400), Is.EqualTo(new DateTime(1970, 1, 1)));
        // A date too late for an int is capped at int.MaxValue instead of wrapping round.
        Assert.That((s_noon.ToUnixTime(), s_noon.ToUnixTimeMilliseconds(), DateTime.MaxValue.ToUnixTime()), Is.EqualTo((Noon, Noon * 1000L, int.MaxValue)));
        // Its days begin at nine in the morning.
        Assert.That((s_noon.AddHours(-3).AddTicks(-1).ToUnixTimeDays(), s_noon.AddHours(-3).ToUnixTimeDays()), Is.EqualTo((Noon / 86400 - 1, Noon / 86400)));
        Assert.That((ServerDateTime.FromString("2023-11-15 12:00:00"), ServerDateTime.FromString("soon")), Is.EqualTo((s_noon, DateTime.MinValue)));
        Assert.That(ServerDateTime.TimeSpanFromDateTimeTicks(s_noon.AddMilliseconds(61_500).Ticks), Is.EqualTo(new TimeSpan(12, 1, 1)));
    }

    /// <summary>
    /// The order matters: the expected words of each case below are listed in it.
    /// </summary>
    private static readonly (string, Func<DateTime, string>)[] s_ages =
    [
        ("SNSViewTime", static time => ServerDateTime.SNSViewTime(time.ToUnixTime())), ("Format02", DateTimeExt.Format02), ("Format03", DateTimeExt.Format03), ("Format05", DateTimeExt.Format05),
        ("FromUnixTimeFormat", ServerDateTime.FromUnixTimeFormat),
    ];

    /// <summary>
    /// FromUnixTimeFormat rounds up, so 70 seconds are 2分前 there and one minute elsewhere. The
    /// formats also turn to plain dates at different ages: at 7 days 23 hours Format02 already
    /// does, while Format05 still counts 8 days.
    /// </summary>
    [TestCase("0:00:30", "0分", "0分", "0分前", "ちょっと前", "ちょっと前")]
    [TestCase("0:01:10", "1分", "1分", "1分前", "1分前", "2分前")]
    [TestCase("1:05:00", "1時間", "1時間", "1時間前", "1時間前", "2時間前")]
    [TestCase("3:00:00:00", "3日", "3日", "3日前", "3日前", "2023/11/12 12:00:00")]
    [TestCase("7:23:00:00", "7日", "2023/11/07", "7日前", "7日前", "2023/11/07 13:00:00")]
    [TestCase("8:00:00:00", "2023/11/07", "2023/11/07", "2023/11/07", "8日前", "2023/11/07 12:00:00")]
    [TestCase("31:00:00:00", "2023/10/15", "2023/10/15", "2023/10/15", "2023/10/15", "2023/10/15 12:00:00")]
    public void Ages_are_told_in_words(string age, params string[] expected) =>
        Assert.That(s_ages.Select(format => format.Item2(s_noon - TimeSpan.Parse(age))), Is.EqualTo(expected), string.Join(", ", s_ages.Select(static format => format.Item1)));

    /// <summary>
    /// Units are cut off, not rounded: 90 seconds leave 1分. Under a minute nothing is said at all.
    /// </summary>
    [TestCase("-0:00:01", "終了", "終了", "")]
    [TestCase("0:00:30", "", "", "")]
    [TestCase("0:01:30", "あと1分", "あと1分", "1分")]
    [TestCase("2:10:00", "あと2時間", "あと2時間", "あと2時間")]
    [TestCase("1:02:00:00", "あと1日", "あと1日", "あと1日")]
    [TestCase("8:00:00:00", "あと8日", "2023/11/23 まで", "あと8日")]
    public void Time_left_is_told_in_words(string left, string plain, string untilDate, string span)
    {
        DateTime end = s_noon + TimeSpan.Parse(left);
        Assert.That((end.Format04(), end.Format06(), ServerDateTime.SNSViewTimeLeft(end.Ticks)), Is.EqualTo((plain, untilDate, span)));
    }

    [Test]
    public void Words_in_an_authored_pattern_stay_as_they_are()
    {
        // The words hold t and h, which a .NET date pattern would replace with parts of the time.
        _stage.Put("MasterData/vdx_Text_Common_cn_t", new KyMasterDataTextList { recordList = [new() { key = (int)TEXT_ID_COMMON.TX_COMMON_TO_YYYYMMDD, text = "until the dd.MM.yyyy" }] });
        KyMasterDataText.RequestRelease(TEXT_GROUP_INDEX.COMMON);
        KyMasterDataText.RequestLoad(TEXT_GROUP_INDEX.COMMON);
        _stage.Step(2);
        Assert.That(s_noon.AddDays(9).Format06(), Is.EqualTo("until the 24.11.2023"));
    }
}
