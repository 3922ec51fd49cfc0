/*
 * Checks by reflection how the envelope classes of the channels tie messages to ids. MessagesOf
 * turns the fields of an envelope into pairs of id and message class, and the first three tests
 * walk these pairs: they create a message by its id, look for message classes that no channel
 * carries, and match a request with its answer. The last two work on packet.Rpc directly, through
 * its typed properties as well as through Get, Set and GetMessages.
 */
namespace Protocol.Tests;

/// <summary>The messages of each channel and their ids.</summary>
public class CatalogueTests
{
    /// <summary>
    /// The number of a field is at the same time the id of its message. Fields whose type is no
    /// record are left out.
    /// </summary>
    private static List<(int id, Type type)> MessagesOf(Type envelope) =>
        [.. Every.FieldOf(envelope).Where(field => field.PropertyType.IsSubclassOf(typeof(Record))).Select(field => (Every.NumberOf(field), field.PropertyType))];

    private static Type[] Channels =>
    [
        typeof(packet.Rpc), typeof(datagram.Data), typeof(lobbypacket.LbyRpc), typeof(lobbydatagram.LbyData), typeof(httppacket.HttpRpc),
        typeof(stagemakerpacket.StageMakerRpc),
    ];

    [TestCaseSource(nameof(Channels))]
    public void A_channel_finds_each_of_its_messages_by_its_id(Type type)
    {
        var messages = MessagesOf(type);
        Assert.That(messages, Is.Not.Empty);
        var envelope = (Envelope)Every.New(type);
        foreach (var (id, message) in messages)
            Assert.That((envelope.Create(id)?.GetType(), envelope.Create(id)?.GetMessageId()), Is.EqualTo((message, id)));
        // An id without a message yields null and no exception.
        Assert.That(envelope.Create(7), Is.Null);
    }

    /// <summary>Nobody sends them: messages that are spelt right have taken their places.</summary>
    private static readonly string[] s_misspelt = ["LeavGuild", "ForceLeavGuild", "LeavCompetitionRoom"];

    [Test]
    public void Every_message_has_its_line_in_a_channel()
    {
        string[] kinds = ["Req", "Res", "Psh", "Mlt", "Ntf"];
        HashSet<Type> sent = [.. Channels.SelectMany(MessagesOf).Select(static message => message.type)];
        // A kind counts as a prefix just where a capital follows, so ReqLogin is a message, while
        // a class named Request would not be. Nested classes are passed over.
        var messages = Every.Class.Where(type => type.DeclaringType is null && Array.Exists(kinds, kind => IsNamed(type, kind)));
        // Name[3..] cuts off the kind, which has three letters in each case, so one entry of
        // s_misspelt excuses a request and its answer alike.
        Assert.That(messages.Where(type => !sent.Contains(type) && !s_misspelt.Contains(type.Name[3..])), Is.Empty);

        static bool IsNamed(Type type, string kind) =>
            type.Name.Length > kind.Length && type.Name.StartsWith(kind, StringComparison.Ordinal) && char.IsUpper(type.Name[kind.Length]);
    }

    [TestCase(typeof(packet.Rpc))]
    [TestCase(typeof(lobbypacket.LbyRpc))]
    [TestCase(typeof(httppacket.HttpRpc))]
    [TestCase(typeof(stagemakerpacket.StageMakerRpc))]
    public void A_request_names_its_answer_which_has_the_next_id(Type channel)
    {
        var requests = MessagesOf(channel).Where(message => message.type.Name.StartsWith("Req")).ToList();
        Assert.That(requests, Is.Not.Empty);
        foreach (var (id, type) in requests)
        {
            // Single throws when a request has no IRequest interface or more than one. The type
            // arguments are the channel and then the answer.
            Type[] names = type.GetInterfaces().Single(role => role.Name == typeof(IRequest<,>).Name).GenericTypeArguments;
            // A request has an odd id and its answer the next one: in packet.Rpc, reqHeartbeat is
            // 109 and resHeartbeat 110.
            Assert.That((id % 2, names[0], Every.New(names[1]).GetMessageId()), Is.EqualTo((1, channel, id + 1)), type.Name);
        }
    }

    [Test]
    public void One_typed_operation_serves_every_request()
    {
        // The compiler infers TAnswer from the interface of the request, so the caller reads
        // isMaintenance without a cast.
        static TAnswer Request<TAnswer>(IRequest<packet.Rpc, TAnswer> request, packet.Rpc answer) where TAnswer : Record =>
            (TAnswer)answer.Get(((Record)request).GetMessageId() + 1)!;

        var answer = new packet.Rpc { resGetServerStatus = new() { isMaintenance = true } };
        Assert.That(Request(new message.ReqGetServerStatus(), answer).isMaintenance, Is.True);
    }

    [Test]
    public void An_envelope_holds_what_is_set_in_ascending_order()
    {
        var first = new message.ReqHeartbeat { seqNo = 1 };
        // Set in the order 110, 109, 101, so the ascending result cannot come from the order of
        // setting.
        var rpc = new packet.Rpc { resHeartbeat = new(), reqHeartbeat = first, reqLogin = new() };
        Assert.That(rpc.GetMessages().Select(entry => entry.id), Is.EqualTo([101, 109, 110]));
        Assert.That(rpc.Get(109), Is.SameAs(first));

        // A second message under 109 replaces the first, and null takes 110 out of the list.
        rpc.reqHeartbeat = new() { seqNo = 2 };
        rpc.resHeartbeat = null;
        Assert.That(rpc.GetMessages().Select(entry => entry.id), Is.EqualTo([101, 109]));
        Assert.That((rpc.reqHeartbeat.seqNo, rpc.resHeartbeat, rpc.reqAuth), Is.EqualTo((2, (Record?)null, (Record?)null)));
        // The message in first has the id 109, so putting it under 103 has to throw.
        Assert.That(() => rpc.Set(103, first), Throws.ArgumentException, "a message goes under its own id only");
    }
}
