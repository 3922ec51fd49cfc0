using System.Globalization;
using common;
using Main.CacheData;
using Network.WebSocket;
using Kind = Vandrix.KyLocalNotification.Type;

namespace Game.Tests;

/// <summary>What the player is reminded of while he is away.</summary>
public sealed class ReminderTests
{
    private const int Now = 1_800_000_000;
    private static int s_frame = 100;
    private TableStage _stage = null!;
    private KyMasterDataAll _parameters = null!;
    private int _serverTimeBefore;

    private static string Pending => string.Join(", ", Reminders.Pending.Select(static one => $"{one.Id} in {one.Seconds}"));

    [SetUp]
    public void Begin()
    {
        _stage = new TableStage();
        _stage.Put("MasterData/vdx_Text_Common_cn_t", new KyMasterDataTextList
        {
            recordList = [.. Enum.GetValues<TEXT_ID_COMMON>().Select(static id => new KyMasterDataTextRecord { key = (int)id, text = id.ToString() })],
        });
        new SceneObject("Texts").AddComponent<KyMasterDataText>();
        _parameters = TableStage.Parameter(vdx_Param_All_ID.COMPE_NOTIFICATION_BEFORE_TIME, 10);
        _stage.Step(2);
        KyMasterDataText.RequestLoad(TEXT_GROUP_INDEX.COMMON);
        _stage.Step((s_frame += 10) - Time.FrameCount);     // each world counts its frames anew, and the last scheduled one is the process's
        _serverTimeBefore = ServerDateTime.ServerUnixTime;
        ServerDateTime.SetServerUnixTime(Now);
        KyLocalNotification.Load();
    }

    [TearDown]
    public void End()
    {
        foreach (Reminder left in Reminders.Pending.ToArray()) Reminders.Cancel(left.Id);
        ObservableUserData.Clear();
        ObservableUserData.NextFreeCardGachaPlayableDates.Clear();
        ServerDateTime.SetServerUnixTime(_serverTimeBefore);
        KySave.DeleteHomeValue(ESaveId.LocalNotification);
        KyLocalNotification.Load();
        _stage.Dispose();
    }

    private static DateTime In(double seconds) => ServerDateTime.Now().AddSeconds(seconds);

    private static void AddReward(int seconds,
        structure.TimeReward.State state = structure.TimeReward.State.WAITING) => ObservableUserData.TimeReward.Add(
        new structure.TimeReward { state = state, completedDate = In(seconds).ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture) });

    private static void Join(int seconds, CompetitionState state = CompetitionState.STATE_RECRUIT,
        bool isJoined = true) => ObservableUserData.joinCompeList.Add(
        new() { CompeRoom = new CompetitionRoom { competitionStartTime = Now + seconds, competitionState = state, isJoined = isJoined } });

    private static string Leave(params Kind[] switchedOn)
    {
        foreach (Kind kind in switchedOn) KyLocalNotification.SetEnable(kind, true);
        KyLocalNotification.RegisterSystemLocalNotification();
        return Pending;
    }

    [Test]
    public void Switches_are_off_at_first_and_stay_from_run_to_run()
    {
        AddReward(300);
        Assert.That(Leave(), Is.Empty);
        KySave.SaveHomeValues(ESaveId.LocalNotification, [false, true]);
        KyLocalNotification.Load();
        KyLocalNotification.SetEnable(Kind.Comeback, true);
        Assert.That(KySave.LoadHomeValues<bool>(ESaveId.LocalNotification),
            Is.EqualTo(Enumerable.Range(0, 10).Select(static i => i is 1 or 4)));
        Assert.Throws<ArgumentOutOfRangeException>(static () => KyLocalNotification.IsEnable(Kind.Max));
    }

    [Test]
    public void Earliest_of_each_kind_is_set_with_its_texts()
    {
        foreach (int seconds in new[] { 600, 300, -5 }) AddReward(seconds);
        AddReward(100, structure.TimeReward.State.OPENED);
        ObservableUserData.NextFreeCardGachaPlayableDates.AddRange([In(-1), In(90), In(70.9)]);
        Join(3600);
        Join(1800);
        Join(0);
        Join(900, CompetitionState.STATE_CANCEL);
        Join(900, isJoined: false);
        Assert.That(Leave(Kind.TimeReward, Kind.FreeCardGacha, Kind.Competition), Is.EqualTo("1 in 300, 2 in 70, 3 in 1200"));
        foreach ((Reminder set, string name) in Reminders.Pending.Zip(["TIME_REWARD", "FREE_CARD_GACHA", "COMPETITION"]))
            Assert.That((set.Title, set.Body),
                Is.EqualTo(($"TX_COMMON_LOCAL_NOTIFICATION_{name}_TITLE", $"TX_COMMON_LOCAL_NOTIFICATION_{name}_BODY")));
    }

    [Test]
    public void What_is_too_near_or_has_no_date_is_not_set()
    {
        ObservableUserData.TimeReward.Add(new structure.TimeReward { state = structure.TimeReward.State.WAITING });
        ObservableUserData.NextFreeCardGachaPlayableDates.Add(In(0.5));
        Join(300);
        Assert.That(Leave(Kind.TimeReward, Kind.FreeCardGacha, Kind.Competition, Kind.Comeback), Is.Empty);
    }

    [Test]
    public void Nothing_is_set_while_the_texts_are_not_loaded()
    {
        AddReward(300);
        KyMasterDataText.RequestRelease(TEXT_GROUP_INDEX.COMMON);
        Assert.That(Leave(Kind.TimeReward), Is.Empty);
    }

    [Test]
    public void Coming_back_cancels_those_whose_switches_are_on_and_one_frame_sets_them_once()
    {
        var delays = new KyMasterDataAllRecord { name = vdx_Param_All_ID.COMEBACK_LOCAL_NOTIFICATION_TIME, param1 = 60.9f, param3 = 120, param4 = -1, param6 = 240 };
        _parameters.m_masterData!.recordList.Add(delays);
        AddReward(300);
        Assert.That(Leave(Kind.TimeReward, Kind.Comeback), Is.EqualTo("1 in 300, 4 in 60, 6 in 120, 9 in 240"));
        KyLocalNotification.UnregisterSystemLocalNotification();
        Assert.That(Leave(), Is.EqualTo("6 in 120, 9 in 240"));
        _stage.Step();
        Assert.That(Leave(), Is.EqualTo("1 in 299, 4 in 60, 6 in 120, 9 in 240"));
    }
}
