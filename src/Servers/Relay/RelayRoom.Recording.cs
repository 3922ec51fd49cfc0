namespace Servers.Relay;

/// <summary>The battle is recorded for its replay.</summary>
internal sealed partial class RelayRoom
{
    /// <summary>The last scores and resends come after the end.</summary>
    private static readonly TimeSpan s_afterEnd = TimeSpan.FromSeconds(5);

    /// <summary>None once it has been handed over.</summary>
    private Recording? _recording = new();
    private TimeSpan? _recordingEnd;

    /// <summary>Who has opened the room, or was the first to be matched.</summary>
    public int FirstPlayer => players[0];

    /// <summary>What the recording takes of the memory.</summary>
    public int RecordedBytes => _recording?.Size ?? 0;

    /// <summary>The battle will have no replay.</summary>
    public void StopRecording() => _recording = null;

    /// <returns>the replay's content, once, soon after the end</returns>
    public byte[]? TakeRecording(TimeSpan now)
    {
        if (_end is null || _recording is not { } recording) return null;
        _recordingEnd ??= now + s_afterEnd;
        if (now < _recordingEnd) return null;
        _recording = null;
        return recording.Content;
    }

    /// <summary>What is said to a spectator is no part of the battle.</summary>
    private void Note(in Arrival arrival, TimeSpan now)
    {
        if (Spectator(arrival.Header.toId) is null) _recording?.Add(arrival, _hostId, now);
    }
}
