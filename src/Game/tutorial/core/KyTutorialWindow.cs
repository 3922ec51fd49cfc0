namespace Vandrix;

/// <summary>Tells the player something in the middle of a tutorial.</summary>
public sealed class KyTutorialWindow : Component
{
    public void OnClickAndroidBackKey() => throw new NotSupportedException();
}
