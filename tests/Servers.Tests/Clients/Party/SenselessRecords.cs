/*
 * Builds random messages by reflection: Make chooses a class, creates it and walks its properties,
 * Value draws a content by type and name, and Fill does the same for lists. Records inside records
 * come back to Make until the depth is used up. The ids come from arrays read once from the
 * running battle, so there must be players when an instance is built. All draws share one seeded
 * Random, so adding, removing or moving a draw changes what follows it for the same seed.
 */
using System.Collections;
using System.Reflection;
using battle;
using Protocol;

namespace Servers.Tests.Clients;

/// <summary>Inside a <see cref="Client"/>: messages of any class, with random contents that mostly name what exists.</summary>
internal sealed class SenselessRecords(int seed)
{
    /// <summary>
    /// Counts the message itself: it is made at 4, the records inside it at 3, 2 and 1, and at 0
    /// Value gives null, so nesting ends even where a class contains itself.
    /// </summary>
    private const int Depth = 4;

    private static readonly float[] s_fractions = [0, 0, 1, -1, 0.5f, 2, 3, 30, -30, 1e-30f, 1e4f, 1e9f, -1e9f];
    private static readonly float[] s_nonNumbers = [float.NaN, float.PositiveInfinity, float.NegativeInfinity, float.MaxValue];
    private static readonly int[] s_wholes = [0, 0, 1, 1, 2, 3, 4, -1, 11, 13, 999, 100_000, int.MaxValue, int.MinValue];

    private readonly Random _random = new(seed);
    private readonly int[] _users = [.. KyBattlePlayerManager.Players.Select(static player => player.m_id)];
    private readonly int[] _effects = [.. Enum.GetValues<MASTER_CARD_ID>().Select(static id => (int)id)];
    private readonly int[] _actions = [.. Enum.GetValues<ACTION_ID>().Select(static id => (int)id)];
    private readonly int[] _cards =
    [
        .. KyBattlePlayerManager.Players.SelectMany(static player => Enumerable.Range(0, 4).Select(slot => player.GetCardReal(slot)!.Id)),
    ];

    /// <summary>One message in twenty may hold what is no number, or a huge list: more would hide the others behind them.</summary>
    private bool _isBeyondLimits;

    public int AnyUser => Pick(_users);

    /// <summary>All that travel in that envelope.</summary>
    public static IEnumerable<Type> Messages<TEnvelope>() where TEnvelope : Envelope =>
        typeof(TEnvelope).Assembly.GetTypes().Where(static type => type.IsAssignableTo(typeof(IMessage<TEnvelope>)))
            .OrderBy(static type => type.Name, StringComparer.Ordinal);

    /// <summary>Of the weighty classes every other time.</summary>
    public object Make(Type[] all, Type[] weighty)
    {
        // Drawn once and before the recursion, since Value and Fill read it at every level of this
        // message.
        _isBeyondLimits = _random.Next(20) == 0;
        return Make(Pick(_random.Next(2) == 0 ? weighty : all), Depth);
    }

    private T Pick<T>(T[] values) => values[_random.Next(values.Length)];

    private object Make(Type type, int depth)
    {
        object record = Activator.CreateInstance(type)!;
        foreach (PropertyInfo field in type.GetProperties())
        {
            // One property in eight keeps what the constructor gave it.
            if (_random.Next(8) == 0) continue;
            if (field.CanWrite) field.SetValue(record, Value(field.PropertyType, field.Name, depth - 1));
            else if (field.GetValue(record) is IList list) Fill(list, field, depth - 1);
        }
        // Drawn apart, type and id would seldom fit together, so half of the targets are made to
        // name a present player.
        if (record is structure.Target target && _random.Next(2) == 0) (target.type, target.id) = ((int)TARGET_TYPE.PLAYER, Pick(_users));
        return record;
    }

    private void Fill(IList list, PropertyInfo field, int depth)
    {
        Type entry = field.PropertyType.GetGenericArguments()[0];
        // Next excludes its upper bound: usually 0 to 11 entries of a value type, and 0 to 2
        // strings or records, which keeps nested messages small.
        int count = _isBeyondLimits && entry.IsValueType && _random.Next(4) == 0 ? 500 : _random.Next(entry.IsValueType ? 12 : 3);
        for (int i = 0; i < count; i++)
        {
            // In paramList each group of SKILL_PARAM_NUM entries begins with an existing effect's
            // id, as a float.
            bool isEffect = field.Name == "paramList" && i % KyGameDefine.SKILL_PARAM_NUM == 0;
            if ((isEffect ? (float)Pick(_effects) : Value(entry, field.Name, depth)) is { } value) list.Add(value);
        }
    }

    private object? Value(Type type, string name, int depth)
    {
        // For data_id, 4 of 5 draws go to Whole, which takes a card in 3 of 4: 60 % cards, 20 %
        // effects, 20 % from s_wholes.
        if (type == typeof(int)) return _random.Next(5) == 0 ? Pick(s_wholes) : Whole(name);
        if (type == typeof(long)) return (long)Pick(s_wholes);
        if (type == typeof(float)) return Pick(_isBeyondLimits && _random.Next(10) == 0 ? s_nonNumbers : s_fractions);
        if (type == typeof(bool)) return _random.Next(2) == 0;
        if (type == typeof(string)) return Pick(["", "1", "-5", "{0}<size=900>", new string('W', 300)]);
        if (type.IsEnum) return Pick([.. Enum.GetValues(type).Cast<object>()]);
        // Null also for types not handled above: Fill skips it, but a writable property is set to
        // it.
        return depth > 0 && type.IsAssignableTo(typeof(Record)) ? Make(type, depth) : null;
    }

    /// <summary>Mostly one that exists, so that the message gets past the first look-up.</summary>
    private int Whole(string name) => name switch
    {
        "userId" or "user_id" or "ownerUserIds" => Pick(_users),
        "actionId" => Pick(_actions),
        "skillType" => Pick(_effects),
        "data_id" or "cardId" => _random.Next(4) == 0 ? Pick(_effects) : Pick(_cards),
        "objId" or "id" or "attr" or "attr2" => _random.Next(3) == 0 ? Pick(s_wholes) : _random.Next(),
        _ => Pick(s_wholes),
    };
}
