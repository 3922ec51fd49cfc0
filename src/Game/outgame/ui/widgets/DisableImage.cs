/*
 * Compares the state of the widget that the subclass supplies with the last one shown, each frame,
 * and switches the image and the objects below it only when that has changed.
 */
namespace Main.Common;

/// <summary>Shows its own image, and all below it, while a widget is switched off.</summary>
public abstract class DisableImage : Component
{
    private readonly List<SceneObject> childs = [];
    private Image? imgDisable;
    private bool disable;

    protected abstract Selectable? Widget { get; }

    protected override void CreationStep()
    {
        imgDisable = GetComponent<Image>();
        // Its own object is left out, since hiding it would hide this component too.
        foreach (Transform below in GetComponentsInChildren<Transform>(includeInactive: true))
            if (below != Transform) childs.Add(below.SceneObject);
        // Starts hidden, so a widget that is already off is covered at a later frame step.
        Show(false);
    }

    protected override void FrameStep()
    {
        if (Widget == null || imgDisable == null) return;
        bool isOff = !Widget.Interactable || !Widget.Enabled;
        if (isOff != disable) Show(isOff);
    }

    private void Show(bool isOff)
    {
        disable = isOff;
        if (imgDisable != null) imgDisable.Enabled = isOff;
        foreach (SceneObject child in childs) child.SetActive(isOff);
    }
}
