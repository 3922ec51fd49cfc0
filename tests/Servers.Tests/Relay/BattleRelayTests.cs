/*
 * Checks the rules of the battle relay by letting several callers send it datagrams and reading
 * what each of them hears. Each test gets a fresh RelayStage; Start brings in Anna as host with
 * Ben and Cleo, while Call gives a caller who still has to join. Wait lets time pass, and a caller
 * whose IsBeating is off falls silent meanwhile. Take removes the messages it returns from Heard,
 * so an empty Heard after it means that nothing else has come. The order of sending, waiting and
 * taking is therefore part of each check.
 */
using battle;
using datagram;
using Protocol;
using Servers.Relay;
using structure;
using static battle.ResCheckRoomAlive.RoomAliveStatus;
using static battle.ResJoinGame.ResultType;
using static Servers.Tests.Relay.RelayStage;

namespace Servers.Tests.Relay;

public sealed class BattleRelayTests
{
    /// <summary>
    /// Filled by SetUp before each test, so rooms, counts of refusals and elapsed time never carry
    /// over.
    /// </summary>
    private RelayStage _stage = null!;

    [SetUp]
    public void Open() => _stage = new RelayStage();

    [TearDown]
    public void Close() => _stage.Dispose();

    /// <summary>
    /// The first number is the addressee, 0 for nobody in particular; the others are how many
    /// messages each player hears.
    /// </summary>
    [TestCase(0, 0, 1, 1)]
    [TestCase(Ben, 0, 1, 0)]
    [TestCase(Anna, 1, 0, 0)]
    public void Message_reaches_all_others_or_the_one_it_names_even_its_sender(int to, int annaHears, int benHears, int cleoHears)
    {
        var (anna, ben, cleo) = _stage.Start();
        anna.Say(new ReqPlayerReturn(), to);
        Assert.That((anna.Heard.Count, ben.Heard.Count, cleo.Heard.Count), Is.EqualTo((annaHears, benHears, cleoHears)));
    }

    /// <summary>
    /// What Ben, a plain player, may not send. The number is the player in whose name he speaks;
    /// where it is 0, the message itself is at fault. Among the heroes his own comes first, so a
    /// single foreign one is enough to refuse the list, and an angle that is not a number is
    /// refused too.
    /// </summary>
    private static IEnumerable<TestCaseData> Presumptions() =>
    [
        new(new PshChangeHost { hostId = Ben }, 0), new(new PshGameLost(), 0), new(new PshTimeOut(), 0), new(new PshGameEnd { winner = 2 }, 0),
        new(new PshSyncGame(), 0), new(new MltDead(), Cleo), new(new NtfReceived(), Cleo),
        new(new MltDead(), Bot), new(new MltCaptureLand(), 0), new(new MltSyncLand(), 0), new(new PshGameReady { userId = Cleo }, 0),
        new(new MltSyncHero { heroes = { new SyncHeroInfo { userId = Ben }, new SyncHeroInfo { userId = Bot } } }, 0),
        new(new MltDamageList { damageList = { new MltDamage { to_id = new Target { type = 1, id = Cleo } } } }, 0),
        new(new MltPos { rotY = float.NaN }, 0),
    ];

    [TestCaseSource(nameof(Presumptions))]
    public void Player_cannot_speak_for_the_relay_the_host_or_another_player(IMessage<Data> message, int onBehalfOf)
    {
        var (anna, ben, cleo) = _stage.Start();
        ben.Say(message, onBehalfOf: onBehalfOf);
        Assert.That(anna.Heard.Concat(cleo.Heard), Is.Empty);
        // One refusal per case shows that the message was read and turned down, not lost on the
        // way.
        Assert.That(_stage.Relay.Refused, Is.EqualTo(1));
    }

    [Test]
    public void A_game_that_hangs_is_missed_although_its_socket_acknowledges()
    {
        var (anna, ben, _) = _stage.Start();
        ben.IsBeating = false;
        // Ben sends a receipt each second but no heartbeat. If any datagram counted as a sign of
        // life, the notice would never come.
        for (int second = 0; second < 6; second++)
        {
            ben.Say(new NtfReceived(), to: Anna);
            _stage.Wait(1);
        }
        // Not.Empty is needed, since All holds for an empty list as well.
        Assert.That(anna.Take<PshPlayerTimeOut>().Select(static notice => notice.userId), Is.Not.Empty.And.All.EqualTo(Ben));
    }

