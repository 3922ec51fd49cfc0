namespace Vandrix;

/// <summary>What the watcher's controls and those on the table share.</summary>
public static class WatchWidgets
{
    /// <summary>The slider's value at which a replay runs as it was played.</summary>
    public const int UsualSpeed = 5;

    private static readonly float[] playbackSpeeds = [0, 0.0625f, 0.125f, 0.25f, 0.5f, 1, 2, 4];

    public static float SpeedOf(Slider slider) => playbackSpeeds[(int)slider.Value];

    /// <summary>A group with an alpha tween fades and stays active, but takes no touches while it is hidden.</summary>
    public static void ChangeObjectVisibility(SceneObject group, bool isVisible)
    {
        bool fades = group.TryGetComponent(out AlphaTween? tween);
        if (isVisible || !fades) group.SetActive(isVisible);
        if (fades) tween!.Play(isVisible);
        if (group.TryGetComponent(out CanvasGroup? touches)) touches.BlocksTouches = isVisible;
    }

    /// <summary>1 for the key to the right, -1 for that to the left, in the frame in which it goes down.</summary>
    public static int SidewaysPress => (Bindings.WasPressed(Command.FocusRight) ? 1 : 0) - (Bindings.WasPressed(Command.FocusLeft) ? 1 : 0);
}
