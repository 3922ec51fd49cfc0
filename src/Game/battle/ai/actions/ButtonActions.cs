namespace Vandrix;

// What a player does with the stick's button: dashing, and holding the hero's action.

/// <summary>Holds the dash button, or lets go of it.</summary>
public abstract class DashAction : BtActHasAiParam
{
    protected abstract bool IsHeld { get; }

    protected override TaskResult Act()
    {
        _heroControl.SetIsInputDash(IsHeld);
        return TaskResult.Success;
    }
}

public sealed class BtActDash : DashAction
{
    protected override bool IsHeld => true;
}

public sealed class BtActEndDash : DashAction
{
    protected override bool IsHeld => false;
}

public sealed class BtActDashByFlag : DashAction
{
    public SharedBool IsDash = null!;

    protected override bool IsHeld => IsDash.Value;
}

/// <summary>Begins to hold the action's button, if the hero is free for that.</summary>
public sealed class BtActLongPressStart : BtActHasAiParam
{
    internal static bool CanHold(KyBattleHero hero) =>
        hero.IsIdle() || hero.IsMoving() || hero.IsDashing() || hero.IsAttacking() || hero.IsHeroAction();

    protected override TaskResult Act()
    {
        if (!CanHold(_hero)) return TaskResult.Failure;
        _heroControl.IsHeroActionEnabled = true;
        return TaskResult.Success;
    }
}

/// <summary>Releases the action.</summary>
public sealed class BtActLongPressEnd : BtActHasAiParam
{
    protected override TaskResult Act()
    {
        _heroControl.IsHeroActionEnabled = false;
        return TaskResult.Success;
    }
}

/// <summary>Lets go of the action's button so that the action comes to nothing.</summary>
public sealed class BtActLongPressReset : BtActHasAiParam
{
    protected override TaskResult Act()
    {
        _heroControl.Hold.BreakOff();
        return TaskResult.Success;
    }
}

/// <summary>Aims the action at the target.</summary>
public sealed class BtActLongPressLookAtCurrentTarget : BtActHasAiParam
{
    protected override TaskResult Act()
    {
        if (_targetObj == null) return TaskResult.Success;
        if (!BtActLongPressStart.CanHold(_hero)) return TaskResult.Failure;
        LookAction.TryTurn(_hero, _targetObj);
        return TaskResult.Success;
    }
}

/// <summary>Drops the target and the dash.</summary>
public sealed class BtActIdle : LinkedAction
{
    public override TaskResult OnUpdate()
    {
        if (BattleAiParamLink?.Value is null) return TaskResult.Failure;
        BattleAiParamLink.BattleHeroControl().SetTarget(Vector3.Zero, null, false, false);
        return TaskResult.Success;
    }
}

/// <summary>Does nothing, and succeeds.</summary>
public sealed class BtActNop : ActionTask
{
    public override TaskResult OnUpdate() => TaskResult.Success;
}

/// <summary>Logs whose tree this is.</summary>
public sealed class BtActDebugLog : LinkedAction
{
    public override TaskResult OnUpdate()
    {
        if (BattleAiParamLink?.Value is null) return TaskResult.Failure;
        KyBattlePlayer player = BattleAiParamLink.BattleHeroControl().BattlePlayer;
        Log.Info($"UserID : {player.m_id}");
        Log.Info($"Name : {player.GetName()}");
        return TaskResult.Success;
    }
}
