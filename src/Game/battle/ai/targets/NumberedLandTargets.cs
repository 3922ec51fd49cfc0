namespace Vandrix;

// Lands as targets, by their base number: 1 is the team's own end of the stage, 5 the opponents'.

/// <summary>The base whose number the tree gives.</summary>
public sealed class BtActTargetBase : TargetAction
{
    public SharedInt BaseIndex = null!;

    protected override KyBattleObject? Choose() => BaseIndex.IsNone ? null : KyAIUtility.LandOfBase(_groupId, BaseIndex.Value);
}

/// <summary>One base, if it belongs to the side.</summary>
public abstract class NumberedLandAction(int baseNo, Side owner) : TargetAction
{
    protected override KyBattleObject? Choose()
    {
        KyStageLand? land = _groupId.IsTeam() ? KyAIUtility.LandOfBase(_groupId, baseNo) : null;
        return land.IsLand(_groupId.On(owner)) ? land : null;
    }
}

public sealed class BtActTargetBase1st() : NumberedLandAction(1, Side.Any);
public sealed class BtActTargetBase2nd() : NumberedLandAction(2, Side.Any);
public sealed class BtActTargetBase3rd() : NumberedLandAction(3, Side.Any);
public sealed class BtActTargetBase4th() : NumberedLandAction(4, Side.Any);
public sealed class BtActTargetBase5th() : NumberedLandAction(5, Side.Any);

public sealed class BtActTargetBase1stFree() : NumberedLandAction(1, Side.Free);
public sealed class BtActTargetBase2ndFree() : NumberedLandAction(2, Side.Free);
public sealed class BtActTargetBase3rdFree() : NumberedLandAction(3, Side.Free);
public sealed class BtActTargetBase4thFree() : NumberedLandAction(4, Side.Free);
public sealed class BtActTargetBase5thFree() : NumberedLandAction(5, Side.Free);

public sealed class BtActTargetBaseEnemy1st() : NumberedLandAction(1, Side.Enemy);
public sealed class BtActTargetBaseEnemy2nd() : NumberedLandAction(2, Side.Enemy);
public sealed class BtActTargetBaseEnemy3rd() : NumberedLandAction(3, Side.Enemy);
public sealed class BtActTargetBaseEnemy4th() : NumberedLandAction(4, Side.Enemy);
public sealed class BtActTargetBaseEnemy5th() : NumberedLandAction(5, Side.Enemy);
