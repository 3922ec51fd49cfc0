namespace Main.Common;

/// <summary>Plays all tweens of an object together, which is seen only meanwhile.</summary>
public sealed class PlayTweeners : Component
{
    /// <summary>None: the own object.</summary>
    public SceneObject? targetImage;

    /// <summary>The object is always seen.</summary>
    public bool activeOnStart;
    private Tweener[] mTweeners = [];
    private bool isAwake;

    private SceneObject Target => targetImage == null ? SceneObject : targetImage;

    public void Play()
    {
        Prepare();
        Show(true);
        foreach (Tweener tween in mTweeners) tween.PlayFromStart();
    }

    /// <summary>Gauges fill from one part of the whole to another.</summary>
    public void PlayFillAmmount(int from, int to, int denominator) => PlayFillAmmountLoop([(from, to, denominator)]);

    /// <summary>Gauges go through several stretches.</summary>
    public void PlayFillAmmountLoop(List<(int from, int to, int denominator)> dataList)
    {
        Prepare();
        foreach (Tweener tween in mTweeners)
            if (tween is uTweenFillAmountLoop gauge) gauge.Fromtodenomi = dataList;
        Play();
    }

    protected override void CreationStep() => Prepare();

    /// <summary>Whoever plays before the object was ever shown comes first.</summary>
    private void Prepare()
    {
        if (isAwake) return;
        isAwake = true;
        mTweeners = Target.GetComponents<Tweener>();
        foreach (Tweener tween in mTweeners) tween.Enabled = false;
        mTweeners.WhenAllFinished(() => Show(false));
        Show(false);
    }

    private void Show(bool isShown)
    {
        if (!activeOnStart) Target.SetActive(isShown);
    }
}
