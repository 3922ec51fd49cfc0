/*
 * Times the evaluation of ten animators that share one parsed controller. Run parses the text,
 * gives the controller a random clip for each clip name it lists, and builds a bone tree per hero
 * from the same path list the clips use, so tracks and bones agree by path. The measured step then
 * changes the parameters before it evaluates, so blends and state changes are part of the cost.
 */
using System.Numerics;

namespace Engine.Bench;

/// <summary>Ten heroes of 47 bones on three layers: a run that two parameters blend, a flinch over it, a look on top.</summary>
internal static class AnimatorBench
{
    private const int Heroes = 10, Bones = 47;

    private const string Controller = """
        float front side
        bool  moves
        layer Base
          idle clip=idle loop
            -> move when moves over 0.1
          move blend=front,side run back left right loop
            -> idle when !moves over 0.1
        layer "Damage Layer" weight=0.6 mask=bone4
          flinch clip=flinch loop
        layer "LookAt Layer" additive
          look clip=look loop
        """;

    public static void Run()
    {
        Loop.Reset();
        AnimatorController controller = AnimatorController.Parse(Controller, "bench.anim");
        // Bones form chains of eight: for i = 10, i % 8 is 2 and the path is bone8/bone9/bone10. A
        // parent's path comes before its children's, which Hero relies on.
        string[] paths = [.. Enumerable.Range(0, Bones)
            .Select(static i => string.Join('/', Enumerable.Range(0, i % 8 + 1).Select(k => $"bone{i - i % 8 + k}")))];
        foreach (string name in controller.ClipNames) controller.SetClip(Clip(name, paths));
        var animators = new Animator[Heroes];
        for (int i = 0; i < Heroes; i++) animators[i] = Hero(controller, paths);
        int frame = 0;
        Measure.Step($"{Heroes} heroes, {Bones} bones, 3 layers, changing states", () =>
        {
            frame++;
            foreach (Animator animator in animators)
            {
                // True for frames 1 to 29, false for 30 to 59: at 1/30 s a frame the state flips
                // about once a second.
                animator.SetBool(Animator.StringToHash("moves"), frame % 60 < 30);
                animator.SetFloat(Animator.StringToHash("front"), MathF.Sin(frame * 0.1f));
                animator.SetFloat(Animator.StringToHash("side"), MathF.Cos(frame * 0.1f));
                animator.Evaluate(1 / 30f);
            }
        });
    }

    private static Animator Hero(AnimatorController controller, string[] paths)
    {
        var hero = new SceneObject("hero");
        // The empty path stands for the root, so a path without a slash finds its parent here too.
        var made = new Dictionary<string, Transform> { [""] = hero.Transform };
        foreach (string path in paths)
        {
            int slash = path.LastIndexOf('/');
            made[path] = new SceneObject(path[(slash + 1)..]).Transform;
            made[path].SetParent(made[slash < 0 ? "" : path[..slash]]);
        }
        Animator animator = hero.AddComponent<Animator>();
        animator.Controller = controller;
        return animator;
    }

    private static AnimationClip Clip(string name, string[] paths)
    {
        const int Frames = 31;
        // Seeded by the name's length, so runs repeat; two names of equal length get equal keys.
        var random = new Random(name.Length);
        Quaternion[] Turns() =>
            [.. Enumerable.Range(0, Frames).Select(_ => Quaternion.CreateFromYawPitchRoll(random.NextSingle(), random.NextSingle(), 0))];
        Vector3[] Ways() => [.. Enumerable.Range(0, Frames).Select(_ => new Vector3(random.NextSingle()))];
        return new AnimationClip
        {
            Name = name,
            Length = 1,
            IsLooping = true,
            Transforms = [.. paths.Select(path => new TransformTrack(path, Ways(), Turns(), null))],
        };
    }
}
