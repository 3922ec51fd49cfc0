namespace Engine.Ui;

/// <summary>
/// Keeps fingers and keys from pressing what lies on its object until the player has had a look at it: the second press of a double click
/// must not answer the question that the first one has opened.
/// </summary>
[Requires(typeof(RectTransform))]
public sealed class FirstLook : Component
{
    private const float Seconds = 0.3f;

    /// <summary>The first picture is on the screen when the second one is done.</summary>
    private const int PicturesUntilSeen = 2;

    private int _pictures;
    private float _left;

    /// <summary>A press that begins there now was meant for something else.</summary>
    internal static bool IsUnseen(SceneObject part) => part.GetComponentInParent<FirstLook>() is { Enabled: true, _left: > 0 };

    protected internal override void EnablingStep() => (_pictures, _left) = (0, Seconds);

    protected internal override void FrameStep()
    {
        if (_left <= 0) return;
        if (_pictures == PicturesUntilSeen) _left -= Time.UnscaledDelta;
        else if (Time.Lag <= 0) _pictures++;                // of the frames that a slow picture lasts, only the last is drawn
    }
}
