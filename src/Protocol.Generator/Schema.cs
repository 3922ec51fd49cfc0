using System;
using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis.Text;

namespace Protocol.Generator;

/// <summary>All types of the protocol, with every field joined to the type that it holds, and the ids of the messages.</summary>
internal sealed class Schema
{
    /// <summary>The records that carry the messages of one channel each, every message under its id.</summary>
    private static readonly string[] Envelopes =
    [
        "packet.Rpc", "datagram.Data", "lobbypacket.LbyRpc", "lobbydatagram.LbyData", "httppacket.HttpRpc",
        "stagemakerpacket.StageMakerRpc",
    ];

    private static readonly string[] Scalars = ["int32", "int64", "uint32", "bool", "float", "double", "string", "bytes"];

    private readonly Dictionary<string, SchemaType> _types = [];
    private readonly Dictionary<SchemaType, (SchemaType envelope, SchemaField field)> _messages = [];
    private readonly Action<SchemaPlace, string> _report;

    public Schema(IEnumerable<(string path, SourceText text)> files, Action<SchemaPlace, string> report)
    {
        _report = report;
        foreach (var (path, text) in files)
        {
            var types = new SchemaParser(path, text, report).Parse();
            Files.Add((path, types));
            foreach (SchemaType type in types)
                if (_types.ContainsKey(type.Name)) report(type.Place, $"{type.Name} is declared twice");
                else _types.Add(type.Name, type);
        }
        foreach (SchemaType type in _types.Values) Check(type);
        foreach (SchemaType envelope in _types.Values.Where(IsEnvelope)) AddMessages(envelope);
        foreach (SchemaType request in _messages.Keys) CheckAnswer(request);
    }

    public List<(string path, List<SchemaType> types)> Files { get; } = [];

    public IEnumerable<SchemaType> Types => _types.Values.OrderBy(type => type.Name, StringComparer.Ordinal);

    public static bool IsEnvelope(SchemaType type) => Envelopes.Contains(type.Name);

    /// <summary>The id under which the record travels; 0 for a record that is no message.</summary>
    public int IdOf(SchemaType type) => _messages.TryGetValue(type, out var message) ? message.field.Number : 0;

    public SchemaType EnvelopeOf(SchemaType message) => _messages[message].envelope;

    /// <summary>
    /// The answer to a request: the message of the same channel whose name has Res in place of Req; null for any other record.
    /// </summary>
    public SchemaType? AnswerTo(SchemaType request) => _messages.TryGetValue(request, out var message) && request.Name.Contains(".Req")
        && _types.TryGetValue(request.Name.Replace(".Req", ".Res"), out var answer) && _messages.TryGetValue(answer, out var other)
        && other.envelope == message.envelope ? answer : null;

    private void Check(SchemaType type)
    {
        if (type.IsEnum && type.Members.Count == 0) _report(type.Place, $"{type.ShortName} has no member");
        foreach (SchemaField field in type.Fields.ToList())
        {
            field.Holds = Scalars.Contains(field.Type) ? null : Find(field.Type, type);
            string? fault = field.Holds == null && !Scalars.Contains(field.Type) ? $"the type {field.Type} of {field.Name} is declared nowhere"
                : field.Repeated && field.Type is "uint32" or "double" or "bytes" ? $"there are no lists of {field.Type}"
                : field.DefaultText != null && !IsDefault(field) ? $"{field.DefaultText} can be no default of {field.Name}"
                : null;
            if (fault == null) continue;
            _report(field.Place, fault);
            type.Fields.Remove(field);
        }
    }

    private static bool IsDefault(SchemaField field) =>
        !field.Repeated && (field.HoldsEnum ? field.Holds!.Members.Any(member => member.name == field.DefaultText) : field.Type switch
        {
            "int32" => int.TryParse(field.DefaultText, out _),
            "int64" => long.TryParse(field.DefaultText, out _),
            "bool" => field.DefaultText is "true" or "false",
            _ => false,
        });

    /// <summary>The type of that name which is nearest to the record that uses it.</summary>
    private SchemaType? Find(string name, SchemaType from)
    {
        for (string scope = from.Name; ; scope = scope.Substring(0, scope.LastIndexOf('.')))
        {
            if (_types.TryGetValue(scope + "." + name, out var found)) return found;
            if (scope.IndexOf('.') < 0) return _types.TryGetValue(name, out found) ? found : null;
        }
    }

    private void AddMessages(SchemaType envelope)
    {
        foreach (SchemaField field in envelope.Fields.Where(field => field.HoldsRecord))
            if (_messages.TryGetValue(field.Holds!, out var other))
                _report(field.Place, $"{field.Type} travels already as {other.field.Name} of {other.envelope.Name}");
            else _messages.Add(field.Holds!, (envelope, field));
    }

    private void CheckAnswer(SchemaType request)
    {
        if (AnswerTo(request) is { } answer && IdOf(answer) != IdOf(request) + 1)
            _report(_messages[answer].field.Place, $"the id of {answer.Name} has to be {IdOf(request) + 1}, one more than its request's");
    }
}
