namespace Main.World;

/// <summary>The hero who stands on the home stage.</summary>
public sealed class Hero
{
    /// <summary>On all of the hero's animators.</summary>
    public void SetAnimatorParameter(string name, bool b) => throw new NotSupportedException();
}
