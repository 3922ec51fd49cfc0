namespace Protocol.Tests;

/// <summary>The messages of each channel and their ids.</summary>
public class CatalogueTests
{
    private static List<(int id, Type type)> MessagesOf(Type envelope) =>
        [.. Every.FieldOf(envelope).Where(field => field.PropertyType.IsSubclassOf(typeof(Record))).Select(field => (Every.NumberOf(field), field.PropertyType))];

    [TestCase(typeof(packet.Rpc), 484)]
    [TestCase(typeof(datagram.Data), 63)]
    [TestCase(typeof(lobbypacket.LbyRpc), 53)]
    [TestCase(typeof(lobbydatagram.LbyData), 23)]
    [TestCase(typeof(httppacket.HttpRpc), 4)]
    [TestCase(typeof(stagemakerpacket.StageMakerRpc), 2)]
    public void A_channel_has_all_its_messages(Type type, int count)
    {
        var messages = MessagesOf(type);
        Assert.That(messages, Has.Count.EqualTo(count));
        var envelope = (Envelope)Every.New(type);
        foreach (var (id, message) in messages)
            Assert.That((envelope.Create(id)?.GetType(), envelope.Create(id)?.GetMessageId()), Is.EqualTo((message, id)));
        Assert.That(envelope.Create(7), Is.Null);
    }

    [Test]
    public void A_request_names_its_answer_which_has_the_next_id()
    {
        var requests = MessagesOf(typeof(packet.Rpc)).Where(message => message.type.Name.StartsWith("Req")).ToList();
        Assert.That(requests, Has.Count.EqualTo(214));
        foreach (var (id, type) in requests)
        {
            Type[] names = type.GetInterfaces().Single(role => role.Name == typeof(IRequest<,>).Name).GenericTypeArguments;
            Assert.That((id % 2, names[0], Every.New(names[1]).GetMessageId()), Is.EqualTo((1, typeof(packet.Rpc), id + 1)), type.Name);
        }
    }

    [Test]
    public void One_typed_operation_serves_every_request()
    {
        static TAnswer Request<TAnswer>(IRequest<packet.Rpc, TAnswer> request, packet.Rpc answer) where TAnswer : Record =>
            (TAnswer)answer.Get(((Record)request).GetMessageId() + 1)!;

        var answer = new packet.Rpc { resGetServerStatus = new() { isMaintenance = true } };
        Assert.That(Request(new message.ReqGetServerStatus(), answer).isMaintenance, Is.True);
    }

    [Test]
    public void An_envelope_holds_what_is_set_in_ascending_order()
    {
        var first = new message.ReqHeartbeat { seqNo = 1 };
        var rpc = new packet.Rpc { resHeartbeat = new(), reqHeartbeat = first, reqLogin = new() };
        Assert.That(rpc.GetMessages().Select(entry => entry.id), Is.EqualTo([101, 109, 110]));
        Assert.That(rpc.Get(109), Is.SameAs(first));

        rpc.reqHeartbeat = new() { seqNo = 2 };
        rpc.resHeartbeat = null;
        Assert.That(rpc.GetMessages().Select(entry => entry.id), Is.EqualTo([101, 109]));
        Assert.That((rpc.reqHeartbeat.seqNo, rpc.resHeartbeat, rpc.reqAuth), Is.EqualTo((2, (Record?)null, (Record?)null)));
        Assert.That(() => rpc.Set(103, first), Throws.ArgumentException, "a message goes under its own id only");
    }
}
