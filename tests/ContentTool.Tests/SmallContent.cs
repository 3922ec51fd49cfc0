/*
 * Writes a minimal tree of authored content into a fresh temporary folder and hands out the build
 * that works on it. The constructor fills the tree through Write. A test may then overwrite or
 * read back a file, run the build it gets from Build and compare what BuiltFiles returns.
 * BuiltFiles lists the built folder and throws while that folder does not exist, so it belongs
 * after a build that has created it. Dispose removes the folder with everything in it.
 */
namespace Vandrix.ContentTool.Tests;

/// <summary>A folder with one simple hero and a stage of two blocks, for as long as a test runs.</summary>
internal sealed class SmallContent : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor body, so the folder is there when the first
    /// Write needs it. Its name is unique, which keeps several instances apart.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("content-").FullName;

    public SmallContent()
    {
        Write("heroes/xx00.txt", """
            build  leg=0.55
            colours skin=#f6cba8 main=#3f9a86
            head
            arms   bare
            hands  plain
            legs   trousers colour=main
            feet   boots
            prop   club hold=club
            """);
        Write("clips/hero.txt", """
            pose stand  hip=0,-.03 rh=44,-56,.86 aim=-34,-30
            clip idle 10 loop
             0   stand
             5   hip+=0,-.02
            clip portrait 1
             0   stand
            """);
        // The name in clip=idle, here and in home.anim, is the one declared in clips/hero.txt;
        // rename them together.
        Write("controllers/hero.anim", """
            layer "Base Layer"
              Idle clip=idle loop tag=Idle
            """);
        Write("controllers/home.anim", "layer Base\n  Idle00 clip=idle loop\n");
        Write("materials/hero.mat", "Shader = Hero\n");
        // Going through the enum gives a new Surface value its material file without a change
        // here.
        foreach (Surface surface in Enum.GetValues<Surface>()) Write($"materials/{surface.Material()}.mat", "Shader = Standard_BG\n");
        Write("stages/xx01.txt", """
            colours grass=#93b85a stone=#bfa98c rock=#85748a wood=#b07a4a cloth=#f6ead0 roof=#c4694c leaf2=#86b552 blossom=#eda9ad
            match lands=1 heroes=1
            block slab at=0,-6 size=12,14
            land place at=0,0 id=13 mark=lamp twin=0
            start place at=0,-9
            """);
    }

    public string Authored => Path.Combine(_folder, "content");
    public string Built => Path.Combine(_folder, "built");

    /// <summary>
    /// The path is relative to Authored. Missing folders are created and an existing file is
    /// replaced, so a test can change the content between two builds.
    /// </summary>
    public void Write(string path, string text)
    {
        string file = Path.Combine(Authored, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    public string Read(string path) => File.ReadAllText(Path.Combine(Authored, path));

    /// <summary>
    /// Every call makes a new build over the same three folders, so a second one meets what the
    /// first left on disk.
    /// </summary>
    public ContentBuild Build() => new(Authored, Built, Path.Combine(_folder, "kept"));

    /// <summary>Every built file with its bytes.</summary>
    public Dictionary<string, string> BuiltFiles() => Directory.EnumerateFiles(Built, "*", SearchOption.AllDirectories)
        .ToDictionary(file => Path.GetRelativePath(Built, file), file => Convert.ToBase64String(File.ReadAllBytes(file)));

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
