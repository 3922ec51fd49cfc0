using battle;
using Protocol;
using Servers.Content;
using Servers.Http;
using structure;
using static Servers.Tests.Relay.RelayStage;

namespace Servers.Tests.Relay;

/// <summary>What the relay writes down of a battle, and how that is handed out.</summary>
public sealed class RecordingTests
{
    private TemporaryData _data = null!;
    private RelayStage _stage = null!;
    private ReplayServer _replays = null!;

    [SetUp]
    public void Open()
    {
        _data = new TemporaryData();
        _stage = new RelayStage();
        _stage.Relay.Replays = _replays = new ReplayServer(_data.Root);
    }

    [TearDown]
    public void Close()
    {
        _stage.Dispose();
        _replays.Dispose();
        _data.Dispose();
    }

    private HttpAnswer Fetch(string name) => _replays.Answer(new HttpCall("GET", $"/replays/20300101/vdx_rank_replay_info/{name}", []));

    [Test]
    public void File_holds_what_was_passed_on_in_order_and_a_restarted_client_counts_on()
    {
        (Caller anna, Caller ben, Caller cleo) = _stage.Start();
        ben.Say(new MltChat { chat = "1" });
        cleo.Say(new PshGameEnd { winner = 2 });            // not hers to say
        ben.IsBeating = false;
        _stage.Wait(6);
        ben = _stage.Call(Ben);
        ben.Join();
        ben.Say(new MltChat { chat = "2" });
        _stage.Win(anna, winner: 1);
        _stage.Wait(2);
        anna.Say(new MltChat { chat = "3" });
        Assert.That(Fetch(BattleId + ".zip").Code, Is.EqualTo(404));
        _stage.Wait(4);

        List<BattleReplayData> records = VdxSerializer.Decode<BattleReplayDataList>(
            GZipHelper.UncompressBuffer(Fetch(BattleId + ".zip").Body)).list;
        Assert.That(records.Select(static record => VdxSerializer.Decode<datagram.Data>(record.packets).GetMessages()[0].message)
                .Select(static message => message.GetType().Name),
            Is.EqualTo(new[] { "MltHeartbeat", "PshGameStart", "MltChat", "MltChat", "MltSyncLand", "PshGameEnd", "MltChat" }));
        Assert.That(records.Select(static record => record.header!.timeDiff), Is.Ordered);
        Assert.That(records[3].header!.timeDiff - records[2].header!.timeDiff, Is.EqualTo(6000).Within(5));
        Assert.That(records[3].header!.packetId, Is.GreaterThan(records[2].header!.packetId));
    }

    [Test]
    public void Who_fills_the_folder_loses_his_own_battles_alone()
    {
        _replays.Add("friends", Ben, [1]);
        for (int number = 0; number < 1100; number++) _replays.Add($"room{number}", Anna, [1]);
        Assert.That((Fetch("friends.zip").Code, Fetch("room1099.zip").Code, Fetch("room0.zip").Code), Is.EqualTo((200, 200, 404)));
    }

    [Test]
    public void Who_opens_room_after_room_loses_his_own_recordings_alone()
    {
        const int Rooms = 20, Seconds = 40, Loud = 100009;
        (Caller anna, _, _) = _stage.Start();
        string noise = new('x', 45_000);
        List<Caller> loud = [];
        for (int room = 0; room < Rooms; room++)
        {
            _stage.Relay.Open($"room{room}", [Loud], Terms);
            Caller caller = _stage.Call(Loud, battleId: $"room{room}");
            caller.HostId = Loud;
            caller.Join();
            caller.BeginGame();
            loud.Add(caller);
        }
        for (int second = 0; second < Seconds; second++)
        {
            foreach (Caller caller in loud)
                for (int i = 0; i < 10; i++) caller.Say(new MltChat { chat = noise });
            _stage.Wait(1);
        }
        foreach (Caller host in loud.Append(anna))
        {
            TellLands(host, 1, 1);
            host.Say(new PshGameEnd { winner = 1 });
        }
        _stage.Wait(6);
        Assert.That(Fetch(BattleId + ".zip").Code, Is.EqualTo(200));
        Assert.That(Enumerable.Range(0, Rooms).Select(room => Fetch($"room{room}.zip").Code), Has.Some.EqualTo(404).And.Some.EqualTo(200));
    }

    [TestCase("../secret.zip")]
    [TestCase("..\\secret.zip")]
    [TestCase(".zip")]
    [TestCase("known")]
    public void No_other_file_is_handed_out(string name)
    {
        File.WriteAllText(Path.Combine(_data.Root, "secret.zip"), "secret");
        _replays.Add("known", Anna, [1]);
        Assert.That((Fetch("known.zip").Code, Fetch(name).Code), Is.EqualTo((200, 404)));
    }
}
