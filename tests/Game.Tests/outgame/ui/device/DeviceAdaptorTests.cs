namespace Game.Tests;

/// <summary>What fits the screens to the machine and its window.</summary>
public sealed class DeviceAdaptorTests
{
    private SaveFolder _save = null!;
    private Stage _stage = null!;
    private SceneObject _canvas = null!;

    [SetUp]
    public void Begin()
    {
        (_save, _stage) = (new SaveFolder(), new Stage());
        _canvas = new SceneObject("Canvas", typeof(Canvas));
    }

    [TearDown]
    public void End()
    {
        _stage.Dispose();
        _save.Dispose();
    }

    private RectTransform NewRect(AnchorPresets anchors, float pivotY = 0.5f)
    {
        var rect = (RectTransform)new SceneObject("Rect", typeof(RectTransform)).Transform;
        rect.SetParent(_canvas.Transform, keepWorldPlacement: false);
        rect.SetAnchor(anchors, 7, -10);
        (rect.Pivot, rect.SizeDelta) = (new Vector2(0.5f, pivotY), new Vector2(100, 200));
        return rect;
    }

    private static T AddTween<T>(RectTransform rect) where T : Tweener
    {
        T tween = rect.SceneObject.AddComponent<T>();
        tween.Enabled = false;
        return tween;
    }

    [TestCase(AnchorPresets.StretchAll, AdjustDeviceDependentLayout.VertcalAdjust.Top, 102, 132, 170, 7, -15)]
    [TestCase(AnchorPresets.StretchAll, AdjustDeviceDependentLayout.VertcalAdjust.Top, 112, 102, 190, 7, -35)]
    [TestCase(AnchorPresets.TopLeft, AdjustDeviceDependentLayout.VertcalAdjust.Top, 112, 102, 260, 8, -8)]
    [TestCase(AnchorPresets.TopLeft, AdjustDeviceDependentLayout.VertcalAdjust.Bottom, 112, 102, 220, 8, -8)]
    public void Notch_correction_follows_the_hidden_edges(AnchorPresets anchors, AdjustDeviceDependentLayout.VertcalAdjust side, int below,
        int above, float height, float x, float y)
    {
        RectTransform rect = NewRect(anchors);
        var correction =
            new AdjustDeviceDependentLayout.iPhoneX { top = 20, bottom = 10, posX = 1, posY = 2, height = 50, vertcalAdjust = side };
        correction.ApplyTo(rect, new Rect(0, below, 1080, 1920 - below - above), 1920);
        Assert.That((rect.SizeDelta, rect.AnchoredPosition), Is.EqualTo((new Vector2(100, height), new Vector2(x, y))));
    }

    [TestCase("Desktop", -10)]
    [TestCase("iPhone11,2", -5)]
    public void Only_a_phone_with_a_notch_is_corrected_and_only_once(string model, float y)
    {
        RectTransform rect = NewRect(AnchorPresets.TopLeft);
        var layout = rect.SceneObject.AddComponent<AdjustDeviceDependentLayout>();
        layout.m_IPhoneX.posY = 5;
        string before = Application.DeviceModel;
        Application.DeviceModel = model;
        for (int i = 0; i < 2; i++) layout.AdjustLayoutForiPhoneX();
        Application.DeviceModel = before;
        Assert.That((layout.Ajusted, rect.AnchoredPosition.Y), Is.EqualTo((true, y)));
    }

