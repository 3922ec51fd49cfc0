/*
 * Keeps an animator's current parameter values and tests transition conditions against them. Two
 * arrays run side by side with a slot each per parameter: floats are read from _floats, ints,
 * bools and triggers from _ints. Public calls come by name or hash through IndexOf, which sets the
 * animator up first; the internal ones take the parameter's place and expect that to be done.
 * ResetParameters sizes and fills both arrays.
 */
namespace Engine;

public sealed partial class Animator
{
    private float[] _floats = [];
    private int[] _ints = [];
    /// <summary>
    /// Cleared when another controller is assigned, so the next access starts from that
    /// controller's defaults.
    /// </summary>
    private bool _isSetUp;

    // Unknown parameters, and those of another kind, are ignored; reading them gives 0.

    public void SetFloat(int hash, float value)
    {
        if (IndexOf(hash, ParameterKind.Float) is >= 0 and var i) _floats[i] = value;
    }

    /// <summary>Goes towards the value; after the damping time about a third of the way is left.</summary>
    public void SetFloat(int hash, float value, float dampTime, float dt)
    {
        if (IndexOf(hash, ParameterKind.Float) is not (>= 0 and var i)) return;
        // The share depends on elapsed time alone, so two steps of 0.1 s land where one of 0.2 s
        // does. From 0 towards 10 with dampTime 0.5 and dt 0.5 it is 1 - 1/e, about 0.63, which
        // gives 6.3. A negative dt counts as 0 and changes nothing.
        _floats[i] = dampTime > 0 ? float.Lerp(_floats[i], value, 1 - MathF.Exp(-MathF.Max(0, dt) / dampTime)) : value;
    }

    public float GetFloat(int hash) => IndexOf(hash, ParameterKind.Float) is >= 0 and var i ? _floats[i] : 0;

    public void SetInteger(int hash, int value)
    {
        if (IndexOf(hash, ParameterKind.Int) is >= 0 and var i) _ints[i] = value;
    }

    public int GetInteger(int hash) => IndexOf(hash, ParameterKind.Int) is >= 0 and var i ? _ints[i] : 0;

    public void SetBool(int hash, bool value)
    {
        if (IndexOf(hash, ParameterKind.Bool) is >= 0 and var i) _ints[i] = value ? 1 : 0;
    }

    /// <summary>Also tells whether a trigger is set.</summary>
    public bool GetBool(int hash) =>
        (IndexOf(hash, ParameterKind.Bool) is >= 0 and var i || (i = IndexOf(hash, ParameterKind.Trigger)) >= 0) && _ints[i] != 0;

    /// <summary>Stays set until a transition uses it or <see cref="ResetTrigger(int)"/> takes it back.</summary>
    public void SetTrigger(int hash)
    {
        if (IndexOf(hash, ParameterKind.Trigger) is >= 0 and var i) _ints[i] = 1;
    }

    public void ResetTrigger(int hash)
    {
        if (IndexOf(hash, ParameterKind.Trigger) is >= 0 and var i) _ints[i] = 0;
    }

    public void SetFloat(string name, float value) => SetFloat(StringToHash(name), value);
    public void SetFloat(string name, float value, float dampTime, float dt) => SetFloat(StringToHash(name), value, dampTime, dt);
    public float GetFloat(string name) => GetFloat(StringToHash(name));
    public void SetInteger(string name, int value) => SetInteger(StringToHash(name), value);
    public int GetInteger(string name) => GetInteger(StringToHash(name));
    public void SetBool(string name, bool value) => SetBool(StringToHash(name), value);
    public bool GetBool(string name) => GetBool(StringToHash(name));
    public void SetTrigger(string name) => SetTrigger(StringToHash(name));
    public void ResetTrigger(string name) => ResetTrigger(StringToHash(name));

    internal float FloatAt(int parameter) => _floats[parameter];
    internal bool IsTrigger(int parameter) => _controller!.Graph.Parameters[parameter].Kind == ParameterKind.Trigger;

    /// <summary>
    /// Other kinds are left alone, so it can be called for any condition's parameter without losing
    /// a bool or an int.
    /// </summary>
    internal void TakeTrigger(int parameter)
    {
        if (IsTrigger(parameter)) _ints[parameter] = 0;
    }

    /// <summary>
    /// Only reads: a trigger found set stays set until TakeTrigger.
    /// </summary>
    internal bool Holds(AnimatorCondition condition)
    {
        bool isFloat = _controller!.Graph.Parameters[condition.Parameter].Kind == ParameterKind.Float;
        float value = isFloat ? _floats[condition.Parameter] : _ints[condition.Parameter];
        return condition.Test switch
        {
            ConditionTest.IsSet => value != 0,
            ConditionTest.IsNotSet => value == 0,
            ConditionTest.Equal => value == condition.Value,
            ConditionTest.NotEqual => value != condition.Value,
            ConditionTest.Greater => value > condition.Value,
            ConditionTest.Less => value < condition.Value,
            ConditionTest.GreaterOrEqual => value >= condition.Value,
            _ => value <= condition.Value,
        };
    }

    private int IndexOf(int hash, ParameterKind kind)
    {
        SetUp();
        // Without layers there may be no controller; past this check it is there and the arrays
        // fit it.
        if (_layers.Length == 0) return -1;
        int index = _controller!.Graph.ParameterOf(hash);
        return index >= 0 && _controller.Graph.Parameters[index].Kind == kind ? index : -1;
    }

    private void ResetParameters()
    {
        AnimatorParameter[] parameters = _controller!.Graph.Parameters;
        if (_ints.Length != parameters.Length) (_floats, _ints) = (new float[parameters.Length], new int[parameters.Length]);
        // The cast drops the fraction: an int parameter with default 2.7 starts at 2.
        for (int i = 0; i < parameters.Length; i++) (_floats[i], _ints[i]) = (parameters[i].Default, (int)parameters[i].Default);
    }
}
