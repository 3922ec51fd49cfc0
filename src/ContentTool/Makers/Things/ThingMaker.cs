using System.Text;
using static Vandrix.ContentTool.TreeWriter;

namespace Vandrix.ContentTool;

/// <summary>Makes companions and other things with bones: a mesh, clips, an animator and the template "figures/NAME".</summary>
internal static class ThingMaker
{
    private const float Detail = 0.8f;
    private static readonly string[] s_code =
        ["Makers/Recipes", "Makers/Shapes", "Makers/Things", "Build/Files", .. MakersCode.Meshes, .. MakersCode.Clips];

    public static IEnumerable<Job> Jobs(SourceFolder source) =>
        from file in source.Files("things", ".txt")
        let name = Path.GetFileNameWithoutExtension(file)
        let hasAnimator = source.Has($"controllers/{name}.anim")
        select new Job("thing " + name, [file], s_code, mistakes => Make(Read(source, file, mistakes), hasAnimator))
        {
            Recipe = $"{hasAnimator}",
        };

    public static Thing Read(SourceFolder source, string file, Mistakes mistakes) =>
        new(new Recipe(file, source.Text(file), mistakes), Detail);

    private static IEnumerable<MadeFile> Make(Thing thing, bool hasAnimator)
    {
        string name = thing.Name;
        yield return new MadeFile($"meshes/{name}.mesh", MeshFormat.Encode(Handover.ToMesh(name, thing.Model, thing.Bones)));
        foreach (ThingClip clip in thing.Clips)
            yield return new MadeFile($"clips/{name}/{clip.Name}.clip", ClipFormat.Encode(clip.ToClip()));
        if (!hasAnimator && thing.Clips.Count > 0)
        {
            string states = string.Concat(thing.Clips.Select(static clip => $"  {clip.Name} clip={clip.Name}\n"));
            yield return new MadeFile($"controllers/{name}.anim", Encoding.UTF8.GetBytes("layer \"Base Layer\"\n" + states));
        }
        TreeWriter tree = Begin($"figures/{name}");
        if (hasAnimator || thing.Clips.Count > 0) tree.Line(1, $"+ Animator Controller={name}");
        tree.Line(1, "Skin").Line(2, $"+ SkinnedMeshRenderer SharedMesh={name} SharedMaterials=[hero] Tint={Paint.BlueTeam}");
        AddBone(0, 1, default);
        yield return tree.ToFile();

        void AddBone(int bone, int level, Vector3 parent)
        {
            Vector3 place = thing.Bones[bone].Position;
            tree.Line(level, thing.Bones[bone].Name + At(Handover.Mirrored(place - parent)));
            for (int child = bone + 1; child < thing.Bones.Count; child++)
                if (thing.Bones[child].Parent == bone) AddBone(child, level + 1, place);
        }
    }
}
