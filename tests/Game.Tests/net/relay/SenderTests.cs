using battle;

namespace Game.Tests;

public sealed class SenderTests : RelayFixture
{
    private const int Bot = 7;

    private static readonly Vector3 s_from = new(1, 2, 3), s_to = new(4, 5, 6);

    [SetUp]
    public void Join() => Relay.Join(RelayStage.Me, RelayStage.Third);

    [Test]
    public void A_card_travels_guaranteed_in_the_name_of_its_hero()
    {
        KyNetworkController.SendActionSkillAttack(2, TARGET_TYPE.PLAYER, 9, s_from, s_to, Bot, 0.25f, 0.5f, 3);
        (datagram.Header header, MltAction card) = Only<MltAction>();
        Assert.That((header.userId, header.senderId, header.toId, header.isGuarantee), Is.EqualTo((Bot, RelayStage.Me, 0, true)));
        Assert.That((card.actionId, card.subId, card.id!.type, card.id.id),
            Is.EqualTo(((int)ACTION_ID.SKILL_ATTACK, 2, (int)TARGET_TYPE.PLAYER, 9)));
        Assert.That((card.from.ToVector3(), card.to.ToVector3()), Is.EqualTo((s_from, s_to)));
        Assert.That((card.actionParam1, card.actionParam2, card.actionParam3), Is.EqualTo((0.25f, 0.5f, 3f)));
    }

    /// <summary>Many builders differ only in which of their numbers are whole ones.</summary>
    [Test]
    public void Each_number_of_an_action_arrives_in_its_own_field()
    {
        (Action Send, string Fields)[] cases =
        [
            (() => KyNetworkController.SendActionEquipCard(1, Bot), "sub 1, floats 0 0 0, ints 0 0 0, target "),
            (() => KyNetworkController.SendActionCapturingLand(1, Bot, 2), "sub 1, floats 0 0 0, ints 2 0 0, target "),
            (() => KyNetworkController.SendActionEndHeroAction(s_from, s_to, 1, Bot, 2), "sub 0, floats 1 2 0, ints 0 0 0, target "),
            (() => KyNetworkController.SendActionSyncVuvudiruHSTarget(Bot, 1, 2), "sub 0, floats 0 0 0, ints 0 0 0, target 1"),
            (() => KyNetworkController.SendActionDashAttack(TARGET_TYPE.PLAYER, 1, 2, 3, s_from, s_to, Bot),
                "sub 2, floats 3 0 0, ints 0 0 0, target 1"),
            (() => KyNetworkControllerHub.SendActionSendSkillSync(Bot, 1, s_from, s_to, 2, 3, 4, 1),
                "sub 1, floats 2 0 0, ints 3 0 0, target 4"),
            (() => KyNetworkController.SendActionStealAttack(Bot, 1, 2, 3, 4, 5, 6, 7, 1), "sub 0, floats 1 2 3, ints 4 5 6, target 7"),
        ];
        foreach ((Action send, string fields) in cases)
        {
            Relay.Sent.Clear();
            send();
            MltAction a = Only<MltAction>().Message;
            Assert.That($"sub {a.subId}, floats {a.actionParam1} {a.actionParam2} {a.actionParam3}, "
                + $"ints {a.iActionParam1} {a.iActionParam2} {a.iActionParam3}, target {a.id?.id}", Is.EqualTo(fields));
        }
    }

    [Test]
    public void A_land_goes_in_the_hosts_own_name_and_an_empty_chat_not_at_all()
    {
        KyNetworkController.SendChat("", Bot, null);
        KyNetworkControllerHub.SendMltLandAction(new MltLandAction(), Bot);
        Assert.That(Only<MltLandAction>().Header.userId, Is.EqualTo(RelayStage.Me));
        Assert.That(Relay.SentOf<MltChat>(), Is.Empty);
    }

    [Test]
    public void A_returning_player_is_told_numbers_above_all_that_were_used()
    {
        Relay.Say(new MltChat { chat = "a" }, RelayStage.Third, id: 500);
        Relay.Step();
        KyNetworkController.SendResPlayerReturn(RelayStage.Third);
        (datagram.Header header, ResPlayerReturn answer) = Only<ResPlayerReturn>();
        Assert.That((header.toId, answer.userId, answer.packetIndex), Is.EqualTo((RelayStage.Third, RelayStage.Third, 500)));
    }

    private (datagram.Header Header, T Message) Only<T>() where T : Protocol.Record
    {
        Relay.Step();
        RelayStage.Heard heard = Relay.SentOf<T>().Single();
        return (heard.Header, (T)heard.Message);
    }
}
