namespace Vandrix;

// Questions about the clock and the score.

public sealed class BtCndGamePlaying : BtCndHasAiParamLink
{
    protected override bool Holds() => KyBattleUtility.IsBattleRunning();
}

/// <summary>At least so many seconds are left.</summary>
public sealed class BtCndGameTimeGEqual : ConditionTask
{
    public SharedFloat m_lastGameTime = 60;

    public override TaskResult OnUpdate() => Result(KyBattleAiBtCommonParam.GameTime >= m_lastGameTime.Value);
}

/// <summary>Fewer seconds are left.</summary>
public sealed class BtCndGameTimeLess : ConditionTask
{
    public SharedFloat m_lastGameTime = 60;

    public override TaskResult OnUpdate() => Result(KyBattleAiBtCommonParam.GameTime < m_lastGameTime.Value);
}

/// <summary>Fewer seconds have gone by, however long the battle is to last.</summary>
public sealed class BtCndGameTimePassedLess : ConditionTask
{
    public SharedFloat Seconds = 60;

    public override TaskResult OnUpdate() => Result(KyBattleController.RuleTime - KyBattleAiBtCommonParam.GameTime < Seconds.Value);
}

public sealed class BtCndScoreDraw : ConditionTask
{
    public override TaskResult OnUpdate() =>
        Result(KyBattleAiBtCommonParam.CaptureBaseCountBlue == KyBattleAiBtCommonParam.CaptureBaseCountRed);
}

/// <summary>A question about a team's lead, which is negative when it is behind. For other groups the answer is no.</summary>
public abstract class LeadCondition : ConditionTask
{
    public SharedInt GroupId = null!;

    protected int LandLead => Sign * (KyBattleAiBtCommonParam.CaptureBaseCountBlue - KyBattleAiBtCommonParam.CaptureBaseCountRed);
    protected int LevelLead => Sign * (KyBattleAiBtCommonParam.TeamLevelBlue - KyBattleAiBtCommonParam.TeamLevelRed);

    private int Sign => GroupId.Group() == EGroupId.Blue ? 1 : -1;

    public sealed override TaskResult OnUpdate() => Result(GroupId.Group().IsTeam() && Holds());

    protected abstract bool Holds();
}

public sealed class BtCndScoreWin : LeadCondition
{
    protected override bool Holds() => LandLead > 0;
}

public sealed class BtCndScoreLose : LeadCondition
{
    protected override bool Holds() => LandLead < 0;
}

public sealed class BtCndScoreWinDiff : LeadCondition
{
    public SharedInt Diff = null!;

    protected override bool Holds() => LandLead > 0 && LandLead >= Diff.Value;
}

/// <summary>A difference of -2 asks for being at least two lands behind.</summary>
public sealed class BtCndScoreLoseDiff : LeadCondition
{
    public SharedInt Diff = null!;

    protected override bool Holds() => LandLead < 0 && LandLead <= Diff.Value;
}

public sealed class BtCndLevelDiffOver : LeadCondition
{
    public SharedInt Diff = null!;

    protected override bool Holds() => LevelLead > 0 && LevelLead >= Diff.Value;
}

/// <summary>Ahead, but by no more than the difference.</summary>
public sealed class BtCndLevelDiffUnder : LeadCondition
{
    public SharedInt Diff = null!;

    protected override bool Holds() => LevelLead > 0 && LevelLead <= Diff.Value;
}
