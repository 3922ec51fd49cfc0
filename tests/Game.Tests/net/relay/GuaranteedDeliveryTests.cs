/*
 * Checks how guaranteed datagrams are numbered, acknowledged, filtered and resent. The test plays
 * the relay: Act and Acknowledge post datagrams to the client, Step or Wait lets frames run, and
 * what the client sent in answer is read from Relay.Sent or SentActions. Join empties Sent, so the
 * expected lists start after the join request. Calls to the static KyNetworkController act on the
 * same client as those made through Client.
 */
using battle;
using static Game.Tests.RelayStage;

namespace Game.Tests;

/// <summary>Actions, deaths and captures arrive, and arrive once.</summary>
public sealed class GuaranteedDeliveryTests : RelayFixture
{
    /// <summary>
    /// Travels as the header's userId, while senderId names the human who speaks for it.
    /// </summary>
    private const int Bot = 10;

    /// <summary>
    /// Evaluated anew at each use, so it shows the moment of the assertion. To is 0 for the first
    /// sending and a user id for a resend, as in (1, 0), then (1, Third).
    /// </summary>
    private IEnumerable<(int Id, int To)> SentActions =>
        Relay.SentOf<MltAction>().Select(static heard => (heard.Header.packetId, heard.Header.toId));

    private void Act(int id, int to = 0) => Relay.Say(new MltAction { subId = id }, Host, id, to, guaranteed: true, onBehalfOf: Bot);
    /// <summary>
    /// The acknowledged id is in the message; the header's own packet id is 1 each time, so a
    /// second answer from one sender repeats it.
    /// </summary>
    private void Acknowledge(int id, int from) => Relay.Say(new NtfReceived { packetId = id }, from, 1, Me);

    [Test]
    public void Each_is_taken_once_in_any_order_and_acknowledged_every_time()
    {
        Relay.Join();
        List<MltAction> actions = Relay.Collect<MltAction>();
        int[] ids = [5, 5, 6, 4, 4];
        foreach (int id in ids) Act(id);
        Relay.Step();
        // Order of arrival counts, not order of ids: 5 and 6 are taken, and the late 4 is still
        // new.
        Assert.That(string.Concat(actions.Select(static action => action.subId)), Is.EqualTo("564"));
        Assert.That(Relay.Sent.Select(static heard => (((NtfReceived)heard.Message).packetId, heard.Header.toId, heard.Header.userId, heard.Header.isGuarantee)),
            Is.EqualTo(ids.Select(static id => (id, Host, Me, false))));
        // The highest id seen, not the number of packets, and kept under the sender Host although
        // userId was Bot.
        Assert.That(Client.GetUserGuaranteePacketCount(Host), Is.EqualTo(6));
    }

    [Test]
    public void None_comes_twice_however_late_its_copy_is()
    {
        var filter = new DuplicateFilter();
        List<int> arrived = [];
        // Each chunk arrives backwards, so ids are as disordered as one cache length allows: with
        // n for MAX_COUNT, n down to 1, then 2n down to n + 1. After each arrival every earlier id
        // is tried again, which covers ids that are long past the cache's length.
        foreach (int id in Enumerable.Range(1, 300).Chunk(ReceivedPacketIdCache.MAX_COUNT).SelectMany(Enumerable.Reverse))
        {
            Assert.That(filter.PassGuaranteed(Host, id), $"{id} is new");
            arrived.Add(id);
            Assert.That(arrived.Where(copy => filter.PassGuaranteed(Host, copy)), Is.Empty, $"after {id}");
        }
    }

    [TestCase(false, 0)]
    [TestCase(true, 1)]
    public void Resend_for_somebody_else_is_never_acknowledged_and_only_watched(bool isSpectator, int taken)
    {
        if (isSpectator) Relay.Watch(static _ => { });
        else Relay.Join();
        List<MltAction> actions = Relay.Collect<MltAction>();
        Act(1, to: Third);
        Relay.Step();
        Assert.That((actions.Count, Relay.SentOf<NtfReceived>().Count, Client.GetDropCount(DropReason.OtherAddressee)),
            Is.EqualTo((taken, 0, 1L - taken)));
        // The same packet id, now addressed to this client. The player must still take it, so the
        // dropped copy may not have marked the id as seen; the spectator has it already and only
        // acknowledges. Both cases end at one action and one acknowledgement.
        Act(1, to: Me);
        Relay.Step();
        Assert.That((actions.Count, Relay.SentOf<NtfReceived>().Count), Is.EqualTo((1, 1)));
    }

    [Test]
    public void It_is_sent_again_to_those_who_have_not_answered_also_while_time_stands_still()
    {
        // Registers the client itself among the others too; no resend to Me may follow from that.
        Relay.Join(Me, Me, Host, Third, Fourth);
        List<NtfReceived> dispatched = Relay.Collect<NtfReceived>();
        Time.Scale = 0;
        Client.SendMltAction(new MltAction(), Bot);
        Acknowledge(1, Host);
        // Names id 2 while the action has id 1, so Third still counts as silent.
        Acknowledge(2, Third);
        // Addressed to Host and not to this client, so it does not settle Fourth's debt.
        Relay.Say(new NtfReceived { packetId = 1 }, Fourth, 1, to: Host);
        Relay.Wait(1.2f);
        Acknowledge(1, Third);        // with the packet id of the one before
        Relay.Wait(1);
        Acknowledge(1, Fourth);
        Relay.Wait(3);
        // The first sending goes to 0. The first round of resends reaches Third and Fourth, the
        // second only Fourth, because Third answered in between; after Fourth's answer the last
        // three seconds stay quiet.
        Assert.That(SentActions, Is.EqualTo(new[] { (1, 0), (1, Third), (1, Fourth), (1, Fourth) }));
        Assert.That(Relay.SentOf<MltAction>().Select(static heard => (heard.Header.userId, heard.Header.senderId, heard.Header.isGuarantee)), Is.All.EqualTo((Bot, Me, true)));
        // Acknowledgements are used up by the resending and do not reach the game's callback.
        Assert.That(dispatched, Is.Empty);
    }

