using System.Buffers;
using battle;
using datagram;
using Protocol;
using structure;

namespace Servers.Relay;

/// <summary>What the players of one battle have said to each other, as the content of its replay file.</summary>
internal sealed class Recording
{
    /// <summary>The wait for those who load is left out. A replay shows the stage for this long instead.</summary>
    private static readonly TimeSpan s_lead = TimeSpan.FromSeconds(6);

    /// <summary>Lists that stand one behind the other read as one list.</summary>
    private readonly ArrayBufferWriter<byte> _lists = new();

    /// <summary>By sender: what is added to its packet ids, and the highest that was written.</summary>
    private readonly Dictionary<int, (int Offset, int Highest)> _numbers = [];
    private TimeSpan? _start;

    /// <summary>None for a battle that never began, or that is longer than a client would unpack.</summary>
    public byte[]? Content => _start is null || IsTooLong ? null : _lists.WrittenSpan.ToArray();

    /// <summary>In memory, in bytes.</summary>
    public int Size => _lists.Capacity;

    private bool IsTooLong => _lists.WrittenCount > Vandrix.KyBattleManagerReplay.LargestReplay;

    public void Add(in Arrival arrival, int hostId, TimeSpan now)
    {
        if (IsTooLong || arrival.Message is NtfReceived or MltHeartbeat or PshGameReady or ReqGameRule or ResGameRule) return;
        if (_start is null)
        {
            if (!OpensBattle(arrival.Message)) return;
            _start = now - s_lead;
            Write(new BattleReplayHeader(), new MltHeartbeat());
        }
        Header sent = arrival.Header;
        var header = new BattleReplayHeader
        {
            timeDiff = (int)(now - _start.Value).TotalMilliseconds,
            userId = sent.userId,
            packetId = Renumber(arrival.SenderId, sent.packetId),
            toId = sent.toId,
            isGuarantee = sent.isGuarantee,
            senderId = sent.senderId,
            localHostId = hostId,
        };
        Write(header, (IMessage<Data>)arrival.Message);
    }

    /// <summary>The relay itself ends a game that everybody has left.</summary>
    public void AddEnd(PshGameEnd end, int hostId, TimeSpan now)
    {
        if (_start is null || IsTooLong) return;
        var header = new BattleReplayHeader
        {
            timeDiff = (int)(now - _start.Value).TotalMilliseconds,
            userId = hostId,
            senderId = hostId,
            localHostId = hostId,
        };
        Write(header, end);
    }

    /// <summary>A client that was started anew counts from 1 again, which a replay would drop as repeats.</summary>
    public void NoteRestart(int userId)
    {
        int highest = _numbers.GetValueOrDefault(userId).Highest;
        _numbers[userId] = (highest, highest);
    }

    private static bool OpensBattle(Record message) =>
        message is PshGameTeamAppearance or PshGameCountdown or PshGameStart or PshSyncGame { syncGame.isStarted: true };

    private int Renumber(int senderId, int packetId)
    {
        if (packetId == 0) return 0;
        (int offset, int highest) = _numbers.GetValueOrDefault(senderId);
        _numbers[senderId] = (offset, Math.Max(highest, packetId + offset));
        return packetId + offset;
    }

    private void Write(BattleReplayHeader header, IMessage<Data> message)
    {
        var entry = new BattleReplayData { header = header, packets = VdxSerializer.Encode(Data.Of(message)) };
        _lists.Write(VdxSerializer.Encode(new BattleReplayDataList { list = { entry } }));
    }
}
