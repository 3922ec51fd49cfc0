/*
 * Drives the tween helpers on a bare stage and checks poses, return values and end callbacks after
 * a counted number of steps. The first two tests share the panel built by Make, whose window has
 * position, scale and alpha tweens that start disabled; the others build their own objects. The
 * expected values rest on 30 steps a second, so a tween of 0.2 seconds is halfway after three
 * steps and over after seven. KyTimer is initialised after the stage exists and before any widget
 * is made.
 */
namespace Game.Tests;

/// <summary>Widgets that are moved without handling their tweens one by one.</summary>
public sealed class TweenHelperTests
{
    private TableStage _stage = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new TableStage();
        KyTimer.Init();
    }

    [TearDown]
    public void End() => _stage.Dispose();

    private sealed class Panel : Component
    {
        public KyTweenTarget m_target = new();
        public KyUguiTweenGroupList m_groups = new();
    }

    /// <summary>
    /// The text carries a plain component name that Replace turns into that of the nested Panel
    /// class before it is parsed. Group 3 lists the position tween first and the alpha tween
    /// second, and leaves the scale tween out; the tests rely on that order.
    /// </summary>
    private static Panel Make() => EngineObject.Copy(Resources.Read("""
        Panel | Canvas
          + GameTests_Panel
              m_target.m_goTarget = Window
              m_target.m_twInitialAnchoredPosition = Window
              m_target.m_twInitialScale = Window
              m_target.m_twInitialAlpha = Window
              m_target.m_alphaTargetCanvas = Window
              m_groups.TweenGroupList[0].GroupId = 3
              m_groups.TweenGroupList[0].TweenList = [Window:AnchoredPositionTween, Window:AlphaTween]
          Window 100x100 | CanvasGroup
            + AnchoredPositionTween From=(0,-200) To=(0,0) Duration=0.2 Enabled=false
            + ScaleTween From=(2,2,2) Enabled=false
            + AlphaTween From=0 To=1 Duration=0.1 Enabled=false
        """.Replace("GameTests_Panel", "TweenHelperTests.Panel"))).GetComponent<Panel>()!;

    [Test]
    public void Widget_begins_in_the_pose_of_its_tweens_and_plays_them_by_their_group()
    {
        Panel panel = Make();
        panel.m_target.Initialize(true);
        RectTransform window = panel.m_target.GetTargetRectTransform()!;
        // Initialize applies the From values of the three tweens, although these are disabled, and
        // the true passed to it leaves the window inactive.
        Assert.That(
            (window.AnchoredPosition.Y, window.LocalScale.X, window.GetComponent<CanvasGroup>()!.Alpha, window.SceneObject.ActiveSelf),
            Is.EqualTo((-200f, 2f, 0f, false)));
        // The tuple is evaluated from left to right, so the list is initialised before it plays.
        // No group has the id 2, hence the false in the middle.
        Assert.That(
            (panel.m_groups.Initialize(), panel.m_groups.Play(2, true), panel.m_groups.Play(3, true)), Is.EqualTo((true, false, true)));
        bool isOver = false;
        panel.m_groups.TweenGroupList![0].RegistTweenListEndCallback(() => isOver = true);
        panel.m_target.SetIsTargetActive(true);
        // Four steps are 0.13 seconds: the alpha tween of 0.1 is over but the position tween of
        // 0.2 is not, so the group's end must not be told yet. Three more steps bring it to 0.23.
        _stage.Step(4);
        Assert.That((window.GetComponent<CanvasGroup>()!.Alpha, isOver), Is.EqualTo((1f, false)));
        _stage.Step(3);
        Assert.That((window.AnchoredPosition.Y, isOver), Is.EqualTo((0f, true)));
    }

    [Test]
    public void Only_the_first_tweens_play_when_a_number_is_given()
    {
        KyUguiTweenGroup group = Make().m_groups.TweenGroupList![0];
        bool[] Playing() => [.. group.TweenList!.Select(static tween => tween!.Enabled)];
        // A count of 0 starts nothing and still returns true. A count of 5 is more than the two
        // tweens and takes both.
        Assert.That((group.Play(true, 0), Playing()), Is.EqualTo((true, new[] { false, false })));
        Assert.That((group.Play(true, 1), Playing()), Is.EqualTo((true, new[] { true, false })));
        Assert.That((group.PlaySkip(false, 5), Playing()), Is.EqualTo((true, new[] { true, true })));
        // After PlaySkip one step is enough for the tweens to finish and disable themselves,
        // whatever their duration.
        _stage.Step();
        Assert.That(Playing(), Is.EqualTo(new[] { false, false }));
        // A group without tweens and a list without groups answer false instead of throwing.
        Assert.That((new KyUguiTweenGroup().Play(true), new KyUguiTweenGroupList().Initialize()), Is.EqualTo((false, false)));
    }

    [Test]
    public void Scale_runs_back_and_tells_its_end()
    {
        KyTweenScale tween = new SceneObject("Tween").AddComponent<KyTweenScale>();
        Transform target = new SceneObject("Target").Transform;
        Transform? told = null;
        // The false plays from One back to Zero, so the scale is 0.5 after three steps and 0 at
        // the end.
        tween.Play(target, Vector3.Zero, Vector3.One, 0.2f, false, t => told = t, null);
        _stage.Step(3);
        Assert.That(target.LocalScale.X, Is.EqualTo(0.5f).Within(1e-4f));
        _stage.Step(4);
        Assert.That((target.LocalScale.X, told == target, tween.IsPlay, tween.IsComplete), Is.EqualTo((0f, true, false, true)));
        // The end callback starts the tween again from inside its own completion. Seven steps
        // finish the forward run, and the tween must then count as playing, so its completion must
        // not overwrite the state that the callback has set.
        tween.Play(true, _ => tween.Play(false, null, null), null);
        _stage.Step(7);
        Assert.That((tween.IsPlay, tween.IsComplete), Is.EqualTo((true, false)));
    }

    /// <summary>
    /// Each showing lasts 15 steps, half a second, which at 180 degrees a second is a turn of 90.
    /// With the reset the second showing starts over and ends at 90 (0.5 * 180); without it the two
    /// add up to 180.
    /// </summary>
    [TestCase(true, 0.5f)]
    [TestCase(false, 1)]
    public void Spin_begins_anew_when_it_is_shown_again(bool isReset, float turns)
    {
        KyTweenRotateThis spin = EngineObject.Copy(
            Resources.Read(
                $"Wheel off | KyTweenRotateThis fromRotSpeed=(0,0,180) toRotSpeed=(0,0,180) m_isResetEnabled={(isReset ? "true" : "false")}"))
            .GetComponent<KyTweenRotateThis>()!;
        for (int i = 0; i < 2; i++)
        {
            spin.SceneObject.SetActive(true);
            _stage.Step(15);
            spin.SceneObject.SetActive(false);
        }
        Assert.That(Maths.Angle(spin.Transform.LocalRotation, Maths.Euler(0, 0, turns * 180)), Is.Zero.Within(0.5f));
    }

    [Test]
    public void Tween_moves_another_object_in_the_world()
    {
        Transform parent = new SceneObject("Parent").Transform, target = new SceneObject("Target").Transform;
        parent.Position = new Vector3(5, 0, 0);
        target.SetParent(parent, false);
        KyTweenPosition tween = new SceneObject("Tween").AddComponent<KyTweenPosition>();
        (tween.m_TargetTransform, tween.m_IsLocal, tween.to) = (target, false, new Vector3(10, 0, 0));
        // Halfway to 10 is 5 in the world, and because the parent itself stands at 5 the local
        // position stays 0. A tween that wrote local values would put the target at 10.
        tween.Sample(0.5f, false);
        Assert.That((target.Position.X, target.LocalPosition.X, tween.value.X), Is.EqualTo((5f, 0f, 5f)));
    }

    [Test]
    public void Image_without_a_picture_of_the_name_is_free_for_the_next()
    {
        var image = new KyUguiImage();
        // Without an ImageLink the load is refused at once.
        Assert.That(image.LoadAsync("a", null), Is.False);
        image.ImageLink = new SceneObject("Image", typeof(Image)).GetComponent<Image>();
        image.SetSprite(Sprite.FromTexture(new Texture2D(1, 1)));
        bool? wasLoading = null;
        // The load is accepted although no such picture exists, and the callback runs while
        // IsLoading is still true. Afterwards the old sprite has been removed and the load counts
        // as complete, so the next request is taken.
        Assert.That(image.LoadAsync("no picture", i => wasLoading = i.IsLoading()));
        _stage.Step(2);
        Assert.That((wasLoading, image.IsLoadComplete(), image.ImageLink!.Sprite == null), Is.EqualTo((true, true, true)));
        Assert.That(image.LoadAsync("another one", null));
    }
}