    [Test]
    public void Strangers_and_recorded_or_broken_datagrams_are_counted_and_change_nothing()
    {
        // The forger gives Ben's number with Anna's key; the stranger has a number that is not in
        // the room.
        Caller anna = _stage.Call(Anna), ben = _stage.Call(Ben), stranger = _stage.Call(100009), forger = _stage.Call(Ben, keyOf: Anna);
        anna.Join();
        ben.Join();
        byte[] recordedJoin = ben.LastSent;

        Assert.That(stranger.Join(), Is.Null);
        forger.Send(recordedJoin);
        forger.Say(new PshPlayerTimeOut { userId = Ben });
        forger.Say(new MltChat());
        // None of these five can be read as a message: empty, too short, cut by one block of 16
        // bytes, and two that are properly encrypted but hold no message.
        foreach (byte[] bytes in new[] { [], [1, 2, 3], recordedJoin[..^16], YbAes.EncryptWithIV([0xFF, 0xFF])!, YbAes.EncryptWithIV([])! })
            forger.Send(bytes);
        _stage.Wait(1);
        // The room still has to work after all this, and Ben still has to be reached where he
        // joined.
        anna.Say(new MltPos());

        // Refused are the stranger's join, the repeated join and the two forged messages, which
        // makes 4; unreadable are the 5 byte arrays.
        Assert.That((_stage.Relay.Refused, _stage.Relay.Unreadable), Is.EqualTo((4, 5)));
        Assert.That(anna.Heard.Concat(stranger.Heard).Concat(forger.Heard), Is.Empty);
        Assert.That(ben.Take<MltPos>(), Has.Length.EqualTo(1));
    }

    [Test]
    public void A_seat_is_open_to_its_player_alone_before_he_comes_and_while_he_is_away()
    {
        // The thief has a valid key, but it is Ben's, and he claims Anna's seat with it.
        Caller ben = _stage.Call(Ben), anna = _stage.Call(Anna), thief = _stage.Call(Anna, keyOf: Ben);
        ben.Join();
        Assert.That(thief.Join(), Is.Null, "he is quicker");
        Assert.That(anna.Join(), Is.EqualTo(SUCCESS));

        ben.Say(new MltPos());
        // The sender's key travels in this header field, so the relay has to clear it before
        // passing a message on.
        Assert.That(anna.Heard.Single().header!.battleServerId, Is.Zero, "nobody learns another's key");
        anna.Say(new MltPos());
        // Repeats Anna's datagram, key included, from another socket. Ben hears her first and
        // third message, and this copy does not count.
        thief.Send(anna.LastSent);
        anna.ChangeSocket();
        anna.Say(new MltPos());
        Assert.That(ben.Take<MltPos>(), Has.Length.EqualTo(2), "the relay follows her into another network, and nobody who repeats her");
        anna.IsBeating = false;
        _stage.Wait(6);
        // The thief tries first, while the seat is vacant after six silent seconds; only then does
        // Anna come back.
        Assert.That((thief.Join(), anna.Join()), Is.EqualTo(((ResJoinGame.ResultType?)null, SUCCESS)));
    }

    [Test]
    public void Host_is_told_of_a_silent_player_until_it_takes_over_and_nobody_waits_for_that_player()
    {
        var (anna, ben, cleo) = _stage.Start();
        ben.IsBeating = false;
        _stage.Wait(4.8);
        // After 4.8 silent seconds there is no notice yet. At 6.8 there are four, so the relay
        // repeats it until the host reacts.
        Assert.That(anna.Heard, Is.Empty);
        _stage.Wait(2);
        Assert.That(anna.Take<PshPlayerTimeOut>().Select(static notice => notice.userId), Has.Exactly(4).EqualTo(Ben));

        // Taking over Ben's hero ends the notices: the answer is all that Anna hears in the next
        // two seconds.
        anna.Say(new ReqAltPlayer { userId = Ben }, Anna);
        _stage.Wait(2);
        Assert.That(anna.Take<ResAltPlayer>(), Has.Length.EqualTo(1));
        Assert.That(anna.Heard, Is.Empty);

        // A guaranteed message waits for receipts. As Ben cannot give one, the relay does so in
        // his name, or Cleo would go on waiting for him.
        cleo.Say(new MltAction(), isGuaranteed: true);
        GameData receipt = cleo.Heard.Single();
        Assert.That((receipt.header!.userId, receipt.header.toId, receipt.data!.ntfReceived!.packetId), Is.EqualTo((Ben, Cleo, 1)));
    }

