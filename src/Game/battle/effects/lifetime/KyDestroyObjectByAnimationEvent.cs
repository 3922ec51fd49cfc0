namespace Vandrix;

/// <summary>Ends an effect when its own animation says so.</summary>
public sealed class KyDestroyObjectByAnimationEvent : Component
{
    public SceneObject? rootObject;

    public enum FinishAction { Destroy = 0, Deactive = 1 }

    public void DestroyObject(FinishAction finishAction)
    {
        if (rootObject == null) return;
        if (finishAction == FinishAction.Deactive) rootObject.SetActive(false);
        else Destroy(rootObject);
    }
}
