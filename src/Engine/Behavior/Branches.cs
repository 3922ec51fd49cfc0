namespace Engine;

/// <summary>A task that runs other tasks. The kinds below are the words of a tree's text.</summary>
internal abstract class Branch : BehaviorTask
{
    public BehaviorTask[] Children { get; set; } = [];

    public override void OnEnd()
    {
        foreach (BehaviorTask child in Children) child.Stop();
    }
}

/// <summary>Runs its children one after the other, for as long as they give the one answer.</summary>
internal class InTurn(TaskResult goesOn) : Branch
{
    protected int Current { get; private set; }

    public override void OnStart() => Current = 0;

    public override TaskResult OnUpdate()
    {
        for (; Current < Children.Length; Current++)
        {
            TaskResult result = Children[Current].Tick();
            if (result != goesOn) return result;
        }
        return goesOn;
    }
}

/// <summary>
/// A sequence that asks the conditions that it has passed again in every tick, and fails with the first that no longer holds.
/// </summary>
internal sealed class GuardedSequence() : InTurn(TaskResult.Success)
{
    public override TaskResult OnUpdate()
    {
        for (int i = 0; i < Current; i++)
            if (IsCondition(Children[i]) && Children[i].Tick() == TaskResult.Failure) return TaskResult.Failure;
        return base.OnUpdate();
    }

    private static bool IsCondition(BehaviorTask task) =>
        task is ConditionTask || (task is InTurn or Inverter && Array.TrueForAll(((Branch)task).Children, IsCondition));
}

/// <summary>Tries its children in a new order each time, until one succeeds.</summary>
internal sealed class RandomSelector() : InTurn(TaskResult.Failure)
{
    public override void OnStart()
    {
        base.OnStart();
        for (int i = Children.Length - 1; i > 0; i--)
        {
            int other = Randoms.Range(0, i + 1);
            (Children[i], Children[other]) = (Children[other], Children[i]);
        }
    }
}

/// <summary>Runs all children side by side. Fails with the first that fails; succeeds when all have.</summary>
internal sealed class SideBySide : Branch
{
    private bool _isFirstTick;

    public override void OnStart() => _isFirstTick = true;

    public override TaskResult OnUpdate()
    {
        TaskResult result = TaskResult.Success;
        foreach (BehaviorTask child in Children)
        {
            if (!_isFirstTick && !child.IsRunning) continue;
            TaskResult own = child.Tick();
            if (own == TaskResult.Failure) return own;
            if (own == TaskResult.Running) result = own;
        }
        _isFirstTick = false;
        return result;
    }
}

/// <summary>Begins its child anew in the tick after it has succeeded: so many times, or for 0 until it fails.</summary>
internal sealed class Repeater(ISharedNumber times) : Branch
{
    private int _rounds;

    public override void OnStart() => _rounds = 0;

    public override TaskResult OnUpdate()
    {
        TaskResult result = Children[0].Tick();
        if (result != TaskResult.Success) return result;
        return ++_rounds == (int)times.Number ? TaskResult.Success : TaskResult.Running;
    }
}

/// <summary>Swaps its child's success and failure.</summary>
internal sealed class Inverter : Branch
{
    public override TaskResult OnUpdate()
    {
        TaskResult result = Children[0].Tick();
        return result == TaskResult.Running ? result : Result(result == TaskResult.Failure);
    }
}

/// <summary>Succeeds however its child ends.</summary>
internal sealed class Attempt : Branch
{
    public override TaskResult OnUpdate() => Children[0].Tick() == TaskResult.Running ? TaskResult.Running : TaskResult.Success;
}

/// <summary>
/// Fails for some seconds after its child has succeeded. Like the pauses between thoughts they are real ones, however fast the game runs.
/// </summary>
internal sealed class Cooldown(ISharedNumber seconds) : Branch
{
    private double _readyAt;

    public override TaskResult OnUpdate()
    {
        if (Time.UnscaledNowExact < _readyAt) return TaskResult.Failure;
        TaskResult result = Children[0].Tick();

        // Whole seconds end just on a frame, where the clock's rounding would decide.
        if (result == TaskResult.Success) _readyAt = Time.UnscaledNowExact + seconds.Number - 0.002;
        return result;
    }
}

/// <summary>Holds with a probability from 0 to 1.</summary>
internal sealed class Chance(ISharedNumber probability) : ConditionTask
{
    public override TaskResult OnUpdate() => Result(Randoms.Value < probability.Number);
}

/// <summary>Holds when two numbers stand in a relation.</summary>
internal sealed class NumberTest(ISharedNumber left, Func<float, float, bool> relation, ISharedNumber right) : ConditionTask
{
    public override TaskResult OnUpdate() => Result(relation(left.Number, right.Number));
}

/// <summary>Gives a variable a number.</summary>
internal sealed class Assignment(SharedFloat variable, ISharedNumber value) : ActionTask
{
    public override TaskResult OnUpdate()
    {
        variable.Value = value.Number;
        return TaskResult.Success;
    }
}
