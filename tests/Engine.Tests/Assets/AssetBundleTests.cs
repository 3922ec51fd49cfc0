using System.Text;
using Engine.Testing;

namespace Engine.Tests;

public sealed class AssetBundleTests
{
    private const string Root = "Assets/Game/Resources/";

    private static (string, byte[]) File(string path, string text) => (Root + path, Encoding.UTF8.GetBytes(text));

    private static T Wait<T>(Stage stage, AsyncStep<T> step)
    {
        stage.Until(() => step.IsDone, "the load has ended");
        return step.Result;
    }

    private static AssetBundle Open(Stage stage, params (string, byte[])[] files) =>
        Wait(stage, AssetBundle.Open(AssetBundle.Write(Root, files)))!;

    [Test]
    public void Assets_come_by_path_and_type_and_once_only()
    {
        using var stage = new Stage();
        AssetBundle bundle = Open(stage, File("Hero/info.txt", "hello"), File("Hero/Hero.tree", "Hero | Other Count=3"),
            (Root + "Hero/icon.png", new Texture2D(4, 2).EncodePng()));
        Assert.That(bundle.AssetNames, Is.EqualTo([Root + "Hero/Hero.tree", Root + "Hero/icon.png", Root + "Hero/info.txt"]));

        EngineObject? text = Wait(stage, bundle.LoadAsync(Root + "Hero/info.txt", typeof(TextAsset)));
        Assert.That((((TextAsset)text!).Text, text.Name), Is.EqualTo(("hello", "info")));
        Assert.That(Wait(stage, bundle.LoadAsync(Root + "Hero/info.txt", typeof(TextAsset))), Is.SameAs(text));
        Assert.That(((Other)Wait(stage, bundle.LoadAsync(Root + "Hero/Hero.tree", typeof(Other)))!).Count, Is.EqualTo(3));
        Assert.That(((Sprite)Wait(stage, bundle.LoadAsync(Root + "Hero/icon.png", typeof(Sprite)))!).Area.Width, Is.EqualTo(4));

        Assert.That(Wait(stage, bundle.LoadAsync(Root + "Hero/info.txt", typeof(Texture))), Is.Null, "another type");
        Assert.That(Wait(stage, bundle.LoadAsync(Root + "Hero/none.txt", typeof(TextAsset))), Is.Null, "no such asset");
        Assert.That(Wait(stage, bundle.LoadAllAsync(typeof(EngineObject))).Select(static o => o.Name),
            Is.EqualTo(["Hero", "icon", "info"]));
        Assert.That(Wait(stage, bundle.LoadAllAsync(typeof(AudioClip))), Is.Empty);
        bundle.Close(withObjects: false);
    }

    [Test]
    public void References_reach_into_other_open_bundles()
    {
        using var stage = new Stage();
        AssetBundle parts = Open(stage, File("parts/Arm.tree", "Arm | Other Count=4")),
            heroes = Open(stage, File("Hero.tree", "Hero\n  < parts/Arm"));
        var hero = (SceneObject)Wait(stage, heroes.LoadAsync(Root + "Hero.tree", typeof(SceneObject)))!;
        Assert.That(hero.GetComponentInChildren<Other>()!.Count, Is.EqualTo(4));
        parts.Close(withObjects: true);
        Assert.That(hero.GetComponentInChildren<Other>(), Is.Not.Null, "a nested template is part of the one around it");
        heroes.Close(withObjects: true);
        Assert.That(hero.IsDestroyed);
    }

    [Test]
    public void A_closed_bundle_leaves_its_objects_if_it_is_told_to()
    {
        using var stage = new Stage();
        AssetBundle bundle = Open(stage, File("a.txt", "a"), File("b.txt", "b"));
        EngineObject a = Wait(stage, bundle.LoadAsync(Root + "a.txt", typeof(TextAsset)))!;
        AsyncStep<EngineObject?> running = bundle.LoadAsync(Root + "b.txt", typeof(TextAsset));
        bundle.Close(withObjects: false);
        Assert.That((a.IsDestroyed, bundle == null), Is.EqualTo((false, true)));
        Assert.That(Wait(stage, running), Is.Not.Null, "a running load ends well");
        Assert.That(Wait(stage, bundle!.LoadAsync(Root + "a.txt", typeof(TextAsset))), Is.Null);
    }

    [Test]
    public void Scenes_of_an_open_bundle_are_loaded_by_their_bare_names()
    {
        using var stage = new Stage();
        AssetBundle bundle = Open(stage, ("Assets/Game/Scenes/Stage/st01.scene", "Stage\nLight"u8.ToArray()));
        Assert.That(bundle.SceneNames, Is.EqualTo(["st01"]));
        AsyncStep load = Scenes.LoadAdditive("st01");
        stage.Until(() => load.IsDone, "the scene is loaded");
        Assert.That(SceneObject.Find("/Stage"), Is.Not.Null);
        bundle.Close(withObjects: false);
        Scenes.LoadAdditive("st01");
        stage.Step();
        Assert.That(stage.TakeErrors(), Has.One.Contain("no scene \"st01\""));
    }

    [Test]
    public void What_is_no_bundle_opens_as_none_and_says_why()
    {
        using var stage = new Stage();
        Assert.That(Wait(stage, AssetBundle.Open([1, 2, 3])), Is.Null);
        Assert.That(Wait(stage, AssetBundle.Open("/no/such/file")), Is.Null);
        Assert.That(stage.TakeErrors(), Has.Length.EqualTo(2).And.Some.Contain("/no/such/file"));
    }
}