    [Test]
    public void Player_who_wakes_up_is_sent_back_until_joining_anew_and_is_not_timed_out_by_the_old_notice()
    {
        var (anna, ben, _) = _stage.Start();
        // Ben may report his own time-out; the same notice from the forger above, with a wrong
        // key, is refused.
        ben.Say(new PshPlayerTimeOut { userId = Ben });
        byte[] recordedNotice = ben.LastSent;
        ben.Say(new MltPos());
        _stage.Wait(1);
        Assert.That(anna.Take<MltPos>(), Is.Empty);
        // His messages no longer reach the others; he is told instead who the host is, so that he
        // can join again.
        Assert.That(ben.Take<PshTimeOut>().Select(static notice => notice.hostId), Has.Exactly(2).EqualTo(Anna));

        ben.IsBeating = false;
        ben.Heard.Clear();
        ben.ChangeSocket();
        // The first join after a suspension only tells him that he was replaced; the second gives
        // him his seat.
        Assert.That(ben.Join(isReturnFromSuspend: true), Is.EqualTo(ALTERNATIVE));
        Assert.That(ben.Join(), Is.EqualTo(SUCCESS));
        anna.Heard.Clear();
        _stage.Wait(1);
        Assert.That(anna.Take<PshPlayerTimeOut>(), Is.Not.Empty, "the player waits for the host to play the hero");

        anna.Say(new ResPlayerReturn { userId = Ben }, Ben);
        // The old datagram is genuine and from Ben, yet it must not time him out again. He sends
        // no heartbeats, but the three seconds since he joined are below the 4.8 that pass without
        // notice in the test before.
        ben.Send(recordedNotice);
        _stage.Wait(2);
        Assert.That(ben.Take<ResPlayerReturn>(), Has.Length.EqualTo(1));
        Assert.That(anna.Heard.Concat(ben.Heard), Is.Empty);
    }

    [Test]
    public void New_host_gets_the_heroes_of_all_who_are_missing_and_each_is_told_until_confirming()
    {
        var (anna, ben, cleo) = _stage.Start();
        anna.Say(new PshHostTimeOut { hostId = Anna });
        _stage.Wait(0.1);
        PshChangeHost notice = ben.Take<PshChangeHost>().Single();
        Assert.That(notice.hostId, Is.EqualTo(Ben));
        // The new host has to play for the old one too, so Anna is listed beside the bot.
        Assert.That(notice.cpuUserIds, Is.EqualTo(new[] { Anna, Bot }));
        Assert.That(anna.Take<PshTimeOut>().Single().hostId, Is.EqualTo(Ben));

        ben.HostId = Ben;
        ben.Say(new ReqChangeHostComplete { userId = Ben, hostId = Ben }, Ben);
        // Cleo confirms, but names the old host. That does not count, so her notices go on while
        // Ben's stop.
        cleo.Say(new ReqChangeHostComplete { userId = Cleo, hostId = Anna }, Anna);
        // Anna is no longer the host, so what only a host may send must not reach Cleo.
        anna.Say(new PshSyncGame());
        _stage.Wait(2);
        Assert.That(ben.Take<PshChangeHost>(), Is.Empty);
        Assert.That(cleo.Take<PshChangeHost>(), Has.Length.GreaterThan(3));
        Assert.That(cleo.Take<PshSyncGame>(), Is.Empty);
    }

    [Test]
    public void Host_who_is_alone_stays_the_host_and_hears_the_relay()
    {
        // Opens the battle with Anna as its only player, so there is nobody to hand the host's
        // part to.
        _stage.Relay.Open(BattleId, [Anna], BattleTerms.Open);
        Caller anna = _stage.Call(Anna);
        anna.Join();
        _stage.Wait(3);
        Assert.That(anna.HeartbeatsHeard, Is.GreaterThan(3));

        anna.Say(new PshHostTimeOut { hostId = Anna });
        _stage.Wait(0.1);
        // She is named as host herself, and may join again at once.
        Assert.That(anna.Take<PshTimeOut>().Single().hostId, Is.EqualTo(Anna));
        Assert.That(anna.Join(), Is.EqualTo(SUCCESS));
        _stage.Wait(2);
        Assert.That(anna.Heard, Is.Empty);
    }

    /// <summary>
    /// A battle not yet begun takes late players for a while: 10 seconds are in time, 31 are too
    /// late. Once it has begun, even 10 seconds are too late, with another answer.
    /// </summary>
    [TestCase(10, false, SUCCESS)]
    [TestCase(31, false, ALT_FIRST_LOGIN)]
    [TestCase(10, true, ALREADY_START_BATTLE)]
    public void Late_player_learns_how_late(int seconds, bool isStarted, ResJoinGame.ResultType expected)
    {
        Caller anna = _stage.Call(Anna);
        anna.Join();
        if (isStarted) anna.BeginGame();
        _stage.Wait(seconds);
        Assert.That(_stage.Call(Ben).Join(), Is.EqualTo(expected));
    }

