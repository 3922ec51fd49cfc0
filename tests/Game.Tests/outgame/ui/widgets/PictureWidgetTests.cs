/*
 * Tests picture, sprite, outline, ticker and reward widgets on a bare canvas, with a new stage for
 * each test. Widgets are built inactive by Add, so that their fields can be filled before they
 * first wake, and Ticker and Text build on it. After that a test steps the stage by frames and
 * reads the visible state. The order of preparing, activating and stepping matters, because
 * several widgets take up their fields when they start.
 */
namespace Game.Tests;

/// <summary>Small widgets of pictures and texts.</summary>
public sealed class PictureWidgetTests
{
    private Stage _stage = null!;
    private SceneObject _canvas = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        _canvas = new SceneObject("Canvas", typeof(Canvas));
    }

    [TearDown]
    public void End() => _stage.Dispose();

    private T Add<T>(string name = "widget", Action<T>? prepare = null) where T : Component
    {
        var made = new SceneObject(name, typeof(RectTransform));
        // The object stays inactive until prepare has run, so the component does not wake with
        // empty fields. A prepare that adds further components to the same object gets them in
        // place before the widget is enabled, too.
        made.SetActive(false);
        made.Transform.SetParent(_canvas.Transform, keepWorldPlacement: false);
        T added = made.AddComponent<T>();
        prepare?.Invoke(added);
        made.SetActive(true);
        return added;
    }

    private static Sprite Sprite(string name)
    {
        var sprite = Engine.Sprite.FromTexture(new Texture2D(2, 2, new uint[4]));
        sprite.Name = name;
        return sprite;
    }

    /// <summary>
    /// The index wraps in both directions over the three sprites: 3 comes back to 0, which is "a",
    /// and -1 becomes 2, which is "c".
    /// </summary>
    [TestCase(3, "a")]
    [TestCase(-1, "c")]
    [TestCase(1, "b")]
    public void Switched_image_goes_round(int index, string shown)
    {
        Image image = Add<Image>();
        var change = image.SceneObject.AddComponent<KyUguiImageSwitch>();
        change.m_spriteList = [Sprite("a"), Sprite("b"), Sprite("c")];
        _stage.Step();
        // The first sprite of the list is shown after one frame, without a call of SetSprite.
        Assert.That(image.Sprite!.Name, Is.EqualTo("a"));
        change.SetSprite(index);
        Assert.That(image.Sprite.Name, Is.EqualTo(shown));
    }

    [Test]
    public void Picture_on_a_plate_without_a_path_is_a_black_plate()
    {
        Image plate = Add<Image>(), picture = Add<Image>();
        var pair = new KyUguiImageBgFgPair { m_imgBg = plate };
        pair.m_uimgFg.ImageLink = picture;
        int called = 0;
        // With an empty path the colours passed in are ignored and the callback is not called, so
        // a caller cannot wait for it here.
        pair.LoadAsync("", Color.White, Color.White, true, _ => called++);
        Assert.That((plate.Color, picture.SceneObject.ActiveSelf, called), Is.EqualTo((Color.Black, false, 0)));
        (YbAssetBundleLoaderEx.Instance.IsApplicationReady, YbAssetBundleLoaderEx.Instance.IsForceUseCache) = (true, true);
        pair.LoadAsync("sprites/none", Color.White, new Color(1, 0, 0), true, _ => called++);
        _stage.Step(5);
        Assert.That((plate.Color, picture.Color, picture.SceneObject.ActiveSelf, called),
            Is.EqualTo((Color.White, new Color(1, 0, 0), true, 1)));
    }

    [Test]
    public void Sprites_are_loaded_one_a_frame_and_missing_ones_count_as_loaded()
    {
        Assert.That(KySpriteFactory.Generate("sprites/pill"), Is.False, "nobody would load it");
        Add<KySpriteFactory>();
        // The same path may be asked for twice, and both calls succeed, but the second takes no
        // frame of its own: "sprites/pill" is done after one step and "none" after two. An empty
        // path is refused.
        Assert.That((KySpriteFactory.Generate("sprites/pill"), KySpriteFactory.Generate("sprites/pill"), KySpriteFactory.Generate("none"), KySpriteFactory.Generate("")), Is.EqualTo((true, true, true, false)));
        _stage.Step();
        Assert.That((KySpriteFactory.IsLoadComplete("sprites/pill"), KySpriteFactory.IsLoadComplete("none")), Is.EqualTo((true, false)));
        _stage.Step();
        // Complete does not mean that there is a sprite: for a missing one GetSprite gives null,
        // so callers have to check both.
        Assert.That((KySpriteFactory.GetSprite("sprites/pill") != null, KySpriteFactory.IsLoadComplete("none"), KySpriteFactory.GetSprite("none")), Is.EqualTo((true, true, (Sprite?)null)));
    }

    [TestCase(2, false)]
    [TestCase(3, true)]
    public void Outlines_and_shadows_follow_the_quality_level(int level, bool isShown)
    {
        Add<KyConfigParam>();
        KyConfigParam.QualityLevel = level;
        TextLabel label = Add<TextLabel>("label", static l => l.Color = Color.White);
        KyUguiOutline outline = label.SceneObject.AddComponent<KyUguiOutline>();
        KyUguiShadow shadow = label.SceneObject.AddComponent<KyUguiShadow>();
        // The label is added and coloured in prepare, so it is there when the outline wakes. Where
        // outlines are off, the label takes the effect colour, here black, instead of staying
        // white.
        KyUguiOutline replacing = Add<KyUguiOutline>("other", static o =>
        {
            o.SceneObject.AddComponent<TextLabel>().Color = Color.White;
            (o.IsReplaceTextColor, o.EffectColor) = (true, Color.Black);
        });
        _stage.Step();
        Assert.That((outline.Enabled, shadow.Enabled, label.Color), Is.EqualTo((isShown, isShown, Color.White)));
        Assert.That(replacing.GetComponent<TextLabel>()!.Color, Is.EqualTo(isShown ? Color.White : Color.Black),
            "readable without its outline");
        // 5 - level swaps the two levels, 2 for 3 and 3 for 2, so this shows that existing
        // outlines follow a change without another frame.
        KyConfigParam.QualityLevel = 5 - level;
        Assert.That(outline.Enabled, Is.EqualTo(!isShown));
    }

    /// <summary>
    /// Makes the label and its tween while the ticker is inactive, then runs prepare, and sets the
    /// text last, because SetTxt needs the fields filled in before it.
    /// </summary>
    private T Ticker<T>(string text, Action<T>? prepare = null) where T : FlowingTxt => Add<T>("ticker", ticker =>
    {
        ticker.m_txtNotice = Text("first");
        ticker.m_twPosTxt = ticker.m_txtNotice.SceneObject.AddComponent<AnchoredPositionTween>();
        prepare?.Invoke(ticker);
        ticker.SetTxt(text);
    });

    private TextLabel Text(string name) => Add<TextLabel>(name, static l => l.WrapHorizontal = false);

    [Test]
    public void Ticker_crosses_the_screen_with_the_same_speed_whatever_its_length()
    {
        FlowingTxt ticker = Ticker<FlowingTxt>("快訊快訊快訊");
        // The text travels the 1080 of the screen and its own width at 216 units a second. A text
        // 216 wide goes 1296 units in 6 seconds, and a longer one takes longer, not faster.
        float way = 1080 + ticker.m_txtNotice.PreferredWidth;
        Assert.That((ticker.m_twPosTxt.To.X, ticker.m_twPosTxt.Duration), Is.EqualTo((-way, way / 216)).Using<(float, float)>(static (a, b) => MathF.Abs(a.Item1 - b.Item1) + MathF.Abs(a.Item2 - b.Item2) < 0.01f));
    }

    [Test]
    public void Repeated_ticker_fills_the_screen_and_without_a_text_shows_nothing()
    {
        // The second label is made before the ticker, so that Prepare can hand it over before
        // SetTxt writes to both.
        TextLabel second = Text("second");
        void Prepare(FlowingTxtRepeat ticker) =>
            (ticker.m_txtNotice2, ticker.m_twPosTxt2) = (second, second.SceneObject.GetOrAddComponent<AnchoredPositionTween>());
        FlowingTxtRepeat ticker = Ticker<FlowingTxtRepeat>("快訊", Prepare);
        Assert.That(ticker.m_txtNotice.PreferredWidth, Is.GreaterThan(1080));
        Assert.That(second.Text, Is.EqualTo(ticker.m_txtNotice.Text));
        // The stage runs 30 frames a second, so this is the length of the first pass in frames and
        // three more to get past its end. By then the tween of the first text must be looping.
        _stage.Step((int)(ticker.m_twPosTxt.Duration * 30) + 3);
        Assert.That((ticker.m_twPosTxt.Style, ticker.m_twPosTxt.Enabled), Is.EqualTo((LoopStyle.Loop, true)),
            "the first text follows the second");
        ticker.SetTxt("");
        // Play after an empty text must not start the tween again.
        ticker.Play();
        Assert.That((ticker.m_txtNotice.Text, ticker.m_twPosTxt.Enabled), Is.EqualTo(("", false)));
    }

    [Test]
    public void Unknown_reward_changes_nothing()
    {
        RewardUiSetter reward = Add<RewardUiSetter>("reward", r => (r.m_imgIcon, r.m_txtValue) = (Add<Image>(), Text("amount")));
        // No reward has been set, so the number 7 has nothing to belong to and the old text must
        // survive.
        reward.m_txtValue.Text = "before";
        reward.SetDataNum(7);
        Assert.That(reward.m_txtValue.Text, Is.EqualTo("before"));
    }
}
