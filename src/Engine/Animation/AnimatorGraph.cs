namespace Engine;

public enum ParameterKind { Float, Int, Bool, Trigger }

/// <summary>A value that game code sets and transitions and blends read.</summary>
public sealed record AnimatorParameter(string Name, ParameterKind Kind, float Default)
{
    public int Hash { get; } = Animator.StringToHash(Name);
}

public enum ConditionTest { IsSet, IsNotSet, Equal, NotEqual, Greater, Less, GreaterOrEqual, LessOrEqual }

/// <param name="Parameter">its place in the controller's list</param>
public readonly record struct AnimatorCondition(int Parameter, ConditionTest Test, float Value);

/// <summary>A way from one state, or from any, to another.</summary>
/// <param name="Target">the state's place in its layer</param>
/// <param name="ExitTime">how far the state must have played, in passes; null: at once</param>
/// <param name="Duration">of the cross-fade, in seconds</param>
/// <param name="CanRepeat">from any state: also from the target itself</param>
public sealed record AnimatorTransition(
    int Target, AnimatorCondition[] Conditions, float? ExitTime, float Duration, bool IsFromAny, bool CanRepeat);

/// <summary>One clip, or several that parameters blend, with the ways out.</summary>
public sealed class AnimatorState
{
    public required string Name { get; init; }
    public string Tag { get; init; } = "";
    public int NameHash { get; init; }
    public int TagHash { get; init; }

    /// <summary>Also a clip that does not loop by itself starts again.</summary>
    public bool Loops { get; init; }
    public float Speed { get; init; } = 1;

    /// <summary>Multiplies the speed; -1 for none.</summary>
    public int SpeedParameter { get; init; } = -1;

    /// <summary>Places in the controller's list of clip names.</summary>
    public int[] Clips { get; init; } = [];

    /// <summary>None, one or two parameters that lead to the point between <see cref="BlendPoints"/>.</summary>
    public int[] BlendParameters { get; init; } = [];

    /// <summary>Where each clip is shown alone.</summary>
    public Vector2[] BlendPoints { get; init; } = [];
    public Type[] Behaviours { get; init; } = [];
    public AnimatorTransition[] Transitions { get; internal set; } = [];
}

/// <summary>States that play side by side with those of other layers. The first state is where it begins.</summary>
public sealed class AnimatorLayer
{
    public required string Name { get; init; }
    public float Weight { get; init; } = 1;

    /// <summary>Adds its motion to that of the layers below in place of covering it.</summary>
    public bool IsAdditive { get; init; }

    /// <summary>Bones that it moves with all that hangs on them; empty for all.</summary>
    public string[] Mask { get; init; } = [];
    public AnimatorState[] States { get; internal set; } = [];

    /// <summary>From any state, the most urgent one first.</summary>
    public AnimatorTransition[] AnyTransitions { get; internal set; } = [];
}

/// <summary>What an animation file says; controllers that differ in their clips share it.</summary>
internal sealed record AnimatorGraph(AnimatorParameter[] Parameters, AnimatorLayer[] Layers, string[] ClipNames)
{
    private readonly Dictionary<int, int> _byHash = Parameters.Select(static (p, i) => (p.Hash, i)).ToDictionary();

    /// <summary>-1 for an unknown one.</summary>
    public int ParameterOf(int hash) => _byHash.TryGetValue(hash, out int index) ? index : -1;
}
