/*
 * Keeps one of several buttons chosen and raises Chose when a tap changes that. At the start the
 * first is shown as chosen, without an event.
 */
namespace Gallery;

/// <summary>Several buttons of which one is chosen.</summary>
public sealed class TabBar : Component
{
    public Button[] Tabs = [];
    [TemplateField] public UiEvent<int> Chose { get; private set; } = new();

    public int Chosen { get; private set; }

    protected override void StartStep()
    {
        for (int i = 0; i < Tabs.Length; i++)
        {
            // A copy for each button; the handlers would otherwise share i, which ends at
            // Tabs.Length.
            int tab = i;
            Tabs[i].Click.Add(() => Choose(tab));
        }
        Show();
    }

    private void Choose(int tab)
    {
        Chosen = tab;
        Show();
        Chose.Raise(tab);
    }

    private void Show()
    {
        for (int i = 0; i < Tabs.Length; i++)
        {
            // The chosen button takes no taps, so the same tab is not reported twice in a row.
            Tabs[i].Interactable = i != Chosen;
            Tabs[i].Transform.Find("Selected")!.SceneObject.SetActive(i == Chosen);
        }
    }
}