    [TestCase("nothing", new[] { 1, 2 })]
    [TestCase("the receiver leaves", new int[0])]
    [TestCase("the hero is handed back", new[] { 1 })]
    [TestCase("the relay answers for all", new[] { 2 })]
    [TestCase("a relogin starts", new int[0])]
    public void Resending_ends_when(string happens, int[] resent)
    {
        Relay.Join(Me, Third);
        Client.SendMltAction(new MltAction(), 0);
        Client.SendMltAction(new MltAction(), Bot);
        if (happens == "the receiver leaves") KyNetworkController.UnregistRealPlayer(Player(Third));
        if (happens == "the hero is handed back") KyNetworkController.RemoveSendPacketCacheWithFromId(Bot);
        if (happens == "the relay answers for all") Acknowledge(1, from: 0);
        if (happens == "a relogin starts") KyNetworkController.ResetResendPacketCache();
        Relay.Wait(1.5f);
        // Skips the two first sendings, ids 1 and 2. The 1.5 seconds hold one round of resends, so
        // each id still waiting appears once; handing back Bot drops id 2, which was sent in its
        // name, and leaves id 1.
        Assert.That(SentActions.Skip(2).Select(static sent => sent.Id), Is.EqualTo(resent));
    }

    /// <summary>
    /// Two datagrams go out to two silent users, so limits of 2 and 2 are reached, while a 3 on
    /// either side is out of reach. Limits of 0 report nothing.
    /// </summary>
    [TestCase(2, 2, true)]
    [TestCase(3, 2, false)]
    [TestCase(2, 3, false)]
    [TestCase(0, 0, false)]
    public void Giving_up_on_enough_datagrams_and_users_is_reported(int datagrams, int users, bool isOver)
    {
        Relay.Join(Me, Third, Fourth);
        KyNetworkController.SetPacketResendTimesLimit(3);
        KyNetworkController.SetPacketResendInterval(0.5f);
        KyNetworkController.SetResendOverTimesLimit(datagrams);
        KyNetworkController.SetResendOverNeedUserNum(users);
        Client.SendMltAction(new MltAction(), 0);
        Client.SendMltDead(new MltDead(), 0);
        // With an interval of 0.5 seconds only two of the three resends have happened after 1.4
        // seconds, so nothing has been given up.
        Relay.Wait(1.4f);
        Assert.That(KyNetworkController.IsResendOver(), Is.False);
        Relay.Wait(3);
        Assert.That((SentActions.Count(static sent => sent.To == Third), KyNetworkController.IsResendOver()), Is.EqualTo((3, isOver)));
        KyNetworkController.Close();
        Relay.Begin();
        Assert.That(KyNetworkController.IsResendOver(), Is.False);
    }

    [Test]
    public void Packet_ids_go_on_above_those_that_others_have_seen()
    {
        Relay.Join();
        (int, int) NextIds()
        {
            Client.SendMltChat(new MltChat(), 0);
            Client.SendMltAction(new MltAction(), 0);
            Relay.Step();
            // The chat and the action are the last two datagrams sent. The chat uses the plain
            // counter, the action the guaranteed one.
            return (Relay.Sent[^2].Header.packetId, Relay.Sent[^1].Header.packetId);
        }
        Relay.Say(new ResPlayerReturn { packetIndex = 50, guaranteePacketIndex = 20 }, Host, 1, Me);
        // Lower indexes than before must not pull the counters back, so 51 and 21 follow. Its
        // header id 90 is what AlterPlayer later builds on.
        Relay.Say(new ResPlayerReturn { packetIndex = 40, guaranteePacketIndex = 10 }, Host, 90, Me);
        Relay.Step();
        Assert.That(NextIds(), Is.EqualTo((51, 21)));
        Act(31);
        Act(30);
        Relay.Step();
        // Moves both counters above the ids heard from Host: 90 leads to 91, and 31 to 32 although
        // 30 came after it.
        Client.AlterPlayer(Host);
        Assert.That(NextIds(), Is.EqualTo((91, 32)));
    }

    [Test]
    public void Next_battle_knows_nothing_of_the_last()
    {
        // Collected before the first join, so one list counts the actions of both battles.
        List<MltAction> actions = Relay.Collect<MltAction>();
        Relay.Join(Host, Host);
        Act(1);
        Client.SendMltAction(new MltAction(), 0);
        Relay.Step();
        KyNetworkController.Close();
        Relay.Join();
        // Id 1 again from the same sender. It is taken only if the duplicate filter was emptied,
        // which makes the count 2.
        Act(1);
        Client.SendMltDead(new MltDead(), 0);        // nobody waits for it
        Relay.Wait(2);
        Assert.That((actions.Count, SentActions.Count(), Relay.SentOf<MltDead>().Count), Is.EqualTo((2, 0, 1)));
    }
}
