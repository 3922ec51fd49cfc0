namespace Main.Common;

/// <summary>The fades that a screen has unless it names others.</summary>
public sealed class ScreenFades : Component
{
    /// <summary>Has a child for each <see cref="FadeType"/>, called like it, whose tweens are the fade.</summary>
    [TemplateField(Required = true)] public SceneObject Fades = null!;

    public SceneObject? Get(FadeType fadeType)
    {
        Transform? found = Fades.Transform.Find(fadeType.ToString());
        return found == null ? null : found.SceneObject;
    }
}
