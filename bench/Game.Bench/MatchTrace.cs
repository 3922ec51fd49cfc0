using System.IO.Compression;
using Game.Tests;

namespace Game.Bench;

/// <summary>The state of a match after each of its frames, to find the first frame in which another run of it differs.</summary>
internal sealed class MatchTrace
{
    private readonly BattleStage _stage;
    private readonly string[]? _earlier;
    private readonly List<string> _frames = [];

    public MatchTrace(BattleStage stage) => _stage = stage;
    public MatchTrace(BattleStage stage, MatchTrace earlier) : this(stage) => _earlier = [.. earlier._frames];

    /// <param name="file">what <see cref="Save"/> has written, perhaps before a change of the code</param>
    public MatchTrace(BattleStage stage, string file) : this(stage)
    {
        using var reader = new StreamReader(new GZipStream(File.OpenRead(file), CompressionMode.Decompress));
        _earlier = reader.ReadToEnd().Split('\n');
    }

    public string? FirstDifference { get; private set; }

    public void Watch()
    {
        string state = Describe();
        if (FirstDifference is null && _earlier is not null && _earlier.ElementAtOrDefault(_frames.Count) != state)
        {
            string before = _earlier.ElementAtOrDefault(_frames.Count) ?? "the match was over";
            FirstDifference = $"frame {_frames.Count}\n    once: {before}\n    then: {state}";
        }
        _frames.Add(state);
    }

    /// <summary>To be called after the last frame: a match that is over too early differs, too.</summary>
    public void End()
    {
        if (_earlier is not null && _earlier.Length > _frames.Count) FirstDifference ??= $"frame {_frames.Count}, where it is over now";
    }

    public void Save(string file)
    {
        using var writer = new StreamWriter(new GZipStream(File.Create(file), CompressionLevel.Fastest));
        writer.Write(string.Join('\n', _frames));
    }

    private string Describe() => $"{Randoms.Drawn} random numbers; " + string.Join("; ", _stage.Heroes.Select(static control =>
        $"{control.Name} {control.Transform.Position:R} {control.Hero.Hp} {control.BattlePlayer.m_battlePlayerSkillGauge.CurrentValue:R}"
            + $" {(control.TargetObj == null ? 0 : control.TargetObj.Id)}"))
        + "; " + string.Join(' ', _stage.Lands.Select(static land => $"{land.GroupId}:{land.AreaSize:R}"));
}
