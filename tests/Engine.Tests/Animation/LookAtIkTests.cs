using Engine.Testing;

namespace Engine.Tests;

public sealed class LookAtIkTests
{
    [TestCase(1, 45f, 45f)]
    [TestCase(0.5f, 45f, 22.5f)]
    [TestCase(0, 45f, 0f)]
    [TestCase(1, 110f, 70f, Description = "no head turns farther")]
    [TestCase(1, 180f, 0f, Description = "what is right behind is not looked at")]
    public void A_head_turns_to_its_target_after_the_clip_has_placed_it(float weight, float yaw, float turned)
    {
        using var stage = new Stage();
        (Animator animator, Transform bone) = Figures.Make("layer Base\n  idle clip=idle", new AnimationClip
        {
            Name = "idle",
            Length = 1,
            Transforms = [new TransformTrack("Bone/Character1_Head", null, [Maths.Euler(0, 0, 20)], null)],
        });
        Transform head = new SceneObject("Character1_Head").Transform;
        head.SetParent(bone);
        LookAtIk look = animator.SceneObject.AddComponent<LookAtIk>();
        look.Weight = weight;
        look.Target = new SceneObject("target").Transform;
        look.Target.Position = Vector3.Transform(Vector3.UnitZ * 5, Maths.Euler(0, yaw, 0));
        stage.Step(3);
        Assert.That(animator.GetBone(HumanBone.Head), Is.SameAs(head));
        Assert.That(Maths.Angle(head.Rotation, Maths.Euler(0, turned, 0) * Maths.Euler(0, 0, 20)), Is.LessThan(0.5f));
    }
}
