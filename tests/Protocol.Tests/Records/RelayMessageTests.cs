/*
 * Covers the datagrams of the battle and lobby relays and the helpers around them. Written gives
 * the inherited Writes test its encodings, while the other tests follow a datagram's life: a
 * header is begun once, stamped for each send and closed, and a receiver asks GetMessage which of
 * the messages present it should handle. Further tests cover Split and Add, which spread large
 * syncs over several datagrams. Split changes the instance it is called on: the returned message
 * takes the first part and the instance keeps the rest.
 */
using battle;

namespace Protocol.Tests.Records;

/// <summary>The relays' datagrams and the lobby channel: what goes over the wire, and how senders and receivers use the records.</summary>
public sealed class RelayMessageTests : RecordTests
{
    public static IEnumerable<TestCaseData> Written()
    {
        // Of puts the message's field number in field 1 as the id: 95EB01 is 30101, and AAD90E is
        // the tag of field 30101.
        yield return Case("an acknowledgement with its id", datagram.Data.Of(new NtfReceived { packetId = 300 }),
            "0895EB01 AAD90E0308AC02");
        yield return Case("a lobby heartbeat with its id", lobbydatagram.LbyData.Of(new lobbybattle.UdpHeartbeat()), "08A5B902 AACA1300");
        yield return Case("a lobby request, which has no id of its own", lobbypacket.LbyRpc.Of(new lobbymessage.ReqHeartbeat()), "BA0800");
        yield return Case("an action on nothing", new MltAction { id = new(), actionId = (int)ACTION_ID.BEGIN_ATTACK }, "0A00 5065");
        // The two flags together set bits 0 and 31, which makes the int negative (-2147483647) and
        // its varint ten bytes long.
        yield return Case("a guarded blow", new MltDamage { attr = (int)(ATK_ATTR.FIRE | ATK_ATTR.GUARD_ENABLED) },
            "880181808080F8FFFFFFFF01");
        // A count of 0 and a count that is not stated are different messages, so 0 has to reach
        // the wire; the next case shows the other form.
        yield return Case("heroes without skill objects", new MltSyncHero { syncSkillObjCount = 0 }, "1000");
        yield return Case("heroes whose skill objects are not stated", new MltSyncHero(), "");
        yield return Case("the same in the lobby", new lobbybattle.UdpMltSyncHero { syncSkillObjCount = 0, heroInfo = { new() } },
            "1000 1A00");
        yield return Case("a hero whose buffs travel apart", new structure.SyncHeroInfo { buffDebuffCount = -1 },
            "B801FFFFFFFFFFFFFFFFFF01");
        yield return Case("a new host and its computer players", new PshChangeHost { hostId = 12, cpuUserIds = { 5, 7 } },
            "080C 1005 1007");
        yield return Case("a time-out for a reason of its own", new PshPlayerTimeOut { reason = 7 }, "1007");
        yield return Case("a spectator",
            new ReqJoinGameAudience { audience = new() { userId = 5, status = structure.BattlePlayerStatus.ONLINE } }, "0A05 1005 A00101");
        yield return Case("a private lounge", new lobbymessage.ReqCreateChatRoom { bgmId = 1 }, "3801");
        yield return Case("a lobby result under its own number",
            new lobbypacket.Session { result = lobbypacket.Result.ERROR_DATA_MISMATCH, roomId = 5 }, "080A 4805");
    }

    /// <summary>
    /// A position wins over an action. A heartbeat beside an action gives null rather than the
    /// action, so a message without a handler can hide one that has a handler.
    /// </summary>
    [Test]
    public void ABattleReceiverHandlesTheLowestId()
    {
        var position = new MltPos();
        Assert.That(new datagram.Data { mltAction = new(), mltPos = position }.GetMessage(), Is.SameAs(position));
        Assert.That(new datagram.Data { mltAction = new(), mltHeartbeat = new() }.GetMessage(), Is.Null);
        Assert.That(new datagram.Data { pshFindHost = new() }.GetMessage(), Is.Null);
        Assert.That(new datagram.Data().GetMessage(), Is.Null);
    }

    /// <summary>
    /// An action is returned when it stands alone, but a removal takes precedence, and a heartbeat
    /// beside it again gives null.
    /// </summary>
    [Test]
    public void ALobbyReceiverHandlesAnActionLast()
    {
        var action = new lobbybattle.UdpAction();
        var removal = new lobbybattle.UdpPshRemovePlayer();
        Assert.That(new lobbydatagram.LbyData { udpAction = action }.GetMessage(), Is.SameAs(action));
        Assert.That(new lobbydatagram.LbyData { udpAction = action, udpPshRemovePlayer = removal }.GetMessage(), Is.SameAs(removal));
        Assert.That(new lobbydatagram.LbyData { udpAction = action, udpHeartbeat = new() }.GetMessage(), Is.Null);
    }

    /// <summary>
    /// Begin sets what lasts for the battle and Stamp what changes with each datagram. With
    /// onBehalfOf 0 the user is the sender itself, 5; with 6 the userId becomes 6 while senderId
    /// stays 5. The values 0 and false leave no bytes in the first stamp.
    /// </summary>
    [Test]
    public void ABattleHeaderIsStampedForEachDatagram()
    {
        var header = new datagram.Header();
        header.Begin("b", common.BattleType.BATTLE_TYPE_CUSTOM, 0, 5);
        header.Stamp(1, guaranteed: false, to: 0, onBehalfOf: 0, host: 7);
        Assert.That(Hex(header), Is.EqualTo("1A0162" + "2005" + "2801" + "4001" + "5001" + "5805" + "6007"));

        header.Stamp(2, guaranteed: true, to: 9, onBehalfOf: 6, host: 7);
        Assert.That((header.userId, header.senderId, header.GetSender(), header.toId, header.isGuarantee), Is.EqualTo((6, 5, 5, 9, true)));

        header.Close();
        Assert.That(Hex(header), Is.EqualTo("6007"), "only the host stays");
    }