    [TestCase(AnchorPresets.TopCenter, 0, 40, 40, 0)]
    [TestCase(AnchorPresets.StretchAll, 40, 10, 0, 10)]
    [TestCase(AnchorPresets.BottonCenter, 0, 0, 0, 0)]
    public void Banner_gets_its_room_and_gives_it_back(AnchorPresets anchors, float shorter, float lower, float movedEnd, float movedAnchored)
    {
        new SceneObject("Settings").AddComponent<KyConfigParam>();
        RectTransform rect = NewRect(anchors, pivotY: 0.25f);
        var position = AddTween<PositionTween>(rect);
        var anchored = AddTween<AnchoredPositionTween>(rect);
        var relative = AddTween<RelativeAnchoredPositionTween>(rect);
        rect.SceneObject.AddComponent<BannerNotificationLayout>();
        KyConfigParam.BannerNotificationOffset = 1;
        _stage.Step(2);                                     // the table comes later
        TableStage.Parameter(vdx_Param_All_ID.PUSH_BANNER_UI_OFFSET, 0);
        KyMasterDataAll.GetById(vdx_Param_All_ID.PUSH_BANNER_UI_OFFSET)!.param2 = 40;
        foreach (int on in new[] { 1, 0, 1 })
        {
            KyConfigParam.BannerNotificationOffset = on;
            _stage.Step();
            Assert.That((rect.SizeDelta.Y, rect.AnchoredPosition), Is.EqualTo((200 - on * shorter, new Vector2(7, -10 - on * lower))));
            Assert.That((position.From.Y, position.To.Y, anchored.From.Y, anchored.To.Y),
                Is.EqualTo((0f, -on * movedEnd, -on * movedAnchored, -on * movedAnchored)));
            relative.Sample(1, finished: true);
            Assert.That(rect.AnchoredPosition.Y, Is.EqualTo(-10 - on * lower), "the tween ends where the rectangle belongs");
        }
    }

    [Test]
    public void Camera_and_canvases_follow_the_shape_of_the_window()
    {
        var root = new SceneObject("Root", typeof(YbUnifyCanvasScale));
        _canvas.Transform.SetParent(root.Transform, keepWorldPlacement: false);
        var scaler = _canvas.AddComponent<CanvasScaler>();
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.SceneObject.AddComponent<AdjustCameraFovByAspectRatio>().fovCurve = AnimationCurve.Linear(0, 80, 2, 40);
        foreach ((int width, int height, float match, float degrees) in new[] { (500, 1000, 0f, 70f), (1500, 1000, 1f, 50f) })
        {
            Application.SetScreen(width, height);
            _stage.Step();
            Assert.That((scaler.MatchWidthOrHeight, camera.FieldOfView), Is.EqualTo((match, degrees)).Within(0.001f));
        }
    }

    [Test]
    public void Every_preset_but_one_has_its_own_anchors()
    {
        RectTransform rect = NewRect(AnchorPresets.BottonCenter);
        Assert.That((rect.AnchorMin, rect.AnchorMax), Is.EqualTo((new Vector2(0.5f, 0), new Vector2(0.5f, 0))));
        rect.SetAnchor(AnchorPresets.BottomStretch, 1, 2);
        rect.SetPivot(PivotPresets.TopRight);
        rect.SetPivot((PivotPresets)99);
        Assert.That((rect.AnchorMin, rect.AnchoredPosition, rect.Pivot),
            Is.EqualTo((new Vector2(0.5f, 0), new Vector2(1, 2), Vector2.One)));
        var all = Enum.GetValues<AnchorPresets>().Select(preset =>
        {
            rect.SetAnchor(preset);
            return (rect.AnchorMin, rect.AnchorMax);
        });
        Assert.That(all.Distinct().Count(), Is.EqualTo(16));
    }

    [TestCase(RuntimePlatform.Android, 1)]
    [TestCase(RuntimePlatform.IPhone, 0)]
    public void Back_key_presses_the_button_where_there_is_such_a_key(RuntimePlatform platform, int presses)
    {
        var button = NewRect(AnchorPresets.TopLeft).SceneObject.AddComponent<Button>();
        int pressed = 0;
        button.Click.Add(() => pressed++);
        button.Interactable = false;
        button.SceneObject.AddComponent<AndroidBackKeyChecker>().m_button = button;
        _canvas.AddComponent<AndroidBackKeyChecker>();      // without a button
        RuntimePlatform before = Application.Platform;
        Application.Platform = platform;
        try
        {
            _stage.Step();
            _stage.Hold(Key.Escape, 3);
        }
        finally { Application.Platform = before; }
        Assert.That(pressed, Is.EqualTo(presses));
    }

    [Test]
    public void Screen_stays_on_until_the_last_one_lets_go()
    {
        var shown = _canvas.AddComponent<SuppressSleepTimeout>();
        var hidden = new SceneObject("Hidden");
        hidden.SetActive(false);
        hidden.AddComponent<SuppressSleepTimeout>().Register();
        shown.Enabled = false;
        Assert.That(Application.Machine.KeepsAwake);
        EngineObject.DestroyNow(hidden);
        shown.Unregister();
        Assert.That(Application.Machine.KeepsAwake, Is.False);
    }
}
