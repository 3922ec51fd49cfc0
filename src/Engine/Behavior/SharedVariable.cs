namespace Engine;

/// <summary>A value in a task's field: a constant, or a variable of the tree that all tasks bound to it share.</summary>
public abstract class SharedVariable
{
    /// <summary>Neither the tree nor the task's class has given the field anything.</summary>
    public bool IsNone { get; internal set; }

    /// <summary>False for a text that is no value of its type.</summary>
    internal virtual bool TryRead(string text) => false;
}

/// <summary>A shared variable of one type.</summary>
public abstract class SharedVariable<T> : SharedVariable
{
    public T? Value { get; set; }
}

/// <summary>A shared variable that can be written as text, and compared with any other of its kind.</summary>
public interface ISharedNumber
{
    float Number { get; }
}

public sealed class SharedInt : SharedVariable<int>, ISharedNumber
{
    float ISharedNumber.Number => Value;

    public static implicit operator SharedInt(int value) => new() { Value = value };

    internal override bool TryRead(string text)
    {
        bool isGood = int.TryParse(text, out int value);
        Value = value;
        return isGood;
    }
}

public sealed class SharedFloat : SharedVariable<float>, ISharedNumber
{
    float ISharedNumber.Number => Value;

    public static implicit operator SharedFloat(float value) => new() { Value = value };

    internal override bool TryRead(string text)
    {
        bool isGood = float.TryParse(text, out float value) && float.IsFinite(value);
        Value = value;
        return isGood;
    }
}

public sealed class SharedBool : SharedVariable<bool>, ISharedNumber
{
    float ISharedNumber.Number => Value ? 1 : 0;

    public static implicit operator SharedBool(bool value) => new() { Value = value };

    internal override bool TryRead(string text)
    {
        Value = text == "true";
        return text is "true" or "false";
    }
}
