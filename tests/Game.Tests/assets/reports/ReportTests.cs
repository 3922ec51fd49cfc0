/*
 * Checks two keepers of trouble that outlast a run. GlobalExceptionHandler writes an uncaught
 * exception to a JSON file and keeps the first until it has been dealt with.
 * TimeoutSessionLogSender gathers unanswered requests and puts them into the save data once a
 * table parameter allows it. The tests read the file or the save data back, since that is what a
 * later run would find.
 */
using message;
using packet;

namespace Game.Tests;

/// <summary>What is remembered for the game server: mistakes and requests without an answer.</summary>
public sealed class ReportTests
{
    private ContentStage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new ContentStage();

    [TearDown]
    public void End() => _stage.Dispose();

    /// <summary>
    /// Hides System.IO.File within this class, which is why that one is written out in full below.
    /// </summary>
    private static string File => Path.Combine(Application.DataFolder, "errorReport-cache.json");

    private sealed class Careless : Component
    {
        public string Text = "";

        protected internal override void FrameStep()
        {
            if (Text.Length == 0) return;
            string text = Text;
            // Emptied before the throw, so that the exception comes in one frame only and the next
            // one runs quietly.
            Text = "";
            throw new InvalidOperationException(text);
        }
    }

    [Test]
    public void Every_scene_brings_whoever_remembers()
    {
        EngineObject.Copy(Resources.Load<SceneObject>("system/StaticSystem")!);
        _stage.Step();
        Assert.That((GlobalExceptionHandler.IsValid, TimeoutSessionLogSender.IsValid), Is.EqualTo((true, true)));
        Assert.That(PacketArrivalTimeReportManager.nowTimeMillis, Is.Positive);
    }

    /// <summary>
    /// The exception comes out of the first step, as nobody catches it; the second lets another
    /// frame pass before the report is looked at.
    /// </summary>
    private void Throw(Careless careless, string text)
    {
        careless.Text = text;
        Assert.That(() => _stage.Step(), Throws.InvalidOperationException);
        _stage.Step();
    }

    [Test]
    public void The_first_mistake_that_nobody_caught_is_kept()
    {
        var handler = new SceneObject("Handler").AddComponent<GlobalExceptionHandler>();
        var careless = new SceneObject("Careless").AddComponent<Careless>();
        // Errors that are merely logged, even with an exception, are not uncaught ones and leave
        // no file.
        Log.Error("an error");
        Log.Exception(new FormatException("caught"));
        _stage.Step(2);
        Assert.That(System.IO.File.Exists(File), Is.False);

        // Longer than a report may be: the type's name and the text together are cut to 800
        // characters. The second exception must not overwrite this one.
        Throw(careless, new string('x', 1000));
        Throw(careless, "the second one");
        var report = ObjectJson.Read<GlobalExceptionHandler.ErrorReportCache>(System.IO.File.ReadAllText(File));
        Assert.That(report.Text, Does.StartWith("InvalidOperationException: xxx").And.Length.EqualTo(800));
        Assert.That((report.OS.Length > 0, report.Version, report.Date > 1_700_000_000), Is.EqualTo((true, Application.Version, true)));
        Assert.That(new[] { report.MonoUsedSize, report.MonoHeapSize, report.TotalAllocatedMemory, report.TotalReservedMemory },
            Has.All.Positive);

        // Removes the file, and with it the bar against new reports: the next exception is written
        // again.
        handler.TrySendCachedErrorReport();
        Assert.That(System.IO.File.Exists(File), Is.False);
        Throw(careless, "after the report");
        Assert.That(System.IO.File.ReadAllText(File), Does.StartWith("{\"Date\":").And.Contain("after the report"));
        _stage.Stage.TakeErrors();
    }

    [Test]
    public void An_unreadable_report_stays()
    {
        var handler = new SceneObject("Handler").AddComponent<GlobalExceptionHandler>();
        Directory.CreateDirectory(Application.DataFolder);
        // Text that cannot be read as JSON is not thrown away; the attempt logs one error and
        // leaves the file where it is.
        System.IO.File.WriteAllText(File, "{broken");
        handler.TrySendCachedErrorReport();
        Assert.That(System.IO.File.Exists(File));
        Assert.That(LoggedErrors.Take(), Has.One.Contains("no JSON"));
    }

