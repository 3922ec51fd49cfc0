namespace minigame.dizeZiver;

/// <summary>Shows for a moment how well a note was hit.</summary>
public sealed class KyMiniGameDizeZiverNoteEffect : Component
{
    private Tweener[] tweeners = [];
    private float maxDuration, elapsedTime;

    public void Initialize()
    {
        tweeners = GetComponentsInChildren<Tweener>(includeInactive: true);
        maxDuration = tweeners.Select(static tweener => tweener.Duration).DefaultIfEmpty(0).Max();
        SceneObject.SetActive(false);
        elapsedTime = 0;
    }

    public void SetActive()
    {
        Transform.SetAsLastSibling();
        SceneObject.SetActive(true);
        elapsedTime = 0;
        foreach (Tweener tweener in tweeners) tweener.PlayFromStart();
    }

    protected override void FrameStep()
    {
        if (elapsedTime >= maxDuration)
        {
            SceneObject.SetActive(false);
            elapsedTime = 0;
        }
        if (SceneObject.ActiveSelf) elapsedTime += Time.Delta;
    }
}
