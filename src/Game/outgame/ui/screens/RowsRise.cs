namespace Main.Common;

/// <summary>Lets the rows of the layout on its object rise to their places when they are shown, the first ones one after another.</summary>
public sealed class RowsRise : Component
{
    private const float Way = 80, Seconds = 0.2f, SecondsBetween = 0.03f;
    private const int LastOfItsOwn = 5;
    private float m_time;

    protected override void EnablingStep() => m_time = 0;

    protected override void AfterFrameStep()
    {
        if (m_time > Seconds + SecondsBetween * LastOfItsOwn) return;
        m_time += Time.UnscaledDelta;
        GetComponent<LayoutGroup>()!.UpdateLayout();                // to where they belong, and from there
        int row = 0;
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            if (!Transform.GetChild(i).SceneObject.ActiveSelf) continue;
            float part = Math.Clamp((m_time - SecondsBetween * Math.Min(row++, LastOfItsOwn)) / Seconds, 0, 1);
            ((RectTransform)Transform.GetChild(i)).AnchoredPosition -= new Vector2(0, Easing.Get(Ease.OutCubic, Way, 0, part));
        }
    }
}
