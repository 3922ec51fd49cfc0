using System.Collections;
using System.Reflection;
using battle;
using Protocol;

namespace Servers.Tests.Clients;

/// <summary>Inside a <see cref="Client"/> that fights: sends the others datagrams that decode well and make no sense.</summary>
internal sealed class Nonsense(int seed)
{
    private const int Depth = 4;

    /// <summary>What a host may do to any battle: end it, step down, or take a hero over.</summary>
    private static readonly Type[] s_spared =
        [typeof(PshGameEnd), typeof(PshHostTimeOut), typeof(PshPlayerTimeOut), typeof(ReqJoinGame), typeof(ReqAltPlayer)];

    private static readonly Type[] s_messages =
    [
        .. typeof(MltAction).Assembly.GetTypes().Where(static type => type.IsAssignableTo(typeof(IMessage<datagram.Data>)))
            .Except(s_spared).OrderBy(static type => type.Name, StringComparer.Ordinal),
    ];

    /// <summary>Half of all are of these, which do the most.</summary>
    private static readonly Type[] s_weighty =
    [
        typeof(MltAction), typeof(MltAction), typeof(MltSyncHero), typeof(MltSyncHeroBuff), typeof(MltSyncSkillObject),
        typeof(MltDamageList), typeof(MltDead),
    ];

    private static readonly float[] s_fractions = [0, 0, 1, -1, 0.5f, 2, 3, 30, -30, 1e-30f, 1e4f, 1e9f, -1e9f];
    private static readonly float[] s_nonNumbers = [float.NaN, float.PositiveInfinity, float.NegativeInfinity, float.MaxValue];
    private static readonly int[] s_wholes = [0, 0, 1, 1, 2, 3, 4, -1, 11, 13, 999, 100_000, int.MaxValue, int.MinValue];

    private readonly Random _random = new(seed);
    private readonly KyNetworkManager _network = WholeGame.RelayClient;
    private readonly int[] _users = [.. KyBattlePlayerManager.Players.Select(static player => player.m_id)];
    private readonly int[] _effects = [.. Enum.GetValues<MASTER_CARD_ID>().Select(static id => (int)id)];
    private readonly int[] _actions = [.. Enum.GetValues<ACTION_ID>().Select(static id => (int)id)];
    private readonly int[] _cards =
    [
        .. KyBattlePlayerManager.Players.SelectMany(static player => Enumerable.Range(0, 4).Select(slot => player.GetCardReal(slot)!.Id)),
    ];

    /// <summary>One message in twenty may hold what is no number, or a huge list: more would hide the others behind them.</summary>
    private bool _isBeyondLimits;

    public void Send(int count)
    {
        for (int i = 0; i < count; i++)
        {
            _isBeyondLimits = _random.Next(20) == 0;
            object message = Make(Pick(_random.Next(2) == 0 ? s_weighty : s_messages), Depth);
            if (message is PshSyncGame { syncGame: { } state }) state.isEnded = false;
            _network.SendPacket(KyNetworkManager.MakeData((IMessage<datagram.Data>)message), false, 0, Pick(_users));
        }
    }

    private T Pick<T>(T[] values) => values[_random.Next(values.Length)];

    private object Make(Type type, int depth)
    {
        object record = Activator.CreateInstance(type)!;
        foreach (PropertyInfo field in type.GetProperties())
        {
            if (_random.Next(8) == 0) continue;
            if (field.CanWrite) field.SetValue(record, Value(field.PropertyType, field.Name, depth - 1));
            else if (field.GetValue(record) is IList list) Fill(list, field, depth - 1);
        }
        if (record is structure.Target target && _random.Next(2) == 0) (target.type, target.id) = ((int)TARGET_TYPE.PLAYER, Pick(_users));
        return record;
    }

    private void Fill(IList list, PropertyInfo field, int depth)
    {
        Type entry = field.PropertyType.GetGenericArguments()[0];
        int count = _isBeyondLimits && entry.IsValueType && _random.Next(4) == 0 ? 500 : _random.Next(entry.IsValueType ? 12 : 3);
        for (int i = 0; i < count; i++)
        {
            bool isEffect = field.Name == "paramList" && i % KyGameDefine.SKILL_PARAM_NUM == 0;
            if ((isEffect ? (float)Pick(_effects) : Value(entry, field.Name, depth)) is { } value) list.Add(value);
        }
    }

    private object? Value(Type type, string name, int depth)
    {
        if (type == typeof(int)) return _random.Next(5) == 0 ? Pick(s_wholes) : Whole(name);
        if (type == typeof(long)) return (long)Pick(s_wholes);
        if (type == typeof(float)) return Pick(_isBeyondLimits && _random.Next(10) == 0 ? s_nonNumbers : s_fractions);
        if (type == typeof(bool)) return _random.Next(2) == 0;
        if (type == typeof(string)) return Pick(["", "1", "-5", "{0}<size=900>", new string('W', 300)]);
        if (type.IsEnum) return Pick([.. Enum.GetValues(type).Cast<object>()]);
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
