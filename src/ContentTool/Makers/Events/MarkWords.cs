/*
 * Splits a mark into its type, its value and a list of further words, and hands these out by the
 * option or flag that a caller asks for. What is asked for is taken out of the list, so each word
 * can be had once. Flags therefore has to be the last call, as it takes whatever remains for
 * flags. Wrong input is noted on the mark, and the methods still return a value.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using static Vandrix.KyBattleHeroCustomLevel;

namespace Vandrix.ContentTool;

/// <summary>A mark taken apart: "TYPE=VALUE+FLAG+option=1,2". Asking for something notes what is wrong with it.</summary>
internal sealed partial class MarkWords
{
    private readonly Mark _mark;
    /// <summary>
    /// The words not yet asked for; Has, List and Level shrink it.
    /// </summary>
    private readonly List<string> _rest;

    public MarkWords(Mark mark)
    {
        _mark = mark;
        // "+" parts the words, so no value can contain one. The type ends at the first "=", and
        // further ones stay in the value.
        string[] parts = mark.Text.Split('+'), pair = parts[0].Split('=', 2);
        Type = pair[0];
        Value = pair.ElementAtOrDefault(1) ?? "";
        _rest = [.. parts.Skip(1)];
    }

    public int Frame => _mark.Frame;
    public string Type { get; }
    public string Value { get; }

    public void Mistake(string text) => _mark.Mistake(text);

    public bool Has(string flag) => _rest.Remove(flag);

    /// <summary>
    /// Takes the first word that fits; a repeated option stays behind and is then noted by Flags.
    /// An option that is missing gives an empty array.
    /// </summary>
    public string[] List(string option)
    {
        if (_rest.Find(word => word.StartsWith(option + "=", StringComparison.Ordinal)) is not { } found) return [];
        _rest.Remove(found);
        return found[(option.Length + 1)..].Split(',');
    }

    public float[] Numbers(string option) => Array.ConvertAll(List(option), Number);

    public float Number(string option, float usual) => Numbers(option) is [var number, ..] ? number : usual;

    public Vector3 Vector(string option, float usual) => Vector(Numbers(option), usual);

    /// <summary>One number stands for all three.</summary>
    public Vector3 Vector(float[] numbers, float usual)
    {
        // With no numbers all three are the usual one. Two numbers are a mistake, after which the
        // first stands for all three.
        if (numbers.Length is not (0 or 1 or 3)) Mistake($"{numbers.Length} numbers instead of 1 or 3");
        return numbers.Length == 3 ? new Vector3(numbers) : new Vector3(numbers.FirstOrDefault(usual));
    }

    public float Number(string text)
    {
        // Read without regard to the machine's language, so "0.5" means the same everywhere. Text
        // that fails gives 0.
        if (!float.TryParse(text, CultureInfo.InvariantCulture, out float value)) Mistake($"\"{text}\" is no number");
        return value;
    }

    /// <summary>Members of an enumeration of flags, with "," between them.</summary>
    public T Choice<T>(string option, T usual) where T : struct, Enum
    {
        // The list is joined again because Enum.TryParse itself reads "A,B" as both members
        // together. A wrong name gives the enumeration's zero, not the usual value.
        string text = string.Join(',', List(option));
        if (text.Length == 0) return usual;
        if (!Enum.TryParse(text, out T value)) Mistake($"no \"{text}\"{NearestName.Hint(text, Enum.GetNames<T>())}");
        return value;
    }

    /// <summary>"level>=2": the hero's own level at which the mark counts.</summary>
    public (int Level, Conditions Condition) Level()
    {
        // Without such a word the result is level 0 with the condition whose value is 0.
        if (_rest.Select(static word => LevelForm().Match(word)).FirstOrDefault(static found => found.Success) is not { } match)
            return default;
        _rest.Remove(match.Value);
        // The pattern lets four signs through, so the last arm stands for "!=": "level!=3" gives 3
        // and NotEqual.
        return (int.Parse(match.Groups["level"].Value), match.Groups["sign"].Value switch
        {
            ">=" => Conditions.GreaterEquals,
            "<=" => Conditions.LessEquals,
            "=" => Conditions.Equals,
            _ => Conditions.NotEqual,
        });
    }

    /// <summary>All that nobody has asked for is a flag.</summary>
    public uint Flags()
    {
        // Names come in the order of their values, so this leaves out the lowest member, which
        // cannot be written as a flag.
        string[] known = Enum.GetNames<EventFlag>()[1..];
        foreach (string name in _rest.Except(known)) Mistake($"no flag \"{name}\"{NearestName.Hint(name, known)}");
        return _rest.Intersect(known).Aggregate(0u, static (flags, name) => flags | (uint)Enum.Parse<EventFlag>(name));
    }

    [GeneratedRegex(@"^level(?<sign>[<>!]?=)(?<level>\d+)$")]
    private static partial Regex LevelForm();
}
