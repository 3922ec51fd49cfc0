/*
 * Turns the lines of two recipe files into textures, materials and meshes, adds a clip that is
 * computed here, and leaves the effects of kits to KitEffects. Jobs chooses the work by which
 * source files exist, and Make runs Picture or Surface over each line of a recipe. The makers are
 * iterators, so a line is read, and its mistakes told, only while the results are walked.
 */
using System.Text;

namespace Vandrix.ContentTool;

/// <summary>Makes what effects are built from: pictures with their materials, meshes, and a clip.</summary>
internal static class EffectMaker
{
    private const string Pictures = "effects/pictures.txt", Meshes = "effects/meshes.txt";
    private static readonly string[] s_code = ["Makers/Recipes", "Makers/Effects", "Build/Files", .. MakersCode.Meshes];

    /// <summary>Each picture has a material of each kind, called by its name and this ending.</summary>
    private static readonly (string Ending, string Shader)[] s_materials =
        [("", "Effect"), ("_floor", "Effect_Floor"), ("_glow", "Effect_Glow")];

    public static IEnumerable<Job> Jobs(SourceFolder source)
    {
        if (source.Has(Pictures))
            yield return new Job("effect pictures", [Pictures], s_code, mistakes => Make(source, Pictures, mistakes, Picture));
        if (source.Has(Meshes))
            yield return new Job("effect meshes", [Meshes], s_code, mistakes => Make(source, Meshes, mistakes, Surface));
        // The clip reads no source, so it has no inputs; the mesh recipe only decides whether it
        // is made.
        if (source.Has(Meshes)) yield return new Job("effect clips", [], ["Makers/Effects", .. MakersCode.Clips], static _ => [Orbit()]);
        if (!source.Has(EffectPatterns.File)) yield break;
        // Union drops a kit equal to an earlier one, so that it does not get two jobs.
        foreach (Kit kit in Kit.OfHeroes(source).Union(Kit.With(source, Kit.Effects)))
        {
            var effects = new KitEffects(kit);
            yield return new Job("effects " + kit.Folder, [EffectPatterns.File, .. kit.Existing(Kit.Effects, Kit.Rows)], s_code,
                effects.Make)
            {
                Recipe = effects.Inputs,
            };
        }
    }

    /// <summary>
    /// Whatever is neither shape nor band goes to the meshes, so an unknown word is told by
    /// EffectMesh.
    /// </summary>
    public static IEnumerable<MadeFile> PictureOrMesh(RecipeLine line) => line.Part is "shape" or "band" ? Picture(line) : Surface(line);

    /// <summary>The three of a picture.</summary>
    public static IEnumerable<MadeFile> Materials(string name, string settings) =>
        s_materials.Select(kind => Text($"materials/{name}{kind.Ending}.mat", $"Shader = {kind.Shader}\n{settings}"));

    private static IEnumerable<MadeFile> Make(
        SourceFolder source, string file, Mistakes mistakes, Func<RecipeLine, IEnumerable<MadeFile>> make)
    {
        foreach (RecipeLine line in new Recipe(file, source.Text(file), mistakes).Lines)
        {
            foreach (MadeFile made in make(line)) yield return made;
            // Only after the loop has run to its end: Picture asks for "solid" after it has
            // yielded the texture, so an earlier check would come before that question.
            line.CheckAllAsked();
        }
    }

    private static IEnumerable<MadeFile> Picture(RecipeLine line)
    {
        if (line.Part is not ("shape" or "band"))
        {
            line.Mistake($"no \"{line.Part}\": there are shape and band");
            yield break;
        }
        var picture = new EffectPicture(line);
        string name = line.Style, texture = $"textures/fx/{name}";
        yield return new MadeFile(texture + ".png", picture.Paint().EncodePng());
        // A band runs on to left and right, so its texture must repeat; a shape gets no such file.
        if (picture.Repeats) yield return Text(texture + ".texture", $"{name}.png repeat");

        // _Erosion is 0 only for a picture that goes by "fading"; "goes=left", for one, gives 1.
        string settings = $"_MainTex = {texture}\n_Tones = 1\n_Erosion = {(picture.Erodes ? 1 : 0)}\n";
        if (line.Choice("solid", "no", "yes", "no") == "yes") settings += $"_Cull = {(int)CullMode.Back}\n";
        foreach (MadeFile material in Materials("fx/" + name, settings)) yield return material;
    }

    private static IEnumerable<MadeFile> Surface(RecipeLine line)
    {
        Mesh? mesh = EffectMesh.Of(line);
        // For an unknown kind EffectMesh has told the mistake, and no file is made.
        if (mesh != null) yield return new MadeFile($"meshes/fx/{line.Style}.mesh", MeshFormat.Encode(mesh));
    }

    /// <summary>The child "Orbit" goes round once.</summary>
    private static MadeFile Orbit()
    {
        const int Frames = 48;
        // 49 turns, 7.5 degrees apart, with both ends: the last, at 360, looks like the first, so
        // the loop closes without a jump.
        Quaternion[] turns = [.. Enumerable.Range(0, Frames + 1).Select(static frame => Maths.Euler(0, 360f * frame / Frames, 0))];
        // 48 steps at 30 a second make a round of 1.6 seconds.
        var clip =
            new AnimationClip { Length = Frames / 30f, IsLooping = true, Transforms = [new TransformTrack("Orbit", null, turns, null)] };
        return new MadeFile("clips/fx_orbit.clip", ClipFormat.Encode(clip));
    }

    /// <summary>
    /// GetBytes puts no byte order mark before the text.
    /// </summary>
    private static MadeFile Text(string path, string text) => new(path, Encoding.UTF8.GetBytes(text));
}