    [Test]
    public void Room_gets_another_host_when_the_first_never_comes()
    {
        Caller cleo = _stage.Call(Cleo);
        cleo.Join();
        _stage.Wait(30.5);
        // The notice is repeated until it is confirmed, so the last one is taken. Ben is listed as
        // well, since he has not come either.
        PshChangeHost notice = cleo.Take<PshChangeHost>()[^1];
        Assert.That(notice.hostId, Is.EqualTo(Cleo));
        Assert.That(notice.cpuUserIds, Is.EqualTo(new[] { Anna, Ben, Bot }));
    }

    [Test]
    public void Client_that_was_started_anew_comes_back_through_the_host()
    {
        var (_, ben, _) = _stage.Start();
        _stage.Wait(3);
        ben.IsBeating = false;
        // Same player and key, but a new socket, as after a restart of the game.
        Caller again = _stage.Call(Ben);
        Assert.That(again.Join(), Is.Null, "the old one may still be there");
        _stage.Wait(6);
        // Once the old client has been silent long enough, the first join tells that the hero was
        // replaced, and the second succeeds.
        Assert.That(again.Join(), Is.EqualTo(ALT_FIRST_LOGIN));
        Assert.That(again.Join(), Is.EqualTo(SUCCESS));
    }

    [Test]
    public void End_is_confirmed_when_all_have_it_or_one_who_hangs_has_been_waited_for([Values] bool hangs)
    {
        var (anna, ben, cleo) = _stage.Start();
        _stage.Win(anna, winner: 1);
        // Ben gets his own answer, but the host hears nothing as long as Cleo has not confirmed.
        ben.Say(new ReqReceivedGameEnd(), Anna);
        Assert.That(ben.Take<ResReceivedGameEnd>(), Has.Length.EqualTo(1));
        Assert.That(anna.Heard, Is.Empty);

        if (hangs) cleo.IsBeating = false;
        else cleo.Say(new ReqReceivedGameEnd(), Anna);
        // With Cleo's confirmation the host is told at once. If she hangs, it is told within 0.4
        // seconds; either way the other check has to find nothing, so the notice comes once in
        // that time.
        Assert.That(anna.Take<PshAllReceivedGameEnd>(), Has.Length.EqualTo(hangs ? 0 : 1));
        _stage.Wait(0.4);
        Assert.That(anna.Take<PshAllReceivedGameEnd>(), Has.Length.EqualTo(hangs ? 1 : 0));

        // Long enough to time out a silent player in a running battle. Repeated notices of the end
        // are taken away first, so what would remain is a replacement.
        _stage.Wait(6);
        anna.Take<PshAllReceivedGameEnd>();
        Assert.That(anna.Heard, Is.Empty, "after the end nobody is replaced");
    }

    [Test]
    public void End_reaches_a_player_who_missed_it_although_the_host_is_gone()
    {
        var (anna, ben, _) = _stage.Start();
        _stage.Win(anna, winner: 2);
        anna.IsBeating = false;
        // Drops what Ben heard from the host, so that whatever comes now is from the relay.
        ben.Heard.Clear();
        _stage.Wait(6);
        Assert.That(ben.Take<PshGameEnd>().Select(static end => end.winner), Is.Not.Empty.And.All.EqualTo(2));
        // The lands are repeated with the end, and they belong to the winning side. Nothing else
        // may come, not even a change of host, though Anna is silent.
        Assert.That(ben.Take<MltSyncLand>().Select(static told => told.land[0].groupId), Is.Not.Empty.And.All.EqualTo(2));
        Assert.That(ben.Heard, Is.Empty);
    }

    [Test]
    public void Who_is_back_after_the_end_hears_it_with_the_last_scores_of_all_others()
    {
        var (anna, ben, cleo) = _stage.Start();
        ben.IsBeating = false;
        _stage.Win(anna, winner: 1);
        // Anna reports twice, so her 30 has to replace her 10.
        foreach ((Caller player, int points) in new[] { (anna, 10), (cleo, 20), (anna, 30) })
            player.Say(new MltSyncBattleScore { score = new common.BattleScore { battleScore = points } });
        _stage.Wait(6);
        ben.Heard.Clear();
        ben.Join();
        _stage.Wait(0.6);
        Assert.That(ben.Take<PshGameEnd>(), Is.Not.Empty);
        // The scores are sent repeatedly, hence Distinct. The comparison also checks their order,
        // 20 before 30.
        Assert.That(ben.Take<MltSyncBattleScore>().Select(static told => told.score!.battleScore).Distinct(), Is.EqualTo(new[] { 20, 30 }));
    }

