/*
 * Leaves one hole for touches by laying four plates round it. Hole picks that hole from the mode,
 * any open modal dialog and the target's area in pixels; UpdateBlockMask turns it into places and
 * sizes in canvas units, and Lay applies them. A new mode or target lays the plates anew at once,
 * and so does every frame, so a widget that moves or a dialog that opens needs no further call.
 */
using Network.WebSocket;

namespace Vandrix;

/// <summary>What a touch block keeps from being touched.</summary>
public enum TutorialTouchBlockMode { None, ExceptTarget, All }

/// <summary>Four unseen plates that catch all touches, but for a hole over one widget.</summary>
public sealed class KyTutorialTouchBlock : Component
{
    /// <summary>This share of the widget is still blocked at each of its sides.</summary>
    public const float Padding = 0.1f;

    public RectTransform TopBlockMaskRectTransform = null!, LeftBlockMaskRectTransform = null!;
    public RectTransform RightBlockMaskRectTransform = null!, BottomBlockMaskRectTransform = null!;

    private readonly TutorialTarget m_target = new();
    private TutorialTouchBlockMode blockMode;

    public TutorialTouchBlockMode BlockMode
    {
        get => blockMode;
        set
        {
            blockMode = value;
            UpdateBlockMask();
        }
    }

    /// <summary>It has to be answered before a lesson can go on.</summary>
    private static bool IsDialogOpen => ObservableSocket.IsOpenedModalDialog()
        || (OutgameDialogManager.IsValid && OutgameDialogManager.Instance.IsOpenedModalDialog())
        || (CommonDialogManager.IsValid && CommonDialogManager.Instance.AnyActiveDialog());

    public void SetTargetRectTransform(RectTransform? rectTransform, bool isRectUICameraNull)
    {
        m_target.Set(rectTransform, isRectUICameraNull);
        UpdateBlockMask();
    }

    public void UpdateBlockMask()
    {
        Vector2 whole = ((RectTransform)Transform).Rect.Size;
        Rect hole = Hole(whole);
        // Top and bottom span the full width and the side plates only the hole's height, so they
        // meet without overlapping. An empty hole at the origin makes the top plate cover
        // everything.
        Lay(TopBlockMaskRectTransform, 0, hole.MaxY, whole.X, whole.Y - hole.MaxY);
        Lay(LeftBlockMaskRectTransform, 0, hole.Y, hole.X, hole.Height);
        Lay(RightBlockMaskRectTransform, hole.MaxX, hole.Y, whole.X - hole.MaxX, hole.Height);
        Lay(BottomBlockMaskRectTransform, 0, 0, whole.X, hole.Y);
    }

    public void Close() => Destroy(SceneObject);

    protected override void EnablingStep() => UpdateBlockMask();

    protected override void FrameStep() => UpdateBlockMask();

    private static void Lay(RectTransform plate, float x, float y, float width, float height)
    {
        plate.AnchoredPosition = new Vector2(x, y);
        // A hole reaching past the canvas would give a negative size: with MaxX at 1000 on a
        // canvas 960 wide, the right plate gets 0, not -40.
        plate.SizeDelta = Vector2.Max(new Vector2(width, height), Vector2.Zero);
    }

    /// <summary>From the canvas's lower left corner.</summary>
    private Rect Hole(Vector2 whole)
    {
        // A hole as large as the canvas leaves the plates no area. An open dialog wins over the
        // mode, or the player could not answer it.
        if (blockMode == TutorialTouchBlockMode.None || IsDialogOpen) return new Rect(0, 0, whole.X, whole.Y);
        if (blockMode == TutorialTouchBlockMode.All || m_target.Area is not { } area) return default;
        Vector2 unitsPerPixel = whole / new Vector2(Application.Screen.Width, Application.Screen.Height);
        // With a widget 100 pixels wide at x 200, and half a canvas unit to the pixel, the hole
        // starts at (200 + 10) * 0.5 = 105 and is 100 * 0.8 * 0.5 = 40 wide.
        Vector2 corner = (area.Position + area.Size * Padding) * unitsPerPixel;
        Vector2 size = area.Size * (1 - 2 * Padding) * unitsPerPixel;
        return new Rect(corner.X, corner.Y, size.X, size.Y);
    }
}
