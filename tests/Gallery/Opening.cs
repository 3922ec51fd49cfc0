using Main.Common;

namespace Gallery;

/// <summary>Shows the first screen.</summary>
public sealed class Opening : Component
{
    /// <summary>None: the first screen of the stack.</summary>
    public MainContentView? First;

    protected override void StartStep()
    {
        // The screens hide themselves in their own start steps, which come later.
        this.CallAfterOneFrame(() =>
        {
            if (First == null) MainContentViewManager.Instance.Initialize();
            else First.Show();
        });
    }
}
