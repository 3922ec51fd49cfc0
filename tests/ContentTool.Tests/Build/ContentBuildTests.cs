/*
 * Runs whole builds on small content and looks at two things: which jobs were made anew, and which
 * files came out. A build is created by SmallContent, Run returns its mistakes, and Made then
 * names the jobs that did work. Several builds share one content folder, so a later one can take
 * over what an earlier one left there. The last test loads the results into a running stage, as a
 * scene file would.
 */
using Engine;
using Engine.Testing;

namespace Vandrix.ContentTool.Tests.Build;

public sealed class ContentBuildTests
{
    [Test]
    public void Equal_content_gives_equal_bytes()
    {
        using SmallContent one = new(), other = new();
        // Two separate folders with the same sources must agree, so no path, time or chance may
        // get into the built bytes.
        Assert.That((one.Build().Run(), other.Build().Run()), Is.EqualTo((Array.Empty<SourceError>(), Array.Empty<SourceError>())));
        Assert.That(one.BuiltFiles(), Is.EqualTo(other.BuiltFiles()));
    }

    [Test]
    public void Only_what_changed_is_made_again()
    {
        using var content = new SmallContent();
        // All four work on the same folder, one after the other: everything new, nothing changed,
        // one recipe changed, and the change taken back.
        ContentBuild first = content.Build(), second = content.Build(), third = content.Build(), fourth = content.Build();
        first.Run();
        second.Run();
        Dictionary<string, string> before = content.BuiltFiles();
        string recipe = content.Read("heroes/xx00.txt");
        content.Write("heroes/xx00.txt", recipe.Replace("leg=0.55", "leg=0.60"));
        third.Run();
        content.Write("heroes/xx00.txt", recipe);
        fourth.Run();
        // The length of a leg touches everything drawn or moved with the hero's body, but not its
        // animator, its shells or the stages.
        string[] hero = ["clip xx00/idle", "clip xx00/portrait", "events xx00", "hero xx00", "pictures xx00"];
        // The fourth build makes nothing although its recipe differs from the third's: results for
        // the first recipe are still at hand.
        Assert.That((first.Made, second.Made, third.Made, fourth.Made), Is.EqualTo(((string[])["animators xx00", .. hero, "shells xx00", "stage parts", "stage xx01"], Array.Empty<string>(), hero, Array.Empty<string>())));
        Assert.That(content.BuiltFiles(), Is.EqualTo(before), "after the change was taken back");
    }

    [Test]
    public void A_changed_clip_leaves_bodies_pictures_and_other_clips_alone()
    {
        using var content = new SmallContent();
        // The new clip goes from the pose stand to the new pose low. Nothing else uses low, so
        // changing that pose later can touch duck alone.
        content.Write("clips/hero.txt", content.Read("clips/hero.txt") + "\npose low hip=0,-.2\nclip duck 4\n 0 stand\n 4 +low\n");
        content.Build().Run();
        content.Write("clips/hero.txt", content.Read("clips/hero.txt").Replace("hip=0,-.2", "hip=0,-.3"));
        ContentBuild build = content.Build();
        Assert.That(build.Run(), Is.Empty);
        // The hero's events are made again with any of its clips; idle, portrait and pictures are
        // not.
        Assert.That(build.Made, Is.EqualTo(["clip xx00/duck", "events xx00"]));
    }

    [Test]
    public void What_has_no_source_any_more_disappears()
    {
        using var content = new SmallContent();
        content.Build().Run();
        File.Delete(Path.Combine(content.Authored, "stages/xx01.txt"));
        content.Build().Run();
        Assert.That(content.BuiltFiles().Keys, Has.None.Contains("xx01").And.Some.Contains("xx00"));
    }

    [Test]
    public void Mistakes_are_told_all_at_once_until_they_are_mended_and_harm_nothing()
    {
        using var content = new SmallContent();
        content.Build().Run();
        Dictionary<string, string> before = content.BuiltFiles();
        content.Write("heroes/xx00.txt",
            content.Read("heroes/xx00.txt").Replace("colour=main", "colour=mian").Replace("boots", "boots high=tall"));
        content.Write("stages/xx01.txt", content.Read("stages/xx01.txt").Replace("slab at=0,-6", "slap at=0,-6"));
        // The second round shows that a job with mistakes is not taken for done: the same three
        // must come back.
        for (int i = 0; i < 2; i++)
            Assert.That(content.Build().Run().Select(mistake => mistake.ToString()), Is.EqualTo(new[]
            {
                "heroes/xx00.txt:6: 17: no colour \"mian\" (main?)", "heroes/xx00.txt:7: 14: \"tall\" is no number", "stages/xx01.txt:3: 7: no block \"slap\" (slab?)",
            }));
        // The good first build must survive the two failed ones untouched.
        Assert.That(content.BuiltFiles(), Is.EqualTo(before));
    }

    [Test]
    public void A_scene_file_can_place_what_was_made()
    {
        using var content = new SmallContent();
        content.Build().Run();
        using var stage = new Stage();
        // The scene refers to built things by path, so the built folder has to be among the
        // folders before the text is read.
        Resources.Folders = [content.Authored, content.Built];
        SceneObject scene = EngineObject.Copy(Resources.Read("Scene\n  Ground from stage/xx01\n  Hero from figures/xx00_model\n"));
        stage.Step(3);
        var skin = scene.GetComponentInChildren<SkinnedMeshRenderer>()!;
        Animator animator = scene.GetComponentInChildren<Animator>()!;
        // The face needs a texture of its own, so it is a second part with a second material,
        // which is why index 1 is asked for below.
        Assert.That(skin.SharedMesh!.Parts, Has.Length.EqualTo(2), "plain colours and the face");
        Assert.That(skin.SharedMaterials[1]!.MainTexture, Is.Not.Null, "the face sheet");
        Assert.That(animator.Controller!.Clips.Select(clip => clip.Name), Is.EqualTo(new[] { "idle" }));
        Assert.That(scene.Transform.Find("Ground/Red/1")!.Position,
            Is.EqualTo(new Vector3(0, 0, 9)).Using<Vector3>((a, b) => Vector3.Distance(a, b) < 0.001f));
        Assert.That(stage.Errors, Is.Empty);
    }
}
