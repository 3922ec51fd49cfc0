using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Text;

namespace Protocol.Generator;

/// <summary>Reads one file of the subset of proto2 that the schema uses: package, message, enum, optional, repeated, default.</summary>
internal sealed class SchemaParser(string path, SourceText text, Action<SchemaPlace, string> report)
{
    private const int LargestNumber = (1 << 29) - 1;
    private static readonly Regex Token = new(
        @"//[^\n]*|/\*.*?\*/|""[^""\n]*""|[\w.\-+]+|[{}=;\[\],]|\S", RegexOptions.Compiled | RegexOptions.Singleline);

    private readonly List<SchemaType> _types = [];                   // nested ones too
    private readonly List<Match> _words = [];                        // of the statement that is being read
    private string _package = "";
    private SchemaType? _inside;

    /// <summary>The types of the file, each behind the one that it is nested in.</summary>
    public List<SchemaType> Parse()
    {
        foreach (Match token in Token.Matches(text.ToString()))
        {
            if (token.Value.StartsWith("//") || token.Value.StartsWith("/*")) continue;
            if (token.Value is "{" or "}" or ";") End(token);
            else _words.Add(token);
        }
        if (_words.Count > 0) Unreadable();
        if (_inside != null) report(_inside.Place, $"{_inside.ShortName} has no closing brace");
        return _types;
    }

    private void End(Match token)
    {
        string[] words = _words.Select(word => word.Value).ToArray();
        if (token.Value == "{") Open(words, token);
        else if (token.Value == ";")
        {
            if (words.Length > 0) Statement(words);
        }
        else
        {
            if (words.Length > 0) Unreadable();
            if (_inside == null) report(PlaceOf(token, token), "a closing brace without an opening one");
            _inside = _inside?.Parent;
        }
        _words.Clear();
    }

    private void Open(string[] words, Match brace)
    {
        bool isEnum = words.Length > 0 && words[0] == "enum";
        bool readable = words.Length == 2 && (isEnum || words[0] == "message") && _inside is not { IsEnum: true };
        if (!readable) Unreadable(brace);
        string name = readable ? words[1] : "?";                     // an unreadable block is read on, so that its braces still match
        if (readable) CheckName(name);
        if (_package == "") report(PlaceOf(brace, brace), "a type in front of the file's package");
        var type = new SchemaType(
            (_inside?.Name ?? _package) + "." + name, isEnum, _inside, PlaceOf(_words.FirstOrDefault() ?? brace, brace));
        if (readable)
        {
            _inside?.Nested.Add(type);
            _types.Add(type);
        }
        _inside = type;
    }

    private void Statement(string[] words)
    {
        if (_inside is { IsEnum: true } && words.Length == 3 && words[1] == "=" && int.TryParse(words[2], out int value))
        {
            CheckName(words[0]);
            if (_inside.Members.Any(member => member.name == words[0] || member.value == value))
                report(Place, $"{words[0]} or its value {value} is declared twice in {_inside.ShortName}");
            else _inside.Members.Add((words[0], value));
        }
        else if (_inside is { IsEnum: false } && IsField(words)) Field(words);
        else if (_inside == null && words.Length == 2 && words[0] == "package")
        {
            CheckName(words[1]);
            _package = words[1];
        }
        else if (_inside != null || !(words[0] is "import" or "option" || string.Concat(words) == "syntax=\"proto2\"")) Unreadable();
    }

    private static bool IsField(string[] words) => words.Length is 5 or 10 && words[0] is "optional" or "repeated" && words[3] == "="
        && (words.Length == 5 || (words[5], words[6], words[7], words[9]) == ("[", "default", "=", "]"));

    private void Field(string[] words)
    {
        var (name, fields) = (words[2], _inside!.Fields);
        CheckName(name);
        if (!int.TryParse(words[4], out int number) || number is < 1 or > LargestNumber) report(Place, $"{words[4]} is no field number");
        else if (fields.Find(field => field.Number == number) is { } other)
            report(Place, $"the number {number} of {name} belongs to {other.Name}");
        else if (fields.Any(field => field.Name == name)) report(Place, $"{name} is declared twice in {_inside.ShortName}");
        else fields.Add(new SchemaField(name, number, words[1], words[0] == "repeated", words.Length == 10 ? words[8] : null, Place));
    }

    private void CheckName(string name)
    {
        if (!SyntaxFacts.IsValidIdentifier(name) || SyntaxFacts.GetKeywordKind(name) != SyntaxKind.None)
            report(Place, $"{name} can be no name in C#");
    }

    private void Unreadable(Match? brace = null)
    {
        string statement = string.Join(" ", _words.Select(word => word.Value));
        report(_words.Count > 0 ? Place : PlaceOf(brace!, brace!), $"cannot read \"{statement}\"");
    }

    private SchemaPlace Place => PlaceOf(_words[0], _words[_words.Count - 1]);

    private SchemaPlace PlaceOf(Match first, Match last)
    {
        var span = TextSpan.FromBounds(first.Index, last.Index + last.Length);
        return new SchemaPlace(path, span, text.Lines.GetLinePositionSpan(span));
    }
}
