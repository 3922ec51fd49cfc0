/*
 * Plays one clip through input 0 of the base player's graph, and can switch the object off once
 * the clip's time has passed its length.
 */
namespace Vandrix;

/// <summary>Plays one clip.</summary>
public sealed class AnimationPlayerSimple : AnimationPlayerBase
{
    public AnimationClip? animClip;
    private ClipNode? clipPlayable;

    public override void Init()
    {
        // Without a clip base.Init is not reached, so a later call can still begin.
        if (_initialized || animClip == null) return;
        base.Init();
        clipPlayable = new ClipNode(_graph!, animClip);
        _playable!.ConnectInput(0, clipPlayable);
        _playable.SetInputWeight(0, 1);
    }

    protected override void FrameStep()
    {
        if (_initialized && HasGraph && DeactivateOnEnd && clipPlayable!.Time > clipPlayable.Clip.Length) SceneObject.SetActive(false);
    }
}
