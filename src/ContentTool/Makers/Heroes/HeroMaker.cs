using System.Text;

namespace Vandrix.ContentTool;

/// <summary>Makes a hero's model out of its recipe: two meshes, the face sheet, all clips, and templates that put them together.</summary>
internal static class HeroMaker
{
    public const string Clips = "clips/hero.txt";
    private const string Controller = "controllers/hero.anim";
    private static readonly string[] s_code = ["Makers/Recipes", "Makers/Shapes", "Makers/Heroes", "Makers/Motion", "Build/Files", "Engine/Assets"], s_pictureCode = [.. s_code, "Makers/Pictures"];

    public static IEnumerable<Job> Jobs(SourceFolder source)
    {
        if (!source.Has(Clips)) yield break;
        string forPictures = new ClipBook(Clips, source.Text(Clips), new Mistakes()).TextOf(HeroPictures.Clips);
        foreach (string file in source.Files("heroes", ".txt"))
        {
            string name = Path.GetFileNameWithoutExtension(file);
            yield return new Job("hero " + name, [file, Clips, Controller], s_code, mistakes => Make(source, file, mistakes));
            yield return new Job("pictures " + name, [file], s_pictureCode, Paint) { Recipe = forPictures };

            IEnumerable<MadeFile> Paint(Mistakes mistakes) => HeroPictures.Of(Figure(source, file, 1, mistakes), new ClipBook(Clips, source.Text(Clips), mistakes));
        }
    }

    public static Figure Figure(SourceFolder source, string file, float detail, Mistakes mistakes) => new(new Recipe(file, source.Text(file), mistakes), detail);

    private static IEnumerable<MadeFile> Make(SourceFolder source, string file, Mistakes mistakes)
    {
        Figure battle = Figure(source, file, 0.6f, mistakes), menu = Figure(source, file, 1, mistakes);
        var book = new ClipBook(Clips, source.Text(Clips), mistakes);
        string name = battle.Recipe.Name;
        yield return new MadeFile($"meshes/{name}.mesh", MeshFormat.Encode(Handover.ToMesh(battle)));
        yield return new MadeFile($"meshes/{name}_home.mesh", MeshFormat.Encode(Handover.ToMesh(menu)));
        using (SKBitmap faces = FaceSheet.Draw(battle.Face, 256))
        using (SKData png = faces.Encode(SKEncodedImageFormat.Png, 100)) yield return new MadeFile($"textures/{name}_f.png", png.ToArray());
        yield return new MadeFile($"materials/{name}_f.mat", Encoding.UTF8.GetBytes($"Shader = Hero\n_MainTex = textures/{name}_f\n_RimColor = 0.08,0.076,0.06,1\n"));
        foreach (AnimationClip clip in book.Names.AsParallel().AsOrdered().Select(clip => ClipHandover.ToClip(battle, book[clip, battle.Manner])))
            yield return new MadeFile($"clips/{name}/{clip.Name}.clip", ClipFormat.Encode(clip));
        yield return new MadeFile($"controllers/{name}.anim", source.Bytes(Controller));
        yield return new MadeFile($"hero/{name}_model.tree", Template(battle, $"{name}_model", name));
        yield return new MadeFile($"hero/{name}_home_model.tree", Template(menu, $"{name}_home_model", $"{name}_home"));
    }

    private static byte[] Template(Figure figure, string name, string mesh)
    {
        var tree = new TreeWriter();
        tree.Line(0, name).Line(1, $"+ Animator Controller={figure.Recipe.Name}");
        tree.Line(1, "Skin").Line(2, $"+ SkinnedMeshRenderer SharedMesh={mesh} SharedMaterials=[hero, {figure.Recipe.Name}_f]");
        void Add(int bone, int level)
        {
            tree.Line(level, figure.Rig.Bones[bone].Name + TreeWriter.At(Handover.Mirrored(figure.Rig.LocalRest(bone))));
            for (int child = 0; child < figure.Rig.Bones.Count; child++)
                if (figure.Rig.Bones[child].Parent == bone) Add(child, level + 1);
        }
        Add(0, 1);
        return tree.ToBytes();
    }
}