    /// <summary>
    /// A given rpc is not copied: its protocolId is overwritten here, so the heartbeat below also
    /// carries an id by which it would be noticed.
    /// </summary>
    private static GamePacket Packet(int id, Rpc? rpc = null, int time = 7, string server = "game1")
    {
        rpc ??= new Rpc();
        rpc.protocolId = id;
        return new GamePacket { rpc = rpc, session = new Session { unixTimeStamp = time, serverAddr = server } };
    }

    private static void Allow(float value) => TableStage.Parameter("SEND_TIMEOUT_LOG_ENABLE", value);

    /// <summary>
    /// Reads the save data anew on each call; a save without sessions counts as an empty list.
    /// </summary>
    private static int[] Saved() => [.. (KySave.LoadTimeoutSession().Sessions ?? []).Select(static timeout => timeout.ProtocolId)];

    /// <summary>
    /// Until the parameter allows saving, only the latest ten are remembered. Of 1 to 12 that
    /// leaves 3 to 12. Afterwards the save holds up to thirty, so after 40 it begins at 11.
    /// </summary>
    [Test]
    public void Requests_without_an_answer_are_saved_once_the_server_wants_them()
    {
        var sender = new SceneObject("Sender").AddComponent<TimeoutSessionLogSender>();
        void TimeOut(int id, Rpc? rpc = null)
        {
            sender.AddTimeoutSession(Packet(id, rpc));
            sender.SaveTimeoutSessions();
        }

        for (int i = 1; i <= 11; i++) TimeOut(i);
        // Neither a heartbeat nor a packet without an rpc is remembered; 99 would otherwise turn
        // up among the saved ids.
        TimeOut(99, new Rpc { reqHeartbeat = new ReqHeartbeat() });
        sender.AddTimeoutSession(new GamePacket());
        Assert.That(Saved(), Is.Empty);
        Allow(1);
        sender.TrySendTimeoutSessions();
        TimeOut(12);
        Assert.That(Saved(), Is.EqualTo(Enumerable.Range(3, 10)), "the latest ten");
        for (int i = 13; i <= 40; i++) TimeOut(i);
        Assert.That(Saved(), Is.EqualTo(Enumerable.Range(11, 30)));
        // Repeated attempts that do not get through must not double the entries. One more time-out
        // then merely pushes out the oldest, 11.
        for (int i = 0; i < 5; i++) sender.TrySendTimeoutSessions();
        TimeOut(41);
        Assert.That(Saved(), Is.EqualTo(Enumerable.Range(12, 30)), "what could not be sent is there once");
    }

    [Test]
    public void Time_outs_of_an_earlier_run_stay_until_they_are_sent()
    {
        var old = new Queue<TimeoutSessions.Timeout>([new TimeoutSessions.Timeout { ErrorDate = 5, ProtocolId = 1, HostName = "old" }]);
        KySave.SaveTimeoutSessions(new TimeoutSessions(old));
        // The queue still has its entry after saving, and a missing extraInfoJson is written as
        // nothing.
        Assert.That(old.Peek().ToString(), Is.EqualTo("{ errorData : 5, protocolId : 1, extraInfoJson : , hostName : old }"));
        var sender = new SceneObject("Sender").AddComponent<TimeoutSessionLogSender>();
        // With the parameter at 0 the attempt must leave alone what an earlier run has saved.
        Allow(0);
        sender.TrySendTimeoutSessions();
        Assert.That(Saved(), Is.EqualTo([1]));
        EngineObject.DestroyNow(KyMasterDataAll.Instance);
        Allow(1);
        sender.TrySendTimeoutSessions();
        sender.AddTimeoutSession(Packet(2));
        sender.SaveTimeoutSessions();
        // The old entry is joined with the new one and stays in front, so the order of the
        // time-outs is kept across runs.
        Assert.That(Saved(), Is.EqualTo([1, 2]));
    }
}