    /// <summary>
    /// The battle id comes from the running header and the time, user, packet id and guarantee flag
    /// from the recording. The recorded localHostId 8 does not appear in the bytes. As no senderId
    /// is set, GetSender falls back to userId.
    /// </summary>
    [Test]
    public void ARecordedDatagramComesBackUnderTheReplaysBattle()
    {
        var header = new datagram.Header();
        header.Begin("b", common.BattleType.BATTLE_TYPE_CUSTOM);
        var replayed = header.Replay(new structure.BattleReplayHeader { timeDiff = 1500, userId = 6, packetId = 3, isGuarantee = true, localHostId = 8 });
        Assert.That(Hex(replayed), Is.EqualTo("08DC0B" + "1A0162" + "2006" + "2803" + "3801" + "4001" + "5001"));
        Assert.That(replayed.GetSender(), Is.EqualTo(6), "old recordings name no sender");
    }

    /// <summary>
    /// Unlike the battle header, this one keeps two fields after Close: the host in field 12 and
    /// the 3 given to Begin, in field 31.
    /// </summary>
    [Test]
    public void ALobbyHeaderIsStampedForEachDatagram()
    {
        var header = new lobbydatagram.Header();
        header.Begin("12", 3, 5);
        header.Stamp(4, guaranteed: true, to: 0, onBehalfOf: 0, host: 7);
        Assert.That(Hex(header), Is.EqualTo("12023132" + "1805" + "2004" + "3001" + "5805" + "6007" + "F80103"));

        header.Close();
        Assert.That(Hex(header), Is.EqualTo("6007" + "F80103"));
    }

    /// <summary>
    /// Split returns null when everything fits, which the test reads as an empty first part. With
    /// seven heroes the first datagram takes users 0 to 5 and the instance keeps user 6. The skill
    /// object count is copied, not divided.
    /// </summary>
    [TestCase(6, 0)]
    [TestCase(7, 6)]
    public void MoreThanSixHeroesTakeTwoDatagrams(int heroes, int inFirst)
    {
        var sync = new MltSyncHero { syncSkillObjCount = 3 };
        for (int user = 0; user < heroes; user++) sync.heroes.Add(new structure.SyncHeroInfo { userId = user });

        MltSyncHero? first = sync.Split();

        Assert.That(first?.heroes.Select(hero => hero.userId) ?? [], Is.EqualTo(Enumerable.Range(0, inFirst)));
        Assert.That(sync.heroes.Select(hero => hero.userId), Is.EqualTo(Enumerable.Range(inFirst, heroes - inFirst)));
        Assert.That(first?.syncSkillObjCount ?? 3, Is.EqualTo(3));
    }

    /// <summary>
    /// Five objects fit and leave dontDeleteObjIds empty; the sixth forces a split into five and
    /// one. Both halves then list all six ids, so that a receiver of one half does not take the
    /// other half's objects for deleted ones, and both need the same owners.
    /// </summary>
    [Test]
    public void HalvesOfASkillObjectSyncProtectEachOthersObjects()
    {
        var sync = new MltSyncSkillObject { ownerUserIds = { 5 } };
        for (int id = 1; id <= 5; id++) sync.objs.Add(new structure.SyncSkillObjInfo { objId = id });
        Assert.That(sync.Split(), Is.Null);
        Assert.That(sync.dontDeleteObjIds, Is.Empty);

        sync.objs.Add(new structure.SyncSkillObjInfo { objId = 6 });
        MltSyncSkillObject first = sync.Split()!;

        Assert.That(first.objs.Select(obj => obj.objId), Is.EqualTo(new[] { 1, 2, 3, 4, 5 }));
        Assert.That(sync.objs.Select(obj => obj.objId), Is.EqualTo(new[] { 6 }));
        Assert.That(first.ownerUserIds, Is.EqualTo(new[] { 5 }));
        Assert.That(first.dontDeleteObjIds, Is.EqualTo(Enumerable.Range(1, 6)));
        Assert.That(sync.dontDeleteObjIds, Is.EqualTo(Enumerable.Range(1, 6)));
    }

    /// <summary>
    /// Each number is one hero's buffs, and the result gives the buffs in each datagram. 10 and 9
    /// fill one to 19, so the next 1 opens another. A hero with 25 is not divided but gets a
    /// datagram of its own. Heroes without buffs open none.
    /// </summary>
    [TestCase("10 9 1", "19 1")]
    [TestCase("25 1", "25 1")]
    [TestCase("0 0 19 0", "19")]
    public void ADatagramHoldsAtMostNineteenBuffsUnlessOneHeroHasMore(string heroes, string datagrams)
    {
        var messages = new List<MltSyncHeroBuff>();
        foreach (string buffs in heroes.Split(' '))
        {
            var hero = new structure.SyncHeroBuffInfo();
            for (int buff = 0; buff < int.Parse(buffs); buff++) hero.buffList.Add(new structure.BattleBuffParam());
            MltSyncHeroBuff.Add(messages, hero);
        }
        Assert.That(string.Join(' ', messages.Select(message => message.heroBuffs.Sum(hero => hero.buffList.Count))),
            Is.EqualTo(datagrams));
    }

    private static string Hex(Record record) => Convert.ToHexString(VdxSerializer.Encode(record));
}
