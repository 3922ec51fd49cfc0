/*
 * Sets a scroll view's position once, in StartStep, from the value of the drop-down above it, and
 * leaves it alone if there is none.
 */
namespace Vandrix;

/// <summary>Opens a drop-down's list where the chosen entry is in view.</summary>
[Requires(typeof(ScrollView))]
public sealed class DropdownScrollTemplate : Component
{
    private ScrollView sr = null!;

    protected override void CreationStep() => sr = GetComponent<ScrollView>()!;

    protected override void StartStep()
    {
        DropDown? list = GetComponentInParent<DropDown>();
        if (list == null) return;
        float view = HeightOf("Viewport"), content = HeightOf("Viewport/Content"), item = HeightOf("Viewport/Content/Item");
        // 1 is the top and 0 the bottom. With items 20 high, a view of 100 and a content of 300,
        // entry 5 gives 1 - 100 / 200 = 0.5. Content that fits stays at the top, which also avoids
        // dividing by zero.
        sr.VerticalNormalizedPosition = content > view ? 1 - Math.Clamp(item * list.Value / (content - view), 0, 1) : 1;
    }

    private float HeightOf(string path) => ((RectTransform)Transform.Find(path)!).Rect.Height;
}
