using Game.Tests;

namespace Game.Bench;

/// <summary>The state of a match after each of its frames, to find the first frame in which another run of it differs.</summary>
internal sealed class MatchTrace(BattleStage stage, MatchTrace? earlier)
{
    private readonly List<string> _frames = [];

    public string? FirstDifference { get; private set; }

    public void Watch()
    {
        string state = Describe();
        if (FirstDifference is null && earlier is not null && (earlier._frames.Count <= _frames.Count || earlier._frames[_frames.Count] != state))
        {
            string before = earlier._frames.ElementAtOrDefault(_frames.Count) ?? "the match was over";
            FirstDifference = $"frame {_frames.Count}\n    once: {before}\n    then: {state}";
        }
        _frames.Add(state);
    }

    private string Describe() => $"{Randoms.Drawn} random numbers; " + string.Join("; ", stage.Heroes.Select(static control =>
        $"{control.Name} {control.Transform.Position:R} {control.Hero.Hp} {control.BattlePlayer.m_battlePlayerSkillGauge.CurrentValue:R}"
            + $" {(control.TargetObj == null ? 0 : control.TargetObj.Id)}"))
        + "; " + string.Join(' ', stage.Lands.Select(static land => $"{land.GroupId}:{land.AreaSize:R}"));
}
