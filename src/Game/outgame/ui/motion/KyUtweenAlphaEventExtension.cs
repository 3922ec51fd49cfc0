namespace Vandrix;

/// <summary>Takes an object away that the tween on it has faded out. Bind it to the tween's end.</summary>
public sealed class KyUtweenAlphaEventExtension : Component
{
    private AlphaTween? tween;

    public void SetInactiveWhenAlphaZero()
    {
        if (tween != null && tween.Value <= 0) tween.SceneObject.SetActive(false);
    }

    protected override void CreationStep() => tween = GetComponent<AlphaTween>();
}
