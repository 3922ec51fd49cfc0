using battle;
using datagram;
using Protocol;
using structure;
using static Game.Tests.RelayStage;

namespace Game.Tests;

/// <summary>A recorded battle reaches the game as the live one did.</summary>
public sealed class ReplayFeedTests : RelayFixture
{
    private List<MltChat> _chats = null!;

    private string Heard => string.Concat(_chats.Select(static chat => chat.chat));

    [SetUp]
    public void Listen() => _chats = Relay.Collect<MltChat>();

    private static BattleReplayData Entry(int milliseconds, IMessage<Data> message, int id = 0) => new()
    {
        header = new BattleReplayHeader { timeDiff = milliseconds, senderId = Host, userId = Third, packetId = id },
        packets = VdxSerializer.Encode(Data.Of(message)),
    };

    private static BattleReplayData Chat(int milliseconds, string text, int id = 0) => Entry(milliseconds, new MltChat { chat = text }, id);

    private static void Play(params BattleReplayData[] entries)
    {
        KyNetworkController.SetReplayData([.. entries], entries.Length);
        KyNetworkController.BeginReplay(Battle, aIsCustom: true);
    }

    [TestCase(1, 7)]
    [TestCase(2, 4)]
    public void Entries_come_at_their_time_counted_from_the_first(float speed, int frames)
    {
        new SceneObject("Speed").AddComponent<KyBattleTimeScaleManager>().m_replayTimeScale = speed;
        Play(Chat(5000, "a"), Chat(5220, "b"), Chat(5220, "c"));
        Relay.Step(frames - 1);
        Assert.That(Heard, Is.EqualTo("a"));
        Relay.Step();
        Assert.That((Heard, KyNetworkController.IsReplay(), KyNetworkController.IsCustomBattle(), KyNetworkController.IsOnline()),
            Is.EqualTo(("abc", true, true, false)));
    }

    [Test]
    public void What_the_players_did_not_get_is_left_out()
    {
        List<int> actors = [];
        Relay.On(nameof(KyNetworkController.MltActionCallback), (int user, MltAction _) => actors.Add(user));
        BattleReplayData refused = Chat(0, "refused"), damaged = Chat(0, "damaged"), action = Entry(0, new MltAction(), 1);
        refused.header!.publishStatus = BattleReplayHeader.PublishStatus.NotJoined;
        damaged.packets = damaged.packets![..^1];
        (action.header!.isGuarantee, action.header.toId) = (true, Fourth);
        Play(Chat(0, "a", 2), refused, damaged, new BattleReplayData(), Chat(0, "overtaken", 1), action, action, Chat(0, "b", 3));
        Relay.Wait(2);
        Assert.That((Heard, actors.Single(), Relay.Sockets.Count), Is.EqualTo(("ab", Third, 0)));
    }

    [Test]
    public void Skipping_to_the_teams_delivers_all_before_them_at_once()
    {
        Relay.On(nameof(KyNetworkController.PshGameTeamAppearanceCallback),
            (PshGameTeamAppearance _) => _chats.Add(new MltChat { chat = "!" }));
        Play(Chat(0, "a"), Chat(4000, "b"), Entry(9000, new PshGameTeamAppearance()), Chat(9100, "c"),
            Entry(9500, new PshGameTeamAppearance()));
        KyNetworkController.FastForwardReplayToFirstTeamAppearance();
        Relay.Step();
        Assert.That(Heard, Is.EqualTo("ab!"));
    }

    [Test]
    public void Pause_does_not_count_as_time_played()
    {
        Play(Chat(0, "a"), Chat(80, "b"));
        Relay.Step();
        Application.SetPaused(true);
        Relay.Step();
        Assert.That(KyGameTimer.IsStopTime);
        Application.SetPaused(false);
        Loop.Step(60);
        Loop.EndFrame();
        Assert.That((Heard, KyGameTimer.IsStopTime, KyNetworkController.GetSuspendCount()), Is.EqualTo(("a", false, 0)));
        Relay.Step();
        Assert.That(Heard, Is.EqualTo("ab"));
    }

    [Test]
    public void A_time_that_a_hero_has_frozen_outlasts_a_pause()
    {
        var time = new SceneObject("Speed").AddComponent<KyBattleTimeScaleManager>();
        Play(Chat(0, "a"));
        Relay.Step();
        KyBattleTimeScaleManager.StartFreezeTime(5, null);
        Application.SetPaused(true);
        Relay.Step();
        Application.SetPaused(false);
        Loop.Step(60);
        Loop.EndFrame();
        Assert.That(time.m_freezeTimeTimer, Is.EqualTo(5).Within(0.1f));
    }

    [Test]
    public void Entries_add_up_until_the_client_is_closed()
    {
        KyNetworkController.SetReplayData([Chat(0, "a")], 5);
        Play(Chat(0, "b"));
        Relay.Step();
        Assert.That((Heard, KyNetworkController.getReplayPacketTotalNum(), KyNetworkController.isLoadReplay()),
            Is.EqualTo(("ab", 1, true)));
        KyNetworkController.Reset();
        Assert.That((KyNetworkController.canPlayReplay(), KyNetworkController.isLoadReplay(), KyNetworkController.IsReplay()),
            Is.EqualTo((false, false, false)));
    }
}