    [Test]
    public void Spectator_hears_the_battle_and_cannot_act_in_it()
    {
        var (anna, ben, cleo) = _stage.Start();
        Caller spectator = _stage.Call(100009);
        spectator.Say(new ReqJoinGameAudience { audience = new BattleRoomAudience { userId = 100009 } });
        Assert.That(spectator.Heard, Is.Empty, "nobody has let this one in");
        // Admission comes before the key: the spectator has to be let in, and to send the key of
        // this battle, before the same request is answered.
        _stage.Relay.Admit(BattleId, [100009]);
        spectator.Header.battleServerId = _stage.Relay.KeyOf(BattleId, 100009);
        spectator.Say(new ReqJoinGameAudience { audience = new BattleRoomAudience { userId = 100009 } });
        ben.Say(new MltPos());
        // The guaranteed message of a spectator is neither passed on nor acknowledged; a receipt
        // would show up in the list below.
        spectator.Say(new MltDead(), isGuaranteed: true);
        spectator.Say(new ReqGameRule(), Anna);
        Assert.That(spectator.Heard.Select(static packet => packet.data!.GetMessage()!.GetType()),
            Is.EqualTo(new[] { typeof(ResJoinGameAudience), typeof(MltPos) }));
        // A question to the host does get through, as a spectator needs the rule of the game.
        Assert.That(anna.Heard.Select(static packet => packet.data!.GetMessage()!.GetType()),
            Is.EqualTo(new[] { typeof(MltPos), typeof(ReqGameRule) }));

        spectator.Say(new ReqCheckRoomAlive(), Anna);
        (anna.IsBeating, ben.IsBeating, cleo.IsBeating) = (false, false, false);
        // Counted from the moment the players fall silent, the answers come after 6, 26 and 42
        // seconds: timed out twice, then lost. The spectator's own questions do not keep the room
        // alive.
        _stage.Wait(6);
        spectator.Say(new ReqCheckRoomAlive(), Anna);
        _stage.Wait(20);
        spectator.Say(new ReqCheckRoomAlive(), Anna);
        _stage.Wait(16);
        spectator.Say(new ReqCheckRoomAlive(), Anna);
        Assert.That(spectator.Take<ResCheckRoomAlive>().Select(static answer => answer.status),
            Is.EqualTo(new[] { ROOM_ALIVE, ROOM_TIMEOUT, ROOM_TIMEOUT, ROOM_LOST }));
    }

    /// <summary>Nobody is left who could tell the rule, without which there is nothing to see.</summary>
    [Test]
    public void Spectator_who_comes_after_the_end_is_told_that_the_battle_is_over()
    {
        var (anna, _, _) = _stage.Start();
        _stage.Win(anna, winner: 1);
        _stage.Relay.Admit(BattleId, [100009]);
        Caller late = _stage.Call(100009);
        late.Header.battleServerId = _stage.Relay.KeyOf(BattleId, 100009);
        late.Say(new ReqJoinGameAudience { audience = new BattleRoomAudience { userId = 100009 } });
        late.Say(new ReqGameRule(), Anna);
        // The relay answers the question about the rule itself, and just once, instead of leaving
        // it to a host who may be gone.
        Assert.That(late.Take<ResCheckRoomAlive>().Select(static answer => answer.status), Is.EqualTo(new[] { ROOM_FINISH }));
    }

    [Test]
    public void Battle_that_the_relay_does_not_know_is_lost_but_a_ping_needs_none()
    {
        Caller anna = _stage.Call(Anna);
        anna.Header.battleId = "other";
        anna.Join();
        // Joining an unknown battle is answered, not ignored, so that the game does not wait for a
        // room that is not there.
        Assert.That(anna.Take<PshGameLost>(), Has.Length.EqualTo(1));

        anna.Header.battleId = "";
        anna.Say(new ReqPing { index = 3, timer = 1.5f });
        // The answer repeats index and timer unchanged, by which the sender can match it with its
        // ping.
        Assert.That(anna.Take<ResPing>().Select(static echo => (echo.index, echo.timer)), Is.EqualTo(new[] { (3, 1.5f) }));
    }
}
