namespace Main.Common;

/// <summary>A row of tabs, of which one is the current one.</summary>
public sealed class TabButtonPanel : Component
{
    public TabButton[] btnTabList = [];

    /// <summary>Raised for a tap, with the tab's index.</summary>
    public UiEvent<int> OnSelectTab = new();
    private int currentTabIndex = -1;

    /// <summary>-1 until one is chosen.</summary>
    public int CurrentTabIndex => currentTabIndex;

    /// <summary>Chooses a tab without an event, unless the player has left the first one.</summary>
    /// <returns>whether it did: the screen then loads what that tab shows</returns>
    public bool Init(int initidx)
    {
        if (currentTabIndex > 0) return false;
        Select(initidx);
        return true;
    }

    protected override void StartStep()
    {
        foreach ((int index, TabButton tab) in btnTabList.Index())
            tab.button.Click.Add(() =>
            {
                Select(index);
                OnSelectTab.Raise(index);
            });
    }

    private void Select(int index)
    {
        currentTabIndex = index;
        for (int i = 0; i < btnTabList.Length; i++)
        {
            btnTabList[i].selected.SetActive(i == index);
            btnTabList[i].button.Interactable = i != index;
        }
    }

    [TemplateRecord]
    public sealed class TabButton
    {
        public Button button = null!;

        /// <summary>Shown on the current tab.</summary>
        public SceneObject selected = null!;
    }
}
