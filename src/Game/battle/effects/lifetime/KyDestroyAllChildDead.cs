namespace Vandrix;

/// <summary>Destroys its object when nothing active is left below it.</summary>
public sealed class KyDestroyAllChildDead : Component
{
    protected override void FrameStep()
    {
        for (int i = 0; i < Transform.ChildCount; i++)
            if (Transform.GetChild(i).SceneObject.ActiveSelf) return;
        Destroy(SceneObject);
    }
}
