namespace Vandrix;

/// <summary>Takes the builder's last change back, or makes it again.</summary>
public abstract class HistoryButton<T> : Singleton<T> where T : HistoryButton<T>
{
    /// <summary>Below 0 somebody holds the button back.</summary>
    private int m_enableCount;
    private ScreenCorner m_anchorPreset = ScreenCorner.BottomLeft;

    protected abstract Button Button { get; }
    protected abstract bool CanChange { get; }

    /// <summary>In units from the lower edge, where developers put it.</summary>
    protected abstract float DebugHeight { get; }

    protected static UndoRedoManager History => KyStageMakerBuildManager.Instance.UndoRedoManager;

    /// <param name="isEnable">each false needs a true later on</param>
    public void SetEnableCount(bool isEnable)
    {
        m_enableCount += isEnable ? 1 : -1;
        Evaluate();
    }

    public void SetVisible(bool isVisible) => SceneObject.SetActive(isVisible);

    public void DebugChangeSide() => m_anchorPreset = m_anchorPreset.Switch((RectTransform)Transform, DebugHeight);

    protected abstract void Change();

    /// <param name="isListening">to the notice that the history can, or can't, go that way</param>
    protected abstract void Listen(bool isListening);

    protected override void StartStep()
    {
        Button.Click.AsObservable().Subscribe(_ => Change()).BindTo(this);
        Listen(true);
        Evaluate();
    }

    protected override void DestructionStep()
    {
        if (KyStageMakerBuildManager.IsValid) Listen(false);
        base.DestructionStep();
    }

    protected void OnHistoryChange(object? sender, EventArgs e) => Evaluate();

    private void Evaluate() => Button.Interactable = CanChange && m_enableCount >= 0;
}
