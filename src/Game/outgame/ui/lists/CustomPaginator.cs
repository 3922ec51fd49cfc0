namespace Main.Common;

/// <summary>Pages whose buttons stay visible at the ends, and are only switched off there.</summary>
public sealed class CustomPaginator : Paginator
{
    protected override void StartStep()
    {
        base.StartStep();
        CurrentPage = 0;
    }

    protected override void ShowArrows(bool hasPrev, bool hasNext)
    {
        Show(PrevPage, hasPrev);
        Show(NextPage, hasNext);
    }

    private static void Show(SceneObject? arrow, bool isUsable)
    {
        if (arrow == null) return;
        arrow.SetActive(true);
        var button = arrow.GetComponent<Button>();
        if (button != null) button.Interactable = isUsable;
    }
}
