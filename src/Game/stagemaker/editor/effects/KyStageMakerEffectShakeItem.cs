using System.Reactive.Linq;

namespace Vandrix;

/// <summary>Lets a piece settle that has just been put. The shake is an animation of its object.</summary>
public sealed class KyStageMakerEffectShakeItem : Component
{
    private const float Seconds = 0.5f;

    [TemplateField(Required = true)] public SceneObject m_shakeAnimeRoot = null!;

    /// <returns>gives one value when the piece has come to rest</returns>
    public IObservable<long> PlayAsync(SceneObject stageItemMesh, KyStageMakerStageItemBase selecter)
    {
        Transform.Position = selecter.Transform.Position;
        Transform.Rotation = selecter.isWall ? stageItemMesh.Transform.Rotation : selecter.Transform.Rotation;
        stageItemMesh.Transform.SetParent(m_shakeAnimeRoot.Transform);
        stageItemMesh.Transform.LocalPosition = Vector3.Zero;
        stageItemMesh.Transform.LocalRotation = Quaternion.Identity;
        SceneObject.SetActive(true);
        return Streams.Timer(Seconds).Select(static _ => 0L);
    }
}
