namespace Main.Common;

/// <summary>Plays all tweens on its object together, and can hide it when they have ended.</summary>
public sealed class MainViewTween : Component
{
    public UiEvent onFinishedAll = new(), onStartAll = new();

    /// <summary>The object goes when all have ended.</summary>
    public bool deactiveOnfinished;
    private readonly List<Tweener> tweenerList = [];
    private bool m_isListening;

    /// <summary>Looks for them anew. Those on a hidden object are left out.</summary>
    public List<Tweener> GetTweenerList()
    {
        FindTweens();
        if (!SceneObject.ActiveInHierarchy) tweenerList.Clear();
        return tweenerList;
    }

    public List<Tweener> TweenerList() => tweenerList;
    public int TweenerCount() => tweenerList.Count;
    public bool EmptyTweener() => tweenerList.Count == 0;

    /// <summary>Forgets all listeners, and tells the next ones whenever all tweens have ended once more.</summary>
    public void ResetEvent()
    {
        (onFinishedAll, onStartAll) = (new UiEvent(), new UiEvent());
        if (m_isListening) return;
        m_isListening = true;
        tweenerList.WhenAllFinished(End);
    }

    public void Play(bool deactiveOnfinished)
    {
        this.deactiveOnfinished = deactiveOnfinished;
        if (EmptyTweener())
        {
            if (deactiveOnfinished) SceneObject.SetActive(true);
            onFinishedAll.Raise();
            return;
        }
        onStartAll.Raise();
        foreach (Tweener tween in tweenerList) tween.PlayFromStart();
    }

    protected override void CreationStep()
    {
        FindTweens();
        foreach (Tweener tween in tweenerList) tween.Enabled = false;
    }

    private void FindTweens()
    {
        tweenerList.Clear();
        tweenerList.AddRange(GetComponents<Tweener>());
    }

    private void End()
    {
        if (deactiveOnfinished)
        {
            var screen = GetComponent<MainContentView>();
            if (screen != null) screen.SetVisible(false);
            else SceneObject.SetActive(false);
        }
        onFinishedAll.Raise();
    }
}
