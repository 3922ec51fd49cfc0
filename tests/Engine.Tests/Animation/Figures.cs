using Engine.Testing;

namespace Engine.Tests;

/// <summary>Small figures and clips for the tests of animators and clip players.</summary>
internal static class Figures
{
    /// <summary>A clip that moves the object "Bone" along x, evenly from one value to another.</summary>
    public static AnimationClip Slide(string name, float seconds, float from, float to, bool loops = false, string path = "Bone",
        params ClipEvent[] events)
    {
        int frames = (int)MathF.Round(seconds * 30);
        var positions = new Vector3[frames + 1];
        for (int i = 0; i <= frames; i++) positions[i] = new Vector3(from + (to - from) * i / frames, 0, 0);
        return new AnimationClip { Name = name, Length = seconds, IsLooping = loops, Transforms = [new TransformTrack(path, positions, null, null)], Events = events };
    }

    /// <summary>An animated object with a child "Bone"; the states find their clips by name.</summary>
    public static (Animator Animator, Transform Bone) Make(string controller, params AnimationClip[] clips)
    {
        AnimatorController made = AnimatorController.Parse(controller.ReplaceLineEndings("\n"), "test.anim");
        foreach (AnimationClip clip in clips) made.SetClip(clip);
        var o = new SceneObject("figure");
        var bone = new SceneObject("Bone");
        bone.Transform.SetParent(o.Transform);
        var animator = o.AddComponent<Animator>();
        animator.Controller = made;
        return (animator, bone.Transform);
    }

    public static bool IsIn(this Animator animator, string state) =>
        animator.GetCurrentState(0).ShortNameHash == Animator.StringToHash(state);
    public static bool GoesTo(this Animator animator, string state) =>
        animator.IsInTransition(0) && animator.GetNextState(0).ShortNameHash == Animator.StringToHash(state);
}
